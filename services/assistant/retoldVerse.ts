/**
 * Whoever tells a verse in his own words may shorten it, and say it in the English of today. He says
 * something else when he puts another word in the place of one that carries its sense. So both are laid
 * side by side: a word may stand for another if both render one Hebrew or Greek word of the verse.
 */
import { synonymsOf } from '@core/search/synonyms';
import { plainWords } from '@core/text/plainWords';
import { type Change, type Comparison, compareWords } from './compareWords';
import { isQuotedFrom } from './printedWords';
import { A, GOD, isLimit, isLittle, NOT, senseOf, sensesOf } from './senses';

/** A verse, or several, in one version. */
export interface VerseText {
  text: string;
  words: string[];
  /** The words in one text, each between spaces. */
  joined: string;
}

export interface Verse {
  texts: readonly VerseText[];
  /** Of each of its Hebrew and Greek words. */
  renderings: readonly ReadonlySet<string>[];
  /** Whether it or a verse around it has a word: whoever tells a verse names whom and what it calls "he" and "it". */
  isNear(word: string): boolean;
  /** Whether two words are renderings of one, in this verse or another. */
  renderSame(word: string, other: string): boolean;
  /** Whether the words stand in the Bible as they are, be it in another verse. */
  isElsewhere: boolean;
}

/** Whoever has fewer words of a verse, or a smaller share of its words or his, tells it in his own. */
const [FEWEST_SHARED, LEAST_SHARED] = [3, 0.6];
/** Whoever recites a verse by the way, or a longer text, has so many of its words, and so large a share. */
const [FEWEST_BY_HEART, LEAST_BY_HEART] = [7, 0.75];
const [MOST_CHANGED, MOST_ADDED] = [3, 2];
/** Whoever has so many recites it, and neither adds a word nor leaves one out. */
const [FEWEST_RECITED, LEAST_RECITED] = [7, 0.85];
/** "Wear the armour of God": a heading has no more, and may begin with a verb of its own. */
const LONGEST_HEADING = 4;
const [RUN, LEAST_COPIED] = [3, 0.83];
const [FEWEST_FIRST, NEXT] = [4, 3];
/** A longer text has any few words somewhere: "in a nutshell", "he came home". */
const LONGEST_VERSE = 60;
const FEWEST_OF_PASSAGE = 3;
/** Whoever shortens a verse leaves out whole clauses, each with its own "not". */
const FEWEST_OF_CLAUSE = 4;
const [FEWEST_ALIKE, LEAST_ALIKE] = [4, 0.6];

/** "The nine graces are love, joy, peace …" */
const LEADS_TO_LIST = /^[^,]*\b(?:are|is|lists?|names?|includes?)\s+(?=\p{L}+, \p{L}+, )/u;

/** The first word has its capital from the sentence. */
const NAMES = /(?<=\p{L}[^.!?]*)\p{Lu}\p{L}+/gu;

const [OR, AND, OF, BE] = [senseOf('or'), senseOf('and'), senseOf('of'), senseOf('be')];
const [ONLY, ONE] = [senseOf('only'), senseOf('one')];
const [SOME, OTHER] = [senseOf('some'), senseOf('other')];
const [MEN, MAN] = [senseOf('men'), senseOf('man')];
const WHO = new Set(['who', 'whom'].map(senseOf));
const MINE = new Set(['i', 'me', 'my'].map(senseOf));
const YOURS = new Set(['you', 'your'].map(senseOf));

export function readVerseText(text: string): VerseText {
  const words = sensesOf(text);
  return { text, words, joined: ` ${words.join(' ')} ` };
}

/** "I am the LORD, I change", where the text goes on with "not" */
const lacksNot = (said: string, texts: readonly VerseText[]) =>
  texts.some(({ text }) => plainWords(text).includes(plainWords(said)));

