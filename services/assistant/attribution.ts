/**
 * Who or what an answer names for words that it quotes: a speaker, a verse, a writer. It is read from
 * the sentence around the words, and of each kind the nearest one counts.
 */
import type { Citation } from '@core/bible/references/scriptureRef';
import { versionNamedIn } from '@core/search/namedVersion';
import { HAS_SAID, SAYS, TO_SAY, WAS_SAID } from '@core/text/sayingVerbs';
import { REFERENCE } from './hiddenReferences';
import { HAS_QUOTATION_MARK } from './quotationMarks';
import {
  HIS_ANSWER,
  NAME,
  type Name,
  namesBeside,
  namesOf,
  SAYING,
  speakerAfter,
  speakersBefore,
  WORDING,
} from './speakers';

export interface Attribution {
  speakers: Name[];
  /** Whose name alone stands beside the words. */
  labels: Name[];
  /** "the centurion": who is said to speak without a name. */
  somebody: Name[];
  /** They are only named before, and nobody else is. */
  isMeant: boolean;
  /** Writers who are named without being said to speak. */
  writers: Name[];
  refs: Citation[];
  /** What anybody may say, and so nobody need have written. */
  isAnybodys: boolean;
  /** Words that the answer makes up in the open: its closing prayer, or what somebody might have said. */
  isOwn: boolean;
  /** All that its paragraph, those beside it and the question name. */
  refsNear: Citation[];
  /** The sentence without its quotations, and with “” in place of this one. */
  beside: string;
  /** What leads up to the words. */
  lead: string;
  /** The Bible version that is named for them. */
  version?: string | undefined;
}

/** Each reference of these texts is one character. */
interface Context {
  before: string;
  words: string;
  after: string;
  /** The paragraphs around this one. */
  previous: string;
  next: string;
  /** The question that is answered. */
  asked: string;
}

interface KnownNames {
  refsIn(text: string): Citation[];
  isSpeaker(name: Name): boolean;
  /** A name that only the answer has, and so counts only where he is said to speak. */
  isStranger(name: Name): boolean;
  isWriter(name: Name): boolean;
  /** "angel": who speaks in the Bible without a name. */
  isNamelessSpeaker(word: string): boolean;
}

const REFERENCE_CHARACTERS = new RegExp(REFERENCE, 'g');
/** In a table, a cell with words of its own has its own reference. */
const OTHER_CELL = /(?<=\|)[^|\n]*\p{Ll}[^|\n]*(?=\|)/gu;
export const withoutOthersReferences = (text: string) =>
  text.replace(OTHER_CELL, (cell) => cell.replace(REFERENCE_CHARACTERS, ''));
export const HAS_WORDS = new RegExp(String.raw`\p{L}|${REFERENCE}`, 'u');
const HAS_TWO_WORDS = /\p{L}\P{L}+\p{L}/u;
const REFERENCES = String.raw`${REFERENCE}(?:(?:[\s,;&–-]|and)*${REFERENCE})*`;
/** "(KJV)" */
export const VERSION = String.raw`(?:,?\s*\(?[A-Z]{2,9}\)?)?`;
/** Right after a quotation: "(John 3:16)", or the same on a line of its own. A hyphen there begins an item. */
const REFERENCES_AFTER = new RegExp(
  String.raw`^["”»*_)]*[.,;:!?]?(?:\s*\[\d+\])*[.,;:!?]?(?:[ \t]*[(—–-]*[ \t]*(?:(?:see|cf\.|from|in)\s+)?(?<beside>${REFERENCES})(?![*_]*\s*(?:[:—–]|\(?["“„«]|\($|(?!(?:and|or|in|to|with|by|as)\b)\p{Ll}{2}))|[ \t]*\n[ \t>]*[*_(—–]*[ \t]*(?<below>${REFERENCES})${VERSION}[).*_\s]*(?=\n|$))`,
  'u',
);
/** Right after a quotation: "(John 3:16, KJV)", "in the King James Version" */
const VERSION_AFTER = new RegExp(
  String.raw`^[^\p{L}\n|.!?\p{Co}]*(?:${REFERENCES}[\s,;([]*)?(?:(?:in|from|says) )?(?:the )?(\p{Lu}\p{L}+(?: \p{Lu}\p{L}+)*)(?=[).,;\n]|$)`,
  'u',
);
/** Not that of "W. H. Turton" or "Dr. Ames". */
export const STOP = String.raw`(?<!\b(?:[A-Z]|Mrs?|Dr|St|Rev|Bro|Eld|Prof))[.!?]`;
/** "II. ", but not "C. H. Spurgeon" */
const OUTLINE_NUMBER = String.raw`(?:[IVX]+|[A-H])[.)]\s(?![A-Z]\.)`;
/**
 * "## He came to himself", "II. He came to himself": an outline's own words, up to those that it sets
 * beside them.
 */
