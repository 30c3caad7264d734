/** Who says words in the Bible, and whether that is whom an answer names for them. */
import { namesOfSpeaker, type SpokenPart } from '@contract/speakers';
import { LAST_VERSE } from '@core/search/passages';
import { capitalize } from '@core/text/capitalize';
import { SAYS, TO_SAY } from '@core/text/sayingVerbs';
import type { Bible } from '../../content/followBible';
import { isNamed, type Name } from './names';
import { createSpeechFinder } from './speechOf';
import type { Place } from './verseLookUp';

const GOD = ['god', 'lord', 'jehovah', 'yahweh', 'almighty', 'father', 'spirit', 'voice', 'word'];
const ALSO_CALLED = [
  GOD,
  ['jesus', 'christ', 'lord', 'saviour', 'savior', 'master'],
  ['paul', 'saul'],
  ['peter', 'simon', 'cephas'],
  ['abraham', 'abram'],
  ['sarah', 'sarai'],
  ['jacob', 'israel'],
  ['israel', 'israelites'],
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
  moses: /^(?:Genesis|Exodus|Leviticus|Numbers|Deuteronomy)$/,
  psalmist: /^Psalms$/,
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
/** Their writers say only what they tell. */
const TELLS_OF_OTHERS = /^(?:Matthew|Mark|Luke)$/;
/** Their writers tell what others said, and are among those who speak. */
const TELLS_STORY =
  /^(?:Joshua|Ezra|Nehemiah|Exodus|Leviticus|Numbers|Deuteronomy|Jonah|Daniel|John|Acts)$/;

/** An answer may call anybody so who isn't God. */
const IS_ANYBODY =
  /^(?:apostle|author|boy|child|disciple|evangelist|friend|girl|man|master|men|people|poet|voice|woman|women|writer)s?$/;
const IS_DIVINE = /^(?:jehovah|god|jesus|satan)$/;
const MAY_SAY = `(?:${SAYS}|${TO_SAY})`;
const MAY_BE_SAID = new RegExp(MAY_SAY);
const wordsOf = (name: Name) => name.filter((word) => word !== 'the');

/** Whom an answer names for words. */
export interface Named {
  /** Whoever is said to say them */
  sayers: readonly Name[];
  /** What stands before them in their sentence */
  lead: string;
  /** The text around them */
  near: string;
}

/** Where words stand, and who says them there, unless the answer tells that rightly. */
export interface Said {
  place: Place;
  speaker?: string;
  /** Or else whom the answer names for them, though nobody says them */
  notBy?: string;
  /** Whether the answer has it wrong, and not only leaves it open */
  isWrong?: boolean;
  /** Whether it names the one who says them */
  isRight?: boolean;
  /** Whether he only quotes them */
  isPassedOn?: boolean;
  /** Or somewhere near */
  isLikely?: boolean;
}

export function remarkOf({ speaker, notBy, isWrong }: Said): string {
  if (speaker) return `${isWrong ? 'said there' : 'spoken'} by ${speaker}`;
  return isWrong && notBy ? `not said there by ${notBy}` : '';
}

/** "Satan, quoting Scripture", "Jesus, quoting the LORD" */
function nameOf([own, quotedBy]: readonly SpokenPart[]): string {
  const [speaker = '', quoter = ''] = [own, quotedBy].map((it) => it?.by.replace(/\/.*/, ''));
  const isQuoted = /^(?:Scripture|the Law|the LORD)$/.test(speaker) && quoter && quoter !== speaker;
  if (isQuoted) return `${quoter}, quoting ${speaker}`;
  // The letter's own writer quotes it.
  return speaker === 'Scripture' ? '' : speaker;
}

/** Whether a name can be that of whoever says these words. */
const isCalledBy =
  ({ by }: SpokenPart) =>
  (name: Name) => {
    const words = wordsOf(name);
    // Two brothers speak in one story.
    const isOther = words.includes('younger')
      ? /\b(?:elder|older)\b/.test(by)
      : /^(?:elder|older)$/.test(words[0] ?? '') && /\b(?:prodigal|younger)\b/.test(by);
    // "The elders", of "the angels, living creatures and elders"
    const isAmong = words.some((it) => it.endsWith('s') && by.includes(`and ${it}`));
    return (
      !isOther &&
      (isAmong || namesOfSpeaker(by).some((speaker) => words.some((it) => isCalled(it, speaker))))
    );
  };

function maySay(own: SpokenPart, { sayers, lead }: Named): boolean {
  const speakers = namesOfSpeaker(own.by);
  // "Peter warns that scoffers will ask: “…?”"
  const isToldToSay = (name: string) =>
    new RegExp(`\\b${name}s?(?: who)?(?: (?:will|would|may|might))? ${MAY_SAY}`, 'i').test(lead);
  const isAnother = (name: string) => !sayers.some((sayer) => sayer.includes(name));
  return sayers.some(isCalledBy(own)) || speakers.filter(isAnother).some(isToldToSay);
}

/** Who is named over a psalm, and David where nobody is */
const WROTE_PSALMS = /\b(?:Moses|David|Asaph|Solomon|Ethan|Heman|Korah)\b/g;

export function createSpeakers(bible: Bible) {
  const { spokenIn, readVerse, booksWith } = bible;
  const speechOf = createSpeechFinder(bible);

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
      all.find(({ speaker, notBy }) => !speaker && !notBy) ??
      all.find(({ isWrong }) => !isWrong) ??
      all[0]
    );
  };

  function isWriterOf({ book, chapter }: Place, name: string): boolean {
    if (book !== 'Psalms' || name === 'psalmist') return wrote(name, book);
    const [title = ''] = /^\[[^\]]*\]/.exec(readVerse(book, Number(chapter), 1, 'KJV')) ?? [];
    const named = title.match(WROTE_PSALMS) ?? ['David'];
    // "A Psalm for Solomon" may be David's.
    const isFor = /\bfor (?!the)/.test(title) && name === 'david';
    return isFor || named.some((it) => it.toLowerCase() === name);
  }

  function remarkOn(words: string, place: Place, named: Named): Omit<Said, 'place'> {
    const speech = speechOf(words, place);
    if (!speech) return {};
    const [own, ...quotedBy] = speech;
    if (!own) return remarkOnStory(words, place, named);
    const speaker = nameOf(speech);
    if (named.sayers.length === 0) {
      const near = `${named.near} ${words}`;
      const isTold = namesOfSpeaker(own.by).some((name) =>
        [name, `${name}s`].some((it) => isNamed(it, near)),
      );
      return { speaker, isWrong: own.misleads && !isTold, isLikely: isTold };
    }
    if (maySay(own, named)) return { isRight: true };
    if (mayPassOn(own, quotedBy, words, place, named))
      return { isPassedOn: true, isRight: true, ...(own.misleads && { speaker }) };
    // Paul writes “All things are lawful for me”, though others say it.
    const isInLetter =
      !TELLS_STORY.test(place.book) &&
      named.sayers.flatMap(wordsOf).some((name) => isWriterOf(place, name)) &&
      own.misleads;
    return { speaker, isWrong: !isInLetter && !mayBeAnother(own, place, named.sayers) };
  }

  /** Whoever quotes words says them too, unless he quotes them to reject them. */
  function mayPassOn(
    own: SpokenPart,
    quotedBy: readonly SpokenPart[],
    words: string,
    place: Place,
    { sayers }: Named,
  ): boolean {
    const { book } = place;
    const isWriter = sayers.flatMap(wordsOf).some((name) => isWriterOf(place, name));
    const quotes =
      quotedBy.some((it) => sayers.some(isCalledBy(it))) || (isWriter && !TELLS_STORY.test(book));
    // "Isaiah said, “Whom shall I send?”", where he answers it
    const saysOther = spokenIn(place.book, place.chapter, place.verse ?? '')?.some(
      (it) => it.by !== own.by && !quotedBy.includes(it) && sayers.some(isCalledBy(it)),
    );
    if (saysOther) return false;
    const isClear = !own.misleads || words.includes('?') || MAY_BE_SAID.test(words);
    return (quotes && isClear) || (isWriter && TELLS_OF_OTHERS.test(book));
  }

  /** Words that nobody says in the Bible are its writer's. */
  function remarkOnStory(words: string, place: Place, { sayers }: Named): Omit<Said, 'place'> {
    const { book, chapter, verse } = place;
    const names = sayers.flatMap(wordsOf);
    const hasSpeech = spokenIn(book, chapter, verse ?? '')?.length;
    // "I Tertius, who wrote this epistle", "The words of king Lemuel"
    const around = [1, Number(verse) - 1, Number(verse)]
      .map((it) => readVerse(book, Number(chapter), it))
      .join(' ');
    // “As one having authority”: a piece of the story may tell how he said it.
    const isPiece = /^\P{L}*\p{Ll}/u.test(words);
    const mayTell = (name: string) =>
      isNamed(name, around) ||
      isWriterOf(place, name) ||
      IS_ANYBODY.test(name) ||
      (GOD.includes(name) && !hasSpeech) ||
      (isPiece && booksWith(name, 'KJV').includes(book));
    const isNoun = sayers.some(([first, name = '']) => first === 'the' && !GOD.includes(name));
    if (names.length === 0 || isNoun || names.some(mayTell)) return {};
    return { notBy: capitalize(names.at(-1) ?? ''), isWrong: true };
  }

  /** "The bystanders", "the king", "her brother": they may be whoever speaks, unless another of that name does so near. */
  function mayBeAnother({ by }: SpokenPart, { book, chapter }: Place, sayers: readonly Name[]) {
    const nouns = sayers.flatMap(([first, ...others]) => (first === 'the' ? others : []));
    const speaksNear = (noun: string) =>
      Array.from({ length: LAST_VERSE }, (_, at) => spokenIn(book, chapter, `${at + 1}`) ?? [])
        .flat()
        .some((it) => it.by !== by && namesOfSpeaker(it.by).includes(noun));
    const areNouns = sayers.flatMap(wordsOf).every((name) => nouns.includes(name));
    const isHuman = !namesOfSpeaker(by).some((name) => IS_DIVINE.test(name));
    return (
      (isHuman && nouns.some((name) => IS_ANYBODY.test(name))) ||
      (areNouns && !nouns.some(speaksNear))
    );
  }
}
