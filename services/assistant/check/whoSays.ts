/** Who says words in the Bible: whoever speaks there, or else who wrote them. */
import { plainWords } from '@core/text/plainWords';
import type { Bible } from '../../content/followBible';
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
/** "Nabal", "in Paul’s letter" and "Judas Iscariot", but neither "the Jews" nor "Paul and Silas" */
const IS_ONE = /^(?:in .*|the LORD|\p{Lu}[\p{L}-]+(?:(?! and )[^,])*)(?:,|$)/u;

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

  /** "Jesus", "Scripture, quoted by Jesus", "in Paul’s letter"; empty where the book tells it, or nobody knows. */
  function whoSays(words: string, place: Place): string {
    const speech = speechOf(words, place);
    if (!speech) return '';
    const [own = '', quotedBy = ''] = speech.map(({ by }) => by.replace(/\/.*/, ''));
    if (!own) return writtenIn(place);
    const quoter = quotedBy || (IS_PAULS.test(place.book) ? 'Paul' : '');
    return quoter && !own.includes(quoter) ? `${own}, quoted by ${quoter}` : own;
  }

  /** All who speak there, by all their names, and whoever may have written it. */
  const namesOfAll = (place: Place): string =>
    [
      ...(bible.spokenIn(place.book, place.chapter, place.verse ?? '') ?? []).map(({ by }) => by),
      psalmistOf(place),
      place.book,
      ...WROTE_STORY.filter(([, books]) => books.test(place.book)).map(([name]) => name),
    ].join(' ');

  /** Whether an answer gives words to another man of the Bible than the one who says them there. */
  const isAnother = (name: string, who: string, place: Place): boolean =>
    IS_ONE.test(who) &&
    plainWords(name).trim().split(' ').some(bible.isSpeaker) &&
    !isAmong(name, `${who} ${namesOfAll(place)}`);

  return { whoSays, namesOfAll, isAnother };
}
