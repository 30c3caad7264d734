/** Words that leave the screen: for a sermon, a study sheet or the clipboard. */
import type { Printed } from '@contract/printed';

/** “I deny the minor.” — Henry Denne, “A Contention for Truth”, ¶53. */
export function quotation(words: Printed, by?: string): string {
  return by ? `“${words}” — ${by}` : `“${words}”`;
}

/** Infants are disciples. — Summary of Peter Gunning, “A Contention for Truth”, ¶12. */
export function summary(text: string, of?: string): string {
  return of ? `${text} — Summary of ${of}` : `Summary: ${text}`;
}
