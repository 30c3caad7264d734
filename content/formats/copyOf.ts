/** V8 cuts a word out of a text without copying it, and keeps all of the text as long as the word. */
export function copyOf(words: string): string {
  return Buffer.from(words).toString();
}