export const HEADING = new RegExp(
  String.raw`^[ \t]*(?:#.*|\*\*\d+[.)]\s[^*\n]+\*\*(?=\s*\p{L})|[*_]*${OUTLINE_NUMBER}(?:(?!\s[—–-]\s|[:.!?][*_]*\s).)*)`,
  'u',
);
/** What still belongs to a sentence after its stop: “He is risen.” [2] (Luke 24:6) */
const AFTER_STOP = String.raw`["”»’*_]*(?:\s*(?:\[\d+\]|\([^()\n]*\)))*`;
/** Also that of a list's item. */
export const SENTENCE_START = new RegExp(
  String.raw`(?<=${STOP}${AFTER_STOP}\s+)(?=[*_]*(?:\p{Lu}|${REFERENCE}))|(?<=\n)(?=\s*(?:[•+*#|-]|\d+[.)])\s)`,
  'gu',
);
/** After its sentence: "So said Luther.", "That is Luther." */
const AFTERWORD =
  /^\W*(?:\[\d+\]\W*)*(?:(?:So|Thus) (?:said|wrote|says|writes)|Th(?:at|is|ese|ose) (?:(?:\p{Ll}+ )?(?:is|was|are|were|comes?|came)(?! (?:where|why|what)\b)|(?:words|lines) of))\b(?:[^.\n]|(?<=\b\p{Lu})\.)*/u;
/** "“What is truth?” Pilate asked.", but not "Peter answered." */
const ASKED_BY = new RegExp(
  String.raw`^${NAME} (?:\p{Ll}+ly )?(?:ask|cr[iy]|exclaim|shout|wonder|demand|plead|whisper)\p{Ll}*(?: (?:\p{Ll}+|${NAME})){0,3}\.`,
  'u',
);
/** "Who wrote “…”? Luther did." */
const REPLY = /^[^\p{L}]*\?(?:[^.\n]|(?<=\b\p{Lu})\.)*/u;
const WRITERS =
  'writers?|authors?|commentators?|reformers?|preachers?|evangelists?|theologians?|great man';