/** Whether words repeat a verse, and say something else than any of its versions. */
export function saysOtherwise(said: string, verse: Verse): boolean {
  const { texts } = verse;
  const own = sensesOf(said.replace(LEADS_TO_LIST, ''));
  // "Jesus laughed"
  const isWhole = texts.some(
    ({ words }) =>
      own.length === 2 && words.length === 2 && own.some((word, at) => word === words[at]),
  );
  if (
    (own.length < FEWEST_SHARED && !isWhole) ||
    texts.some(({ text }) => isQuotedFrom(text, said))
  )
    return false;
  if (isWhole) return true;
  const isAsked = /\?\W*$/.test(said) && !texts.some(({ text }) => text.includes('?'));
  if (isAsked) return false;
  if (lacksNot(said, texts)) return true;
  const names = new Set(said.match(NAMES)?.map((name) => senseOf(name.toLowerCase())));
  if (verse.isElsewhere) return false;
  const isTurned = (text: VerseText) => endsOf(own).some((end) => hasExchanged(end, text, texts));
  const clauses = said.split(/[,;:]\s/).map(sensesOf);
  const ends = clauses.map((_, at) => clauses.slice(0, at + 1).flat().length);
  if (
    texts.some(isTurned) ||
    clauses.some((it) => goesOnOtherwise(it, verse, names)) ||
    goesOnOtherwise(own, verse, names, ends)
  )
    return true;

  const compared = texts.map(({ text, words }) => {
    const { changes, changeBefore, ...rest } = compareWords(own, words);
    // "Doth he not leave the ninety and nine?" He does.
    const isAsked = text.includes('?') && !said.includes('?');
    return { ...rest, isAsked, changes: [...changes, ...(changeBefore ? [changeBefore] : [])] };
  });
  const most = Math.max(...compared.map(({ shared }) => shared));
  const nearest = compared.filter(
    ({ shared, telling }, i) =>
      shared === most && (telling >= FEWEST_OF_PASSAGE || !isPassage(texts[i])),
  );
  if (!nearest.some(isRepeated)) return false;
  const isOther = createComparer(names, own, verse);
  const isOwnVerb = ({ at }: Change) => at === 0 && own.length <= LONGEST_HEADING && own[1] !== BE;
  return (
    nearest.some(({ changes }) => changes.some(isAddressedAnew)) ||
    nearest.every(
      (comparison) =>
        hasOtherLimits(comparison.changes, texts, comparison.isAsked) ||
        comparison.changes.some(
          (change) => !isOwnVerb(change) && isOther(change, isRecited(comparison)),
        ),
    )
  );
}

const isPassage = (text?: VerseText) => (text?.words.length ?? 0) > LONGEST_VERSE;

const isRepeated = ({ shared, telling, length, ownLength }: Comparison) =>
  (telling > 0 || shared > FEWEST_SHARED) &&
  shared >= Math.min(FEWEST_SHARED, ownLength - 1) &&
  shared >= length * LEAST_SHARED &&
  shared >= ownLength * LEAST_SHARED;

/** Whoever changes more than one place tells it in his own words. */
const isRecited = ({ shared, length, ownLength, changes }: Comparison) =>
  changes.length === 1 &&
  shared >= FEWEST_RECITED &&
  shared >= LEAST_RECITED * Math.max(length, ownLength);

/** Tells whether a change gives the verse another sense. */
function createComparer(names: ReadonlySet<string>, own: readonly string[], verse: Verse) {
  const { texts, renderings, isNear, renderSame } = verse;
  const hasPair = (...pair: string[]) =>
    texts.some(({ joined }) => joined.includes(` ${pair.join(' ')} `));

  /** Whether a word of the answer may stand where the verse has these. */
  function isMeant(at: number, printed: readonly string[]): boolean {
    const [before = '', word = '', after = ''] = [own[at - 1], own[at], own[at + 1]];
    // "The kingdom of men", where the text has "of God"
    if ((word === MEN || word === MAN) && printed.includes(GOD)) return false;
    return (
      isLittle(word) ||
      isLimit(word) ||
      printed.includes(word) ||
      ((printed.length === 0 || (names.has(word) && !printed.includes(MEN))) &&
        !(before === OF && word === GOD) &&
        isNear(word)) ||
      renderings.some((words) => words.has(word) && printed.some((it) => words.has(it))) ||
      synonymsOf(word).some((it) => printed.includes(it)) ||
      printed.some((it) => renderSame(word, it)) ||
      // "Washing herself from the roof", where the verse has the roof before
      (own.indexOf(word) === own.lastIndexOf(word) &&
        texts.some(({ words }) => words.includes(word))) ||
      ((before === BE || !isLittle(before)) && hasPair(before, word)) ||
      (!isLittle(after) && hasPair(word, after))
    );
  }

  return ({ own: words, printed, at }: Change, isRecited: boolean): boolean => {
    const replaced = printed.filter(
      (word) => word === ONE || (word === MEN && words.length === 1) || !isLittle(word),
    );
    // "Money is the root", where the text has "the love of money is"
    const isCutOff = printed.at(-1) === OF && own.slice(0, at + words.length).every(isLittle);
    const isLeftOut = isRecited && words.length === 0 && replaced.length > 0;
    const mayReplace = isRecited || replaced.length > 0;
    // "The Word was a god"
    const isOneOfMany = `${words}` === A && own[at - 1] === BE && own[at + 1] === GOD;
    return (
      isOneOfMany ||
      isCutOff ||
      isLeftOut ||
      (mayReplace && words.some((_, i) => !isMeant(at + i, replaced)))
    );
  };
}

