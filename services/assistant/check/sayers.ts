/** Whether the one who is said to say words of Scripture says them there. */
import { capitalize } from '@core/text/capitalize';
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

/** Whose words all Scripture is, and whose are those of one of them, too. */
const GOD = [
  'god',
  'lord',
  'jehovah',
  'yahweh',
  'almighty',
  'father',
  'spirit',
  'scripture',
  'voice',
  'word',
];
const SATAN = ['satan', 'devil', 'serpent', 'tempter'];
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
  SATAN,
  ['goliath', 'philistine'],
  ['xerxes', 'ahasuerus'],
  ['daniel', 'belteshazzar'],
  ['shadrach', 'hananiah'],
  ['meshach', 'mishael'],
  ['abednego', 'azariah'],
  ['gideon', 'jerubbaal'],
  ['matthew', 'levi'],
  ['magi', 'men'],
];
const isCalled = (name: string, other: string) =>
  name === other || ALSO_CALLED.some((names) => names.includes(name) && names.includes(other));

export const isOfGod = (name: Name) =>
  [...GOD, 'jesus', 'christ'].includes(name.at(-1) ?? '') && name.at(-1) !== 'father';

/** Whoever wrote a book says all that nobody else says in it. Most are in its name. */
const WROTE: Record<string, RegExp> = {
  moses: /^(?:Genesis|Exodus|Leviticus|Numbers|Deuteronomy)$/,
  david: /^Psalms$/,
  solomon: /^(?:Proverbs|Ecclesiastes|Song)/,
  jeremiah: /^Lamentations$/,
  luke: /^Acts$/,
  john: /^Revelation$/,
  paul: /^(?:Romans|Galatians|Ephesians|Philippians|Colossians|Titus|Philemon|Hebrews|\d (?:Corinthians|Thessalonians|Timothy))$/,
};
/** There nobody speaks but its writer, and those whom he quotes. */
const IS_EPISTLE = new RegExp(`${WROTE.paul?.source}|^(?:James|Jude|\\d (?:Peter|John))$`);
const IS_NO_WRITER = /^(?:samuel|ruth|esther|job|timothy|titus|philemon)$/;
const wrote = (name: string, book: string) =>
  WROTE[name]?.test(book) ||
  (!IS_NO_WRITER.test(name) && book.toLowerCase().split(' ').includes(name));

/** "The angel" may be Gabriel. */
const IS_NAMELESS = new RegExp(`^(?!(?:${SATAN.join('|')})$)[\\p{Ll}-]*[^s]$`, 'u');
/** A chapter may call one man "David" and "the king", but not "Pilate" and "the centurion". */
const IS_ANYBODY =
  /^(?:apostle|boy|brother|captain|child|commander|daughter|disciple|elder|father|girl|governor|husband|king|leader|man|master|men|messenger|mother|official|people|priest|prophet|queen|servant|sister|son|voice|wife|woman|women|)s?$/;
/** Of a chapter */
const MOST_VERSES = 176;

/** Whoever hears their words as a verse must know whose they are. */
const SPEAKS_FALSELY =
  /^(?:satan|devil|serpent|tempter|demons?|spirits|enem(?:y|ies)|fool|slacker|wicked|scoundrels|pharaoh|goliath|rabshakeh|sennacherib|haman|sanballat|tobiah|eliphaz|bildad|zophar)$/i;

/** “…,” declares the LORD. */
const DECLARED = /\b(?:declares|says) the L(?:ORD|ord)\b/;

/** Where it can't be told. */
export const SEE_WHO = 'see there who says it';

/** Where words stand. */
interface Said {
  place: Place;
  /** Whether anybody speaks in that verse. */
  isSpeech: boolean;
  /** What a reader must know who takes the place for a proof that the named one says them. */
  remark: string | undefined;
}

