import type { Printed } from '@contract/printed';

/** Only for who has just copied the words from a text: the build, and the readers of its texts. */
export function asPrinted(words: string): Printed {
  return words as Printed;
}

/** For a sermon, a study sheet or the clipboard: “I deny the minor.” — Henry Denne, “A Contention for Truth”, ¶53. */
export function quotation(words: Printed, by?: string): string {
  return by ? `“${words}” — ${by}` : `“${words}”`;
}

/** In the same places, what is not his own words: Infants are disciples. — Summary of Peter Gunning, “A Contention for Truth”, ¶12. */
export function summary(text: string, of?: string): string {
  return of ? `${text} — Summary of ${of}` : `Summary: ${text}`;
}
