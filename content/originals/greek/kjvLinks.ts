import type { InterlinearWord } from '@contract/interlinear';
import { allVerses, type Bible, mapVerses, verseAt } from '../../formats/bible';
import type { Phrase, TaggedVerse } from '../english/taggedKjv';
import { Tally } from '../tally';
import type { LexiconEntry } from './lexicon';
import { pairTheRest, pairWords, spellingKey } from './pairing';

/** A Greek verse beside the King James one. */
export interface LinkedVerse {
  words: InterlinearWord[];
  english: TaggedVerse;
  /** For each Greek word the phrase that renders it, and the number under which it is tagged. */
  links: ({ phrase: Phrase; strongs: string } | undefined)[];
}

const ARTICLE = 'G3588';

/** Here the tags take two pronouns for each other: the positions of both. */
const SWAPPED: Record<string, [number, number]> = {
  'Matt 1:21': [15, 19],
  '2Cor 7:12': [20, 23],
  'Rev 17:17': [8, 12],
};

const NO_VERSE: TaggedVerse = { words: [], phrases: [] };

/**
 * The King James tags follow another Greek text. Words that are spelled alike in both pair first;
 * they and the lexicon teach which numbers belong to which lemma, and by those the others pair.
 */
export function linkToKjv(
  greek: Bible<InterlinearWord[]>,
  kjv: Bible<TaggedVerse>,
  lexicon: LexiconEntry[],
): Bible<LinkedVerse> {
  const paired = mapVerses(greek, (words, ref) => {
    const english = verseAt(kjv, ref) ?? NO_VERSE;
    const tagged = english.phrases
      .flatMap((phrase) => phrase.originals.map((original) => ({ ...original, phrase })))
      .sort((a, b) => a.position - b.position);
    const swapped = SWAPPED[`${ref.book.abbrev} ${ref.chapter}:${ref.verse}`] ?? [];
    const [one, other] = swapped.map((at) => tagged.find(({ position }) => position === at));
    if (one && other) [one.phrase, other.phrase] = [other.phrase, one.phrase];
    const pairs = pairWords(
      words.map(({ t }) => spellingKey(t)),
      tagged.map(({ form }) => spellingKey(form)),
    );
    return { words, english, tagged, pairs };
  });

  const numbers = new Tally();
  for (const { lemma, strongs } of lexicon) numbers.add(lemma, strongs);
  for (const { words, tagged, pairs } of allVerses(paired)) {
    for (const [index, { l }] of words.entries()) {
      const partner = tagged[pairs[index] ?? -1];
      if (partner) numbers.add(l, partner.strongs);
    }
  }

  return mapVerses(paired, ({ words, english, tagged, pairs }) => {
    const suits = (our: number, their: number) =>
      numbers.count(words[our]?.l ?? '', tagged[their]?.strongs ?? '') > 0;
    pairTheRest(pairs, tagged.length, suits);
    return { words, english, links: pairs.map((partner) => tagged[partner ?? -1]) };
  });
}

/**
 * Which English words render which Greek ones, both by their indexes. Where this text lacks the noun
 * of "to the church", no article of the verse renders it.
 */
export function alignment({ english, links }: LinkedVerse): [number[], number[]][] {
  return english.phrases
    .map((phrase): [number[], number[]] => {
      const greek = [...links.keys()].filter((index) => links[index]?.phrase === phrase);
      const isArticleAlone =
        greek.every((index) => links[index]?.strongs === ARTICLE) &&
        phrase.originals.some(({ strongs }) => strongs !== ARTICLE);
      return [phrase.english, isArticleAlone ? [] : greek];
    })
    .filter((group) => group.every((side) => side.length > 0));
}
