/** Lays words beside the verses of every installed version. */
import { books } from '@core/bible/books';
import type { Citation } from '@core/bible/references/scriptureRef';
import { LAST_VERSE } from '@core/search/passages';
import { wordFamily } from '@core/search/wordFamily';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { plainWords } from '@core/text/plainWords';
import { withoutSpeakersWithin } from '@core/text/quotations';
import { HAS_SAID } from '@core/text/sayingVerbs';
import type { Bible } from '../../content/followBible';
import { spelledAlike } from '../../content/spelledAlike';
import { REFERENCE } from './hiddenReferences';
import { findLike, partLike, type Stretch } from './nearlyQuoted';
import { DENIAL, isQuotedFrom, VERSE_NUMBERS, withoutOmissions } from './printedWords';

/** Without a verse it is a whole chapter. */
export type Place = Pick<Citation, 'book' | 'chapter'> & Partial<Citation>;

const IS_ORIGINAL = /[\p{Script=Greek}\p{Script=Hebrew}]/u;
/** "And it came to pass" is everywhere. */
const MOST_PLACES = 20;
/** So many words are in few verses. */
export const RUN_OF_VERSE = 4;
/** A shorter phrase stands in many verses. */
export const FEWEST_OF_VERSE = 5;
/** Few words seem to be a verse's own that stand beside it alone, and more where nothing names it. */
const BESIDE_VERSE = { fewest: 3, share: 0.5 };
const IN_SENTENCE = { fewest: 5, share: 0.7 };
const SET_OUT = { fewest: 7, share: 0.7 };
const QUOTED = { fewest: 6, share: 0.7 };
const BY_HEART = { fewest: 8, share: 0.8 };
/** "who can be against us" */
const ASKS =
  /^\W*(?:wh\w+|how|is|are|am|do|does|did|doth|dost|can|could|shall|shalt|will|wilt|hath|have|has|art)\b/i;
/** "[A Psalm of David.]" */
const PSALM_TITLE = /^\[[^\]]*\]\s*/;
/** Whoever hears these takes the words for Scripture. */
export const SOUNDS_OLD =
  /\b(?:thee|thou|thy|thine|ye|hath|hast|doth|dost|saith|shalt|wilt|unto|\p{Ll}{3,}eth)\b/iu;

/** "Jude 24 trusts him", "Hebrews 4:16 invites us to" */
const OF_VERSE = new RegExp(`${REFERENCE}(?: (?!that\\b)\\p{L}+){1,4} $`, 'u');
const MOST_BEFORE = 3;
/** "tells his father: Lo, …", "Saul says to him, Go, and …" */
const LEADS = [
  /^[^:]{0,40}:\s+(?=\p{Lu})/u,
  new RegExp(`^.{0,40}?${HAS_SAID}(?: \\p{Ll}+){0,3},?\\s+`, 'u'),
];

