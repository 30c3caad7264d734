/** Whether the one who is said to say words of Scripture says them there. */
import { namesOfSpeaker, type SpokenPart } from '@contract/speakers';
import { LAST_VERSE } from '@core/search/passages';
import { wordFamily } from '@core/search/wordFamily';
import { capitalize } from '@core/text/capitalize';
import { plainWords } from '@core/text/plainWords';
import { HAS_SAID, SAYS, TO_SAY } from '@core/text/sayingVerbs';
import type { Bible } from '../../content/followBible';
import { isNamed, NAME, type Name } from './names';
import type { Surroundings } from './surroundings';
import type { Place } from './verseLookUp';

/** Nobody speaks of whom only a place is named: "Jesus in Gethsemane prayed". */
const NO_PLACE = String.raw`(?<!\b(?:[Aa]t|[Bb]y|[Ff]rom|[Ii]n|[Nn]ear|[Oo]f|[Oo]n|[Tt]o|than) )`;
/** "Moses told", "the serpent then said", "Paul often writes", "Browne, who finished the book, says" */
const SUBJECT = String.raw`(?:\b[Tt]he (?:\p{Ll}+ ){0,2}(?!(?:and|he|she|they)\b)\p{Ll}+(?: of ${NAME})?|${NAME})`;
const BEFORE = new RegExp(
  String.raw`${NO_PLACE}(${SUBJECT})(?:, [^,“”]*,)?(?: (?!(?:and|he|she|they)\b)\p{Ll}+)? (?:${HAS_SAID}|(?<=\p{Ll}s )${SAYS})`,
  'gu',
);
/** "Peter saw the tears and said", "When the elder brother comes in he says" */
const SAID_LATER = new RegExp(
  String.raw`^.*${NO_PLACE}(${SUBJECT})(?: (?!(?:he|she|they)\b)\p{L}+,?){1,12}? and (?:(?:he|she|they) )?${HAS_SAID}|\b(?:When|As|After|Once) (${SUBJECT})(?: \p{L}+,?){1,12}? (?:he|she|they) ${HAS_SAID}`,
  'u',
);
/** "Job’s wife:" */
const OF_SOMEBODY = new RegExp(
  String.raw`\p{Lu}\p{L}+[’']s (wife|husband|mother|father|brother|sister|son|daughter|servant|continuator|abridger|editor|friend|biographer)(?: ${HAS_SAID}[^“]*|\P{L}*)$`,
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
    // "The king of Israel answered", "the elder brother said"
    const [, nouns] = /^[Tt]he ((?:\p{Ll}+ ?)+)(?=of |$)/u.exec(subject ?? '') ?? [];
    return [...(nouns ? [['the', ...nouns.trim().split(' ')]] : []), ...personsIn(subject ?? '')];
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
  ['publican', 'collector'],
];
const withoutPlural = (name: string) => name.replace(/s$/, '');
const isCalled = (name: string, other: string) =>
  withoutPlural(name) === withoutPlural(other) ||
  ALSO_CALLED.some((names) => names.includes(name) && names.includes(other));

/** Whoever wrote a book says all that nobody else says in it. Most are in its name. */
const WROTE: Record<string, RegExp> = {
  moses: /^(?:Genesis|Exodus|Leviticus|Numbers|Deuteronomy|Psalms)$/,
  david: /^Psalms$/,
  asaph: /^Psalms$/,
  ethan: /^Psalms$/,
  heman: /^Psalms$/,
  solomon: /^(?:Psalms|Proverbs|Ecclesiastes|Song)/,
  jeremiah: /^Lamentations$/,
  luke: /^Acts$/,
  john: /^Revelation$/,
  paul: /^(?:Romans|Galatians|Ephesians|Philippians|Colossians|Titus|Philemon|Hebrews|\d (?:Corinthians|Thessalonians|Timothy))$/,
};
const IS_NO_WRITER = /^(?:samuel|ruth|esther|job|timothy|titus|philemon)$/;
const wrote = (name: string, book: string) =>
  WROTE[name]?.test(book) ||
  (!IS_NO_WRITER.test(name) && book.toLowerCase().split(' ').includes(name));
