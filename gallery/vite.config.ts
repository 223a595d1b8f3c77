import { mergeConfig } from 'vite'
import app from '../vite.config.ts'

/** The gallery built like the app, for measuring its components. */
export default mergeConfig(app, { build: { rolldownOptions: { input: ['index.html', 'gallery/index.html'] } } })