export function createSayers({ speakersIn, readVerse, booksWith }: Bible) {
  /** Of the places that have the words, the one where whoever is named says them, or else may say them. */
  return function placeSaid(
    places: readonly Place[],
    sayers: readonly Name[],
    /** The answer around the words */
    near = '',
  ): Said | undefined {
    const names = sayers.flatMap((name) => name.filter((word) => word !== 'the'));
    const all = places.map((place) => {
      const speakers = speakersIn(place.book, place.chapter, place.verse ?? '');
      const remark =
        names.length > 0 ? remarkOn(place, speakers, names) : warningOf(speakers, near);
      return { place, isSpeech: speakers.length > 0, remark };
    });
    return (
      all.find(({ remark }) => !remark) ?? all.find(({ remark }) => remark === SEE_WHO) ?? all[0]
    );
  };

  /** Takes words in small letters, any of which may be the speaker's name. */
  function remarkOn(
    { book, chapter, verse }: Place,
    speakers: readonly string[],
    names: readonly string[],
  ): string | undefined {
    // A letter's writer says what he quotes, too.
    if (IS_EPISTLE.test(book) && names.some((name) => wrote(name, book))) return undefined;
    // The LORD is God, though Jesus is called Lord, too.
    const known = speakers.map((it) => (/^(?:LORD|King)$/.test(it) ? 'jehovah' : it.toLowerCase()));
    const isNamed = (speaker: string) => names.some((name) => isCalled(name, speaker));
    const isGodAlone = known.every((it) => !it || isCalled('god', it) || isCalled('jesus', it));
    const isRight =
      known.some(isNamed) ||
      (isGodAlone && known.every(Boolean) && names.some((name) => wrote(name, book)));
    // A prophet says what God declares.
    const text = readVerse(book, Number(chapter), Number(verse), 'BSB');
    if (names.some((name) => isOfGod([name])) && DECLARED.test(text)) return undefined;
    // In one verse the LORD asks, and Cain answers.
    const isDialogue =
      !isGodAlone && known.some((it) => it && !isNamed(it)) && text.split('“').length > 2;
    if (isRight) return isDialogue ? SEE_WHO : undefined;
    const mayBe = (name: string) =>
      isCalled('god', name) || (!IS_EPISTLE.test(book) && booksWith(name, 'KJV').includes(book));
    if (speakers.length === 0 && !names.some(mayBe))
      return `not said by ${capitalize(names.at(-1) ?? '')}`;
    const inChapter = Array.from({ length: MOST_VERSES }, (_, at) =>
      speakersIn(book, chapter, `${at + 1}`),
    );
    const speaksByName = inChapter.flat().some((it) => isNamed(it.toLowerCase()));
    const hasNoName = (speaker: string) =>
      IS_ANYBODY.test(speaker) || (IS_NAMELESS.test(speaker) && !speaksByName);
    // The rich fool, of whom Jesus tells, is "a man".
    const isInParable = /^Jesus,(?:wo)?man$/.test(`${speakers}`);
    const mayBeNamed =
      names.some((name) => !isOfGod([name]) && mayBe(name)) &&
      (isInParable || (isDialogue ? speakers.some(hasNoName) : speakers.every(hasNoName)));
    if (speakers.length === 0 || speakers.includes('') || mayBeNamed) return SEE_WHO;
    return saidBy(speakers, isDialogue ? ' or ' : ' and ');
  }
}

/** Where the answer names nobody for them */
function warningOf(speakers: readonly string[], near: string): string | undefined {
  const isHidden = (it: string) => SPEAKS_FALSELY.test(it) && !new RegExp(it, 'i').test(near);
  return speakers.some(isHidden) ? saidBy(speakers) : undefined;
}

const saidBy = (speakers: readonly string[], border = ' and ') =>
  `said there by ${speakers.map(withArticle).join(border)}`;

/** "The serpent", "the LORD", "the Jews" */
const withArticle = (speaker: string) =>
  /^(?:\p{Ll}|LORD|Lord|King|Teacher|Spirit|Jews)|(?:ite|ian|ee|ine)s?$/u.test(speaker)
    ? `the ${speaker}`
    : speaker;
