const $ = (selector) => document.querySelector(selector)

/** Texts of the page by name: each goes to the elements whose `data-show` is that name. */
function show(texts) {
  for (const [name, text] of Object.entries(texts))
    for (const element of document.querySelectorAll(`[data-show="${name}"]`)) element.textContent = text
}

/** Shows what `workOut` makes of the page's named fields, now and whenever one of them changes. */
function live(workOut) {
  const fields = [...document.querySelectorAll('[name]')]
  const update = () =>
    show(
      workOut(
        Object.fromEntries(
          fields.map((f) => [f.name, f.inputMode === 'decimal' ? Number(f.value || Number.NaN) : f.value]),
        ),
      ),
    )
  for (const field of fields) field.addEventListener('input', update)
  update()
}

/** A figure with at most so many decimals; a dash where the fields give none. */
const figure = (value, decimals = 2) =>
  Number.isFinite(value) ? value.toLocaleString('zh-CN', { maximumFractionDigits: decimals }) : '—'

function toast(text) {
  const box = document.body.appendChild(
    Object.assign(document.createElement('div'), { className: 'toast', textContent: text }),
  )
  setTimeout(() => box.remove(), 1200)
}

async function copy(text) {
  // Inside a frame the clipboard may be closed to us; a selected text can be copied all the same.
  const written = await navigator.clipboard?.writeText(text).then(
    () => true,
    () => false,
  )
  if (!written) {
    const field = document.body.appendChild(Object.assign(document.createElement('textarea'), { value: text }))
    field.select()
    document.execCommand('copy')
    field.remove()
  }
  toast('已复制')
}

let opened

/** The browser allows sound only after a tap, so ask for it there. */
function openSound() {
  opened ??= new AudioContext()
  opened.resume()
  return opened
}

function beep(frequency, seconds, at = 0) {
  const sound = openSound()
  const start = Math.max(at, sound.currentTime)
  const tone = sound.createOscillator()
  const level = sound.createGain()
  tone.frequency.value = frequency
  level.gain.setValueAtTime(0.4, start)
  level.gain.exponentialRampToValueAtTime(0.001, start + seconds)
  tone.connect(level).connect(sound.destination)
  tone.start(start)
  tone.stop(start + seconds)
}

Object.assign(globalThis, { $, show, live, figure, toast, copy, openSound, beep })
