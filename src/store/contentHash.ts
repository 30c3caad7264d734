/** The manifest names a version by the first ten digits of the file's SHA-1. */
export async function contentHashOf(...chunks: Uint8Array<ArrayBuffer>[]): Promise<string> {
  const bytes = new Uint8Array(chunks.reduce((sum, { length }) => sum + length, 0));
  let offset = 0;
  for (const chunk of chunks) {
    bytes.set(chunk, offset);
    offset += chunk.length;
  }
  const digest = new Uint8Array(await crypto.subtle.digest('SHA-1', bytes));
  const digits = Array.from(digest.subarray(0, 5), (byte) => byte.toString(16).padStart(2, '0'));
  return digits.join('');
}