/** "I and thy Father are one" */
const isAddressedAnew = ({ own, printed }: Change) =>
  own.length + printed.length === 2 && YOURS.has(own[0] ?? '') && MINE.has(printed[0] ?? '');

function hasOtherLimits(
  all: readonly Change[],
  texts: readonly VerseText[] = [],
  isAsked = false,
): boolean {
  // "Saved through faith [and that not of yourselves]"
  const changes = all.filter(
    ({ own, printed }) =>
      (own.length > 0 || printed.length < FEWEST_OF_CLAUSE) &&
      // "With all his might", from another verse of the passage
      !(own.length >= RUN && hasRun(texts, own)),
  );
  const own = changes.flatMap((change) => change.own);
  const printed = changes.flatMap((change) => change.printed);
  // "The only mediator", where the text has "one mediator"
  const isOne = (word: string) =>
    (word === ONLY && printed.includes(ONE)) || (word === SOME && printed.includes(OTHER));
  const countNot = (words: string[]) => words.filter((word) => word === NOT).length;
  // "Whom shall I fear?" is as much as "I fear nobody", and "none except God" as much as "God".
  const isAffirmed = isAsked || printed.some((word) => WHO.has(word) || word === ONLY);
  return (
    (countNot(own) !== countNot(printed) && !isAffirmed) ||
    own.some((word) => isLimit(word) && !printed.includes(word) && !isOne(word)) ||
    (own.includes(OR) && printed.includes(AND))
  );
}

/** Without what may lead up to them: "Jesus said" */
const endsOf = (own: readonly string[]) =>
  [0, 1, 2, 3].map((at) => own.slice(at)).filter(({ length }) => length >= FEWEST_SHARED);

/** "Overcome good with evil", "man for the sabbath", though not "blood and flesh" or "near is God" */
function hasExchanged(
  own: readonly string[],
  { words }: VerseText,
  texts: readonly VerseText[],
): boolean {
  // "Turn with me to"
  if (!own.some((word) => !isLittle(word) && words.includes(word))) return false;
  return words.slice(0, Math.max(words.length - own.length + 1, 0)).some((_, start) => {
    const pairs = own
      .map((word, i) => ({ word, printed: words[start + i] ?? '', i }))
      .filter(({ word, printed }) => word !== printed);
    const isReversed = (a: (typeof pairs)[number], b: (typeof pairs)[number]) =>
      a.word === b.printed && b.word === a.printed;
    const first = pairs.find((pair) => pairs.some((it) => isReversed(pair, it)));
    const last = pairs.find((pair) => first && isReversed(first, pair));
    if (!first || !last || pairs.length > Math.max(own.length / 2, 2)) return false;
    const between = own.slice(first.i + 1, last.i).join(' ');
    return (
      !['', AND, own.length === 3 && BE].includes(between) &&
      // Another version may have them in this order.
      !hasRun(texts, own.slice(first.i, last.i + 1)) &&
      !(isLittle(first.word) && (isLittle(last.word) || isLimit(last.word))) &&
      pairs.every(
        ({ word, printed }) =>
          word === first.word || word === last.word || (isLittle(word) && isLittle(printed)),
      )
    );
  });
}

/**
 * "I can do all things when I believe in myself"; where a clause `ends`, and after its "and", an answer
 * may go on in its own words.
 */
