/** UTF-8, or else the old encoding of Western Europe. */
export function decodeText(bytes: Uint8Array): string {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    // Some versions of Node read this encoding as Latin-1 unless they are given it as a stream.
    return new TextDecoder('windows-1252').decode(bytes, { stream: true });
  }
}