/** "These words", "his prayer", but not "my promise" */
const THESE_WORDS = String.raw`(?<!\b(?:an?|by|[Tt]ry|[Mm]y|[Yy]our)\b[^.:;“]{0,30})\b(?!sentence|line|phrase)${SAYING}`;
/** Words of print, though it need not be known whose: "the golden rule says", "the Nicene Creed says" */
const IS_OF_PRINT = new RegExp(
  String.raw`(?:\b(?:rule|book|letter|text|passage|verse|chapter|psalm|gospel|epistle|hymn|church fathers|prophets?|apostles?|${WRITERS})|(?<=\p{L}\W+)\p{Lu}\p{L}+)\b[^.:;“]{0,30}${SAYS}|\*[^*\n]+\*\s+${SAYS}|${THESE_WORDS}|\b[Oo]ld ${SAYING}|\b(?:[Aa]ccording to|with the (?:psalmist|prophet|apostle))\b|\b[Ff]rom \*`,
  'u',
);
const IS_SAID = new RegExp(SAYS, 'u');
const IS_TOLD = new RegExp(HAS_SAID, 'u');
const IS_CONTRAST = /^\W*(?:Where(?:as)?|While|Though|Although)\b/;
/** "The world says “…”, but Scripture says" */
const NEXT_CLAUSE = /,\s+(?:but|while|yet)\b/;
const PLACE_OF_CLAUSE = /\([^()\n]*\)(?=[,;])/g;
/** "**“It’s our own fault.”** Much of it is": a heading, which is nobody's words */
const BEGINS_HEADING = /(?:^|\n)[^\p{L}\n]*\*\*[^\p{L}\n]*$/u;
const ENDS_HEADING = /^[^\p{L}\n]*\*\*[^\p{L}\n]*\p{L}/u;
/** "What can I say to him?" */
const ASKS_FOR_WORDS = new RegExp(String.raw`\b(?:I|we|you)\b[^.?]{0,20}${TO_SAY}`, 'u');
/** "Who said “…”?", with the answer below */
const ASKS_WHO = /\b[Ww]ho(?:se)?\b/;
const ANSWER_BELOW =
  /^(?:[^\n]*\n){1,6}?[^\p{L}\n]*(?:Answer|Solution)\b[^\p{L}\n]*(?<answer>\p{L}[^.\n]*)/u;
/** What fear or the world "says" is not told as a fact. */
const SAYS_NOW = new RegExp(
  String.raw`(?<!\b(?:[Hh]e|[Ss]he|[Ii]t)\b[^“.]{0,30}|\b(?:the|your|my|his|her)\s+)\b(?=\p{Ll}+s\b)${SAYS}`,
  'u',
);
/** Of whom a text need not know what he said. */
const ANYBODY = String.raw`(?:who|whoever|some|many|most|people|others|they|we(?! read)|you|I|one(?! (?:\p{Ll}+ )?(?:${WORDING}))|no one|nobody|everybody|everyone|someone|somebody|class|children|students|(?:an?|my|your|our)(?: \p{Ll}+){1,5})`;
/**
 * "Many people said", "a judge said", "my wife asked", "he told me", "end by saying", "a title might
 * be": what anybody may have said is in no book.
 */
const IS_ANYBODYS = new RegExp(
  String.raw`\b${ANYBODY}\b[^.,;:“]{0,40}(?:${SAYS}|${TO_SAY}|\bheard?\b)[^.;“]*“|\b(?:my|our|an?)\b[^“]*“”\W*s?he ${SAYS}|\bme\b|\b(?:when|if) (?:s?he|they) ${SAYS}[^.;“]*“|(?:^|[,:]|\band)\P{L}*(?:${TO_SAY}|(?:try|\p{L}+ by) \p{Ll}+ing\b)[^.;“]*“|\b(?:(?:could|might) be|possible|(?:may|might|will) ${TO_SAY})\b[^.;“]*“`,
  'iu',
);
/** "My neighbour asked about the whale. “…?” he said": no man who was named before */
const IS_OF_MINE = new RegExp(String.raw`^\P{L}*(?:My|Our)\b[^“]*“”\W*s?he ${SAYS}`, 'u');
/** "A boy found a purse. He said": whoever has no name in a story that names nobody */
const HAS_NAMELESS =
  /\b[Aa]n? (?:\p{Ll}+ ){0,2}(?:man|woman|boy|girl|child|friend|neighbou?r|father|mother|son|daughter|couple|farmer|teacher|student|nurse|soldier|widow)\b/u;
