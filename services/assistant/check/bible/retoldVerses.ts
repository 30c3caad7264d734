/** Finds the verse that an answer retells: the one that has most of the words that tell something. */
import { withoutNotes } from '@contract/assistantService';
import { books } from '@core/bible/books';
import { splitSentences } from '@core/text/sentences';
import type { Bible } from '../../../content/followBible';
import { isRow, LEAD } from '../reading/answerSentences';
import { REFERENCE } from '../reading/hiddenReferences';
import { likenessNear, tellingOf } from '../words/likeness';
import { eachVerseOf, nameOf, type Place } from './verseLookUp';

/** The others have hardly a word that neither of these has. */
const VERSIONS = ['KJV', 'BSB'];

interface Verses {
  places: Place[];
  /** By its name, where a verse stands among all */
  numbers: Map<string, number>;
  /** The verses that have a word, in any of its forms */
  having: Map<string, number[]>;
}

/** They are read once. */
const read = new WeakMap<Bible, Verses>();

function readVerses(bible: Bible): Verses {
  const verses: Verses = { places: [], numbers: new Map(), having: new Map() };
  const { places, numbers, having } = verses;
  for (const { name, chapters } of books)
    for (let chapter = 1; chapter <= chapters; chapter += 1)
      for (let verse = 1; bible.verseExists(name, chapter, verse); verse += 1) {
        const texts = VERSIONS.map((version) => bible.readVerse(name, chapter, verse, version));
        // Without its text, any number might be a verse.
        if (!texts.some(Boolean)) break;
        const place = { book: name, chapter: `${chapter}`, verse: `${verse}` };
        const number = places.push(place) - 1;
        numbers.set(nameOf(place), number);
        for (const word of new Set(texts.flatMap(tellingOf))) {
          const known = having.get(word);
          if (known) known.push(number);
          else having.set(word, [number]);
        }
      }
  read.set(bible, verses);
  return verses;
}

/**
 * So much of what a text tells the verse has, and so much it tells at least: a word that stands in half as many verses
 * tells one more. Within a passage that the answer speaks of less is enough.
 */
const IN_PASSAGE = { share: 0.4, fewest: 5, words: 1, near: 0.25 };
const ANYWHERE = { share: 0.6, fewest: 22, words: 3, near: 0.6 };
/** A few words may stand there word for word. */
const [OF_FEW, WORD_FOR_WORD] = [12, 0.95];
/** Those that have most are laid beside the text. */
const [MOST_COMPARED, OF_MOST] = [12, 0.7];
/** So much more a verse must have of the text, to be meant in place of one of the passage. */
const CLEARLY_NEARER = 0.2;
const MOST_CHAPTERS = 12;
/** More are no help to whoever reads a summary. */
const MOST_RETOLD = 5;

const QUOTED = /“[^“”]*”/g;
const FIRST_HEADING = /^\s*(?:#.*|\*\*[^*\n]+\*\*)\s*\n/;
const HAS_PLACE = new RegExp(REFERENCE);
const CLAUSE_END = /(?<=[,;:])\s/;

interface Retold {
  place: Place;
  /** How much of the text stands near one another there */
  nearness: number;
}

export function createRetoldVerses(bible: Bible) {
  return { retoldVerse, versesRetoldIn, chaptersNaming };

  /** "Zacchaeus": whoever is named in many chapters may say it in any. */
  function chaptersNaming(name: string): Place[] {
    const { places, having } = read.get(bible) ?? readVerses(bible);
    const verses = tellingOf(name).flatMap((it) => having.get(it) ?? []);
    const chapters = verses.flatMap((it) => {
      const { book = '', chapter = '' } = places[it] ?? {};
      return { book, chapter };
    });
    const different = [...new Map(chapters.map((it) => [nameOf(it), it])).values()];
    return different.length <= MOST_CHAPTERS ? different : [];
  }

  /** In one of the passages, or in the whole Bible */
  function retoldVerse(text: string, passages: readonly Place[] = []): Retold | undefined {
    const { share, fewest, words, near } = passages.length > 0 ? IN_PASSAGE : ANYWHERE;
    const { places, numbers, having } = read.get(bible) ?? readVerses(bible);
    const within = new Set(passages.flatMap(eachVerseOf).map((it) => numbers.get(nameOf(it))));
    const found = new Map<number, { weight: number; words: number }>();
    let whole = 0;
    for (const word of new Set(tellingOf(text))) {
      // "He was 29 years old"
      const verses = /^\d+$/.test(word) ? [] : (having.get(word) ?? []);
      const weight = Math.log2(places.length / Math.max(verses.length, 1));
      whole += weight;
      for (const verse of verses) {
        if (within.size > 0 && !within.has(verse)) continue;
        const before = found.get(verse) ?? { weight: 0, words: 0 };
        found.set(verse, { weight: before.weight + weight, words: before.words + 1 });
      }
    }
    const enough = Math.max(fewest, whole * share);
    const alike = [...found]
      .filter(([, it]) => it.weight >= Math.min(enough, OF_FEW) && it.words >= words)
      .sort(([, one], [, other]) => other.weight - one.weight);
    const most = alike[0]?.[1].weight ?? 0;
    const [likest] = alike
      .slice(0, MOST_COMPARED)
      .filter(([, { weight }]) => weight >= most * OF_MOST)
      .flatMap(([number, { weight }]) => {
        const place = places[number];
        return place ? { place, weight, nearness: nearnessOf(place, text) } : [];
      })
      .sort((one, other) => other.nearness - one.nearness);
    const least = likest && likest.weight < enough ? WORD_FOR_WORD : near;
    return likest && likest.nearness >= least ? likest : undefined;
  }

  function nearnessOf({ book, chapter, verse }: Place, text: string): number {
    const prints = VERSIONS.map((it) => bible.readVerse(book, Number(chapter), Number(verse), it));
    return Math.max(...prints.map((it) => likenessNear(it, text)));
  }

  /** What its sentences and their clauses tell of the passages that the answer speaks of, or else of any */
  function versesRetoldIn(text: string, passages: readonly Place[]): Place[] {
    const sentences = withoutNotes(text)
      .replace(QUOTED, '')
      .replace(FIRST_HEADING, '')
      .split('\n')
      .flatMap((it) => (isRow(it) ? it.split('|') : splitSentences(it)));
    const retold = sentences.flatMap((sentence) =>
      [sentence, sentence.replace(LEAD, ''), ...sentence.split(CLAUSE_END)].flatMap((it) => {
        const there = passages.length > 0 && retoldVerse(it, passages);
        const anywhere = HAS_PLACE.test(sentence) ? undefined : retoldVerse(it);
        if (!there) return anywhere ?? [];
        return anywhere && anywhere.nearness > there.nearness + CLEARLY_NEARER ? anywhere : there;
      }),
    );
    const names = retold
      .toSorted((one, other) => other.nearness - one.nearness)
      .map(({ place }) => nameOf(place));
    const likest = [...new Set(names)].slice(0, MOST_RETOLD);
    return retold.map(({ place }) => place).filter((it) => likest.includes(nameOf(it)));
  }
}
