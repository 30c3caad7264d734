/** Whether the one who is said to say words of Scripture says them there. */
import { namesOfSpeaker, type SpokenPart } from '@contract/speakers';
import { capitalize } from '@core/text/capitalize';
import { plainWords } from '@core/text/plainWords';
import { HAS_SAID } from '@core/text/sayingVerbs';
import type { Bible } from '../../content/followBible';
import { NAME, type Name } from './names';
import type { Surroundings } from './surroundings';
import type { Place } from './verseLookUp';

/** Nobody speaks of whom only a place is named: "Jesus in Gethsemane prayed". */
const NO_PLACE = String.raw`(?<!\b(?:[Aa]t|[Bb]y|[Ff]rom|[Ii]n|[Nn]ear|[Oo]f|[Oo]n|[Tt]o) )`;
/** "Moses told", "the serpent then said", "Paul often writes", "Browne, who finished the book, says" */
const SUBJECT = String.raw`(?:\b[Tt]he (?:\p{Ll}+ )?(?!and\b)\p{Ll}+(?: of ${NAME})?|${NAME})`;
const BEFORE = new RegExp(
  String.raw`${NO_PLACE}(${SUBJECT})(?:, [^,“”]*,)?(?: (?!(?:and|he|she|they)\b)\p{Ll}+)? ${HAS_SAID}`,
  'gu',
);
/** "Peter saw the tears and said", "When the elder brother comes in he says" */
const SAID_LATER = new RegExp(
  String.raw`${NO_PLACE}(${SUBJECT})(?: \p{L}+,?){1,12}? and (?:(?:he|she|they) )?${HAS_SAID}|\b(?:When|As|After|Once) (${SUBJECT})(?: \p{L}+,?){1,12}? (?:he|she|they) ${HAS_SAID}`,
  'u',
);
/** "Job’s wife:" */
const OF_SOMEBODY = new RegExp(
  String.raw`\p{Lu}\p{L}+[’']s (wife|husband|mother|father|brother|sister|son|daughter|servant)(?: ${HAS_SAID}[^“]*|\P{L}*)$`,
  'u',
);
/** "Memory verse, spoken by King Saul:" */
const SPOKEN_BY = new RegExp(String.raw`\b(?:said|spoken) by (${SUBJECT})`, 'u');
/** “…,” said Thomas; “…,” the centurion said; “…” (Thomas) */
const AFTER = new RegExp(
  String.raw`“”\P{L}*(?:${HAS_SAID} (${SUBJECT})|(${SUBJECT}) ${HAS_SAID}|(?<=[(—–-]\P{L}*)(${NAME}))`,
  'u',
);

/** Whoever speaks in a sentence, which has “” for his words, but not whom he speaks to; none where it can't be told. */
export function sayersIn(sentence: string, personsIn: (text: string) => Name[]): Name[] {
  const [before = ''] = sentence.replace(/[*_]+/g, '').split('“”');
  const [, kin] = OF_SOMEBODY.exec(before) ?? [];
  if (kin) return [['the', kin]];
  const subject =
    SPOKEN_BY.exec(before)?.[1] ??
    [...before.matchAll(BEFORE)].at(-1)?.[1] ??
    SAID_LATER.exec(before)?.slice(1).find(Boolean);
  if (subject || personsIn(before).length > 0) {
    // "The king of Israel answered"
    const [, noun] = /^[Tt]he (?:\p{Ll}+ )?(\p{Ll}+)(?= of |$)/u.exec(subject ?? '') ?? [];
    return [...(noun ? [['the', noun]] : []), ...personsIn(subject ?? '')];
  }
  const [, ...after] = AFTER.exec(sentence) ?? [];
  return personsIn(after.find(Boolean) ?? '');
}

/** Whoever says quoted words, or else is named before them, or beside them. */
export function sayersOf(
  { fullClause, ownClause, names }: Surroundings,
  personsIn: (text: string) => Name[],
): readonly Name[] {
  // "Where Henry finds “…”, Barnes has another word"
  const [before = ''] = ownClause.split('“”');
  return (
    [sayersIn(ownClause, personsIn), personsIn(before), sayersIn(fullClause, personsIn)].find(
      (it) => it.length > 0,
    ) ?? names
  );
}

const GOD = ['god', 'lord', 'jehovah', 'yahweh', 'almighty', 'father', 'spirit', 'voice', 'word'];
const ALSO_CALLED = [
  GOD,
  ['jesus', 'christ', 'lord', 'saviour', 'savior', 'master'],
  ['paul', 'saul'],
  ['peter', 'simon', 'cephas'],
  ['abraham', 'abram'],
  ['sarah', 'sarai'],
  ['jacob', 'israel'],
  ['solomon', 'teacher', 'preacher'],
  // As the King James Version spells them in the New Testament
  ['zechariah', 'zacharias'],
  ['elizabeth', 'elisabeth'],
  ['isaiah', 'esaias'],
  ['elijah', 'elias'],
  ['jeremiah', 'jeremy', 'jeremias'],
  ['jonah', 'jonas'],
  ['hosea', 'osee'],
  ['noah', 'noe'],
  ['thomas', 'didymus'],
  ['judas', 'iscariot'],
  ['satan', 'devil', 'serpent', 'tempter'],
  ['goliath', 'philistine'],
  ['xerxes', 'ahasuerus'],
  ['daniel', 'belteshazzar'],
  ['gideon', 'jerubbaal'],
  ['matthew', 'levi'],
];
const withoutPlural = (name: string) => name.replace(/s$/, '');
const isCalled = (name: string, other: string) =>
  withoutPlural(name) === withoutPlural(other) ||
  ALSO_CALLED.some((names) => names.includes(name) && names.includes(other));

