/** What an answer names around the words that it quotes: verses, men and a version of the Bible. */
import { withoutNotes } from '@contract/assistantService';
import type { Citation } from '@core/bible/references/scriptureRef';
import { isHeading, isItem, isLabel, isRow, SENTENCE_START } from './answerSentences';
import { hasText, REFERENCES, VERSION } from './hiddenReferences';
import { isNamed, type Name, withoutMentioned } from './names';

/**
 * `ownClause` of the words “Pray” in "He says “Hope” first, and then “Pray” (Luke 18:1), but Paul goes on":
 *
 *     first, and then “” (Luke 18:1)
 */
interface Surroundings {
  /** What of it speaks of the words */
  ownClause: string;
  /** The same, with what leads up to it or signs it */
  fullClause: string;
  /** The whole sentence, without what it quotes */
  sentence: string;
  /** What the answer tells there, with its heading and the question */
  context: string;
  /** The verses that are surely said to have the words: “…” (Luke 18:1), "Luke 18:1 says “…”" */
  refsBeside: Citation[];
  /** The same, or else those right above */
  refs: Citation[];
  /** Or else all that the paragraph, those beside it and the question name */
  refsNear: Citation[];
  /** Whoever the sentence names, or what leads up to it or signs it */
  names: Name[];
  /** Those of them who may be said to speak */
  speakers: Name[];
  /** Or else whoever was named last */
  namesNear: Name[];
  /** Whether a quiz has its answer right below. */
  isAnswered: boolean;
  /** Whether they are said in a story, or another piece, that the answer makes up */
  isMadeUp: boolean;
}

/** Words that an answer quotes, with all that it names around them. */
export interface QuotedWords extends Surroundings {
  words: string;
  /** Of the sources that they are marked with. */
  numbers: readonly number[];
}

/** Each reference of these texts is one character. */
interface Context {
  before: string;
  words: string;
  after: string;
  /** The paragraphs around this one. */
  previous: string;
  next: string;
  /** Over its section. */
  heading: string;
  /** The question that is answered. */
  asked: string;
}

interface Readers {
  refsIn(text: string): Citation[];
  /** But not those of "v. 4", if it may be of several chapters */
  likelyRefsIn(text: string): Citation[];
  personsIn(text: string): Name[];
  isWriter(name: Name): boolean;
  isOfBible(name: Name): boolean;
}

const QUOTATION = /["“][^"“”]*["”]?/g;
/** "…, but Scripture says" */
const NEXT_CLAUSE = /[,;]\s+(?:but|while|yet|and)\b/;
const BEGINS_SENTENCE = /[.!?][*_)\]]*\s*$/;
/** "Turn to Romans 13:1. There we read that" */
const IS_OF_VERSE_ABOVE = /^\P{L}*(?:There|Here|It)\b/u;
/** Its marks, a stop and the numbers of its sources */
const END_OF_QUOTATION = String.raw`["”*_)]*[.,;:!?]?(?:\s*\[\d+\])*[.,;:!?]?`;
/** "(John 3:16: “…”)", "John 3:16 says": the reference belongs to what follows. */
const GOES_ON = String.raw`[*_]*\s*(?:[:—–]|\(?["“]|\($|(?!(?:and|or|in|to|with|by|as)\b)\p{Ll}{2})`;
const BESIDE = String.raw`(?=[ \t]*[(—–\p{L}-])[ \t]*[(—–-]*[ \t]*(?:(?:stands?|is|are|comes?|appears?)\s+(?=from|in)|(?:says|reads|teaches)\s+)?(?:(?:see|cf\.|from|in|(?:\p{Lu}\p{L}+ ?)+,)\s+)?(?<beside>${REFERENCES})(?!${GOES_ON})`;
/** Without these it may begin the next sentence: “…” Isaiah 41 says it, too. */
const ALONE = String.raw`[ \t]*(?<alone>${REFERENCES})(?=${VERSION}[*_]*\s*(?:[.;|]|\n|$))`;
/** On a line of its own, where a hyphen begins an item */
const BELOW = String.raw`[ \t]*\n[ \t>]*[*_(—–]*[ \t]*(?<below>${REFERENCES})${VERSION}[).*_\s]*(?=\n|$)`;
const REFERENCES_AFTER = new RegExp(`^${END_OF_QUOTATION}(?:${BESIDE}|${ALONE}|${BELOW})`, 'u');
/** “…”, from Deuteronomy 6:16, “…”: it belongs to what follows. */
const REFERENCE_OF_NEXT = new RegExp(
  String.raw`^["”]?,\s+(?:and |then )?(?:from|in) ${REFERENCES}${VERSION}[,:]\s*["“]`,
  'u',
);
/** “…”? **Answer:** Isaiah; “…”? *Isaiah* */
const ANSWER_BELOW = /^[^\p{L}\n]*\n?[^\p{L}\n]*(?:\b(?:Answer|A)\b|\*\p{Lu}[^*\n]*\*)/u;
/** "| Who speaks | Words |" over "| The elder brother | “…” |" */
const SPEAKER_COLUMN = /^\s*\|[\s*_]*(?:Who(?! (?:are|is|was|were)\b)|Speaker|Person|Character)\b/m;
/** But not "Read also" */
const PLACE_COLUMN = /\b(?:from|passage|place|reference|scripture|source|verse|where)\b/i;
const LAST_CELLS = /(\|[^|\n]*\p{L})\s*(\|[^|\n]*)$/u;

