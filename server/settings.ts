import { type Settings, settings } from '../src/platform/settings.ts'

/** The deployment's values: each of the app's settings can be given as an environment variable of the same name. */
export const settingsFrom = (environment: Record<string, string | undefined>) =>
  Object.fromEntries(
    Object.keys(settings).flatMap((name) => (environment[name] ? [[name, environment[name]]] : [])),
  ) as Partial<Settings>
