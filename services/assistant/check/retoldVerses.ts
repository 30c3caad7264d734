/** Finds the verse that an answer retells: the one that has most of the words that tell something. */
import { books } from '@core/bible/books';
import type { Bible } from '../../content/followBible';
import { likenessNear, tellingOf } from './likeness';
import { eachVerseOf, nameOf, type Place } from './verseLookUp';

const VERSIONS = ['KJV', 'BSB'];

interface Verses {
  places: Place[];
  /** By its name, where a verse stands among all */
  numbers: Map<string, number>;
  /** The verses that have a word, in any of its forms */
  having: Map<string, number[]>;
}
const known = new WeakMap<Bible, Verses>();

function readVerses(bible: Bible): Verses {
  const verses: Verses = { places: [], numbers: new Map(), having: new Map() };
  for (const { name, chapters } of books)
    for (let chapter = 1; chapter <= chapters; chapter += 1)
      for (let verse = 1; bible.verseExists(name, chapter, verse); verse += 1) {
        const place = { book: name, chapter: `${chapter}`, verse: `${verse}` };
        const number = verses.places.push(place) - 1;
        verses.numbers.set(nameOf(place), number);
        const texts = VERSIONS.map((version) => bible.readVerse(name, chapter, verse, version));
        for (const word of new Set(texts.flatMap(tellingOf))) {
          const having = verses.having.get(word);
          if (having) having.push(number);
          else verses.having.set(word, [number]);
        }
      }
  return verses;
}

/**
 * So much of what a text tells the verse has, and so much it tells at least: a word that stands in half as many verses
 * tells one more. Within a passage that the answer speaks of less is enough.
 */
const IN_PASSAGE = { share: 0.4, least: 5, words: 1, near: 0.25 };
const ANYWHERE = { share: 0.55, least: 20, words: 3, near: 0.6 };
/** Or nearly all that a few words tell */
const [NEARLY_ALL, OF_FEW] = [0.95, 12];
/** Those that have most are laid beside the text. */
const [MOST_COMPARED, OF_MOST] = [12, 0.7];

interface Retold {
  place: Place;
  /** How much of the text stands near one another there */
  nearness: number;
}

export function createRetoldVerses(bible: Bible) {
  /** `passages` may be empty: then it is looked for in the whole Bible. */
  return function retoldVerse(text: string, passages: readonly Place[] = []): Retold | undefined {
    const { share, least, words, near } = passages.length > 0 ? IN_PASSAGE : ANYWHERE;
    const { places, numbers, having } = known.get(bible) ?? readVerses(bible);
    known.set(bible, { places, numbers, having });
    const within = new Set(passages.flatMap(eachVerseOf).map((it) => numbers.get(nameOf(it))));
    const own = [...new Set(tellingOf(text))].map((word) => {
      const verses = having.get(word) ?? [];
      return { verses, weight: Math.log2(places.length / Math.max(verses.length, 1)) };
    });
    const found = new Map<number, { weight: number; words: number }>();
    for (const { verses, weight } of own)
      for (const verse of verses) {
        if (within.size > 0 && !within.has(verse)) continue;
        const before = found.get(verse) ?? { weight: 0, words: 0 };
        found.set(verse, { weight: before.weight + weight, words: before.words + 1 });
      }
    const whole = own.reduce((sum, { weight }) => sum + weight, 0);
    const isEnough = (weight: number) =>
      weight >= Math.max(least, whole * share) ||
      (weight >= whole * NEARLY_ALL && weight >= OF_FEW);
    const alike = [...found]
      .filter(([, it]) => isEnough(it.weight) && it.words >= words)
      .sort(([, one], [, other]) => other.weight - one.weight);
    const most = alike[0]?.[1].weight ?? 0;
    const nearnessTo = ({ book, chapter, verse }: Place) =>
      Math.max(
        ...VERSIONS.map((version) =>
          likenessNear(bible.readVerse(book, Number(chapter), Number(verse), version), text),
        ),
      );
    const [likest] = alike
      .slice(0, MOST_COMPARED)
      .filter(([, { weight }]) => weight >= most * OF_MOST)
      .flatMap(([number]) => places[number] ?? [])
      .map((place) => ({ place, nearness: nearnessTo(place) }))
      .sort((one, other) => other.nearness - one.nearness);
    return likest && likest.nearness >= near ? likest : undefined;
  };
}
