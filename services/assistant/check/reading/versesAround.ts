/** The verses that an answer names for quoted words. */
import type { Citation } from '@core/bible/references/scriptureRef';
import { HAS_SAID } from '@core/text/sayingVerbs';
import { isItem } from './answerSentences';
import { REFERENCES, VERSION } from './hiddenReferences';
import { BEGINS_SENTENCE, type Context, nearest, type SentenceAround } from './sentenceAround';

export interface NamedVerses {
  /** The verses that are surely said to have the words: “…” (Luke 18:1), "Luke 18:1 says “…”" */
  refsBeside: Citation[];
  /** The same, or else those right above */
  refs: Citation[];
  /** Or else all that the paragraph, those beside it and the question name */
  refsNear: Citation[];
}

/** "Turn to Romans 13:1. There we read that" */
const IS_OF_VERSE_ABOVE = /^\P{L}*(?:There|Here|It)\b/u;
/** Its marks, a stop and the numbers of its sources */
const END_OF_QUOTATION = String.raw`["”*_)]*[.,;:!?]?(?:\s*\[\d+\])*[.,;:!?]?`;
/** "(John 3:16: “…”)", "John 3:16 says": the reference belongs to what follows. */
const GOES_ON = String.raw`[*_]*\s*(?:[:—–]|\(?["“]|\($|(?!(?:and|or|in|to|with|by|as)\b)\p{Ll}{2})`;
const BESIDE = String.raw`(?=[ \t]*[(—–\p{L}-])[ \t]*[(—–-]*[ \t]*(?:(?:says|reads|teaches)\s+)?(?:(?:see|cf\.|(?:\p{Lu}\p{L}+ ?)+,)\s+)?(?<beside>${REFERENCES})(?!${GOES_ON})`;
/** The “Fear not” of Luke 2:10 is for shepherds: whatever follows, this belongs to the words. */
/** But not behind a semicolon: it is that of the next clause. */
const OF_PLACE = String.raw`(?<!;)[ \t]*[(—–-]*[ \t]*(?:(?:stands?|is|are|comes?|appears?)\s+)?(?:from|in|of)\s+(?<place>${REFERENCES})(?![*_]*\s*(?:[:—–]|\(?["“]))`;
/** Without these it may begin the next sentence: “…” Isaiah 41 says it, too. */
const ALONE = String.raw`[ \t]*[*_]*(?<alone>${REFERENCES})(?=${VERSION}[*_]*\s*(?:[.;|]|\n|$|[–—]\s|\p{Extended_Pictographic}))`;
/** On a line of its own, where a hyphen begins an item */
const BELOW = String.raw`(?:[ \t>]*\n)+[ \t>]*[*_(—–]*[ \t]*(?<below>${REFERENCES})${VERSION}[).*_\s]*(?=\n|$)`;
const REFERENCES_AFTER = new RegExp(
  `^${END_OF_QUOTATION}(?:${BESIDE}|${OF_PLACE}|${ALONE}|${BELOW})`,
  'u',
);
/** “…”, from Deuteronomy 6:16, “…”: it belongs to what follows. */
const REFERENCE_OF_NEXT = new RegExp(
  String.raw`^["”]?,\s+(?:and |then )?(?:from|in) ${REFERENCES}${VERSION}[,:]\s*["“]`,
  'u',
);
/** But not "Read also" */
const PLACE_COLUMN = /\b(?:from|passage|place|reference|scripture|source|verse|where)\b/i;

const CITED = `${REFERENCES}${VERSION}`;
/** But not "Jesus quotes it in Matthew 19:5 and adds, “”": the words stand further on. */
const UP_TO_WORDS = String.raw`(?:(?! and\b)[^“,;]){0,40},?\s*“”$`;
/** "In Luke 18:1 we read “”", "Try Luke 18:1 in the KJV: “”", "(Luke 18:1): “”", but not "After Luke 18:1 he says “”" */
const READ_FROM = new RegExp(
  [
    String.raw`(?:^|[.!?:;]\s*|\|)\P{L}*(?:\p{L}+, )?(?:The (?:\p{L}+ ){1,4}(?:in|of) )?${CITED}(?! (?:he|she|they|I|we)\b)${UP_TO_WORDS}`,
    String.raw`\b(?:[Ii]n|[Aa]ccording to|[Tt]urn(?:ing)? to|[Cc]onsider|[Rr]ead|[Ww]ords of|[Aa]s|is) ${CITED}(?![^“]*[.!?]),?${UP_TO_WORDS}`,
    String.raw`(?<!\b[Oo]n )${CITED}(?:\)| in [^“,:.]{1,40}| ${HAS_SAID}[^“,:.]{0,20})?:\s*“”$`,
    String.raw`${CITED} ${HAS_SAID}[^“,:.]{0,20},\s*“”$`,
  ].join('|'),
  'u',
);

export function readVerses(
  { before, after, previous, next, heading, asked }: Context,
  sentence: SentenceAround,
  refsIn: (text: string) => Citation[],
  likelyRefsIn: (text: string) => Citation[],
): NamedVerses {
  const { lead, rest, beside, isAlone, isInList, isInRow, column, columnsAfter } = sentence;
  const [sinceLast, restOfClause] = beside;
  const attachedTo = attachedReference(after);
  const attached = refsIn(attachedTo);
  // “Come into my house,” she told Paul (Acts 16:15)
  const isReadFrom = READ_FROM.test(`${sinceLast}“”`);
  const isBegun = BEGINS_SENTENCE.test(sinceLast) && !isReadFrom && refsIn(rest).length > 0;
  // In a table, those of the nearest cell.
  const refsBefore = isBegun ? [] : nearest(sinceLast.split('|').toReversed().map(refsIn));
  const [, ...cellsAfter] = isInRow ? rest.split('|').map(refsIn) : [];
  const refsOfClause = refsBefore.length > 0 ? [...refsBefore, ...refsIn(restOfClause)] : [];
  const isCompared = /^[^\w\p{Co}]*(?:see|cf|compare)\b/iu.test(after);
  const lineAbove = isAlone && !(isInList && isItem(sentence.lineAbove)) ? sentence.lineAbove : '';
  const verseAbove = IS_OF_VERSE_ABOVE.test(lead) ? sentence.sentencesAbove.at(-1) : '';
  return {
    refsBeside: nearest([
      isCompared ? [] : likelyRefsIn(attachedTo),
      isReadFrom ? likelyRefsIn(sinceLast) : [],
      ...cellsAfter.filter((_, at) => PLACE_COLUMN.test(columnsAfter[at] ?? '')),
    ]),
    refs: nearest([
      [...attached, ...refsBefore],
      ...cellsAfter,
      refsIn(column),
      refsIn(lineAbove || verseAbove || ''),
    ]),
    refsNear: nearest([
      attached,
      refsOfClause,
      [before, after, previous, next, heading, asked].flatMap(refsIn),
    ]),
  };
}

/** The reference that stands right behind the words, or below them */
export function attachedReference(after: string): string {
  if (REFERENCE_OF_NEXT.test(after)) return '';
  const { beside, place, alone, below } = REFERENCES_AFTER.exec(after)?.groups ?? {};
  return beside ?? place ?? alone ?? below ?? '';
}
