/** Who says words in the Bible: whoever speaks there, or else who wrote them. */
import type { SpokenPart } from '@contract/speakers';
import type { Bible } from '../../../content/followBible';
import { sharedFamilies } from '../words/likeness';
import { countWords, textAround } from '../words/printedWords';
import { createSpeechFinder } from './speechOf';
import { eachVerseOf, type Place } from './verseLookUp';

const IS_PAULS =
  /^(?:Romans|Galatians|Ephesians|Philippians|Colossians|Titus|Philemon|\d (?:Corinthians|Thessalonians|Timothy))$/;
/** "[A Psalm of David.]", "To the chief Musician for the sons of Korah" */
const PSALM_TITLE = /^\[[^\]]*\]/;
const WROTE_PSALMS = /\b(?:Moses|David|Asaph|Solomon|Ethan|Heman)\b/;
/** Whoever wrote a book, or is held to have, may be named for all in it. */
const WROTE_STORY: [string, RegExp][] = [
  ['Moses', /^(?:Genesis|Exodus|Leviticus|Numbers|Deuteronomy)$/],
  ['Luke', /^Acts$/],
  ['Jeremiah', /^Lamentations$/],
  ['John', /^Revelation$/],
  ['Solomon', /^(?:Proverbs|Ecclesiastes|Song of Solomon)$/],
  ['Paul', IS_PAULS],
  ['Paul', /^Hebrews$/],
];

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

const SAYS_THE_LORD = '(?:saith|says|declares) the (?:LORD|Lord)\\b';
const IS_LORDS = [
  // "I will bring it forth, | saith the LORD of hosts"
  new RegExp(`^[^.!?]*[,—] ?${SAYS_THE_LORD}`),
  // "Saith the LORD, that | I will punish you"
  new RegExp(`${SAYS_THE_LORD}[^.;:!?—]*, that $`),
];
/** Whether the print says so right beside the words, whoever brings his message. */
function isLords(words: string, print: string): boolean {
  const { before = '', after = '' } = textAround(print, words) ?? {};
  return [after, before].some((text, at) => IS_LORDS[at]?.test(text));
}

const IS_GOD = /^(?:God|the L(?:ORD|ord))$/;

const writersOf = ({ book }: Place): string[] =>
  WROTE_STORY.filter(([, books]) => books.test(book)).map(([name]) => name);

/** "And said, | Naked came I out", "Then Job answered the LORD, and said, | I know" */
const BEGINS_SPEECH =
  /^(?:(?!\bI\b)[^.!?:“])*?\b(?:said|saith|saying|answered|cried|prayed|spake)\b(?: (?:un)?to [\p{L} ]{1,20})?[,:]\s+(?!(?:and )?(?:said|saying)\b)(?=\S+ \S+ \S)/iu;

/** But not "His father had not displeased him at any time in saying, | Why hast thou done so?" */
const LONGEST_LEAD = 9;

export function createSpeakers(bible: Bible) {
  const speechOf = createSpeechFinder(bible);

  function psalmistOf({ book, chapter }: Place): string {
    if (book !== 'Psalms') return '';
    const [title = ''] = PSALM_TITLE.exec(bible.readVerse(book, Number(chapter), 1)) ?? [];
    return (WROTE_PSALMS.exec(title) ?? /the sons of Korah/.exec(title))?.[0] ?? '';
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
    if (!speech) return psalmistOf(place) && writtenIn(place);
    const [said = ''] = speech.length === 0 ? (BEGINS_SPEECH.exec(words) ?? []) : [];
    if (said && countWords(said) <= LONGEST_LEAD)
      return whoSays(words.slice(said.length), place, print);
    if (speech.length === 0) return writtenIn(place);
    const names = speech.flatMap(namesIn);
    const [own = '', ...others] = isLords(words, print)
      ? ['the LORD', ...names.filter((it) => !IS_GOD.test(it))]
      : names;
    if (!own) return '';
    return inWordsOf([own, ...others], place);
  }

  /** "Jesus, in the words of Paul" */
  function inWordsOf([own = '', ...others]: readonly string[], { book }: Place): string {
    const [quoter] = IS_PAULS.test(book) ? [...others, 'Paul'] : others;
    // Nobody is quoted by himself, and "the father in Jesus’s story" says by whom; but "Gideon’s men" need not.
    const isOwners = own.startsWith(`${quoter}’s `);
    const isOther = quoter && (isOwners || (!own.includes(quoter) && !quoter.includes(own)));
    return own && isOther ? `${own}, in the words of ${quoter}` : own;
  }

  /** Whoever says most of the words there, if they are worded otherwise */
  function whoSaysNearly(words: string, place: Place): string {
    const speeches = eachVerseOf(place).map(({ book, chapter, verse }) => {
      const text = bible.readVerse(book, Number(chapter), Number(verse), 'BSB');
      const isMost = (said: string) =>
        sharedFamilies(words, said) > sharedFamilies(words, text) - sharedFamilies(words, said);
      const spoken = bible.spokenIn(book, chapter, verse ?? '') ?? [];
      return spoken.filter(({ from, to }) => isMost(text.slice(from, to)));
    });
    const speech = speeches.find((it) => it.length > 0) ?? [];
    return inWordsOf(speech.toReversed().flatMap(namesIn), place);
  }

  /**
   * Those who say the words there, or else may have said or written them: first by the name that each has first, and
   * then by all their names, with whoever wrote the book.
   */
  function namesFor(words: string, place: Place, print: string): [string, string] {
    const { book, chapter, verse } = place;
    const speech = speechOf(words, place, print) ?? [];
    const spoken = speech.length > 0 ? speech : (bible.spokenIn(book, chapter, verse ?? '') ?? []);
    const names = spoken.map(({ by }) => by);
    const writers = [psalmistOf(place), ...writersOf(place), book];
    return [
      [...names.map((by) => by.replace(/\/.*/, '')), ...(speech.length > 0 ? [] : writers)],
      [...names, ...writers],
      // Jesus is no David, though he is called his son.
    ].map((it) => it.join(' ').replace(/\bson of \S+/gi, '')) as [string, string];
  }

  /** "And say, The sword of the LORD, and of Gideon": they say it later. */
  function isReported(words: string, place: Place, print: string): boolean {
    const [own, quoter] = speechOf(words, place, print)?.flatMap(namesIn) ?? [];
    return quoter !== undefined && quoter !== own;
  }

  return { whoSays, whoSaysNearly, namesFor, isReported };
}
