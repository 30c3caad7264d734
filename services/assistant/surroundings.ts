/** What an answer names around the words that it quotes: verses, men and a version of the Bible. */
import { withoutNotes } from '@contract/assistantService';
import type { Citation } from '@core/bible/references/scriptureRef';
import { versionNamedIn } from '@core/search/namedVersion';
import { REFERENCE } from './hiddenReferences';
import { NAME, type Name } from './names';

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

const REFERENCE_CHARACTERS = new RegExp(REFERENCE, 'g');
export const HAS_WORDS = new RegExp(String.raw`\p{L}|${REFERENCE}`, 'u');
const REFERENCES = String.raw`${REFERENCE}(?:(?:[\s,;&–-]|and)*${REFERENCE})*`;
/** "(KJV)" */
export const VERSION = String.raw`(?:,?\s*\(?[A-Z]{2,9}\)?)?`;
/** Right after a quotation: "(John 3:16)", or that on a line of its own, where a hyphen begins an item. */
const REFERENCES_AFTER = new RegExp(
  String.raw`^["”»*_)]*[.,;:!?]?(?:\s*\[\d+\])*[.,;:!?]?(?:[ \t]*[(—–-]*[ \t]*(?:(?:see|cf\.|from|in)\s+)?(?<beside>${REFERENCES})(?![*_]*\s*(?:[:—–]|\(?["“„«]|\($|(?!(?:and|or|in|to|with|by|as)\b)\p{Ll}{2}))|[ \t]*\n[ \t>]*[*_(—–]*[ \t]*(?<below>${REFERENCES})${VERSION}[).*_\s]*(?=\n|$))`,
  'u',
);
/** Right after a quotation: "(John 3:16, KJV)", "in the King James Version" */
const VERSION_AFTER = new RegExp(
  String.raw`^[^\p{L}\n|.!?\p{Co}]*(?:${REFERENCES}[\s,;([]*)?(?:(?:in|from|says) )?(?:the )?(\p{Lu}\p{L}+(?: \p{Lu}\p{L}+)*)(?=[).,;\n]|$)`,
  'u',
);
/** Not that of "W. H. Turton", "Dr. Ames" or a list's number. */
export const STOP = String.raw`(?<!\b(?:[A-Z]|Mrs?|Dr|St|Rev|Bro|Eld|Prof)|(?:^|\n)\s*\d+)[.!?]`;
/** What still belongs to a sentence after its stop: “He is risen.” [2] (Luke 24:6) */
const AFTER_STOP = String.raw`["”»’*_\]]*(?:\s*(?:\[\d+\]|\([^()\n]*\)))*`;
/** Also that of a list's item. */
export const SENTENCE_START = new RegExp(
  String.raw`(?<=${STOP}${AFTER_STOP}\s+)(?=[*_]*(?:\p{Lu}|${REFERENCE}))|(?<=\n)(?=\s*(?:[•+*#|-]|\d+[.)])\s)`,
  'gu',
);
/** In a table, a cell with words of its own has its own reference. */
const OTHER_CELL = /(?<=\|)[^|\n]*\p{Ll}[^|\n]*(?=\|)/gu;
export const withoutOthersReferences = (text: string) =>
  text.replace(OTHER_CELL, (cell) => cell.replace(REFERENCE_CHARACTERS, ''));
/** A paragraph that is all quotation, with what it says of itself. */
export const ORIGIN_IN_QUOTATION = new RegExp(
  String.raw`^(?<lead>\s*[*_(]*(?:${REFERENCES}${VERSION}|${NAME}(?=[:*_]*\s*\n))[)*_]*\s*[:—–-]?[*_]*\s*)?(?<words>[\s\S]*?)(?<origin>\s+[—–-]+\s*(?=[*_A-Z\d]|${REFERENCE})[^—–]*|[\s*_]*\(?${REFERENCES}${VERSION}[)*_.\s]*|\s*(?:\n[\s*_(~]*|\([*_]*|(?<=[.!?]\s+))(?!Amen)${NAME}(?:[*_]*,\s*[*_][^\n]*)?[)*_.\s]*)?$`,
  'u',
);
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
export const IS_HEADING = /^\s*(?:#|\*\*[^*]+\*\*\s*$)/;
/** A name with a book and its year */
const LONGEST_SIGNATURE = 15;
/** "Many Christians have disagreed with him.", but not "That is Luther, and he is right." */
const IS_SENTENCE = /^(?![\s*_]*[—–(]|\P{L}*(?:That|This|So)\b).*(?: \p{Ll}+){3}/u;
const BEGINS_SENTENCE = /[.!?][*_)\]]*\s*$/;
const JOINED_QUOTATIONS = /(?:["“„«][^"“”„«»]*["”»],?\s+(?:(?:or|and|to)\s+)?)+$/;
const QUOTATION = /["“„«][^"“”„«»]*["”»]?/g;

/** "…, but Scripture says" */
const NEXT_CLAUSE = /[,;]\s+(?:but|while|yet|and)\b/;
const HE = /\b(?:he|him|his|she|her|they|them)\b/i;
/** "Turn to Romans 13:1. There we read that" */
const IS_OF_VERSE_ABOVE = /^\P{L}*(?:There|Here|It)\b/u;
export const IS_ITEM = /^\s*(?:[-+•]|\*\s|\d+[.)])/;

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
  const isAlone = !hasWords(lead + rest);

  // What follows the quotation before this one in brackets belongs to that.
  // In “this”, “that” or “another” all belong to what leads up to the first.
  const [first = '', ...others] = lead.replace(JOINED_QUOTATIONS, '').split(/["”»]/);
  const sinceLast = others.at(-1)?.replace(/^[^\p{L}(]*\([^()]*\)/u, '') ?? first;
  const [untilNext = ''] = rest.split(/["“„«]/);
  const [ownLead, ownRest] = [lead.replace(QUOTATION, '“”'), rest.replace(QUOTATION, '“”')];
  const [clause = ''] = ownRest.split(NEXT_CLAUSE);

  const above = `${heading}\n${previous}\n${before.slice(0, start)}`.split('\n').filter(hasWords);
  const lineAbove = above.at(-1) ?? '';
  const lineBelow = `${after.slice(rest.length)}\n${next}`.split('\n').find(hasWords) ?? '';
  const sentencesAbove = [asked, ...above].flatMap((line) => line.split(SENTENCE_START));
  const isItem = IS_ITEM.test(lead);
  const isNext = IS_HEADING.test(lineBelow) || (isItem && IS_ITEM.test(lineBelow));
  const isSigned = isAlone && !isNext && isShort(lineBelow) && !IS_SENTENCE.test(lineBelow);
  const signature = isSigned ? personsIn(lineBelow) : [];
  const line = isItem && sentencesAbove.findLast((it) => !IS_ITEM.test(it));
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
    clause: `${isAlone || isItem ? leadIn : ''} ${ownClause}${signature.length > 0 ? lineBelow : ''}`,
    version: versionNamedIn(versionAfter) ?? versionNamedIn(sinceLast || lineAbove),
  };
}

const nearest = <T>(found: T[][]): T[] => found.find((some) => some.length > 0) ?? [];
const hasWords = (text: string) => HAS_WORDS.test(text);
const isShort = (text: string) => text.trim().split(/\s+/).length <= LONGEST_SIGNATURE;
