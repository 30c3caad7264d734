import { hebrewToEnglishRef } from '@core/bible/versification';
import type { OriginalWord } from './wordTable';

export interface RelatedWord {
  strongs: string;
  lemma: string;
  gloss: string;
  occurrences: number;
}

export interface OriginalWordMatch extends RelatedWord {
  lang: OriginalWord['lang'];
  score: number;
  /** Words of the same sense. */
  related: RelatedWord[];
  /** For a Hebrew word to which the New Testament has led. */
  via?: {
    kind: 'tsk';
    /** Where it stands. */
    verses: string[];
    /** The verses that refer to those. */
    from: string[];
  };
}

export function nameOf({ strongs, lemma, gloss, uses }: OriginalWord): RelatedWord {
  return { strongs, lemma, gloss, occurrences: uses.length };
}

/** Every verse that has the word, in canonical order and English numbers: "Psalms 51:1". */
export function versesOf({ corpus, uses }: OriginalWord): string[] {
  const verses = new Set([...uses].map((use) => corpus.verseOf[use] ?? -1));
  const labels = [...verses].flatMap((index) => {
    const [book = -1, chapter = 0, verse = 0] = corpus.verses[index] ?? [];
    const name = corpus.books[book]?.name;
    if (!name) return [];
    const place = corpus.hebrew ? hebrewToEnglishRef(name, chapter, verse) : { chapter, verse };
    return `${name} ${place.chapter}:${place.verse}`;
  });
  return [...new Set(labels)];
}
