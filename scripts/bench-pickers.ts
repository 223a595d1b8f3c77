import { median, tapToFrame, tell, withSlowPhones } from './measuring.ts'

const ROUNDS = 5
/** In ms: nobody taps a field sooner after its page has come. */
const LOOKING = 1500

const FORM = '/gallery/#/daziv-json-forms'

/** Where each is opened, by what, and what stands in it once it can be used. */
const PICKERS = [
  ['region', FORM, '.daziv-custom-class-region > button', '[role=option]'],
  ['date and time', FORM, '.daziv-custom-class-begin > button', '[role=option]'],
  ['calendar', FORM, '.daziv-custom-class-day > button', '.grid button'],
  ['colour', '/#/tools/Erweimashengcheng/Erweimashengcheng', '.daziv-custom-class-bgColor > button', '.swatches'],
  ['gradient', FORM, '.gradient', 'button'],
  // Its ten thousand names come after it has opened.
  ['icon', FORM, '.daziv-custom-class-icon > button', 'input'],
  ['emoji', '/gallery/#/vx-emojiPicker', 'label button', '.grid button'],
]

await withSlowPhones(
  async (address, openPhone) => {
    for (const [name, path, opener, content] of PICKERS) {
      const times: number[] = []
      for (let round = 0; round < ROUNDS; round++) {
        const page = await openPhone()
        await page.goto(`${address}${path}`)
        await page.locator(opener).scrollIntoViewIfNeeded()
        await page.waitForTimeout(LOOKING)
        times.push(await tapToFrame(page.locator(opener), `[role=dialog] ${content}`))
        await page.context().close()
      }
      tell(`First opening of the ${name} picker`, median(times), 'ms', 100)
    }
  },
  '.cache/gallery',
  '--config',
  'gallery/vite.config.ts',
)
