/** So many characters of a text may be control characters, as in some pastes. */
const MOST_CONTROLS = 0.05;

/** Whether a file holds what a power cut or a failing disk has left there, and no text. */
export function isDamagedText(text: string): boolean {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is looked for.
  const controls = text.match(/[\0-\x08\x0e-\x1f\x7f-\x9f]/g)?.length ?? 0;
  return text.includes('\0') || controls > text.length * MOST_CONTROLS;
}

/** Whether a file holds words. After a broken save it may have none but line ends. */
export function isSoundText(text: string): boolean {
  return text.trim() !== '' && !isDamagedText(text);
}
