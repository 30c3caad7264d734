/** Over megabytes in one go, the browser takes many times as long. */
const STEP_BYTES = 1 << 16;
const UTF16_MARKS = new Map([
  [0xfffe, 'utf-16le'],
  [0xfeff, 'utf-16be'],
]);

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

/**
 * The text of a file that any program may have written: UTF-8, UTF-16 where the bytes begin with its mark, and
 * else Windows-1252. Throws for UTF-16 that is broken. A UTF-8 mark stays in the text, so that a save keeps it.
 */
export function decodeAnyText(bytes: Uint8Array): string {
  const [first = 0, second = 0] = bytes;
  const encoding = UTF16_MARKS.get((first << 8) | second);
  if (encoding) return new TextDecoder(encoding, { fatal: true }).decode(bytes);
  try {
    return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(bytes);
  } catch {
    // Without `stream`, some versions of Node decode this as Latin-1, which has no curly quotes.
    return new TextDecoder('windows-1252').decode(bytes, { stream: true });
  }
}
