import { X509Certificate } from 'node:crypto'
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { dirname } from 'node:path'
import { generate } from 'selfsigned'

const DAY = 86_400_000

function fits(pem: string, addresses: string[]) {
  const certificate = new X509Certificate(pem)
  return (
    Date.parse(certificate.validTo) > Date.now() + DAY && addresses.every((address) => certificate.checkIP(address))
  )
}

/** A key with a certificate of our own making for these addresses, kept in `file` for as long as it fits. */
export async function certificateFor(addresses: string[], file: string): Promise<string> {
  const kept = await readFile(file, 'utf8').catch(() => '')
  if (kept && fits(kept, addresses)) return kept

  const made = await generate([{ name: 'commonName', value: 'Vexlo' }], {
    keyType: 'ec',
    algorithm: 'sha256',
    extensions: [
      { name: 'keyUsage', digitalSignature: true, critical: true },
      { name: 'extKeyUsage', serverAuth: true },
      { name: 'subjectAltName', altNames: addresses.map((ip) => ({ type: 7, ip })) },
    ],
  })
  const pem = made.private + made.cert
  await mkdir(dirname(file), { recursive: true })
  await writeFile(file, pem, { mode: 0o600 })
  return pem
}
