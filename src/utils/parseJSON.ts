/** `undefined` for a text that is absent or no JSON. */
export function parseJSON(text: string | null | undefined): unknown {
  if (!text) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    // Ignored: any text may be given.
    return undefined;
  }
}