export function createVerseLookUp(bible: Bible) {
  function versionsOf(ref: Place, words: string): string[] {
    const place = placeOf(ref);
    if (IS_ORIGINAL.test(words)) return bible.readOriginals(...place);
    const texts = bible.readVersions(...place);
    return [...new Set([...texts, ...texts.map(withoutSpeakersWithin)])];
  }
  const textsOf = (refs: readonly Place[]) => refs.flatMap((ref) => versionsOf(ref, ''));

  const isVerse = (words: string, version?: string) =>
    withoutOmissions(words.replace(VERSE_NUMBERS, ' ')).every(
      (part) => bible.booksWith(part, version).length > 0,
    );

  /** One version may have the "not" in the verse before. */
  function standsIn(ref: Place, written: string, sentence = ''): boolean {
    const words = written.replace(VERSE_NUMBERS, ' ');
    const having = versionsOf(ref, words).filter((text) => isQuotedFrom(text, words, DENIAL));
    const saying = having.filter((text) => isQuotedFrom(text, words, sentence));
    return saying.length > 0 && saying.length >= having.length / 2;
  }

  /** The first verses that have the words, or the chapters where they reach over several. */
  function placesOf(words: string): Place[] {
    const parts = withoutOmissions(words.replace(VERSE_NUMBERS, ' '));
    const chapters = books
      .filter(({ name }) => parts.every((part) => bible.booksWith(part).includes(name)))
      .flatMap((book) =>
        Array.from({ length: book.chapters }, (_, at) => ({
          book: book.name,
          chapter: `${at + 1}`,
        })),
      );
    const places: Place[] = [];
    for (const chapter of chapters) {
      if (places.length >= MOST_PLACES) break;
      if (!standsIn(chapter, words)) continue;
      const verses = eachVerseOf(chapter).filter((verse) => standsIn(verse, words));
      places.push(...(verses.length > 0 ? verses : [chapter]));
    }
    return places;
  }

  /** "Thou shalt kill": a whole verse, but for its "not" */
  function lacksNot(said: string): boolean {
    const words = said.split(/\s+/);
    return (
      words.length < FEWEST_OF_VERSE &&
      words.some((_, at) => bible.isWholeVerse(words.toSpliced(at, 0, 'not').join(' ')))
    );
  }

  /** "Thou shalt kill", "Jesus wept not": what the verse says, but for a "not" */
  const isTurned = (words: string, refs: readonly Place[]) =>
    textsOf(refs).some(
      (text) =>
        withoutNot(text).includes(withoutNot(words)) &&
        !withoutNot(text, ' not').includes(withoutNot(words, ' not')),
    ) && !refs.some((ref) => standsIn(ref, words));

  /** Wherever the words may stand, in the versions most quoted */
  const textsLike = (words: string) =>
    runsOf(words, RUN_OF_VERSE).flatMap((run) => bible.wordsAround(run, words.length));

  /** Whoever hears the words takes them for a verse; a prayer may have one in it. */
  function isNearlyScripture(quoted: string, refs: readonly Citation[]): boolean {
    const found =
      findLike(quoted, textsOf(refs), BESIDE_VERSE) ?? findLike(quoted, textsLike(quoted), QUOTED);
    return found !== undefined && found.to - found.from > quoted.length / 2;
  }

  /** What the answer's own words repeat or nearly repeat, of these verses or of any. `isNamed`: they are given as theirs. */
  function findNearlyQuoted(said: string, refs: readonly Citation[], isNamed: boolean) {
    const isPrinted = (words: string) =>
      countWords(words) >= FEWEST_OF_VERSE &&
      (refs.some((ref) => standsIn(ref, words, said)) || (!isNamed && isVerse(words)));
    const found =
      findLike(said, textsOf(refs), IN_SENTENCE) ?? findLike(said, textsLike(said), BY_HEART);
    if (!found) return undefined;
    const start = startOfPrinted(said, found, isPrinted);
    return { ...found, from: found.from + (start ?? 0), isPrinted: start !== undefined };
  }

  /** "Shall we | continue in sin, that grace may abound? God forbid." */
  const isAsked = (words: string, refs: readonly Place[]) =>
    !words.includes('?') &&
    !ASKS.test(words) &&
    refs
      .flatMap((ref) => versionsOf(ref, words))
      .some((text) => {
        const [, lead, rest] = cutAt(text, words) ?? [];
        return /[^.!?]\w+\s+\w+\W*$/.test(lead ?? '') && /^[^.!?]*\?/.test(rest ?? '');
      });

  /** What a verse says in place of words that are set beside it. */
  function readInstead(said: string, refs: readonly Citation[]): string {
    const [ref, ...others] = refs;
    if (!ref?.verse || ref.rangeEnd || ref.commaVerse || others.length > 0) return '';
    const own = new Set(plainWords(said).split(' '));
    const [verse = ''] = ['KJV', 'BSB']
      .map((version) => bible.readVerse(ref.book, Number(ref.chapter), Number(ref.verse), version))
      .sort((a, b) => shared(b) - shared(a));
    return partLike(verse.replace(PSALM_TITLE, ''), said);

    function shared(text: string): number {
      return new Set(
        plainWords(text)
          .split(' ')
          .filter((it) => own.has(it)),
      ).size;
    }
  }

  /** Whether words that are set beside a verse are like it. */
  const isLike = (words: string, refs: readonly Citation[]) =>
    findLike(words, textsOf(refs.filter(({ verse }) => verse)), BESIDE_VERSE) !== undefined;

  /** "For God so loved the church" */
  function beginsAs(words: string, refs: readonly Citation[]): boolean {
    const start = words.trim().split(/\s+/).slice(0, -1);
    return start.length >= RUN_OF_VERSE && refs.some((ref) => standsIn(ref, start.join(' ')));
  }

  /** "Christ is | our peace, who hath made both one": only who it is stands otherwise in the verse. */
  function endsAs(said: string, refs: readonly Citation[]): boolean {
    const words = said.trim().split(/\s+/);
    const ends = Array.from({ length: MOST_BEFORE }, (_, at) => words.slice(at + 1));
    return ends.some(
      (end) => end.length >= FEWEST_OF_VERSE && refs.some((ref) => standsIn(ref, end.join(' '))),
    );
  }

  /** Whether they seem to be its text from their first word on. */
  const isAltered = (words: string, refs: readonly Citation[]) =>
    beginsAs(words, refs) ||
    findLike(words, textsOf(refs.filter(({ verse }) => verse)), SET_OUT)?.from ===
      words.search(/[\p{L}\p{N}]/u);

  /** “A god”, where the verse has "God", but not a “golden chain” */
  const sharesWord = (words: string, refs: readonly Citation[]) =>
    familiesOf(words).some((family) =>
      textsOf(refs).some((text) => familiesOf(text).includes(family)),
    );

  return {
    isVerse,
    standsIn,
    isTurned,
    placesOf,
    lacksNot,
    isNearlyScripture,
    findNearlyQuoted,
    isLike,
    isAltered,
    isAsked,
    endsAs,
    readInstead,
    sharesWord,
  };
}

