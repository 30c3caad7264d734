import { englishStem } from '@core/search/englishStem';
import { allVerses, type Bible, mapVerses, type VerseRef } from '../formats/bible';
import { isContentWord } from '../originals/english/smallWords';
import type { Phrase, TaggedVerse } from '../originals/english/taggedKjv';
import { Tally } from '../originals/tally';
import type { Corpus } from './corpus';

/** A word stands beside the one that renders the tag if it does so itself so many times less often. */
const RARER = 3;

/**
 * In the Old Testament כֹּל, הִנֵּה and other small words have no tags, and "all the people" is tagged as
 * "people". Such a word gets the untagged number that keeps company with it.
 */
export function tagSmallWords(kjv: Bible<TaggedVerse>, corpus: Corpus): Bible<TaggedVerse> {
  const renders = new Tally();
  const contentOf = ({ words }: TaggedVerse, { english }: Phrase) =>
    english.filter((index) => isContentWord(words[index] ?? ''));
  for (const verse of allVerses(kjv)) {
    for (const phrase of verse.phrases) {
      const [index, ...others] = contentOf(verse, phrase);
      if (index === undefined || others.length > 0) continue;
      for (const { strongs } of phrase.originals)
        renders.add(englishStem(verse.words[index] ?? ''), strongs);
    }
  }
  /** The words beside the one that renders the tag. */
  const besides = (verse: TaggedVerse, phrase: Phrase) => {
    const content = contentOf(verse, phrase).map((index) => {
      const stem = englishStem(verse.words[index] ?? '');
      const counts = phrase.originals.map(({ strongs }) => renders.count(stem, strongs));
      return { index, count: Math.max(...counts) };
    });
    const most = Math.max(...content.map(({ count }) => count));
    return content.filter(({ count }) => count < most / RARER).map(({ index }) => index);
  };

  const partners = findPartners(
    allVerses(
      mapVerses(kjv, (verse, at) => ({
        keys: verse.phrases
          .flatMap((phrase) => besides(verse, phrase))
          .map((index) => englishStem(verse.words[index] ?? '')),
        numbers: untaggedNumbers(verse, numbersAt(corpus, at)),
      })),
    ),
  );
  return mapVerses(kjv, (verse, at) => {
    const untagged = untaggedNumbers(verse, numbersAt(corpus, at));
    const phrases = verse.phrases.flatMap((phrase) => {
      const own = besides(verse, phrase).flatMap((index): Phrase[] => {
        const found = partners.get(englishStem(verse.words[index] ?? ''));
        const strongs = found?.find((number) => untagged.includes(number));
        return strongs
          ? [
              {
                english: [index],
                originals: [{ strongs, form: '', position: 0 }],
                isInferred: true,
              },
            ]
          : [];
      });
      const taken = own.flatMap(({ english }) => english);
      const english = phrase.english.filter((index) => !taken.includes(index));
      return [...own, { ...phrase, english }];
    });
    return { ...verse, phrases };
  });
}

export function numbersAt(corpus: Corpus, at: VerseRef): Set<string> {
  return new Set(corpus.versesAt(at).flatMap(corpus.wordsOf).map(corpus.numberOf));
}

export function tagsOf({ phrases }: TaggedVerse): string[] {
  return phrases.flatMap(({ originals }) => originals.map(({ strongs }) => strongs));
}

export function untaggedNumbers(verse: TaggedVerse, numbers: Set<string>): string[] {
  const tags = tagsOf(verse);
  return [...numbers].filter((number) => number && !tags.includes(number));
}

/** Two that meet by chance have a far lower share (Dice’s coefficient) of the verses of either. */
const PARTNERS_SHARE = 0.3;

/** The numbers that stand in the same verses as each key, the closest first. */
export function findPartners(
  verses: { keys: string[]; numbers: string[] }[],
): Map<string, string[]> {
  const [times, together] = [new Tally(), new Tally()];
  for (const verse of verses) {
    const keys = new Set(verse.keys);
    for (const key of keys) times.add('key', key);
    for (const number of verse.numbers) times.add('number', number);
    for (const key of keys) for (const number of verse.numbers) together.add(key, number);
  }
  return new Map(
    together.keys().map((key) => {
      const found = together.ranked(key).filter(([number, count]) => {
        const all = times.count('key', key) + times.count('number', number);
        return count > 1 && (2 * count) / all > PARTNERS_SHARE;
      });
      return [key, found.map(([number]) => number)];
    }),
  );
}