/** Their writers say only what they tell. */
const TELLS_OF_OTHERS = /^(?:Matthew|Mark|Luke)$/;
/** Their writers tell what others said, and are among those who speak. */
const TELLS_STORY = /^(?:Exodus|Leviticus|Numbers|Deuteronomy|Jonah|Daniel|John|Acts)$/;

/** An answer may call anybody so who isn't God. */
const IS_ANYBODY =
  /^(?:apostle|author|boy|child|disciple|evangelist|friend|girl|man|master|men|people|poet|psalmist|voice|woman|women|writer)s?$/;
const IS_DIVINE = /^(?:jehovah|god|jesus|satan)$/;
const SAID = new RegExp(HAS_SAID);
const MAY_SAY = `(?:${SAYS}|${TO_SAY})`;
/** The words of one who speaks there in the King James Version alone */
const ONLY_IN_KJV = 'Acts 9:6';
const familiesIn = (text: string) => plainWords(text).trim().split(' ').map(wordFamily);
const wordsOf = (name: Name) => name.filter((word) => word !== 'the');
const LEAST_SHARED = 0.4;

/** Whom an answer names for words. */
export interface Named {
  /** Whoever is said to say them */
  sayers: readonly Name[];
  /** Or else those of whom one may say them */
  others: readonly Name[];
  /** What stands before them in their sentence */
  lead: string;
  /** The text around them */
  near: string;
}

/** Where words stand, and who says them there, as far as the answer doesn't tell it. */
export interface Said {
  place: Place;
  /** "said there by David", or "spoken by David" where the answer need not be wrong */
  remark?: string | undefined;
  /** Whether the answer has it wrong, and not only leaves it open */
  isWrong?: boolean;
  /** Whether it names the one who says them */
  isRight?: boolean;
  /** Or somewhere near */
  isLikely?: boolean;
}

