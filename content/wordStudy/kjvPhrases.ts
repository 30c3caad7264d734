import type { ChapterAlignment } from '@contract/interlinear';
import { greekCode } from '@core/bible/books';
import { wordKey } from '@core/bible/words';
import { englishStem } from '@core/search/englishStem';
import { readKjvSource } from '../bibles/kjv';
import { allVerses, type Bible, mapVerses, onlyTestament, type VerseRef } from '../formats/bible';
import { isContentWord } from '../originals/english/smallWords';
import {
  type Original,
  type Phrase,
  readTaggedVerse,
  type TaggedVerse,
} from '../originals/english/taggedKjv';
import { GRAMMAR_WORDS, preferring } from '../originals/english/wordLinks';
import { Tally } from '../originals/tally';
import type { Folder } from '../step';
import type { Corpus } from './corpus';
import { findPartners, numbersAt, tagSmallWords, tagsOf, untaggedNumbers } from './tagSmallWords';

/** Words of a King James verse, and the Greek or Hebrew ones that they render. */
export interface KjvPhrase {
  at: VerseRef;
  /** All words of the verse. */
  words: string[];
  /** The indexes of those that are meant. */
  english: number[];
  /** As the corpus numbers them. */
  strongs: string[];
  isInferred?: true;
}

/** The tags of another number are taken for the corpus's when they meet in at least so many verses. */
const OFTEN = 3;

/**
 * The tags have numbers for single forms ("G3427" for μοι) and follow another Greek text, while the
 * corpora have one number for a word.
 */
export function readKjvPhrases(
  kjv: Folder,
  greekFiles: Folder,
  { greek, hebrew }: { greek: Corpus; hebrew: Corpus },
): KjvPhrase[] {
  const tagged = mapVerses(readKjvSource(kjv), readTaggedVerse);
  const testaments = {
    OT: tagSmallWords(onlyTestament(tagged, 'OT'), hebrew),
    NT: onlyTestament(tagged, 'NT'),
  };
  const numbersOf = {
    OT: hebrewNumbers(testaments.OT, hebrew),
    NT: greekNumbers(testaments.NT, greek, greekFiles),
  };
  const verses = new Map([...testaments.OT, ...testaments.NT]);
  const phrases = mapVerses(verses, ({ words, phrases }, at) =>
    phrases.flatMap((phrase) => {
      const { english, originals, isInferred } = phrase;
      if (english.length === 0 || originals.length === 0) return [];
      const strongs = [...new Set(numbersOf[at.book.testament](phrase, at))];
      return withoutPlea({ at, words, english, strongs, isInferred });
    }),
  );
  return splitPhrases(allVerses(phrases).flat());
}

type NumbersOf = (phrase: Phrase, at: VerseRef) => string[];

/** Which belongs to which is learned where the tags and the corpus are linked. */
function greekNumbers(kjv: Bible<TaggedVerse>, corpus: Corpus, greekFiles: Folder): NumbersOf {
  const chapters = new Map<string, ChapterAlignment>();
  const linksOf = ({ book, chapter, verse }: VerseRef) => {
    const path = `/data/align/KJV/${greekCode(book)}_${chapter}.json`;
    const file = chapters.get(path) ?? (JSON.parse(greekFiles.text(path)) as ChapterAlignment);
    chapters.set(path, file);
    return new Map((file.v[verse] ?? []).map(([english, greek]) => [`${english}`, greek]));
  };

  const linked = new Map<Phrase, string[]>();
  const mainNumbers = new Tally();
  mapVerses(kjv, ({ phrases }, at) => {
    const links = linksOf(at);
    const [first = 0] = corpus.versesAt(at).flatMap(corpus.wordsOf);
    for (const phrase of phrases) {
      const numbers = links.get(`${phrase.english}`)?.map((word) => corpus.numberOf(first + word));
      // Strong has no number for some words of today's text.
      if (!numbers?.every(Boolean)) continue;
      linked.set(phrase, numbers);
      const [tagged, ...others] = phrase.originals;
      if (tagged && others.length === 0 && numbers.length === 1)
        mainNumbers.add(tagged.strongs, numbers[0] ?? '');
    }
  });

  const mainNumber = ({ strongs }: Original) => {
    const [usual, count = 0] = mainNumbers.ranked(strongs)[0] ?? [];
    return usual && count >= OFTEN ? usual : strongs;
  };
  return (phrase) => tellingNumbers(linked.get(phrase) ?? phrase.originals.map(mainNumber));
}

/**
 * Some tags are no number of the corpus: "men" has that of אֱנוֹשׁ, and the corpus that of אִישׁ. The one
 * takes the place of the other where a verse lacks it.
 */
function hebrewNumbers(kjv: Bible<TaggedVerse>, corpus: Corpus): NumbersOf {
  const verses = mapVerses(kjv, (verse, at) => {
    const numbers = numbersAt(corpus, at);
    const keys = tagsOf(verse).filter((tag) => !numbers.has(tag));
    return { keys, numbers: untaggedNumbers(verse, numbers) };
  });
  const partners = findPartners(allVerses(verses));
  return ({ originals }, at) => {
    const numbers = numbersAt(corpus, at);
    const found = originals.map(({ strongs }) => {
      const others = numbers.has(strongs) ? [] : (partners.get(strongs) ?? []);
      return others.find((number) => numbers.has(number)) ?? strongs;
    });
    return preferring(tellingNumbers(found), (number) => numbers.has(number));
  };
}

function tellingNumbers(numbers: string[]): string[] {
  return preferring(numbers, (number) => !GRAMMAR_WORDS.includes(number));
}

/** "I pray thee" has no tag of its own in the Old Testament, and stands in that of a neighbour. */
function withoutPlea(phrase: KjvPhrase): KjvPhrase {
  const keys = phrase.words.map(wordKey);
  const at = keys.findIndex((_, index) =>
    /^i pray (thee|you)$/.test(keys.slice(index, index + 3).join(' ')),
  );
  const english = phrase.english.filter((index) => at < 0 || index < at || index > at + 2);
  return english.some((index) => isContentWord(keys[index] ?? ''))
    ? { ...phrase, english }
    : phrase;
}

/**
 * Where a phrase is tagged with several words, "I pray thee, thy servant", each English word goes to
 * the one that it renders elsewhere, and takes the small words before it along.
 */
function splitPhrases(phrases: KjvPhrase[]): KjvPhrase[] {
  const stemAt = ({ words }: KjvPhrase, index: number) => englishStem(words[index] ?? '');
  const renders = new Tally();
  for (const phrase of phrases) {
    const [number = '', ...others] = phrase.strongs;
    if (others.length > 0) continue;
    for (const index of phrase.english) renders.add(stemAt(phrase, index), number);
  }
  return phrases.flatMap((phrase) => {
    const { words, english, strongs } = phrase;
    if (strongs.length === 1 || english.length === 1) return phrase;
    const parts = new Map<string, number[]>();
    let waiting: number[] = [];
    let last: string | undefined;
    for (const index of english) {
      waiting.push(index);
      if (!isContentWord(words[index] ?? '')) continue;
      const stem = stemAt(phrase, index);
      const [best = ''] = strongs.toSorted(
        (a, b) => renders.count(stem, b) - renders.count(stem, a),
      );
      if (renders.count(stem, best) === 0) continue;
      parts.set(best, [...(parts.get(best) ?? []), ...waiting]);
      waiting = [];
      last = best;
    }
    if (last === undefined) return phrase;
    parts.get(last)?.push(...waiting);
    return [...parts].map(([number, part]) => ({ ...phrase, english: part, strongs: [number] }));
  });
}
