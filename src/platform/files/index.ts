export { pickFiles } from './pick.ts'
export { fileExists, fileName, fileUrl, isLocalFile, keepFile, readFile, removeFile, writeFile } from './store.ts'
