import { isTermStopWord } from '@core/search/termStem';
import { sameSpelling, wordFamily } from '@core/search/wordFamily';
import { writtenWords } from '@core/search/words';
import { runGeneratorSliced, type Steps } from '@/utils/slices';
import { correctQuery } from '../bible/readQuestion';
import { bibleNames } from '../bibleNames';

/** An item whose name fits what was typed. */
export interface Named<Item> {
  item: Item;
  /** 3 for just what was typed, 2 for other forms of it, 1 for a longer name; less for some words. */
  score: number;
}

const SOME_WORDS = 0.5;
const SHORTEST_BEGINNING = 3;
/** Of the Bible's topics they tell little: "God's law" is filed under "Law". */
const EVERYWHERE = new Set(['god', 'lord'].map(wordFamily));

/**
 * The items with the words that were typed, in any form and spelling. Only where none has them, they may
 * be the beginning of a name, or a slip, or a name as others write it.
 */
export async function findNamed<Item>(
  items: readonly Item[],
  nameOf: (item: Item) => string,
  typed: string,
): Promise<Named<Item>[]> {
  await runGeneratorSliced(readNames(items.map(nameOf)));
  const withScore = (scoreOf: (name: string) => number): Named<Item>[] =>
    items.map((item) => ({ item, score: scoreOf(nameOf(item)) })).filter(({ score }) => score > 0);

  const found = withScore(scorerFor(typed));
  if (found.length > 0 || !typed.trim()) return found;
  const text = typed.trim().toLowerCase();
  const begun =
    text.length < SHORTEST_BEGINNING
      ? []
      : withScore((name) => Number(` ${name.toLowerCase()}`.includes(` ${text}`)));
  const { text: meant } = await correctQuery(typed);
  const isName = bibleNames.loaded()?.names.some(([name]) => name === meant);
  // "Eva" is Eve, and no beginning of "Evangelists"; but "bapt" is no slip.
  return begun.length > 0 && !isName ? begun : withScore(scorerFor(meant));
}

function scorerFor(typed: string): (name: string) => number {
  const wanted = familiesOf(typed);
  const telling = wanted.filter((family) => !EVERYWHERE.has(family));
  const spelling = spellingOf(typed);
  return (name) => {
    const own = familiesOf(name);
    const isThere = (family: string) => own.includes(family);
    if (wanted.length === 0 || !wanted.every(isThere))
      return 2 * telling.filter(isThere).length >= wanted.length && telling.some(isThere)
        ? SOME_WORDS
        : 0;
    if (own.length > wanted.length) return 1;
    return spellingOf(name) === spelling ? 3 : 2;
  };
}

const spellingOf = (text: string) => writtenWords(text).map(sameSpelling).join(' ');

const known = new Map<string, string[]>();

function* readNames(names: readonly string[]): Steps<void> {
  for (const name of names) {
    if (known.has(name)) continue;
    known.set(name, familiesOf(name));
    yield;
  }
}

/** Of the words that tell something, if there are any. */
function familiesOf(text: string): string[] {
  const read = known.get(text);
  if (read) return read;
  const words = writtenWords(text);
  const telling = words.filter((word) => !isTermStopWord(word));
  return (telling.length > 0 ? telling : words).map(wordFamily);
}
