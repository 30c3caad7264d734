/*
 * Lists the lexicons of each language and keeps one stored choice per language. findLexiconSource
 * ties the parts together: it screens an id before it is written, and normalises a stored one to
 * the language's fallback when the list lacks it. A write also emits an event that carries the new
 * id.
 */
import { emit } from '@contract/events';
import type { Language } from '@core/text/wordLanguage';
import { storedValue, useStored } from '@/store/storedValue';

export interface LexiconSource {
  /** Stored by users: it never changes. */
  id: string;
  label: string;
  /** The lexicon book that has its articles. */
  book?: string;
}

export const GREEK_LEXICON_SOURCES: readonly LexiconSource[] = [
  { id: 'builtin', label: 'Quillmeridian' },
  { id: 'abbott', label: 'Abbott-Smith', book: 'abbott-smith' },
  { id: 'lsj', label: 'Liddell-Scott-Jones', book: 'lsj' },
  { id: 'tbesg', label: 'Dodson', book: 'step-greek' },
  { id: 'strongs-greek', label: 'Strong’s Greek', book: 'strongs-greek' },
  { id: 'sdgnt', label: 'SDGNT (UBS)', book: 'ubs-greek' },
];

export const HEBREW_LEXICON_SOURCES: readonly LexiconSource[] = [
  { id: 'bdb', label: 'Brown–Driver–Briggs' },
  { id: 'tbesh', label: 'TBESH (STEP)', book: 'step-hebrew' },
  { id: 'strongs', label: 'Strong’s Hebrew', book: 'strongs-hebrew' },
  { id: 'sdbh', label: 'SDBH (UBS)', book: 'ubs-hebrew' },
];

export const LEXICON_SOURCES: Record<Language, readonly LexiconSource[]> = {
  greek: GREEK_LEXICON_SOURCES,
  hebrew: HEBREW_LEXICON_SOURCES,
};

const choices = {
  greek: storedValue('qm.greekLexicon', {
    fallback: 'builtin',
    // An id that is not in the Greek list, such as the Hebrew "bdb", becomes "builtin".
    normalize: (id) => findLexiconSource(id, 'greek')?.id ?? 'builtin',
  }),
  hebrew: storedValue('qm.hebrewLexicon', {
    fallback: 'bdb',
    normalize: (id) => findLexiconSource(id, 'hebrew')?.id ?? 'bdb',
  }),
};

export function getLexiconChoice(lang: Language = 'greek'): string {
  return choices[lang].get();
}

/** The chosen source, followed in every view at once. */
export function useLexiconChoice(lang: Language): string {
  return useStored(choices[lang]);
}

/** An id that is none of this language's sources changes nothing. */
export function setLexiconChoice(id: string, lang: Language = 'greek'): void {
  // Leaves before both the write and the event, so listeners hear of no change that was refused.
  if (!findLexiconSource(id, lang)) return;
  // Written before the event goes out, for listeners that read the choice back.
  choices[lang].set(id);
  emit(lang === 'greek' ? 'qm-greek-lexicon-changed' : 'qm-hebrew-lexicon-changed', id);
}

export function findLexiconSource(id: string, lang: Language): LexiconSource | undefined {
  return LEXICON_SOURCES[lang].find((source) => source.id === id);
}

/** The source that shows the articles of a lexicon book. */
export function lexiconSourceOfBook(bookName: string): { lang: Language; id: string } | null {
  for (const lang of ['greek', 'hebrew'] as const) {
    // "step-hebrew" passes through the Greek list without a match and gives hebrew with "tbesh".
    // Sources without a book, such as "bdb", match no name.
    const source = LEXICON_SOURCES[lang].find(({ book }) => book === bookName);
    if (source) return { lang, id: source.id };
  }
  return null;
}
