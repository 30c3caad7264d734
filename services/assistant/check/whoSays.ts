/** Who says words in the Bible: whoever speaks there, or else who wrote them. */
import { namesOfSpeaker, type SpokenPart } from '@contract/speakers';
import { plainWords } from '@core/text/plainWords';
import type { Bible } from '../../content/followBible';
import { findQuoted } from './printedWords';
import { isAmong } from './sayer';
import { createSpeechFinder } from './speechOf';
import type { Place } from './verseLookUp';

const IS_PAULS =
  /^(?:Romans|Galatians|Ephesians|Philippians|Colossians|Titus|Philemon|\d (?:Corinthians|Thessalonians|Timothy))$/;
/** "[A Psalm of David.]", "To the chief Musician for the sons of Korah" */
const PSALM_TITLE = /^\[[^\]]*\]/;
const WROTE_PSALMS = /\b(?:Moses|David|Asaph|Solomon|Ethan|Heman)\b/;
/** Whoever tells a story may be named for all in it. */
const WROTE_STORY: [string, RegExp][] = [
  ['Moses', /^(?:Genesis|Exodus|Leviticus|Numbers|Deuteronomy)$/],
  ['Luke', /^Acts$/],
  ['Jeremiah', /^Lamentations$/],
  ['John', /^Revelation$/],
  ['Solomon', /^(?:Proverbs|Ecclesiastes|Song of Solomon)$/],
  ['Paul', IS_PAULS],
];
/** A man may be one of "the disciples", but Jesus is none of "the Jews". */
const IS_GROUP =
  /^(?:the |some |all |many )?(?:(?:\p{Ll}+ )*(?:\p{Ll}+s|people|crowd|mob|men|women|children|house)|(?<=the )\p{Lu}\p{Ll}+s)\b/u;
const IS_DIVINE = /^(?:the )?(?:God|LORD|Lord|Jesus|Christ|Satan|Holy Spirit)$/;

/** But not "Verily I say unto you," */
const SAY = String.raw`(?<!\bI )\bsa(?:y|yest|id|idst|ying)(?: (?:unto|to) \p{L}+)?[,:]`;
const SAID_WITHIN = new RegExp(SAY, 'giu');
const SAID_BEFORE = new RegExp(String.raw`${SAY}\s*[‘“]?$`, 'iu');

const writersOf = ({ book }: Place): string[] =>
  WROTE_STORY.filter(([, books]) => books.test(book)).map(([name]) => name);

export function createSpeakers(bible: Bible) {
  const speechOf = createSpeechFinder(bible);

  function psalmistOf({ book, chapter }: Place): string {
    if (book !== 'Psalms') return '';
    const [title = ''] = PSALM_TITLE.exec(bible.readVerse(book, Number(chapter), 1)) ?? [];
    return WROTE_PSALMS.exec(title)?.[0] ?? '';
  }

  /** Of words that nobody says there; whoever wrote them may only report them. */
  function writtenIn(place: Place): string {
    const psalmist = psalmistOf(place);
    if (psalmist) return `in a psalm of ${psalmist}`;
    return IS_PAULS.test(place.book) ? 'in Paul’s letter' : '';
  }

  /** Whoever is quoted where one alone speaks: "Which hath said, | My river is mine own" */
  function quotedWithin(words: string, { book, chapter, verse }: Place, print: string): string {
    const parts = bible.spokenIn(book, chapter, verse ?? '') ?? [];
    const isInner = (it: SpokenPart) => parts.some(({ from, to }) => from < it.from && it.to < to);
    const speakers = new Set(parts.filter((it) => !isInner(it)).map(({ by }) => by));
    const before = print.slice(0, findQuoted(print, words)?.index ?? 0);
    if (speakers.size > 1 || !parts.some(isInner) || !SAID_BEFORE.test(before)) return '';
    const last = Number(verse) - 1;
    const isBegun = bible
      .spokenIn(book, chapter, `${last}`)
      ?.some(
        ({ by, to }) =>
          speakers.has(by) && to >= bible.readVerse(book, Number(chapter), last, 'BSB').length,
      );
    // The first of these verbs leads up to the speech itself.
    if ((before.match(SAID_WITHIN)?.length ?? 0) <= (isBegun ? 0 : 1)) return '';
    const inner = parts.find((it) => isInner(it) && !speakers.has(it.by));
    return inner?.by.replace(/\/.*/, '') ?? '';
  }

  /** "Jesus", "Scripture, quoted by Jesus", "in Paul’s letter"; empty where the book tells it, or nobody knows. */
  function whoSays(words: string, place: Place, print = ''): string {
    const speech = speechOf(words, place);
    if (!speech) return '';
    const [own = '', quotedBy = ''] = speech.map(({ by }) => by.replace(/\/.*/, ''));
    if (!own) return writtenIn(place);
    const quoted = quotedBy || own.includes('quoting') ? '' : quotedWithin(words, place, print);
    if (quoted) return `${quoted}, quoted by ${own}`;
    const quoter = quotedBy || (IS_PAULS.test(place.book) ? 'Paul' : '');
    return quoter && !own.includes(quoter) ? `${own}, quoted by ${quoter}` : own;
  }

  /** All who speak there, by all their names, and whoever may have written it. */
  const namesOfAll = (place: Place): string =>
    [
      ...(bible.spokenIn(place.book, place.chapter, place.verse ?? '') ?? []).map(({ by }) => by),
      psalmistOf(place),
      place.book,
      ...writersOf(place),
    ].join(' ');

  /** All who speak where one quotes another: his words may be either's. */
  function quotedIn({ book, chapter, verse }: Place): string[] {
    const parts = bible.spokenIn(book, chapter, verse ?? '') ?? [];
    const isNested = parts.some((it) => parts.some(({ from, to }) => from < it.from && it.to < to));
    return isNested ? parts.flatMap(({ by }) => namesOfSpeaker(by)) : [];
  }

  /** Whether an answer gives words to another man of the Bible than the one who says them there. */
  function isAnother(name: string, words: string, place: Place): boolean {
    const speech = speechOf(words, place);
    const speakers = (speech ?? []).flatMap(({ by }) => namesOfSpeaker(by));
    const isOfGroup = IS_GROUP.test(speech?.[0]?.by ?? '') && !IS_DIVINE.test(name);
    const isKnown = speech && (speakers.length > 0 || writtenIn(place) !== '');
    const others = [
      ...speakers,
      ...quotedIn(place),
      place.book,
      psalmistOf(place),
      ...writersOf(place),
    ].join(' ');
    return (
      Boolean(isKnown) &&
      !isOfGroup &&
      plainWords(name).trim().split(' ').some(bible.isSpeaker) &&
      !isAmong(name, others)
    );
  }

  return { whoSays, namesOfAll, isAnother };
}
