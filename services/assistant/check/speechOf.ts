/** Which of a verse's speeches has words, whatever version they are from. */
import type { SpokenPart } from '@contract/speakers';
import { groupBy } from '@core/groupBy';
import { wordFamily } from '@core/search/wordFamily';
import { plainWords } from '@core/text/plainWords';
import type { Bible } from '../../content/followBible';
import type { Place } from './verseLookUp';

/** The words of one who speaks there in the King James Version alone */
const ONLY_IN_KJV = 'Acts 9:6';
const familiesIn = (text: string) => plainWords(text).trim().split(' ').map(wordFamily);
const LEAST_SHARED = 0.4;
const MOSTLY = 0.7;
/** So many words of his own a quotation has of whoever quotes another in it. */
const FEWEST_AROUND = 3;

/** What each one says in a verse, however often he is interrupted, and what the book tells itself. */
function piecesOf(text: string, parts: readonly SpokenPart[]) {
  const borders = [0, text.length, ...parts.flatMap(({ from, to }) => [from, to])];
  const edges = [...new Set(borders)].sort((a, b) => a - b);
  const pieces = edges.slice(1).map((to, at) => {
    const from = edges[at] ?? 0;
    const speech = parts.filter((it) => it.from <= from && it.to >= to).toReversed();
    return { speech, words: text.slice(from, to) };
  });
  return [...groupBy(pieces, ({ speech }) => speech[0]?.by).values()].map((said) => ({
    speech: said[0]?.speech ?? [],
    words: said.map(({ words }) => words).join(' '),
  }));
}

/** "the LORD, quoting the false prophets/God" */
function quoting(by: string, quoted: string): string {
  const [name = '', ...aliases] = by.split('/');
  return [`${name}, quoting ${quoted.replace(/\/.*/, '')}`, ...aliases].join('/');
}

export function createSpeechFinder({ spokenIn, readVerse, readVersions }: Bible) {
  /**
   * The speech in which words stand, and those that quote it; none where the book itself tells them. Of
   * another version's words the place is known by those that both have, or else by their order.
   */
  return function speechOf(words: string, place: Place): SpokenPart[] | undefined {
    const { book, chapter, verse } = place;
    const parts = spokenIn(book, chapter, verse ?? '');
    if (!parts) return undefined;
    const text = readVerse(book, Number(chapter), Number(verse), 'BSB');
    if (text && parts.length === 0) return [];
    if (`${book} ${chapter}:${verse}` === ONLY_IN_KJV) return undefined;
    const asked = new Set(familiesIn(words));
    const pieces = piecesOf(text, parts).map((piece) => ({
      ...piece,
      own: new Set(familiesIn(piece.words)),
    }));
    const found = pieces.map(({ speech, own }) => {
      const inBoth = [...own].filter((it) => asked.has(it));
      const isOnlyThere = (it: string) =>
        pieces.every((piece) => piece.own === own || !piece.own.has(it));
      // “Love thy neighbour, and hate thine enemy”: the second half counts.
      const misleads =
        speech[0]?.misleads && inBoth.length > own.size * MOSTLY && inBoth.some(isOnlyThere);
      const onlyThere = inBoth.filter(isOnlyThere).length;
      return { speech, onlyThere, rank: misleads ? asked.size : inBoth.length };
    });
    const [most, second] = found.sort(
      (a, b) => b.rank - a.rank || b.speech.length - a.speech.length,
    );
    if (!most) return undefined;
    // “The fool hath said in his heart, There is no God” is the psalm's.
    const isTold = found.some(
      ({ speech, onlyThere }) => speech.length === 0 && onlyThere >= FEWEST_AROUND,
    );
    if (isTold && most.speech.length > 0) return [];
    // Whoever quotes another says the whole: "The LORD says, “I have heard the prophets say, …”"
    const outer = found.find(
      ({ speech: [own], onlyThere }) =>
        own && most.speech.indexOf(own) > 0 && onlyThere >= FEWEST_AROUND,
    );
    const [own] = most.speech;
    const [quoter, ...others] = outer?.speech ?? [];
    if (quoter && own) return [{ ...quoter, by: quoting(quoter.by, own.by) }, ...others];
    const isAlone = new Set(parts.map(({ by }) => by)).size === 1 && most.speech.length;
    const isKnown = most.rank >= asked.size * LEAST_SHARED;
    if (isKnown && (isAlone || most.rank > (second?.rank ?? 0) + 1)) return most.speech;
    return speechInOrder(words, place, text, parts) ?? (isKnown ? most.speech : undefined);
  };

  /** Of words that two may have said there: each version tells it in the same order. */
  function speechInOrder(
    words: string,
    { book, chapter, verse }: Place,
    text: string,
    parts: readonly SpokenPart[],
  ): SpokenPart[] | undefined {
    const said = plainWords(words);
    const version = readVersions(book, Number(chapter), Number(verse), Number(verse))
      .map(plainWords)
      .find((it) => it.includes(said));
    if (!version) return undefined;
    const at = ((version.indexOf(said) + said.length / 2) / version.length) * text.length;
    return parts.filter(({ from, to }) => from <= at && at <= to).toReversed();
  }
}