export function readSurroundings(
  context: Context,
  { refsIn, likelyRefsIn, personsIn, isWriter, isOfBible }: Readers,
): Surroundings {
  const { words, previous, next, heading, asked } = context;
  const [before, after] = [withoutNotes(context.before), withoutNotes(context.after)];
  const near = [before, after, previous, next, heading, asked];

  // The sentence, up to the words and from them on: their stop may end it.
  const start = [...before.matchAll(SENTENCE_START)].at(-1)?.index ?? 0;
  const lead = SPEAKER_COLUMN.test(before)
    ? before.slice(start).replace(LAST_CELLS, '$1 says $2')
    : before.slice(start);
  const [stop = ''] = /\P{L}*$/u.exec(words) ?? [];
  const [ending = ''] = (stop + after).split(SENTENCE_START);
  const rest = ending.slice(stop.length);
  const [ownLead, ownRest] = [lead.replace(QUOTATION, '“”'), rest.replace(QUOTATION, '“”')];
  const isAlone = !hasText(lead + rest);
  const sinceLast = sinceLastQuotation(lead);
  const [restOfClause = ''] = ownRest.split(NEXT_CLAUSE);
  const ownClause = `${sinceLast}“”${restOfClause}`;
  const beside = [sinceLast, restOfClause.split('“')[0] ?? ''];

  // What stands above and below
  const linesAbove = `${heading}\n${previous}\n${before.slice(0, start)}`
    .split('\n')
    .filter(hasText);
  const lineAbove = linesAbove.at(-1) ?? '';
  const lineBelow = `${after.slice(rest.length)}\n${next}`.split('\n').find(hasText) ?? '';
  const sentencesAbove = TELLS_OF_SOMEBODY.test(lead)
    ? []
    : sinceStory([asked, ...linesAbove].flatMap((line) => line.split(SENTENCE_START)));

  // Men
  const isInList = isItem(lead);
  const isBare = !/\p{L}/u.test(ownLead + ownRest);
  const needsLead = isBare || HE.test(ownLead + restOfClause);
  const header = (isRow(lead) && linesAbove.find(isRow)) || '';
  const [column = '', ...columnsAfter] = header.split('|').slice(lead.split('|').length - 1);
  const leadIn = column || leadInOf(sentencesAbove, isInList, needsLead);
  const isSigned = isAlone && maySign(lineBelow, isInList) && personsIn(lineBelow).length > 0;
  const signature = isSigned ? lineBelow : '';

  // Verses
  const {
    alone,
    beside: attachedTo = alone,
    below = '',
  } = (REFERENCE_OF_NEXT.test(after) ? undefined : REFERENCES_AFTER.exec(after)?.groups) ?? {};
  const attached = refsIn(attachedTo ?? below);
  // A verse is named for them, and nobody else.
  const leads = isBare && attached.length > 0 ? [] : [leadIn];
  const names = nearest(
    [ownClause, ownLead, signature, ...leads, isBare ? heading : ''].map(personsIn),
  );
  /** "Edwards preached. Wesley wrote in his journal. He also said": whom the last sentence names first */
  const lastNamedIn = (texts: string[]) =>
    nearest(
      texts
        .flatMap((it) => it.split(SENTENCE_START))
        .toReversed()
        .map((it) => personsIn(it.split(HE)[0] ?? '')),
    ).slice(0, 1);
  const isCompared = /^[^\w\p{Co}]*(?:see|cf|compare)\b/iu.test(after);
  // “Come into my house,” she told Paul (Acts 16:15)
  const isReadFrom = READ_FROM.test(`${sinceLast}“”`);
  const isBegun = BEGINS_SENTENCE.test(sinceLast) && !isReadFrom && refsIn(ownRest).length > 0;
  // In a table, those of the nearest cell.
  const refsBefore = isBegun ? [] : nearest(sinceLast.split('|').toReversed().map(refsIn));
  const [, ...cellsAfter] = isRow(lead) ? ownRest.split('|').map(refsIn) : [];
  const refsOfClause = refsBefore.concat(refsIn(beside[1] ?? ''));
  const ofVerseAbove = (IS_OF_VERSE_ABOVE.test(ownLead) && sentencesAbove.at(-1)) || '';

  const refsBeside = nearest([
    isCompared ? [] : likelyRefsIn(attachedTo ?? below),
    isReadFrom ? likelyRefsIn(sinceLast) : [],
    ...cellsAfter.filter((_, at) => PLACE_COLUMN.test(columnsAfter[at] ?? '')),
  ]);
  const speakers = nearest(
    [
      ...(BEGINS_SENTENCE.test(sinceLast) ? beside.toReversed() : beside),
      ownLead,
      signature,
      // "On the road the servants tell him": these say it, whoever was named before.
      ...(isBare ? leads : []),
    ]
      .map((it) => personsIn(withoutAddressed(it)))
      // "The Shunammite caught Elisha by the feet. She said"
      .concat(HE_SPEAKS.test(ownClause) ? [lastNamedIn(leads)] : []),
  );
  const isKnown = (name: Name) => isWriter(name) || isOfBible(name);
  return {
    ownClause,
    fullClause: `${isBare || isInList ? leadIn : column} ${ownClause}${signature}`,
    sentence: `${ownLead}“”${ownRest}`,
    context: [asked, heading, before, after].join(' '),
    refsBeside,
    refs: nearest([
      [...attached, ...refsBefore],
      ...cellsAfter,
      refsIn(column),
      refsIn(isAlone && !(isInList && isItem(lineAbove)) ? lineAbove : ofVerseAbove),
    ]),
    refsNear: nearest([attached, refsBefore.length > 0 ? refsOfClause : [], near.flatMap(refsIn)]),
    names,
    speakers,
    namesNear: nearest([names, ...sentencesAbove.toReversed().map(personsIn)]),
    isAnswered: ANSWER_BELOW.test(after),
    isMadeUp:
      (mayMakeUp(asked, ownClause, personsIn(ownClause), isOfBible, isKnown) &&
        !personsIn(asked).some(isWriter)) ||
      // "An old farmer said", but not "He gave his mother a son:"
      (/^\P{L}*(?:An?|One|My|Our) /u.test(ownLead) && TELLS_OF_SOMEBODY.test(ownLead)) ||
      IS_STORY.test(ownLead) ||
      // A verse may have “my neighbour”, too, and Paul is nobody in a story that doesn't name him.
      [heading, previous, before.slice(0, start)]
        .filter((it) => IS_STORY.test(it.replace(QUOTATION, '')))
        .some((it) =>
          personsIn(ownClause)
            .filter(isOfBible)
            .every((name) => isNamed(name.at(-1) ?? '', it)),
        ),
  };
}

