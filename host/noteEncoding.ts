import { isUtf8 } from 'node:buffer';

const UTF16_MARKS = new Map([
  ['fffe', 'utf-16le'],
  ['feff', 'utf-16be'],
]);

/**
 * UTF-8 where the bytes are that, UTF-16 where they begin with its mark, and else Windows-1252.
 * Throws for UTF-16 that is broken. A UTF-8 mark stays in the text, so that a save keeps it.
 */
export function decodeNote(bytes: Buffer): string {
  if (isUtf8(bytes)) return bytes.toString();
  const encoding = UTF16_MARKS.get(bytes.toString('hex', 0, 2));
  if (encoding) return new TextDecoder(encoding, { fatal: true }).decode(bytes);
  // Without `stream`, some versions of Node decode this as Latin-1, which has no curly quotes.
  return new TextDecoder('windows-1252').decode(bytes, { stream: true });
}