export function createSayers({ spokenIn, readVerse, booksWith }: Bible) {
  /** Of the places that have the words, the one where whoever is named says them, or else the first. */
  return function placeSaid(
    words: string,
    places: readonly Place[],
    named: Named,
  ): Said | undefined {
    const all = places.map((place) => ({ place, ...remarkOn(words, place, named) }));
    const isRight = (it: Said) => it.isRight || it.isLikely;
    return (
      all.find(isRight) ??
      all.find(({ remark }) => !remark) ??
      all.find(({ isWrong }) => !isWrong) ??
      all[0]
    );
  };

  function remarkOn(words: string, place: Place, named: Named): Omit<Said, 'place'> {
    const speech = speechOf(words, place);
    if (!speech) return {};
    const [own, ...quotedBy] = speech;
    const names = named.sayers.flatMap(wordsOf);
    const isWriter = names.some((name) => wrote(name, place.book));
    if (!own) {
      const hasSpeech = spokenIn(place.book, place.chapter, place.verse ?? '')?.length;
      // “As one having authority”: a piece of the story may tell how he said it.
      const mayTellOf = (name: string) =>
        IS_ANYBODY.test(name) ||
        (GOD.includes(name) && !hasSpeech) ||
        named.sayers.some(([first]) => first === 'the') ||
        (/^\P{L}*\p{Ll}/u.test(words) && booksWith(name, 'KJV').includes(place.book));
      if (isWriter || names.length === 0 || names.some(mayTellOf)) return {};
      return { remark: `not said there by ${capitalize(names.at(-1) ?? '')}`, isWrong: true };
    }
    const speakers = namesOfSpeaker(own.by);
    const isAmong = (persons: readonly string[]) => (speaker: string) =>
      persons.some((name) => isCalled(name, speaker)) &&
      // Two brothers speak in one story.
      !(persons.includes('younger') && /\b(?:elder|older)\b/.test(own.by)) &&
      !(/^elder|^older/.test(persons.join(' ')) && /\b(?:prodigal|younger)\b/.test(own.by));
    const speaker = own.by.replace(/\/.*/, '');
    const wrong = { remark: `said there by ${speaker}`, isWrong: true };
    const open = { remark: `spoken by ${speaker}` };
    if (names.length === 0) {
      const isTold = speakers.some((name) => isNamed(name, `${named.near} ${words}`));
      if (own.misleads && !isTold) return wrong;
      // Jesus comforted Martha: “I know …”
      const isClear =
        named.others.length === 0 ||
        named.others.some((other) => speakers.some(isAmong(wordsOf(other))));
      return isClear ? { isLikely: isTold } : open;
    }
    const passesOn =
      quotedBy.some(({ by }) => namesOfSpeaker(by).some(isAmong(names))) ||
      (isWriter && !TELLS_STORY.test(place.book));
    const isHuman = !speakers.some((name) => IS_DIVINE.test(name));
    const isRight =
      speakers.some(isAmong(names)) ||
      (isHuman && names.some((name) => IS_ANYBODY.test(name))) ||
      // Peter warns that scoffers will ask: “…?”
      speakers.some((name) => new RegExp(`\\b${name}s?(?: who)?(?: (?:will|would|may|might))? ${MAY_SAY}`, 'i').test(named.lead)) ||
      (passesOn && !(own.misleads && !/\?$/.test(words) && !SAID.test(words))) ||
      (isWriter && TELLS_OF_OTHERS.test(place.book));
    if (isRight) return { isRight };
    return mayBeAnother(own, place, named.sayers) ? open : wrong;
  }

  /** "The bystanders", "the king", "her brother": they may be whoever speaks, unless another of that name does so near. */
  function mayBeAnother({ by }: SpokenPart, { book, chapter }: Place, sayers: readonly Name[]) {
    const nouns = sayers.flatMap(([first, ...others]) => (first === 'the' ? others : []));
    const speaksNear = (noun: string) =>
      Array.from({ length: LAST_VERSE }, (_, at) => spokenIn(book, chapter, `${at + 1}`) ?? [])
        .flat()
        .some((it) => it.by !== by && namesOfSpeaker(it.by).includes(noun));
    const areNouns = sayers.flatMap(wordsOf).every((name) => nouns.includes(name));
    return areNouns && !nouns.some(speaksNear);
  }

  /**
   * The speech in which words stand, and those that quote it; none where the book itself tells them. Of
   * another version's words the place is known by those that both have, or else not at all.
   */
  function speechOf(words: string, place: Place): SpokenPart[] | undefined {
    const { book, chapter, verse } = place;
    const parts = spokenIn(book, chapter, verse ?? '');
    if (!parts) return undefined;
    const text = readVerse(book, Number(chapter), Number(verse), 'BSB');
    if (text && parts.length === 0) return [];
    const borders = [0, text.length, ...parts.flatMap(({ from, to }) => [from, to])];
    const edges = [...new Set(borders)].sort((a, b) => a - b);
    const asked = new Set(familiesIn(words));
    const pieces = edges.slice(1).map((to, at) => {
      const from = edges[at] ?? 0;
      const shared = familiesIn(text.slice(from, to)).filter((it) => asked.has(it));
      return { from, to, shared: new Set(shared).size };
    });
    const around = (piece: Pick<SpokenPart, 'from' | 'to'>) =>
      parts.filter((it) => it.from <= piece.from && it.to >= piece.to).toReversed();
    const inSpeech = (piece: Pick<SpokenPart, 'from' | 'to'>) => (around(piece).length > 0 ? 1 : 0);
    const [most] = pieces.sort((a, b) => b.shared - a.shared || inSpeech(b) - inSpeech(a));
    if (!most || `${book} ${chapter}:${verse}` === ONLY_IN_KJV) return undefined;
    const isAlone = new Set(parts.map(({ by }) => by)).size === 1 && inSpeech(most) === 1;
    return isAlone || most.shared >= asked.size * LEAST_SHARED ? around(most) : undefined;
  }
}
