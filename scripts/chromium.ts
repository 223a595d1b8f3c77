/*
 * Finds a Chromium for the scripts that drive a browser and installs one if there is none. The
 * search runs once before the installation and once after it, since a package manager reports
 * success but not where the program went.
 */
import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'microsoft-edge']
const PLACES = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
]

function onThisMachine() {
  // A path set by hand goes before everything and is not checked for existence.
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH
  const folders = (process.env.PATH ?? '').split(delimiter)
  // Goes folder by folder in the order of PATH, trying all names in each, and only then the fixed
  // places.
  return [...folders.flatMap((folder) => NAMES.map((name) => join(folder, name))), ...PLACES].find(existsSync)
}

function install() {
  // The semicolon lets the installation go on when the update fails. The timeout makes apt wait up
  // to 300 seconds for another process that holds its lock.
  const script =
    'apt-get update; DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=300 install -y chromium fonts-noto-cjk'
  // Root needs no sudo. Where getuid does not exist, the command fails and findChromium reports
  // it.
  const words = [...(process.getuid?.() === 0 ? [] : ['sudo']), 'sh', '-c', script]
  execFileSync(words[0], words.slice(1), { stdio: ['ignore', 'ignore', 'inherit'] })
}

/** The browser that the tests drive: CHROMIUM_PATH, else one on PATH, else installed where apt-get can. */
export function findChromium() {
  const found = onThisMachine()
  if (found) return found
  console.log('Installing Chromium for the browser tests …')
  try {
    install()
  } catch {
    throw new Error('No Chromium found. Install one, or set CHROMIUM_PATH to a Chromium or Chrome.')
  }
  const installed = onThisMachine()
  if (!installed) throw new Error('Chromium was installed but is not on PATH. Set CHROMIUM_PATH.')
  return installed
}