/** "The angel tells the women", "Job’s wife says"; what the devil says is what anybody is tempted by. */
const SOMEBODY_SAYS = new RegExp(
  String.raw`\b(?:[Tt]he|\p{Lu}\p{L}+[’']s?|[Aa](?= voice))(?<who>(?:\s+(?!${SAYS}|(?:devil|enemy|fool|law)\b)\p{Ll}+){1,4})(?=\b[^.:;“]{0,60}${SAYS}|[’']s\s+${HIS_ANSWER})`,
  'gu',
);
/** "“…,” said the woman at the well" */
const SAID_BY_SOMEBODY = new RegExp(
  String.raw`“”[^\p{L}]*${HAS_SAID}\s+the(?<who>(?:\s+(?!at|in|of|on)\p{Ll}+){1,2})`,
  'gu',
);
/** "The elders say together", as an order of service has it, speaks of no men of the Bible. */
const WAS_SAID_BY = new RegExp(String.raw`(?!\bread\b)${WAS_SAID}`, 'u');
/** "Have the parents say", "Let Mark read": he is asked to, and quotes another. */
const IS_ASKED_TO =
  /(?:^|[.!?:;,\n]|\b(?:and|then|or|could|can|may))\P{L}*(?:let(?! us)|have|ask|invite)\s/iu;
/** "Lord, you have said", "you promised": in a prayer that is God. */
const IS_TO_GOD =
  /\b(?:Lord|God|Father|Jesus)\b[^“]*\b[Yy]ou\b[^“]*“|\b[Yy]our? (?:have )?(?:promis|told us|taught us)/;
/** "Lord, we are tired. You said," */
const IS_TO_GOD_BEFORE = /\b(?:Lord|God|Father|Jesus),/;
const YOU_SAID = new RegExp(String.raw`\b[Yy]ou (?:have )?${WAS_SAID}`);
/** "Ask the class:", "In short:", "For a closing line:", but not "His best line:" */
const IS_LABEL = new RegExp(
  String.raw`(?:^|[.!?\n])(?![^:]*\b(?:was|were|had|it|he|she|they|there|\p{Ll}+ed)\b)(?:\P{L}*(?:In (?:an?|one|other|short)|For an?)\b|(?![^:]*(?:${SAYING}|\b(?:text|verse|worship)\b)))\P{L}*(?:\p{L}+ ){0,3}\p{L}+:\P{L}*$`,
  'iu',
);
const LONGEST_PHRASE = 5;
/** The answer's own sentence goes on with a few such words: an attitude of “me first”. */
const GOES_ON = new RegExp(String.raw`(?<=\p{L})(?<!\bthat|${SAYS})\s+[*_]*$`, 'u');
/**
 * "His complaint comes down to", "It is as if Jesus said", "imagine the father saying", "he might well
 * have said", "he never said"
 */
