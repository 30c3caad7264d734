import type { HebrewInterlinearWord } from '@contract/interlinear';
import type { BookInfo } from '@core/bible/books';
import { type Bible, mapVerses, type VerseRef, verseAt } from '../../formats/bible';
import type { Folder } from '../../step';
import { linkedBsb } from '../bsb/linkedBsb';
import { isHidden, readOriginals } from '../bsb/originals';
import { createSpeller } from '../bsb/spelling';
import { type OriginalWord, verseKey } from '../bsb/verses';
import { isContentWord } from '../english/smallWords';
import { Tally } from '../tally';
import { type EtcbcWord, matchEtcbc } from './etcbc';
import { type Gloss, glossOf, meanings, type Rendering } from './glosses';
import type { SourceWord } from './oshbText';

/** A word of the Hebrew text. Every file is made from these, so that all agree. */
export interface HebrewWord {
  word: HebrewInterlinearWord;
  at: VerseRef;
  /** The place of its stem among the morphemes. */
  stem: number;
  /** The letters of its prefixes, and of a preposition that is its stem: "c", "l". */
  letters: string[];
  morphemes: Morpheme[];
  gloss: Gloss;
}

/** A prefix, stem or suffix. */
export interface Morpheme {
  id: string;
  text: string;
  /** Its part of the word's parsing code: "Ncfsa". */
  code: string;
  /** Its usual English, whatever the verse has. */
  meaning: string;
  tagged?: EtcbcWord;
}

export function buildWords(
  text: Bible<SourceWord[]>,
  database: Bible<EtcbcWord[]>,
  bsb: { alignments: Folder; phrases: Folder } | undefined,
): Bible<HebrewWord[]> {
  const renderings = new Map<BookInfo, Map<string, Rendering[]>>();
  if (bsb)
    for (const [book, chapters] of text) renderings.set(book, readRenderings(bsb, book, chapters));

  const known = usualEnglish(text, renderings);
  return mapVerses(text, (sources, ref) => {
    const tagged = matchEtcbc(sources, verseAt(database, ref) ?? []);
    return sources.map((source, index) => {
      const usual = meanings(source, tagged[index] ?? [], known);
      // A written form that is not read takes the gloss of the reading.
      const read = isHidden(source.word)
        ? sources.findIndex(({ word }, at) => at > index && word.kt)
        : index;
      const key = `${verseKey(ref.chapter, ref.verse)}:${read}`;
      const gloss = glossOf(source, usual, renderings.get(ref.book)?.get(key) ?? []);
      const codes = source.word.m.slice(1).split('/');
      const morphemes = source.word.t.split('/').map((part, at) => ({
        id: morphemeId(ref, index, at),
        text: part,
        code: codes[at] ?? '',
        meaning: usual[at] ?? '',
        tagged: tagged[index]?.[at],
      }));
      const g = gloss.map(({ text }) => text).join(' ');
      return {
        word: { ...source.word, g },
        at: ref,
        stem: source.prefixes.length,
        letters: [...source.prefixes, ...(source.letter ?? [])],
        morphemes,
        gloss,
      };
    });
  });
}

/** What the translation mostly has for a Strong's number, without pronouns and other small words. */
function usualEnglish(
  text: Bible<SourceWord[]>,
  renderings: Map<BookInfo, Map<string, Rendering[]>>,
): Map<string, string> {
  const tally = new Tally();
  mapVerses(text, (sources, { book, chapter, verse }) => {
    for (const [index, { word, prefixes }] of sources.entries()) {
      const found = renderings.get(book)?.get(`${verseKey(chapter, verse)}:${index}`) ?? [];
      for (const { words, morphemes } of found) {
        const english = words.filter(isContentWord).join(' ');
        if (english && morphemes.includes(prefixes.length)) tally.add(word.s, english);
      }
    }
  });
  return new Map(
    tally.keys().flatMap((strongs): [string, string][] => {
      const [english = '', count = 0] = tally.ranked(strongs)[0] ?? [];
      return count >= 2 && count * 5 >= tally.total(strongs) ? [[strongs, english]] : [];
    }),
  );
}

/** "o010010010011": book, chapter, verse, word and morpheme. */
function morphemeId({ book, chapter, verse }: VerseRef, word: number, morpheme: number): string {
  const digits = (value: number, width: number) => String(value).padStart(width, '0');
  return `o${digits(book.id, 2)}${digits(chapter, 3)}${digits(verse, 3)}${digits(word + 1, 3)}${morpheme + 1}`;
}

/** What the Berean Standard Bible has for each word of a book. */
function readRenderings(
  bsb: { alignments: Folder; phrases: Folder },
  book: BookInfo,
  chapters: SourceWord[][][],
): Map<string, Rendering[]> {
  const words = chapters.map((verses) => verses.map((sources) => sources.map(({ word }) => word)));
  const verses = linkedBsb(bsb, book, readOriginals(book, words));
  const spell = createSpeller(verses);
  const renderings = new Map<string, Rendering[]>();
  for (const { tokens, links } of verses) {
    for (const { english, originals } of links) {
      const words = spell(tokens, english);
      for (const [key, parts] of byWord(originals)) {
        const { chapter, verse, word } = parts[0] as OriginalWord;
        const codes = chapters[chapter - 1]?.[verse - 1]?.[word]?.word.m.split('/') ?? [];
        const morphemes = parts.flatMap(({ morpheme }) => morpheme ?? [...codes.keys()]);
        renderings.set(key, [...(renderings.get(key) ?? []), { words, morphemes }]);
      }
    }
  }
  return renderings;
}

function byWord(originals: OriginalWord[]): Map<string, OriginalWord[]> {
  const words = new Map<string, OriginalWord[]>();
  for (const part of originals) {
    const key = `${verseKey(part.chapter, part.verse)}:${part.word}`;
    words.set(key, [...(words.get(key) ?? []), part]);
  }
  return words;
}
