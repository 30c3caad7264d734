/** Over megabytes in one go, the browser takes many times as long. */
const STEP_BYTES = 1 << 16;

/** The text of a whole UTF-8 file. */
export function decodeText(bytes: Uint8Array): string {
  const decoder = new TextDecoder();
  return decodeNext(decoder, bytes) + decoder.decode();
}

/** The text of a file's next bytes. A letter that they cut in two comes with those after them. */
export function decodeNext(decoder: TextDecoder, bytes: Uint8Array): string {
  let text = '';
  for (let start = 0; start < bytes.length; start += STEP_BYTES) {
    text += decoder.decode(bytes.subarray(start, start + STEP_BYTES), { stream: true });
  }
  return text;
}
