import type { Language } from '@core/text/wordLanguage';
import { type StoredValue, storedValue } from '@/store/storedValue';
import { afterPaint } from '@/utils/afterPaint';

/** A word that was clicked in a reader of the original text. */
export interface LastWord {
  lang: Language;
  strongs: string;
  lemma?: string;
  /** As it stands in the verse. */
  form?: string;
  /** Its parsing code. */
  morph?: string;
  gloss?: string;
}

const stored: StoredValue<(LastWord & { at?: number }) | null> = storedValue('qm_last_word', {
  fallback: null,
});

/** Word Study offers to start from it. */
export function rememberLastWord(word: Omit<LastWord, 'strongs'> & { strongs?: string | null }) {
  const { strongs } = word;
  // The word's card does not wait for the disk.
  if (strongs) afterPaint(() => stored.set({ ...word, strongs, at: Date.now() }));
}

export function getLastWord(): LastWord | null {
  return stored.get();
}