/** Whoever wrote a book says all that nobody else says in it. Most are in its name. */
const WROTE: Record<string, RegExp> = {
  moses: /^(?:Genesis|Exodus|Leviticus|Numbers|Deuteronomy)$/,
  david: /^Psalms$/,
  asaph: /^Psalms$/,
  solomon: /^(?:Proverbs|Ecclesiastes|Song)/,
  jeremiah: /^Lamentations$/,
  luke: /^Acts$/,
  john: /^Revelation$/,
  paul: /^(?:Romans|Galatians|Ephesians|Philippians|Colossians|Titus|Philemon|Hebrews|\d (?:Corinthians|Thessalonians|Timothy))$/,
};
const IS_NO_WRITER = /^(?:samuel|ruth|esther|job|timothy|titus|philemon)$/;
const wrote = (name: string, book: string) =>
  WROTE[name]?.test(book) ||
  (!IS_NO_WRITER.test(name) && book.toLowerCase().split(' ').includes(name));
/** Their writers tell what others said, and are among those who speak. */
const TELLS_STORY = /^(?:Exodus|Leviticus|Numbers|Deuteronomy|Jonah|Daniel|John|Acts)$/;

/** An answer may call anybody so, and whoever has a name. */
const IS_ANYBODY = /^(?:apostle|boy|child|disciple|friend|girl|man|master|men|people|voice|woman|women)s?$/;
const IS_SOMEBODY =
  /^(?:brother|captain|commander|daughter|elder|father|governor|husband|king|leader|messenger|mother|official|priest|prophet|queen|ruler|servant|sister|soldier|son|wife)s?$/;
const IS_DIVINE = /^(?:jehovah|god|jesus|satan)$/;
const LEAST_SHARED = 0.3;

/** Where words stand. */
interface Said {
  place: Place;
  /** "said there by the serpent": what a reader must know who takes the place for a proof of the answer. */
  remark: string | undefined;
}

export function createSayers({ spokenIn, readVerse, booksWith }: Bible) {
  /** Of the places that have the words, the one where whoever is named says them, or else the first. */
  return function placeSaid(
    words: string,
    places: readonly Place[],
    sayers: readonly Name[],
    /** The answer around the words */
    near = '',
  ): Said | undefined {
    const names = sayers.flatMap((name) => name.filter((word) => word !== 'the'));
    const all = places.map((place) => ({ place, remark: remarkOn(words, place, names, near) }));
    return all.find(({ remark }) => !remark) ?? all[0];
  };

  function remarkOn(words: string, place: Place, names: readonly string[], near: string) {
    const speech = speechOf(words, place);
    if (!speech) return undefined;
    const [own, ...quotedBy] = speech;
    const isWriter = names.some((name) => wrote(name, place.book));
    if (!own) {
      // “As one having authority”: a piece of the story may tell how he said it.
      const mayTellOf = (name: string) =>
        IS_ANYBODY.test(name) ||
        IS_SOMEBODY.test(name) ||
        GOD.includes(name) ||
        (/^\P{L}*\p{Ll}/u.test(words) && booksWith(name, 'KJV').includes(place.book));
      const isHis = isWriter || names.length === 0 || names.some(mayTellOf);
      return isHis ? undefined : `not said there by ${capitalize(names.at(-1) ?? '')}`;
    }
    const speakers = namesOfSpeaker(own.by);
    const says = ({ by }: SpokenPart) =>
      namesOfSpeaker(by).some((speaker) => names.some((name) => isCalled(name, speaker)));
    const remark = `said there by ${own.by.replace(/\/.*/, '')}`;
    if (names.length === 0) {
      const isTold = speakers.some((name) => new RegExp(name, 'i').test(near + words));
      return own.misleads && !isTold ? remark : undefined;
    }
    const passesOn = quotedBy.some(says) || (isWriter && !TELLS_STORY.test(place.book));
    const hasName = /^(?:the )?\p{Lu}/u.test(own.by);
    const mayBeMeant =
      !speakers.some((name) => IS_DIVINE.test(name)) &&
      names.every((name) => IS_ANYBODY.test(name) || (hasName && IS_SOMEBODY.test(name)));
    const isRight = says(own) || mayBeMeant || (passesOn && !own.misleads);
    return isRight ? undefined : remark;
  }

  /**
   * The speech in which words stand, and those that quote it; none where the book itself tells them. Of
   * another version's words the place is known by those that both have, or else not at all.
   */
  function speechOf(words: string, place: Place): SpokenPart[] | undefined {
    const { book, chapter, verse } = place;
    const parts = spokenIn(book, chapter, verse ?? '');
    const text = readVerse(book, Number(chapter), Number(verse), 'BSB');
    if (text && parts.length === 0) return [];
    const borders = [0, text.length, ...parts.flatMap(({ from, to }) => [from, to])];
    const edges = [...new Set(borders)].sort((a, b) => a - b);
    const asked = new Set(plainWords(words).trim().split(' '));
    const pieces = edges.slice(1).map((to, at) => {
      const from = edges[at] ?? 0;
      const shared = plainWords(text.slice(from, to)).trim().split(' ').filter((it) => asked.has(it));
      return { from, to, shared: new Set(shared).size };
    });
    const [most] = pieces.sort((a, b) => b.shared - a.shared);
    if (!most || most.shared < asked.size * LEAST_SHARED) return undefined;
    return parts.filter((it) => it.from <= most.from && it.to >= most.to).toReversed();
  }
}