const IS_SUPPOSED = new RegExp(
  String.raw`\b(?:[Ii]n effect\b|(?:comes?|came|boils?) down to\b|(?:[Aa]s (?:if|though)|[Ii]magine|[Pp]icture) [^.,:;]{0,40}${SAYS}|(?:might|could|would)(?: \p{Ll}+)? have ${SAYS}|(?:never|(?:[Dd]o|does|did)(?: not|n[’']t)) (?:${SAYS}|${TO_SAY})|\b(?:[Pp]erhaps|[Mm]aybe) [^.:;“]{0,40}\b(?:thought|thinks?)\b|\b[Ll]et (?!us\b)[^.:;]{1,40}\b(?:say|ask|pray|answer)\b)`,
  'u',
);
/** "Let us pray.", "Closing prayer:" */
const LEADS_TO_PRAYER = /\b[Pp]ray(?:er)?\b[^.:\n]{0,40}[.:]?[\s*_>"“]*$/u;
const IS_PRAYER = /^(?:\p{L}+ ){0,3}(?:Lord|God|Father|Jesus|Spirit)\b|\b[Aa]men\W*$/u;
/** "He also writes", "the old preacher says", "in his words", "you could quote him": whoever was named last. */
const QUOTES_HIM = new RegExp(
  String.raw`\b(?:[Hh]e|[Ss]he|[Ii]t|[Tt]he (?:\p{Ll}+ )?(?:${WRITERS}))\b[^.:;]{0,30}${SAYS}|\b(?:[Hh]is|[Hh]er)\b[^.:;]{0,30}${HIS_ANSWER}|\b(?:quot|cit|read)\w* (?:him|her|it|this)\b`,
  'u',
);
/** "One sentence stands out:", "A favourite saying was," */
const INTRODUCES = new RegExp(String.raw`:[*_\s]*$|\bwe read,?\s*$|${SAYING}[^.:;]{0,20}$`, 'u');
/** "It says", "there he writes": the verse that was named last. */
const QUOTES_IT = new RegExp(
  String.raw`\b(?:[Ii]t|[Tt]he (?:verse|text|passage|psalm|psalmist))(?: \p{Ll}+ly| also)? ${SAYS}|\b[Tt]here\b[^.:;]{0,20}${SAYS}|${SAYS}[^.:;]{0,12}\bthere\b`,
  'u',
);

/** "Martin Luther (1483–1546)" */
const YEARS = String.raw`(?:\s*\([^()\n]*\d{3}[^()\n]*\))?`;
const IS_LEAD = new RegExp(
  String.raw`:[*_]*$|^[\s#*_>]*(?:${NAME}${YEARS}|\(?${REFERENCES}\)?${VERSION})[*_\s.]*$`,
  'u',
);
const IS_ITEM = /^[ \t]*(?:[-*+•]|\d+[.)])[ \t]+|^\s*[>|]/;
/** Or "**Author:** Luther" */
const IS_SIGNED = new RegExp(
  String.raw`^(?:(?!${REFERENCE})\W)*(?:[—–]|(?:Author|Source|By|Answer)\b)(?:(?!${REFERENCE})\W)*`,
);
const IS_REFERENCE = new RegExp(String.raw`^[\s>(*_—–-]*${REFERENCES}${VERSION}[)*_.\s]*$`, 'u');
/** A paragraph that is all quotation, with what it says of itself. */
export const ORIGIN_IN_QUOTATION = new RegExp(
  String.raw`^(?<lead>\s*[*_(]*(?:${REFERENCES}${VERSION}|${NAME}(?=[:*_]*\s*\n))[)*_]*\s*[:—–-]?[*_]*\s*)?(?<words>[\s\S]*?)(?<origin>\s+[—–-]+\s*(?=[*_A-Z\d]|${REFERENCE})[^—–]*|[\s*_]*\(?${REFERENCES}${VERSION}[)*_.\s]*|\s*(?:\n[\s*_(~]*|\([*_]*|(?<=[.!?]\s+))${NAME}(?:[*_]*,\s*[*_][^\n]*)?[)*_.\s]*)?$`,
  'u',
);
/** "SAMUEL (at last): Speak", which another says */
const IS_SPEECH = new RegExp(String.raw`^${NAME}(?:\s*\([^()\n]*\))?:\s`, 'u');
/** Of what stands below a quotation: its author, book and year. */
const LONGEST_ORIGIN = 15;