/** Where a verse's own words begin in a stretch, after whatever leads up to them. */
function startOfPrinted(
  said: string,
  { from, to }: Stretch,
  isPrinted: (words: string) => boolean,
): number | undefined {
  const words = said.slice(from, to);
  const [afterColon = 0, afterVerb = 0] = LEADS.map((lead) => lead.exec(words)?.[0].length);
  const start = [afterColon, 0, afterVerb].find((it) => isPrinted(words.slice(it)));
  if (start !== undefined || !/[\p{Ll}\p{Co}]\s*$/u.test(said.slice(0, from))) return start;
  // "Micah 6:8 asks us | to do justly, and to love mercy"
  const starts = [...words.matchAll(/(?<=\s)\S/g)].map(({ index }) => index);
  return starts.slice(0, MOST_BEFORE).find((it) => {
    const rest = words.slice(it);
    const isMeant = SOUNDS_OLD.test(rest) || OF_VERSE.test(said.slice(0, from + it));
    return isMeant && isPrinted(rest) && !isPrinted(`not ${rest}`);
  });
}

export const familiesOf = (text: string) =>
  plainWords(text)
    .trim()
    .split(' ')
    .filter((word) => !FUZZY_STOP_WORDS.has(word))
    .map(wordFamily);

/** Or with the same word for each "nor" and "never" */
const withoutNot = (text: string, not = '') =>
  spelledAlike(plainWords(text))
    .replace(/ (?:an?|to)(?= )/g, '')
    .replace(/(?: (?:not?|never|nor|neither))+(?= )/g, not);

/** What stands before words in a text, and after them. */
function cutAt(text: string, words: string): RegExpExecArray | null {
  const pattern = (words.match(/[\p{L}\p{N}]+/gu) ?? []).join(String.raw`[^\p{L}\p{N}]+`);
  return new RegExp(String.raw`^(.*?)(?<!\p{L})${pattern}(?!\p{L})(.*)$`, 'isu').exec(text);
}

export const countWords = (text: string) => plainWords(text).trim().split(' ').length;

/** Each begins two words after the last one. */
function runsOf(text: string, length: number): string[] {
  const words = plainWords(text).trim().split(' ');
  return words
    .map((_, at) => words.slice(at, at + length))
    .filter((run, at) => at % 2 === 0 && run.length === length)
    .map((run) => run.join(' '));
}

/** Each verse of a passage or a chapter */
export function eachVerseOf(ref: Place): Place[] {
  const [book, chapter, first, last] = placeOf(ref);
  return Array.from({ length: last - first + 1 }, (_, at) => ({
    book,
    chapter: `${chapter}`,
    verse: `${first + at}`,
  }));
}

function placeOf({ book, chapter, verse, commaVerse, rangeEnd }: Place) {
  const last = rangeEnd ?? commaVerse ?? verse ?? LAST_VERSE;
  return [book, Number(chapter), Number(verse ?? 1), Number(last)] as const;
}
