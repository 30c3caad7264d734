import type { MorphCorpusId } from '@contract/morphology';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { findOptionByNumber } from '@core/morphology/words/findWords';
import type { WordOption } from '@core/morphology/words/wordOptions';
import { normalizeBookName } from '@core/search/bookAliases';

/** A verse, as it is typed to find its words. */
interface VerseInput {
  book: string;
  chapter: number;
  /** 1 when none was typed. */
  verse: number;
  hasVerse: boolean;
}

const VERSE = /^\s*([1-3]?\s*[a-z][a-z .]*?)\s*(\d{1,3})(?:\s*[:.,]\s*(\d{1,3}))?\s*$/i;

/** Null for all that names no place in the Bible. */
export function readVerseInput(text: string): VerseInput | null {
  const [, name, chapter, verse] = VERSE.exec(text) ?? [];
  const book = name && normalizeBookName(name);
  if (!book) return null;
  return { book, chapter: Number(chapter), verse: Number(verse ?? 1), hasVerse: !!verse };
}

interface VerseWords {
  label: string;
  words: WordOption[];
  /** Why there are none. */
  message?: string;
}

const TEXTS: Record<MorphCorpusId, string> = { 'greek-nt': 'Greek', 'hebrew-ot': 'Hebrew' };

/** The words of a verse in order, each once; null when the corpus lacks the book. */
export function verseWordOptions(
  table: MorphCorpus,
  options: readonly WordOption[],
  input: VerseInput,
): VerseWords | null {
  const book = table.books.findIndex(({ name }) => name === input.book);
  if (book < 0) return null;
  const ofBook = table.verses.filter(([index]) => index === book);
  const chapters = Math.max(...ofBook.map(([, number]) => number));
  const isShort = chapters === 1 && !input.hasVerse;
  const [chapter, verse] = isShort ? [1, input.chapter] : [input.chapter, input.verse];
  const label = `${input.book} ${chapter}:${verse}`;

  const row = ofBook.find(([, ofChapter, number]) => ofChapter === chapter && number === verse);
  if (!row) {
    const text = TEXTS[table.corpus];
    const reason =
      chapter > chapters
        ? `: ${input.book} has ${chapters} chapters there (the ${text} numbers some chapters and verses differently from the English Bible).`
        : '.';
    return { label, words: [], message: `There is no ${label} in the ${text} text${reason}` };
  }

  const [, , , first, count] = row;
  const indexes = Array.from({ length: count }, (_, at) => first + at);
  const found = indexes.flatMap((word) => {
    if (table.isKetiv[word]) return [];
    return optionOfWord(table, options, word) ?? [];
  });
  return { label, words: [...new Set(found)] };
}

/** The choice that a word of the text belongs to. */
export function optionOfWord(table: MorphCorpus, options: readonly WordOption[], word: number) {
  if (table.hebrew)
    return findOptionByNumber(options, table.strongs[table.strongOf[word] ?? -1] ?? '');
  const lemma = table.lemmas[table.lemmaOf[word] ?? -1];
  return options.find(({ value }) => value === lemma);
}
