/** Who says words in the Bible: whoever speaks there, or else who wrote them. */
import { namesOfSpeaker, type SpokenPart } from '@contract/speakers';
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
/** A man may be one of "the disciples", but Jesus is none of "the Jews". */
const IS_GROUP =
  /^(?:the |some |all |many )?(?:(?:\p{Ll}+ )*(?:\p{Ll}+s|people|crowd|mob|men|women|children|house)|(?<=the )\p{Lu}\p{Ll}+s)\b/u;
const IS_DIVINE = /^(?:the )?(?:God|LORD|Lord|Jesus|Christ|Satan|Holy Spirit)$/;

/** "Rehoboam, | as the young men advise": whoever advises it says it. */
const IS_SUPPOSED = /, as /;
const QUOTING = /^(.+), quoting (.+)$/;
/** "Jesus, | reading Isaiah", but not "Peter, James and John" or "Judas, not Iscariot" */
const EXPLANATION = /, (?!not\b|.* (?:and|or) ).*/;

/** Whose words a speech has, and then who quotes him: the table's names without its explanations */
function namesIn({ by }: SpokenPart): string[] {
  const name = by.replace(/\/.*/, '');
  if (IS_SUPPOSED.test(name)) return [];
  const [, quoter, quoted] = QUOTING.exec(name) ?? [];
  return quoter && quoted ? [quoted, quoter] : [name.replace(EXPLANATION, '')];
}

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

  /** "Jesus", "Scripture, quoted by Jesus", "in Paul’s letter"; empty where the book tells it, or nobody knows. */
  function whoSays(words: string, place: Place, print = ''): string {
    const speech = speechOf(words, place, print);
    if (!speech) return '';
    if (speech.length === 0) return writtenIn(place);
    const [own = '', ...others] = speech.flatMap(namesIn);
    if (!own) return '';
    const [quoter] = IS_PAULS.test(place.book) ? [...others, 'Paul'] : others;
    // Nobody is quoted by himself, and "the father in Jesus’s story" says by whom.
    const isOther = quoter && !own.includes(quoter) && !quoter.includes(own);
    return isOther ? `${own}, quoted by ${quoter}` : own;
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