const FOR_CHILDREN = String.raw`\bfor (?:\w+ )*(?:children|kids|toddlers)\b|\bchildren[’']s\b`;
const ASKS_FOR_CHILDREN = new RegExp(FOR_CHILDREN, 'i');
/** "Write a letter", "Tell it for children", but not "The story of Zacchaeus" */
const ASKS_TO_MAKE_UP = new RegExp(
  String.raw`\ban?(?: [\w’'-]+){0,2} (?:story|illustration|poem|letter|play|skit|drama|dialogue|conversation|parable|allegory)\b|\brole[- ]play|\bretell\b|\b(?:story|tell)\b.* (?:${FOR_CHILDREN})`,
  'i',
);
/** "What excuses do people make?", but not "The wedding at Cana" */
const ASKS_FOR_TALK =
  /\b(?:objections|excuses|illustrations|wedding(?! (?:at|feast|garment|guests))|funeral|eulogy|farewell|retirement)\b/i;
const IS_SCRIPTURE = /\b(?:[Pp]salmist|Scriptures?|Spirit)\b/;
const isGod = (name: Name) => /^(?:christ|god|jesus|lord)$/.test(name.at(-1) ?? '');

/** Whether what is asked for has people speak who are in no book */
function mayMakeUp(
  asked: string,
  ownClause: string,
  speakers: readonly Name[],
  isOfBible: (name: Name) => boolean,
  isKnown: (name: Name) => boolean,
): boolean {
  // "Ryle wrote", but not "One wrote on a card"
  const isWritten = speakers.some(isKnown) && /\b(?:writes|wrote)\b/.test(ownClause);
  if (isWritten || IS_SCRIPTURE.test(ownClause)) return false;
  if (ASKS_TO_MAKE_UP.test(asked)) return true;
  // Peter tells children more than the Gospels have, but Jesus doesn't.
  return ASKS_FOR_CHILDREN.test(asked)
    ? !speakers.some(isGod)
    : ASKS_FOR_TALK.test(asked) && !speakers.some(isOfBible);
}

