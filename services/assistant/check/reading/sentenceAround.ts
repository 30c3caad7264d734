/** The sentence that quotes words, and the lines around it. Each reference in these texts is one character. */
import { isItem, isRow, SENTENCE_START } from './answerSentences';
import { hasText, REFERENCES, VERSION } from './hiddenReferences';
import { answeredEnd, isAnswer } from './quizzes';

/** What an answer has around quoted words */
export interface Context {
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

/**
 * Of the words “Pray” in "He says “Hope” first, and then “Pray” (Luke 18:1), but Paul goes on". In place of what a
 * sentence quotes stands “”.
 */
export interface SentenceAround {
  /** What of it stands before the words: He says “” first, and then */
  lead: string;
  /** And behind them:  (Luke 18:1), but Paul goes on */
  rest: string;
  /** What speaks of the words: first, and then “” (Luke 18:1) */
  ownClause: string;
  /** Its two parts, without what is quoted later */
  beside: [before: string, after: string];
  /** Whether it says nothing but the words */
  isBare: boolean;
  /** Whether it quotes nothing else, either */
  isAlone: boolean;
  isInList: boolean;
  isInRow: boolean;
  /** In a table, the heading of its column, and those of the columns behind it */
  column: string;
  columnsAfter: string[];
  lineAbove: string;
  lineBelow: string;
  /** Without what a story tells of others */
  sentencesAbove: string[];
  /** What the paragraph says before the sentence */
  paragraphAbove: string;
}

export const QUOTATION = /["“][^"“”]*["”]?/g;
/** "…, but Scripture says" */
const NEXT_CLAUSE = /;\s|,\s+(?:but|while|yet|and)\b/;
/** "| Who speaks | Words |" over "| The elder brother | “…” |" */
const SPEAKER_COLUMN = /^\s*\|[\s*_]*(?:Who(?! (?:are|is|was|were)\b)|Speaker|Person|Character)\b/m;
const LAST_CELLS = /(\|[^|\n]*\p{L})\s*(\|[^|\n]*)$/u;

export function readSentence({
  before,
  words,
  after,
  previous,
  next,
  heading,
  asked,
}: Context): SentenceAround {
  const start = [...before.matchAll(SENTENCE_START)].at(-1)?.index ?? 0;
  const label = before.slice(start);
  // "A: “…”" says nothing itself: the question above leads up to the words.
  const own = isAnswer(label, after + next) ? label.replace(/\p{L}+/u, '') : label;
  const begun = SPEAKER_COLUMN.test(before) ? own.replace(LAST_CELLS, '$1 says $2') : own;
  // The words' own stop may end it.
  const [stop = ''] = /\P{L}*$/u.exec(words) ?? [];
  const [ending = ''] = (stop + after).split(SENTENCE_START);
  const ended = (answeredEnd(`${stop}${after}\n${next}`) || ending).slice(stop.length);
  const [lead, rest] = [begun.replace(QUOTATION, '“”'), ended.replace(QUOTATION, '“”')];
  const sinceLast = sinceLastQuotation(begun);
  const [restOfClause = ''] = rest.split(NEXT_CLAUSE);

  const paragraphAbove = before.slice(0, start);
  const linesAbove = `${heading}\n${previous}\n${paragraphAbove}`.split('\n').filter(hasText);
  const below = `${after.slice(ended.length)}\n${next}`;
  const header = (isRow(begun) && linesAbove.find(isRow)) || '';
  const [column = '', ...columnsAfter] = header.split('|').slice(begun.split('|').length - 1);
  return {
    lead,
    rest,
    ownClause: `${sinceLast}“”${restOfClause}`,
    beside: [sinceLast, restOfClause.split('“')[0] ?? ''],
    isBare: !/\p{L}/u.test(lead + rest),
    isAlone: !hasText(begun + ended),
    isInList: isItem(begun),
    isInRow: isRow(begun),
    column,
    columnsAfter,
    lineAbove: linesAbove.at(-1) ?? '',
    lineBelow: below.split('\n').find(hasText) ?? '',
    sentencesAbove: tellsOfSomebody(begun)
      ? []
      : sinceStory([asked, ...linesAbove].flatMap((line) => line.split(SENTENCE_START))),
    paragraphAbove,
  };
}

export const BEGINS_SENTENCE = /[.!?][*_)\]]*\s*$/;

/** In “this”, “that” or “another” all belong to what leads up to the first. */
const JOINED_QUOTATIONS = /(?:["“][^"“”]*[^"“”.!?]["”],?\s+(?:(?:or|and|to)\s+)?)+$/;
/** It belongs to the quotation before. */
const PLACE_OF_LAST = new RegExp(
  String.raw`^[^\p{L}(]*\([^()]*\)|^\P{L}*(?:from|in|of) ${REFERENCES}|^[^\p{L}\p{Co}\n]*[—–-]\s*${REFERENCES}${VERSION}[^\p{L}\p{Co}\n]*(?=\n)`,
  'u',
);

function sinceLastQuotation(lead: string): string {
  const [first = '', ...others] = lead.replace(JOINED_QUOTATIONS, '').split(/["”]/);
  return others.at(-1)?.replace(PLACE_OF_LAST, '') ?? first;
}

/** "An old man showed me his hands.", but not "To a lady he wrote": whoever was named before doesn't speak there. */
const TELLS_OF_SOMEBODY =
  /(?<!\b(?:[Tt]o|[Oo]f|[Ff]or) )\b(?:[Aa]n?|[Oo]ne|[Mm]y|[Oo]ur|[Hh]is|[Hh]er) (?:\p{Ll}+ ){0,2}(?:man|woman|farmer|neighbou?r|friend|child|girl|boy|nurse|widow|deacon|teacher|mother|father|daughter|son|grand\p{Ll}+|doctor|soldier|sailor|lady|patient|student|uncle|aunt)\b/u;
export const tellsOfSomebody = (text: string) => TELLS_OF_SOMEBODY.test(text);
const sinceStory = (sentences: string[]) =>
  sentences.slice(
    Math.max(
      sentences.findLastIndex((it) => tellsOfSomebody(it.replace(QUOTATION, ''))),
      0,
    ),
  );

/** The first of these that names anything */
export const nearest = <T>(found: T[][]): T[] => found.find((some) => some.length > 0) ?? [];
