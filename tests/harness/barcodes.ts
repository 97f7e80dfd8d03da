import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'

// Without this, the reader downloads its code from the internet.
const wasm = readFileSync(createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm'))
prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(wasm).buffer } })

/** What a scanner reads from a screenshot: `scan(await page.screenshot(), 'QRCode')`. */
export async function scan(screenshot: Uint8Array, format: 'Code128' | 'QRCode'): Promise<string[]> {
  return (await readBarcodes(screenshot, { formats: [format], tryInvert: false })).map(({ text }) => text)
}
