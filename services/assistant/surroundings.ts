/** What an answer names around the words that it quotes: verses, men and a version of the Bible. */
import { withoutNotes } from '@contract/assistantService';
import type { Citation } from '@core/bible/references/scriptureRef';
import { versionNamedIn } from '@core/search/namedVersion';
import { isHeading, isItem, isLabel, SENTENCE_START } from './answerSentences';
import { hasText, REFERENCES, VERSION } from './hiddenReferences';
import type { Name } from './names';

export interface Surroundings {
  /** Beside the words. */
  refs: Citation[];
  /** All that the paragraph, those beside it and the question name. */
  refsNear: Citation[];
  /** Whoever the sentence names, or what leads up to it or signs it. */
  names: Name[];
  /** Or else whoever was named last. */
  speakers: Name[];
  /** The text around. */
  near: string;
  /** The sentence, without what it quotes. */
  beside: string;
  /** What of it speaks of them. */
  ownClause: string;
  /** With what leads up to it, or signs it. */
  clause: string;
  version?: string | undefined;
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

/** Right after a quotation: "(John 3:16)", or that on a line of its own, where a hyphen begins an item. */
const REFERENCES_AFTER = new RegExp(
  String.raw`^["”*_)]*[.,;:!?]?(?:\s*\[\d+\])*[.,;:!?]?(?:[ \t]*[(—–-]*[ \t]*(?:(?:see|cf\.|from|in)\s+)?(?<beside>${REFERENCES})(?![*_]*\s*(?:[:—–]|\(?["“]|\($|(?!(?:and|or|in|to|with|by|as)\b)\p{Ll}{2}))|[ \t]*\n[ \t>]*[*_(—–]*[ \t]*(?<below>${REFERENCES})${VERSION}[).*_\s]*(?=\n|$))`,
  'u',
);
/** Right after a quotation: "(John 3:16, KJV)", "in the King James Version" */
const VERSION_AFTER = new RegExp(
  String.raw`^[^\p{L}\n|.!?\p{Co}]*(?:${REFERENCES}[\s,;([]*)?(?:(?:in|from|says) )?(?:the )?(\p{Lu}\p{L}+(?: \p{Lu}\p{L}+)*)(?=[).,;\n]|$)`,
  'u',
);
/** "Many Christians have disagreed with him.", but not "That is Luther, and he is right." */
const IS_SENTENCE = /^(?![\s*_]*[—–(]|\P{L}*(?:That|This|So)\b).*(?: \p{Ll}+){3}/u;
const BEGINS_SENTENCE = /[.!?][*_)\]]*\s*$/;
const JOINED_QUOTATIONS = /(?:["“][^"“”]*["”],?\s+(?:(?:or|and|to)\s+)?)+$/;
const QUOTATION = /["“][^"“”]*["”]?/g;

/** "…, but Scripture says" */
const NEXT_CLAUSE = /[,;]\s+(?:but|while|yet|and)\b/;
const HE = /\b(?:he|him|his|she|her|they|them)\b/i;
/** "Turn to Romans 13:1. There we read that" */
const IS_OF_VERSE_ABOVE = /^\P{L}*(?:There|Here|It)\b/u;
interface Readers {
  refsIn(text: string): Citation[];
  personsIn(text: string): Name[];
}

export function readSurroundings(
  { before: textBefore, words, after: textAfter, ...context }: Context,
  { refsIn, personsIn }: Readers,
): Surroundings {
  const { previous, next, heading, asked } = context;
  const [before, after] = [withoutNotes(textBefore), withoutNotes(textAfter)];
  const start = [...before.matchAll(SENTENCE_START)].at(-1)?.index ?? 0;
  const lead = before.slice(start);
  // With the last letter, for it may end the sentence.
  const [ending = ''] = (words.slice(-1) + after).split(SENTENCE_START);
  const rest = ending.slice(1);
  const isAlone = !hasText(lead + rest);

  // What follows the quotation before this one in brackets belongs to that.
  // In “this”, “that” or “another” all belong to what leads up to the first.
  const [first = '', ...others] = lead.replace(JOINED_QUOTATIONS, '').split(/["”]/);
  const sinceLast = others.at(-1)?.replace(/^[^\p{L}(]*\([^()]*\)/u, '') ?? first;
  const [untilNext = ''] = rest.split(/["“]/);
  const [ownLead, ownRest] = [lead.replace(QUOTATION, '“”'), rest.replace(QUOTATION, '“”')];
  const [clause = ''] = ownRest.split(NEXT_CLAUSE);

  const above = `${heading}\n${previous}\n${before.slice(0, start)}`.split('\n').filter(hasText);
  const lineAbove = above.at(-1) ?? '';
  const lineBelow = `${after.slice(rest.length)}\n${next}`.split('\n').find(hasText) ?? '';
  const sentencesAbove = [asked, ...above].flatMap((line) => line.split(SENTENCE_START));
  const isInList = isItem(lead);
  const isNext = isHeading(lineBelow) || (isInList && isItem(lineBelow));
  const isSigned = isAlone && !isNext && isLabel(lineBelow) && !IS_SENTENCE.test(lineBelow);
  const signature = isSigned ? personsIn(lineBelow) : [];
  const line = isInList && sentencesAbove.findLast((it) => !isItem(it));
  const since = sentencesAbove.findLastIndex((it) => !HE.test(it));
  const hasLead = isAlone || HE.test(ownLead + clause);
  const leadIn = line || (hasLead ? sentencesAbove.slice(since).join(' ') : '');
  const names = nearest([
    ...[`${sinceLast}“”${clause}`, ownLead].map(personsIn),
    signature,
    personsIn(leadIn),
  ]);

  const ownClause = `${sinceLast}“”${clause}`;
  const { beside: rightAfter, below } = REFERENCES_AFTER.exec(after)?.groups ?? {};
  const attached = refsIn(rightAfter ?? below ?? '');
  // “Come into my house,” she told Paul (Acts 16:15)
  const isBegun = BEGINS_SENTENCE.test(sinceLast) && refsIn(untilNext).length > 0;
  // In a table, those of the nearest cell.
  const refsBefore = isBegun ? [] : nearest(sinceLast.split('|').toReversed().map(refsIn));
  const refsOfClause = refsBefore.concat(refsIn(untilNext.split(NEXT_CLAUSE)[0] ?? ''));
  const ofVerseAbove = (IS_OF_VERSE_ABOVE.test(ownLead) && sentencesAbove.at(-1)) || '';
  const all = [before, after, previous, next, asked];
  const [, versionAfter = ''] = VERSION_AFTER.exec(after) ?? [];
  return {
    refs: nearest([attached, refsBefore, refsIn(isAlone ? lineAbove : ofVerseAbove)]),
    refsNear: nearest([attached, refsBefore.length > 0 ? refsOfClause : [], all.flatMap(refsIn)]),
    names,
    speakers: nearest([names, ...sentencesAbove.toReversed().map(personsIn)]),
    near: all.join('\n'),
    beside: `${ownLead}“”${ownRest}`,
    ownClause,
    clause: `${isAlone || isInList ? leadIn : ''} ${ownClause}${signature.length > 0 ? lineBelow : ''}`,
    version: versionNamedIn(versionAfter) ?? versionNamedIn(sinceLast || lineAbove),
  };
}

const nearest = <T>(found: T[][]): T[] => found.find((some) => some.length > 0) ?? [];
