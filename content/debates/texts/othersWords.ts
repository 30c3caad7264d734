/**
 * What a speech has from others: in quotation marks that may open in an earlier paragraph, announced by
 * the paragraph above, answered by the one below, or said by somebody else before in the same debate.
 */
import type { DebateContentItem, DebateSitting } from '@contract/debates';
import { quotedSpans } from '@core/text/quotations';
import { overlapsAny, type Span } from '@core/text/spans';
import { findQuoted, withDoubleMarks } from '../../library/quotedParagraphs';
import { curlQuotes } from '../../library/typography';

/** "He says:", "he makes this objection to himselfe, viz.", but not "you say that it is so; which I prove:" */
const ANNOUNCES =
  /\b(?:he|she|they|you) (?:\p{Ll}+ )?(?:adds?|asks?|makes?|objects?|sa(?:id|ith|ys?)|uses?|writes?|wrote)\b(?:(?!\b(?:I|my)\b)[^.?!:;])*(?::—?|\bviz\.)$/iu;
/** He answers it, or draws his conclusion. */
const HIS_OWN = /^(?:["“]|(?:But|Ergo|Therefore)\b)/;

/** "Object. …" and "Argum. 2 …", if he goes on with "I answer". */
const OBJECTION = /^(?:Object|Arg(?:um)?)\. /;
const I_ANSWER = /^(?:To (?:all )?(?:this|which) )?I answer\b/;
/** Whatever stands before it, but "Ans. 2" goes on from his own first answer. */
const ANSWER = /^(?:Reply|Answ?)\b\.? (?!\d)/;

/** Marks the paragraphs that are wholly another's. */
export function markQuoted(sitting: DebateContentItem[]): void {
  // Where all is printed as a quotation, only the marks within it are his.
  const areOwnInMarks = sitting.some(({ quoted }) => quoted === false);
  const texts = sitting.map(({ type, text = '' }) =>
    type ? '' : curlQuotes(areOwnInMarks ? text.replace(/["“”]/g, '') : text),
  );
  const areQuoted = findQuoted(withDoubleMarks(texts));
  for (const [at, item] of sitting.entries()) {
    const { type, speaker, text = '' } = item;
    if (type || !speaker) continue;
    const above = sitting[at - 1];
    const isAnnounced =
      above?.speaker === speaker && ANNOUNCES.test(above.text ?? '') && !HIS_OWN.test(text);
    const below = sitting[at + 1];
    const isAnswered =
      below?.speaker === speaker &&
      (ANSWER.test(below.text ?? '') || (OBJECTION.test(text) && I_ANSWER.test(below.text ?? '')));
    const isQuoted = areQuoted[at] && !tellsWhoSays(texts[at] ?? '');
    if (isQuoted || isAnnounced || isAnswered) item.quoted = true;
  }
}

/** Its marks show by themselves what is quoted, as in: He wrote, “It is so.” I deny it. */
function tellsWhoSays(text: string): boolean {
  const opening = text.indexOf('“');
  return opening > 0 && text.split('“').length === text.split('”').length;
}

/** "On John 3. 23. …", "And in his Institutions, lib. 4. …" */
const NAMES_PLACE = /^(?:And )?(?:(?:in|on|upon) |\p{Lu}\p{L}+\.? \d+[.:] ?\d)/iu;
const SENTENCE = /\bis\b/;

/**
 * In a collection of what others have written, a heading names the man, or his book. His are the first
 * paragraph below it and those that say where he wrote it: the collector's own words stand between them.
 */
export function markWriters(items: DebateContentItem[]): void {
  let writer = '';
  for (const [at, item] of items.entries()) {
    const { type, text = '' } = item;
    if (type === 'heading') writer = SENTENCE.test(text) ? '' : text.replace(/(?:, &c)?[.,]$/, '');
    else if (writer && (items[at - 1]?.type === 'heading' || NAMES_PLACE.test(text)))
      item.writer = writer;
  }
}

/** What only reading tells to be another's: by debate, paragraphs or some characters of them. */
const KNOWN: Record<string, [tab: number, paragraph: number, start?: number, end?: number][]> = {
  'danson-fisher': [[4, 32]],
  'ives-sabbatarians': [
    [6, 13],
    [6, 14],
    [6, 15],
  ],
  'pratt-newman': [[3, 32, 220, 456]],
  'russel-chandler': [[3, 670]],
};

/** The paragraphs of an opponent to whom the publisher of the debate objects in the margin. */
const OBJECTIONS: Record<string, [tab: number, paragraph: number][]> = {
  'ives-sabbatarians': [
    [3, 169],
    [4, 208],
  ],
  'porter-haggar': [[1, 92]],
};

export function markKnown(key: string, sittings: readonly DebateSitting[]): void {
  for (const [tab, paragraph] of OBJECTIONS[key] ?? []) {
    const notes = sittings[tab]?.content?.[paragraph]?.annotations;
    if (!notes) throw new Error(`${key} lacks a publisher's note`);
    for (const note of notes) note.isObjection = true;
  }
  for (const [tab, paragraph, start = 0, upTo] of KNOWN[key] ?? []) {
    const item = sittings[tab]?.content?.[paragraph];
    const end = upTo ?? item?.text?.length ?? 0;
    if (!item || end <= start) throw new Error(`${key} lacks another's words`);
    item.others = [...(item.others ?? []), { index: start, length: end - start }];
  }
}

const PHRASE = 8;
/** What is shorter may be the question of the debate, or an argument that is repeated to be answered. */
const FEWEST_WORDS = 25;

/** Marks, in each paragraph, what somebody else has said before in the same words. */
export function markRepeated(items: DebateContentItem[]): void {
  const firstSaidBy = new Map<string, string>();
  for (const item of items) {
    const { speaker = '', text = '', quoted } = item;
    const words = [...text.matchAll(/\p{L}+/gu)];
    const phrases = words.slice(PHRASE - 1).map((_, at) =>
      words
        .slice(at, at + PHRASE)
        .join(' ')
        .toLowerCase(),
    );
    const areOthers = phrases.map((phrase) => (firstSaidBy.get(phrase) || speaker) !== speaker);
    const repeated = speaker ? runsOf(areOthers) : [];
    // These show by themselves what is quoted, unless all is printed as a quotation.
    const inMarks = quoted === false ? [] : quotedSpans(text);
    const others = repeated.flatMap(([first, end]): Span[] => {
      const last = words[end + PHRASE - 2];
      const index = words[first]?.index ?? 0;
      if (!last || end - first + PHRASE - 1 < FEWEST_WORDS) return [];
      const span = { index, length: last.index + last[0].length - index };
      return overlapsAny(span, inMarks) ? [] : [span];
    });
    if (others.length > 0) item.others = [...(item.others ?? []), ...others];
    const by = quoted ? '' : speaker;
    for (const phrase of phrases) if (!firstSaidBy.has(phrase)) firstSaidBy.set(phrase, by);
  }
}

/** Where the flags are set without a break. */
function runsOf(flags: boolean[]): [first: number, end: number][] {
  const runs: [number, number][] = [];
  for (const [at, flag] of flags.entries()) {
    const last = runs.at(-1);
    if (flag && last?.[1] === at) last[1] = at + 1;
    else if (flag) runs.push([at, at + 1]);
  }
  return runs;
}
