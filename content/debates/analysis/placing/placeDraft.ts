/** Turns what a reader wrote about a debate, with quoted words, into marks with places only. */
import type { DebateTab, DebateTag, TagCategory } from '@contract/debates';
import { formatVerseRange, parseDebateRef } from '@core/debates/references';
import { groupBy } from '@core/groupBy';
import type { DebateMarks, MarkedReply, MarkedSummary, MarkedTag, Place } from '../../marks/marks';
import { wordsAt } from '../../marks/places';
import { createFinder, lettersOf, type Quotation } from './findWords';
import { stableId } from './stableId';

export interface Draft {
  propositions: DraftProposition[];
  tags: DraftTag[];
  summaries: DraftSummary[];
  replies: { a: Quotation; r: Quotation }[];
}

/**
 * `printed` and `put` are words quoted from the text. They leave the draft as the places `at` and
 * `put`.
 */
interface DraftProposition {
  id: string;
  text: string;
  affirmative: string;
  negative: string;
  printed?: Quotation | null;
  put?: Quotation | null;
}

interface DraftTag extends Quotation, Partial<DebateTag> {
  category: TagCategory;
  refs?: string[];
  proposition?: string;
  exam?: string;
  target?: string;
  evidence?: Quotation | null;
  evidenceNotes?: string;
}

/**
 * `speech` or `day` holds the words at which the summary is placed. Each sentence `t` lists in
 * `at` the beginnings of the passages on which it rests.
 */
interface DraftSummary {
  speech?: string;
  day?: string;
  nth?: number;
  full?: boolean;
  s: { t: string; at: string[] }[];
}

/** How a move of each kind relates to its proposition; the others state or support it. */
const PROPOSITION_LINKS: Partial<
  Record<TagCategory, 'targetPropositionId' | 'affectsPropositionId'>
> = {
  'cross-exam': 'targetPropositionId',
  'counter-move': 'affectsPropositionId',
  concession: 'affectsPropositionId',
  'hermeneutical-stance': 'affectsPropositionId',
  'lexical-pivot': 'affectsPropositionId',
};

/** `report` is told the words of each quotation that the text doesn't have. */
export function placeDraft(
  key: string,
  tabs: readonly DebateTab[],
  draft: Draft,
  report: (words: string) => void,
): DebateMarks {
  const findWords = createFinder(tabs);
  // Shared by tags and replies, so that no two of them get the same id within a debate.
  const ids = new Set<string>();

  const place = (quotation: Quotation): Place | null => {
    const found = findWords(quotation);
    if (!found) report(quotation.from);
    return found;
  };
  // The id comes from the letters of the marked words, not from their offsets, so it stays the
  // same when text before them grows or shrinks. Marks of one kind on the same words get a number
  // in the order of the draft: the second is hashed with "1", the third with "2". Swapping two
  // such marks in the draft swaps their ids.
  const idFor = (kind: string, ...places: Place[]): string => {
    const words = places.map((at) => lettersOf(wordsAt(tabs, at)));
    let copy = 0;
    let id = stableId(key, kind, ...words);
    while (ids.has(id)) id = stableId(key, kind, ...words, String(++copy));
    ids.add(id);
    return id;
  };

  const placeTag = (tag: DraftTag): MarkedTag[] => {
    // Takes out what holds quoted words or is stored under another name; all that is left in
    // `fields` is copied into the mark. A new draft field with quoted words must be taken out here
    // too, or the words would end up in the record.
    const { from, to, nth, refs, proposition, exam, target, evidence, category, ...fields } = tag;
    const at = place({ from, to, nth });
    if (!at) return [];
    // Evidence that isn't found is reported, but the tag stays without it. Only a missing place
    // for the tag's own words drops the tag.
    const outcome = evidence ? place(evidence) : null;
    return [
      {
        id: idFor(category, at),
        category,
        ...fields,
        ...(refs?.length && { verseRefs: refs.map(fullReference) }),
        ...(proposition && { [PROPOSITION_LINKS[category] ?? 'propositionId']: proposition }),
        ...(exam && { crossExamId: `${key}-${exam}` }),
        ...(target && { targetSpeaker: target }),
        at,
        ...(outcome && { evidence: outcome }),
      },
    ];
  };

  const placeSummary = ({ speech, day, nth, full, s }: DraftSummary): MarkedSummary[] => {
    const at = place({ from: speech ?? day ?? '', nth });
    if (!at) return [];
    const sentences = s.flatMap(({ t: text, at: beginnings }) => {
      const places = beginnings.map((from) => place({ from })).filter((found) => found !== null);
      const restsOnAll = places.length === beginnings.length;
      // A sentence is kept only when all its passages are found; the summary itself remains, even
      // with no sentences. The id comes from the sentence's text, so rewording it gives a new id,
      // while moving its passages doesn't.
      return restsOnAll ? [{ id: stableId(key, text), text, at: places }] : [];
    });
    return [{ at, ...(day && { day: true }), ...(full && { full: true }), sentences }];
  };

  const placeReply = ({ a, r }: { a: Quotation; r: Quotation }): MarkedReply[] => {
    // Both are looked up before either is tested, so a reply with two lost quotations has both
    // reported.
    const [point, reply] = [place(a), place(r)];
    return point && reply ? [{ id: idFor('reply', point, reply), point, reply }] : [];
  };

  // Placed before the rest because the speakers' names are worked out from where the tags stand,
  // and the propositions need those names as well.
  const tags = draft.tags.flatMap(placeTag);
  const inText = namesInText(tags, tabs);
  const nameOf = (name: string) => inText.get(name) ?? name;
  return {
    propositions: draft.propositions.map((proposition) => {
      // A proposition is never dropped: if its quoted words aren't found, it merely lacks that
      // place.
      const { printed, put: putWords, affirmative, negative, ...fields } = proposition;
      const at = printed ? place(printed) : null;
      const put = putWords ? place(putWords) : null;
      const sides = { affirmative: nameOf(affirmative), negative: nameOf(negative) };
      return { ...fields, ...sides, ...(at && { at }), ...(put && { put }) };
    }),
    tags: tags.map((tag) => ({
      ...tag,
      speaker: nameOf(tag.speaker ?? ''),
      ...(tag.targetSpeaker && { targetSpeaker: nameOf(tag.targetSpeaker) }),
    })),
    summaries: draft.summaries.flatMap(placeSummary),
    replies: draft.replies.flatMap(placeReply),
  };
}

/** "Psalms 86:9" for "Psalm 86:9"; books outside the 66 stay as they are. */
function fullReference(text: string): string {
  const ref = parseDebateRef(text);
  return ref ? formatVerseRange(ref) : text;
}

/** The text's names for speakers whom the reader names otherwise. */
function namesInText(tags: readonly MarkedTag[], tabs: readonly DebateTab[]): Map<string, string> {
  const bySpeaker = groupBy(tags, (tag) => tag.speaker ?? '');
  const names = new Map<string, string>();
  for (const [speaker, own] of bySpeaker) {
    const printed = groupBy(own, ({ at }) => tabs[at.tab]?.content[at.para]?.speaker ?? '');
    const [name, uses] = [...printed].sort((a, b) => b[1].length - a[1].length)[0] ?? [];
    // The text's name replaces the reader's only if more than half of the speaker's tags stand
    // under it: 3 of 5 is enough (6 > 5), 2 of 4 is not. A name that the reader also uses is left
    // alone, or two speakers whom he keeps apart would become one.
    if (name && uses && !bySpeaker.has(name) && uses.length * 2 > own.length) {
      names.set(speaker, name);
    }
  }
  return names;
}
