import type { HebrewInterlinearWord } from '@contract/interlinear';
import { type Bible, mapVerses, type VerseRef, verseAt } from '../../formats/bible';
import { isHidden } from '../bsb/originals';
import { type EtcbcWord, matchEtcbc } from './etcbc';
import { FROM_HIM, OTHER_READINGS } from './fixedGlosses';
import { glossOf } from './glosses';
import { meanings } from './meanings';
import { createMisplacedTest, type RenderedWord } from './misplaced';
import { codesOf, type SourceWord } from './oshbText';
import { countRenderings, type RenderingsAt } from './renderingCounts';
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
  renderingsAt: RenderingsAt,
): Bible<HebrewWord[]> {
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
    return sources.map((source, index): HebrewWord => {
      const tags = tagged[index] ?? [];
      const stem = source.prefixes.length;
      const isExcept = source.word.s === IF && sources[index - 1]?.word.s === FOR;
      const usual = isExcept ? ['only'] : meanings(source, tags, usage);
      const found = renderingsAt(ref, placeRead(sources, index));
      const fitting = found.filter((rendering) => !isMisplaced(rendering, source, rendered));
      const gloss = glossOf(source, usual, usual[stem] ? fitting : found, usage);
      const other = OTHER_READINGS[`${ref.book.abbrev}.${ref.chapter}.${ref.verse}.${index + 1}`];
      if (other) gloss.push({ text: `(or: ${other})`, morpheme: stem });
      return {
        word: { ...source.word, g: gloss.map(({ text }) => text).join(' ') },
        at: ref,
        stem,
        letters: [...source.prefixes, ...(source.letter ?? [])],
        morphemes: cutMorphemes(source, ref, index).map((morpheme, at) => ({
          ...morpheme,
          meaning: usual[at] ?? '',
          tagged: tags[at],
        })),
        gloss,
        isDisputed: found.some(({ isDisputed }) => isDisputed),
      };
    });
  });
}

/** A written form that is not read takes the gloss of the reading. */
function placeRead(sources: SourceWord[], index: number): number {
  const isRead = sources[index] && !isHidden(sources[index].word);
  return isRead ? index : sources.findIndex(({ word }, at) => at > index && word.kt);
}

function cutMorphemes(source: SourceWord, ref: VerseRef, index: number) {
  const codes = codesOf(source);
  return source.word.t
    .split('/')
    .map((text, at) => ({ id: morphemeId(ref, index, at), text, code: codes[at] ?? '' }));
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
