/*
 * Translates places and words of the corpus into the terms used elsewhere in the study: a verse
 * into its English reference, and a word into the key that a pane takes. Both depend on whether
 * the corpus is Hebrew.
 */
import type { MorphHit } from '@contract/morphologySearch';
import { type EnglishRef, hebrewToEnglishRef } from '@core/bible/versification';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { normalizeWordKey } from '@core/text/wordLanguage';
import type { PaneWord } from '../../panes/paneContext';
import type { VerseWord } from '../../verseWords';

type Place = Pick<MorphHit, 'book' | 'chapter' | 'v'>;

/** Where the English Bible has a verse. */
export function englishVerse(
  { books, hebrew }: MorphCorpus,
  { book, chapter, v }: Place,
): Pick<EnglishRef, 'book' | 'chapter' | 'verse'> & Partial<EnglishRef> {
  const { name = '' } = books[book] ?? {};
  // Only Hebrew numbering is converted. Other corpora keep chapter and verse as they are, and
  // their result has no title field.
  return hebrew ? hebrewToEnglishRef(name, chapter, v) : { book: name, chapter, verse: v };
}

/** Null for a word without a Strong's number. */
export function wordKeyOf({ hebrew }: MorphCorpus, word: VerseWord | undefined): PaneWord | null {
  if (!word?.s) return null;
  // Not every kind of word record has a lemma, so an empty one is passed on where it is absent.
  const { strongs, lemma, lang } = normalizeWordKey({
    strongs: word.s,
    lemma: 'l' in word ? word.l : '',
    lang: hebrew ? 'hebrew' : 'greek',
  });
  return { strong: strongs, lemma, lang };
}
