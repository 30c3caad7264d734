import type { HebrewInterlinearWord } from '@contract/interlinear';
import type { BookInfo } from '@core/bible/books';
import { type Bible, mapVerses, type VerseRef, verseAt } from '../../formats/bible';
import type { Folder } from '../../step';
import { linkedBsb } from '../bsb/linkedBsb';
import { isHidden, readOriginals } from '../bsb/originals';
import { createSpeller, type Speller } from '../bsb/spelling';
import { type OriginalWord, readBsbVerses, verseKey } from '../bsb/verses';
import { isContentWord } from '../english/smallWords';
import { type EtcbcWord, matchEtcbc } from './etcbc';
import { FROM_HIM, OTHER_READINGS } from './fixedGlosses';
import { glossOf } from './glosses';
import { meanings } from './meanings';
import { createMisplacedTest, type RenderedWord } from './misplaced';
import { codesOf, type SourceWord } from './oshbText';
import { countRenderings, type Rendering, type RenderingsAt } from './renderingCounts';
import type { Gloss } from './shareOut';
import { learnUsage } from './usage';

/** Together they are "except" or "but only". */
const [FOR, IF] = ['H3588', 'H518'];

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
  /** The two sources of the gloss differ. */
  isDisputed: boolean;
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
  if (bsb) {
    const spell = createSpeller(
      [...text.keys()].flatMap((book) => readBsbVerses(bsb.alignments, book)),
    );
    for (const [book, chapters] of text) {
      renderings.set(book, readRenderings(bsb, book, chapters, spell));
    }
  }

  const renderingsAt: RenderingsAt = ({ book, chapter, verse }, word) =>
    renderings.get(book)?.get(`${verseKey(chapter, verse)}:${word}`) ?? [];
  const counts = countRenderings(text, renderingsAt);
  const usage = learnUsage(counts);
  const isMisplaced = createMisplacedTest(counts, usage);
  return mapVerses(text, (printed, ref) => {
    const tagged = matchEtcbc(printed, verseAt(database, ref) ?? []);
    const rendered = printed.map(({ word }, index) => ({
      strongs: word.s,
      english: renderingsAt(ref, index).flatMap(({ words }) => words),
    }));
    const sources = printed.map((source, at) => withPerson(source, at, ref, rendered));
    return sources.map((source, index) => {
      const isExcept = source.word.s === IF && sources[index - 1]?.word.s === FOR;
      const usual = isExcept ? ['only'] : meanings(source, tagged[index] ?? [], usage);
      // A written form that is not read takes the gloss of the reading.
      const read = isHidden(source.word)
        ? sources.findIndex(({ word }, at) => at > index && word.kt)
        : index;
      const found = renderingsAt(ref, read);
      const fitting = found.filter((rendering) => !isMisplaced(rendering, source, rendered));
      const renderings = usual[source.prefixes.length] ? fitting : found;
      const gloss = glossOf(source, usual, renderings, usage);
      const codes = codesOf(source);
      const morphemes = source.word.t.split('/').map((part, at) => ({
        id: morphemeId(ref, index, at),
        text: part,
        code: codes[at] ?? '',
        meaning: usual[at] ?? '',
        tagged: tagged[index]?.[at],
      }));
      const other = OTHER_READINGS[`${ref.book.abbrev}.${ref.chapter}.${ref.verse}.${index + 1}`];
      if (other) gloss.push({ text: `(or: ${other})`, morpheme: source.prefixes.length });
      const g = gloss.map(({ text }) => text).join(' ');
      return {
        word: { ...source.word, g },
        at: ref,
        stem: source.prefixes.length,
        letters: [...source.prefixes, ...(source.letter ?? [])],
        morphemes,
        gloss,
        isDisputed: found.some(({ isDisputed }) => isDisputed),
      };
    });
  });
}

/**
 * מִמֶּנּוּ is "from him" and "from us", and the source often names the other one. The translation
 * tells which: by what it has for the word, or for the verse.
 */
function withPerson(
  source: SourceWord,
  at: number,
  { book, chapter, verse }: VerseRef,
  rendered: RenderedWord[],
): SourceWord {
  const { word } = source;
  const text = word.t.normalize('NFD');
  // "Serve him": with "us" a verb has no dagesh there.
  const isVerbWithHim = /V[^/]*\/Sp1cp$/.test(word.m) && /\/נ[\u0591-\u05c7]*\u05bc/.test(text);
  if (isVerbWithHim) return { ...source, word: { ...word, m: word.m.replace('Sp1cp', 'Sp3ms') } };
  if (!/ממנו$/.test(text.replace(/[^א-ת]/g, ''))) return source;
  const own = rendered[at]?.english ?? [];
  const isHim = own.some((english) => /^(he|him|his|it|its|them|they|which|whom)$/i.test(english));
  const isUs = rendered.some(({ english }) => english.some((one) => /^(we|us|our)$/i.test(one)));
  const isFromUs = isUs && !isHim && !FROM_HIM.has(`${book.abbrev}.${chapter}.${verse}`);
  return {
    ...source,
    word: { ...word, m: word.m.replace(/Sp(1cp|3ms)$/, isFromUs ? 'Sp1cp' : 'Sp3ms') },
  };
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
  spell: Speller,
): Map<string, Rendering[]> {
  const words = chapters.map((verses) => verses.map((sources) => sources.map(({ word }) => word)));
  const verses = linkedBsb(bsb, book, readOriginals(book, words));
  const renderings = new Map<string, Rendering[]>();
  for (const { tokens, links } of verses) {
    for (const { english, originals, isSupplied, isDisputed } of links) {
      if (isSupplied) continue;
      const parts = byWord(originals);
      // "59,300" stands for five words, of which each has its own meaning.
      if (parts.size > 1 && english.some((place) => /\d/.test(tokens[place] ?? ''))) continue;
      const printed = english.map((place) => tokens[place] ?? '');
      const spelled = spell(tokens, english);
      for (const [part, [key, ofWord]] of [...parts].entries()) {
        const { chapter, verse, word } = ofWord[0] as OriginalWord;
        const codes = chapters[chapter - 1]?.[verse - 1]?.[word]?.word.m.split('/') ?? [];
        const morphemes = ofWord.flatMap(({ morpheme }) => morpheme ?? [...codes.keys()]);
        // "Ram" is a name, and no ram.
        const name = codes.some((code) => /Np$/.test(code))
          ? printed.findLast(isContentWord)
          : undefined;
        const words = spelled.flatMap((word, at) => {
          const isName = name && printed[at] === name;
          // "From Bethel" is "from Bethel | Bethel".
          return isName ? name : name && part > 0 && !/^[A-Z]/.test(word) ? [] : word;
        });
        renderings.set(key, [...(renderings.get(key) ?? []), { words, morphemes, isDisputed }]);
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
