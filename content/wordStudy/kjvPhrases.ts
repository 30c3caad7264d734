import type { ChapterAlignment } from '@contract/interlinear';
import { greekCode } from '@core/bible/books';
import { wordKey } from '@core/bible/words';
import { englishStem } from '@core/search/englishStem';
import { readKjvSource } from '../bibles/kjv';
import { mapVerses, type VerseRef } from '../formats/bible';
import { isContentWord } from '../originals/english/smallWords';
import { readTaggedVerse } from '../originals/english/taggedKjv';
import { Tally } from '../originals/tally';
import type { Folder } from '../step';
import type { Corpus } from './corpus';

/** Words of a King James verse, and the Greek or Hebrew ones that they render. */
export interface KjvPhrase {
  at: VerseRef;
  /** All words of the verse. */
  words: string[];
  /** The indexes of those that are meant. */
  english: number[];
  /** As the corpus numbers them. */
  strongs: string[];
}

/** The articles of Greek and the object marker of Hebrew are tagged together with their neighbours. */
export const GRAMMAR_WORDS = ['G3588', 'H853'];
/** The tags of another number are taken for the corpus's when they meet in at least so many verses. */
const OFTEN = 3;

/**
 * The tags have numbers for single forms ("G3427" for μοι) and follow another Greek text, while the
 * corpora have one number for a word. Which belongs to which is learned where the two are linked.
 */
export function readKjvPhrases(
  kjv: Folder,
  greekFiles: Folder,
  { greek, hebrew }: { greek: Corpus; hebrew: Corpus },
): KjvPhrase[] {
  const chapters = new Map<string, ChapterAlignment>();
  const linksOf = ({ book, chapter, verse }: VerseRef) => {
    const path = `/data/align/KJV/${greekCode(book)}_${chapter}.json`;
    const file = chapters.get(path) ?? (JSON.parse(greekFiles.text(path)) as ChapterAlignment);
    chapters.set(path, file);
    return new Map((file.v[verse] ?? []).map(([english, greek]) => [`${english}`, greek]));
  };

  const mainNumbers = new Tally();
  const phrases: (KjvPhrase & { isLinked: boolean })[] = [];
  mapVerses(readKjvSource(kjv), (osis, at) => {
    const verse = readTaggedVerse(osis);
    const isGreek = at.book.testament === 'NT';
    const corpus = isGreek ? greek : hebrew;
    const links = isGreek ? linksOf(at) : new Map<string, number[]>();
    const [first = 0] = corpus.versesAt(at).flatMap(corpus.wordsOf);
    for (const { english, originals } of verse.phrases) {
      if (english.length === 0 || originals.length === 0) continue;
      const tagged = originals.map(({ strongs }) => strongs);
      const linked = links.get(`${english}`)?.map((word) => corpus.numberOf(first + word));
      if (tagged.length === 1 && linked?.length === 1)
        mainNumbers.add(tagged[0] ?? '', linked[0] ?? '');
      phrases.push({
        at,
        words: verse.words,
        english,
        strongs: linked ?? tagged,
        isLinked: linked !== undefined,
      });
    }
  });

  const mainNumber = (tagged: string) => {
    const [usual, count = 0] = mainNumbers.ranked(tagged)[0] ?? [];
    return usual && count >= OFTEN ? usual : tagged;
  };
  return splitPhrases(
    phrases.map(({ isLinked, ...phrase }) => {
      const numbers = isLinked ? phrase.strongs : phrase.strongs.map(mainNumber);
      const telling = numbers.filter((number) => !GRAMMAR_WORDS.includes(number));
      return withoutPlea({
        ...phrase,
        strongs: [...new Set(telling.length > 0 ? telling : numbers)],
      });
    }),
  );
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
