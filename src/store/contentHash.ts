/** The manifest names a version by the first ten digits of the file's SHA-1. */
export async function contentHashOf(bytes: Uint8Array<ArrayBuffer>): Promise<string> {
  const digest = new Uint8Array(await crypto.subtle.digest('SHA-1', bytes));
  const digits = Array.from(digest.subarray(0, 5), (byte) => byte.toString(16).padStart(2, '0'));
  return digits.join('');
}