function goesOnOtherwise(
  own: readonly string[],
  { texts, renderings, isNear, renderSame }: Verse,
  names: ReadonlySet<string>,
  ends: readonly number[] = [],
): boolean {
  const isKnown = (word: string) =>
    texts.some(({ words }) => words.includes(word)) ||
    renderings.some((words) => words.has(word)) ||
    ((names.has(word) || word === GOD) && isNear(word));
  const countUnknown = (words: string[]) => words.filter((word) => !isKnown(word)).length;
  return texts.some(({ joined }) => {
    const length = own.findIndex((_, i) => !joined.includes(` ${own.slice(0, i + 1).join(' ')} `));
    const [, next = ''] = joined.split(` ${own.slice(0, length).join(' ')} `);
    const isNext = (word: string) =>
      next.split(' ', NEXT).some((it) => !isLittle(it) && !isLimit(it) && renderSame(word, it));
    const rest = own.slice(length).filter((word) => !isLittle(word));
    const isOwnClause = ends.includes(length) || ends.includes(length - 1);
    return (
      length >= FEWEST_FIRST &&
      !isOwnClause &&
      rest.length > 0 &&
      countUnknown(rest) * 2 >= rest.length &&
      !rest.some(isNext)
    );
  });
}

const hasRun = (texts: readonly VerseText[], run: readonly string[]) =>
  texts.some(({ joined }) => joined.includes(` ${run.join(' ')} `));

/** "Blessed are the peacekeepers" */
export function opensLike(said: string, texts: readonly VerseText[]): boolean {
  const start = sensesOf(said).slice(0, 2);
  return start.length === 2 && !start.every(isLittle) && hasRun(texts, start);
}

/** How many of the words are copied, a few at a time. */
export function countCopied(own: readonly string[], texts: readonly VerseText[]): number {
  const isCopied = own.map((_, at) => {
    const run = own.slice(at, at + RUN);
    return run.length === RUN && hasRun(texts, run);
  });
  return own.filter((_, at) => isCopied.slice(Math.max(at - RUN + 1, 0), at + 1).includes(true))
    .length;
}

/** Whether nearly all of the words are copied, though no text has them so. */
export function isPutTogetherFrom(said: string, texts: readonly VerseText[]): boolean {
  const own = sensesOf(said);
  const withoutAnd = (words: readonly string[]) => words.filter((word) => word !== AND);
  return (
    countCopied(own, texts) >= Math.max(FEWEST_RECITED, LEAST_COPIED * own.length) &&
    // "Remember: the LORD is my shepherd"
    hasRun(texts, own.slice(0, 2)) &&
    !texts.some(
      ({ text, words }) =>
        isQuotedFrom(text, said) ||
        ` ${withoutAnd(words).join(' ')} `.includes(` ${withoutAnd(own).join(' ')} `),
    )
  );
}

/**
 * Whether words recite any of these texts, and each that they recite says something else: "wise as doves",
 * where it has "wise as serpents".
 */
export function recitesOtherwise(said: string, texts: readonly VerseText[]): boolean {
  const own = sensesOf(said);
  const recited = texts
    .map(({ words }) => compareWords(own, words))
    // Before two words that they share, an answer leads up to them.
    .map((it) => ({ ...it, changes: it.changes.filter(({ at }) => at >= it.start + 2) }))
    .filter(
      ({ shared, telling, length, ownLength, changes }) =>
        shared >= FEWEST_BY_HEART &&
        telling >= FEWEST_OF_PASSAGE &&
        shared >= LEAST_BY_HEART * Math.max(length, ownLength) &&
        changes.every(
          ({ own: words, printed }) =>
            words.length <= MOST_CHANGED && printed.length <= words.length + MOST_ADDED,
        ),
    );
  return (
    recited.length > 0 &&
    recited.every(({ changes }) =>
      changes.some((change) => hasOtherLimits([change]) || isExchanged(change)),
    )
  );
}

const isExchanged = ({ own, printed }: Change) =>
  own.some(
    (word) =>
      !isLittle(word) &&
      !isLimit(word) &&
      printed.some((it) => !isLittle(it)) &&
      !synonymsOf(word).some((it) => printed.includes(it)),
  );

/** Whether most of the words stand in a text in this order and close together. */
export function resembles(said: string, { words }: VerseText, fewest = FEWEST_ALIKE): boolean {
  const own = sensesOf(said);
  const { shared, telling, length } = compareWords(own, words);
  return (
    shared >= Math.max(fewest, LEAST_ALIKE * Math.max(own.length, length)) &&
    telling >= LEAST_ALIKE * own.filter((word) => !isLittle(word)).length
  );
}