/** "**Illustration.** My neighbour had a cat.", "Think of an adoption." */
const IS_STORY =
  /^\P{L}*(?:\p{L}+ ){0,2}(?:illustration|story)\b|\b(?:think of|imagine|picture|suppose) (?:an?|you)\b|\b(?:my|our) (?:\p{L}+ )?(?:neighbou?r|friend|grand\p{L}+|uncle|aunt|teacher|nurse|doctor)\b/iu;

/** "An old man showed me his hands.", but not "To a lady he wrote": whoever was named before doesn't speak there. */
const TELLS_OF_SOMEBODY =
  /(?<!\b(?:[Tt]o|[Oo]f|[Ff]or) )\b(?:[Aa]n?|[Oo]ne|[Mm]y|[Oo]ur|[Hh]is|[Hh]er) (?:\p{Ll}+ ){0,2}(?:man|woman|farmer|neighbou?r|friend|child|girl|boy|nurse|widow|deacon|teacher|mother|father|daughter|son|grand\p{Ll}+|doctor|soldier|sailor|lady|patient|student|uncle|aunt)\b/u;
const sinceStory = (sentences: string[]) =>
  sentences.slice(
    Math.max(
      sentences.findLastIndex((it) => TELLS_OF_SOMEBODY.test(it)),
      0,
    ),
  );

const nearest = <T>(found: T[][]): T[] => found.find((some) => some.length > 0) ?? [];

/** In “this”, “that” or “another” all belong to what leads up to the first. */
const JOINED_QUOTATIONS = /(?:["“][^"“”]*[^"“”.!?]["”],?\s+(?:(?:or|and|to)\s+)?)+$/;
/** It belongs to the quotation before. */
const PLACE_OF_LAST = /^[^\p{L}(]*\([^()]*\)/u;

function sinceLastQuotation(lead: string): string {
  const [first = '', ...others] = lead.replace(JOINED_QUOTATIONS, '').split(/["”]/);
  return others.at(-1)?.replace(PLACE_OF_LAST, '') ?? first;
}

/** But not "After Luke 18:1 he says “…”" */
const READ_FROM = new RegExp(
  String.raw`(?:(?:^|[.!?:;]\s*|\|)\P{L}*(?:The (?:\p{L}+ ){1,4}(?:in|of) )?${REFERENCES}${VERSION}(?! (?:he|she|they|I|we)\b)|\b(?:[Ii]n|[Aa]ccording to|[Tt]urn(?:ing)? to|[Cc]onsider|[Aa]s) ${REFERENCES}${VERSION},?)[^“,]{0,40},?\s*“”$|\(${REFERENCES}${VERSION}\):\s*“”$`,
  'u',
);

const HE_SPEAKS = /\b(?:he|she)\b/i;
/** “Why weepest thou?” asked Jesus; "God calls Samuel, and he says": who is spoken to may speak then. */
function withoutAddressed(text: string): string {
  const [own = ''] =
    /^.*(?=\b(?:he|she|they)\b)|^\W*(?:asked|told|answered) \S+/is.exec(text) ?? [];
  return own + withoutMentioned(text.slice(own.length));
}
const HE = /\b(?:he|him|his|she|her|they|them)\b/i;

/** The line above a list, or else the sentences since the last one that names whoever "he" is. */
function leadInOf(sentencesAbove: string[], isInList: boolean, needsLead: boolean): string {
  const aboveList = isInList && sentencesAbove.findLast((it) => !isItem(it));
  if (aboveList || !needsLead) return aboveList || '';
  return sentencesAbove.slice(sentencesAbove.findLastIndex((it) => !HE.test(it))).join(' ');
}

/** "Many Christians have disagreed with him.", but not "That is Luther, and he is right." */
const IS_PROSE =
  /^(?![\s*_]*[—–(]|\P{L}*(?:That|This|So (?!did\b))\b).*(?: \p{Ll}+){3}|^\P{L}*(?:He|She|They)\b/u;

/** Whether a line below a quotation can be its signature. */
const maySign = (line: string, isInList: boolean) =>
  !isHeading(line) && !(isInList && isItem(line)) && isLabel(line) && !IS_PROSE.test(line);
