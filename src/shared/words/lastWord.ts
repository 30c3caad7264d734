import type { Language } from '@core/text/wordLanguage';
import * as v from 'valibot';
import { storedValue } from '@/store/storedValue';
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

const text = v.nullish(v.string());

const stored = storedValue<(LastWord & { at?: number }) | null>({
  key: 'qm_last_word',
  schema: v.looseObject({
    lang: v.picklist(['greek', 'hebrew']),
    strongs: v.pipe(v.string(), v.nonEmpty()),
    lemma: text,
    form: text,
    morph: text,
    gloss: text,
  }) as v.GenericSchema<LastWord & { at?: number }>,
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