export function readAttribution(context: Context, known: KnownNames): Attribution {
  const { refsIn, isSpeaker, isStranger, isWriter, isNamelessSpeaker } = known;
  const { before, words, previous, next, asked } = context;
  const after = withoutOthersReferences(context.after);
  const start = [...before.matchAll(SENTENCE_START)].at(-1)?.index ?? 0;
  // With the last letter, for it may end the sentence.
  const [ending = ''] = (words.slice(-1) + after).split(SENTENCE_START);
  const rest = ending.slice(1);
  const answer = ASKS_WHO.test(before.slice(start))
    ? ANSWER_BELOW.exec(`${after}\n${next}`)?.groups?.answer
    : undefined;
  const [afterword = ''] =
    (answer ? [` — ${answer}`] : null) ??
    REPLY.exec(after) ??
    ASKED_BY.exec(after.slice(rest.length)) ??
    AFTERWORD.exec(after.slice(rest.length)) ??
    AFTERWORD.exec(next) ??
    [];

  // Own words and quotations by turns, up to the words.
  const said = before.slice(start).split(HAS_QUOTATION_MARK);
  const sinceLast = said.at(-1) ?? '';
  // What follows the quotation before this one belongs to that.
  const isOthers = said.length > 1;
  const near = isOthers
    ? sinceLast.slice(attributionAfter(sinceLast, sinceLast).length)
    : sinceLast;
  const own = said.filter((_, at) => (said.length - at) % 2 === 1);
  const far = own.join(' ');
  const above = `${columnHead(before)}${HAS_WORDS.test(far) ? near : leadIn(`${previous}\n${before}`)}`;
  const [untilNext = ''] = answer ? [] : rest.split(HAS_QUOTATION_MARK);
  const beyond = untilNext + afterword;
  const [line = '', ...lines] = after.split('\n');
  const under = [line, ...lines, next].find((text) => HAS_WORDS.test(text)) ?? '';
  const below = signatureIn(under);
  const attached = attributionAfter(after, untilNext + afterword + below);

  // "He poured in oil (v. 34), and paid “two pence” to the host (v. 35)"
  const around = [above.replace(PLACE_OF_CLAUSE, ''), beyond + below, above];
  const beside = [`${above}“”${untilNext}`, afterword, below].join(' ');
  const nearest = <T>(found: T[][]): T[] => found.find((some) => some.length > 0) ?? [];
  const writersIn = (text: string) => namesOf(text).filter(isWriter);
  const earlier = [...before.slice(0, start).split(SENTENCE_START).reverse(), previous];
  // What goes on after “…,” she said, has that beside it.
  const [clause = ''] = untilNext.split(NEXT_CLAUSE);
  const told = isOthers
    ? `${own.join('“”')}“”${clause}`
    : [`${above}“”${clause}`, afterword, below].join(' ');
  const isQuestion = words.endsWith('?');
  const isAlone = !HAS_TWO_WORDS.test(told);
  const isHeading = isAlone && BEGINS_HEADING.test(before) && ENDS_HEADING.test(after);
  const places = isOthers ? [around.join(' ')] : around;
  const versionAbove = versionNamedIn(above);
  const refs = withoutTheirChapters(
    nearest(
      [
        attached.refs,
        ...places,
        ...(QUOTES_IT.test(beside) || (versionAbove && /[:|][*_\s]*$/.test(above))
          ? [...earlier, asked]
          : []),
      ].map(refsIn),
    ),
  );
  const writers = nearest(around.map(writersIn));
  // "The heart of the sermon is this: “…”"
  const isIntroduced =
    [...refs, ...writers].length === 0 &&
    !isQuestion &&
    !isHeading &&
    !IS_ANYBODYS.test(beside) &&
    // By itself, what has a source's number is that source's.
    (isAlone ? !/^\W*\[\d/.test(after) : INTRODUCES.test(above));
  // "He" need not be the man who was named last.
  const meant =
    QUOTES_HIM.test(beside) && !IS_OF_MINE.test(told)
      ? nearest([[above, far, ...earlier].flatMap(writersIn), writersIn(asked)])
      : nearest(isIntroduced ? earlier.map(writersIn) : []);

  const speakers = nearest(
    [attached.speakers, IS_ASKED_TO.test(above) ? [] : speakersOf(above)].map((names) =>
      names.filter((name) => isSpeaker(name) || isStranger(name)),
    ),
  );
  // "Henry notices that the Lord speaks of a cross. “…”"
  const spokenOf = speakers.some(isWriter) ? [] : writersIn(far);
  const somebody = [...told.matchAll(SOMEBODY_SAYS), ...told.matchAll(SAID_BY_SOMEBODY)]
    .flatMap(({ groups }) => groups?.who?.trim().split(/\s+/) ?? [])
    .filter(isNamelessSpeaker)
    .map((who) => [who]);
  const isPrayer = LEADS_TO_PRAYER.test(`${previous}\n${before}`) && IS_PRAYER.test(words);
  return {
    speakers: speakers.length > 0 ? [...speakers, ...spokenOf] : meant,
    labels: namesBeside(before, after),
    somebody: WAS_SAID_BY.test(told) && !IS_ASKED_TO.test(above) ? somebody : [],
    isMeant: speakers.length === 0 && meant.length > 0,
    isAnybodys: isAlone
      ? // A question by itself is asked of the reader.
        isQuestion ||
        isHeading ||
        !((IS_SAID.test(asked) && !ASKS_FOR_WORDS.test(asked)) || writersIn(previous).length > 0)
      : !IS_OF_PRINT.test(told) &&
        !IS_TO_GOD.test(told) &&
        !(IS_TO_GOD_BEFORE.test(previous + before) && YOU_SAID.test(told)) &&
        somebody.length === 0 &&
        (IS_ANYBODYS.test(told) ||
          (HAS_NAMELESS.test(before) && !namesOf(previous + before).some(isSpeaker)) ||
          (IS_LABEL.test(above) && !namesOf(above).some(isSpeaker)) ||
          (GOES_ON.test(above) && words.split(' ').length <= LONGEST_PHRASE) ||
          SAYS_NOW.test(told) ||
          // "A few sentences do no harm:", and below it what to say
          (ASKS_FOR_WORDS.test(asked) && !HAS_WORDS.test(far + untilNext)) ||
          (isQuestion && !IS_TOLD.test(told))),
    isOwn:
      IS_SUPPOSED.test(beside) || (isPrayer && [...speakers, ...meant, ...writers].length === 0),
    writers,
    refs,
    refsNear: [before, after, previous, next, asked].flatMap(refsIn),
    beside,
    lead: above,
    version: attached.version ?? versionNamedIn(below) ?? versionAbove,
  };
}

/** In "the twenty-third Psalm, and above all its fourth verse" only the verse is meant. */
const withoutTheirChapters = (refs: Citation[]) =>
  refs.filter(
    ({ book, chapter, verse }) =>
      verse || !refs.some((it) => it.verse && it.book === book && it.chapter === chapter),
  );

/** "While Moody says that it is a gift, Spurgeon answers him:" */
function speakersOf(lead: string): Name[] {
  const last = IS_CONTRAST.test(lead) ? speakersBefore(lead.split(/,\s/).at(-1) ?? '') : [];
  return last.length > 0 ? last : speakersBefore(lead);
}

/** Of the cell that a text ends in, in a table. */
function columnHead(text: string): string {
  const [header = '', ...rows] = text.split('\n');
  const row = rows.at(-1) ?? '';
  return /^\s*\|/.test(row) ? `${header.split('|')[row.split('|').length - 1] ?? ''} | ` : '';
}

/** What right after a quotation says where it stands and, in its sentence, who spoke. */
function attributionAfter(after: string, sentence: string) {
  const found = REFERENCES_AFTER.exec(after);
  const { beside, below } = found?.groups ?? {};
  const { names, length } = speakerAfter(sentence);
  const [upToVersion = '', name = ''] = VERSION_AFTER.exec(after) ?? [];
  const version = versionNamedIn(name);
  return {
    refs: beside ?? below ?? '',
    speakers: names,
    version,
    length: Math.max(found?.[0].length ?? 0, length, version ? upToVersion.length : 0),
  };
}

/** What stands above a quotation and speaks of it: "He observes:", or a heading with his name. */
function leadIn(above: string): string {
  const line =
    above.split('\n').findLast((text) => HAS_WORDS.test(text) && !IS_ITEM.test(text)) ?? '';
  return IS_LEAD.test(line) ? line : '';
}

/** What stands right after or below a quotation and says whose it is: "— Romans 6:4", "Ann Ames, *On Mercy*" */
function signatureIn(below: string): string {
  const text = below.trim().replace(IS_SIGNED, '— ');
  const isShort = text.split(/\s+/).length <= LONGEST_ORIGIN;
  const isOrigin =
    isShort && !/["“„«#|\n]|^(?:\*\*|[-+•\d]|\*\s)|[.!?:]$/.test(text) && !IS_SPEECH.test(text);
  return isOrigin || IS_REFERENCE.test(text) ? `\n${IS_SIGNED.test(text) ? '' : '— '}${text}` : '';
}
