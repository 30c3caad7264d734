/** Makes the tags of the corpus from the marks, with the words that the text has at their places. */
import type {
  Debate,
  DebateTab,
  DebateTag,
  DebateTagIndex,
  OutlineAudit,
  TagCategory,
} from '@contract/debates';
import { findBook } from '@core/bible/books';
import { tagProposition } from '@core/debates/dialecticModel';
import type { SignWords } from '@core/debates/signWords';
import { isAddedInPrint, withoutRemarks } from '@core/debates/speakers';
import { groupBy } from '@core/groupBy';
import type { DebateMarks, MarkedProposition, MarkedTag, Place, Verdict } from '../marks/marks';
import { sentencesAt } from '../marks/places';
import { type AnalysedDebate, participantOf } from './analysedDebate';

/** The fields of each category that say in our words what the text says, and so were checked. */
export const CHECKED_FIELDS: Record<TagCategory, readonly string[]> = {
  proposition: ['propositionText'],
  premise: ['premiseText'],
  conclusion: ['conclusionText'],
  'counter-move': ['counterMoveName', 'outcome', 'outcomeEvidence.notes'],
  'cross-exam': ['questionText'],
  concession: ['concedesTo'],
  'hermeneutical-stance': ['stance'],
  'lexical-pivot': ['assertedSense', 'contestedSense'],
  'proposition-genealogy': ['formulator'],
};

/**
 * Gives one tag for each mark, in the order of the text: by tab, then by paragraph, then by where
 * the words begin. The sort works on the new array from map, so the marks keep their own order.
 */
export function makeTags(
  debate: Debate,
  tabs: readonly DebateTab[],
  marks: DebateMarks,
  signWords: SignWords,
) {
  return marks.tags
    .map((mark) => makeTag(debate, tabs, mark, signWords, sideOf(debate, marks.propositions, mark)))
    .sort(
      (a, b) =>
        a.sessionIndex - b.sessionIndex ||
        a.paragraphIndex - b.paragraphIndex ||
        a.spanStart - b.spanStart,
    );
}

function makeTag(
  debate: Debate,
  tabs: readonly DebateTab[],
  mark: MarkedTag,
  signWords: SignWords,
  side: string | undefined,
) {
  // What is named here does not reach the tag as it stands but is turned into other fields below;
  // the rest of the mark is copied unchanged.
  const { at, evidence, evidenceNotes, verdicts, quoted, ...fields } = mark;
  const name = `The ${mark.category} ${mark.id} of ${debate.id}`;
  const words = sentencesAt(tabs, at, name);
  const item = tabs[at.tab]?.content[at.para] ?? {};
  // Where the paragraph was added in print, its own speaker overrules the one named in the mark.
  // Otherwise the mark's speaker holds, or an empty name if it has none.
  const speaker = (isAddedInPrint(item.speaker) && item.speaker) || mark.speaker || '';
  if (isAddedInPrint(speaker) && (mark.outcome || evidence || evidenceNotes)) {
    throw new Error(`${name} was added in print, so nobody has answered it`);
  }
  const participant = participantOf(debate, speaker);
  const tag = {
    ...fields,
    speaker,
    debateId: debate.id,
    debateTitle: debate.title,
    side,
    denomination: participant?.affiliation,
    verbatimText: words,
    wordsBy: quoted
      ? `${quoted}, quoted by ${withoutRemarks(speaker)}`
      : signWords(withoutRemarks(speaker), item, words, debate.author),
    sessionIndex: at.tab,
    sessionNumber: sessionNumber(tabs, at.tab),
    paragraphIndex: at.para,
    spanStart: at.start,
    spanEnd: at.end,
    ...(at.last && {
      endSessionIndex: at.tab,
      endParagraphIndex: at.last.para,
      endSpanEnd: at.last.end,
    }),
    ...((evidence || evidenceNotes) && {
      outcomeEvidence: {
        ...(evidence && signedWords(debate, tabs, evidence, signWords, `The outcome of ${name}`)),
        notes: evidenceNotes,
      },
    }),
  } satisfies DebateTag;
  // The verdicts are weighed against the finished tag, because the notes are looked for in its
  // outcomeEvidence, which the mark does not have in that form.
  return { ...tag, ...verification(tag, verdicts) };
}

/**
 * Counts the tabs without a kind up to and including this one; a tab with a kind gets no number.
 * If the second of three tabs has a kind, the third is session 2.
 */
function sessionNumber(tabs: readonly DebateTab[], tab: number): number | undefined {
  return tabs[tab]?.kind ? undefined : tabs.slice(0, tab + 1).filter(({ kind }) => !kind).length;
}

/** The words at a place, and whose they are. */
function signedWords(
  { author }: Debate,
  tabs: readonly DebateTab[],
  place: Place,
  signWords: SignWords,
  mark: string,
) {
  const words = sentencesAt(tabs, place, mark);
  const item = tabs[place.tab]?.content[place.para] ?? {};
  // Whoever interjects comes before the speaker of the paragraph, and the author stands in last.
  // Empty names are passed over like missing ones.
  const speaker = item.interjection?.speaker || item.speaker || author;
  // No signature from signWords means that the words are his own, and then his name is the
  // signature. So the words of an outcome have one in each case, if need be the reporter's.
  const wordsBy = speaker ? (signWords(speaker, item, words, author) ?? speaker) : 'the reporter';
  return { verbatimText: words, wordsBy };
}

/**
 * On the question that he argues there. Where that is a claim of ours he has a side only if it is the
 * same on all questions that were put to the debate.
 */
function sideOf(
  debate: Debate,
  propositions: readonly MarkedProposition[],
  mark: MarkedTag,
): string | undefined {
  const party = participantOf(debate, mark.speaker)?.name;
  // Somebody who is no participant of the debate, or a mark without a speaker, has no side.
  if (!party) return undefined;
  const put = propositions.filter((each) => each.put);
  // Not found when the tag belongs to no question that was put; then all questions that were put
  // are weighed together.
  const own = put.find(({ id }) => id === tagProposition(mark));
  // A side may list several men, as in "Amos Gray and Silas Hale". Each name goes through
  // participantOf, as the speaker's did, so that participants are compared and not spellings.
  const isHis = (names = '') =>
    names.split(/, | and /).some((name) => participantOf(debate, name)?.name === party);
  // What nobody affirmed has no sides.
  const sides = (own ? [own] : put).map(({ affirmative, negative }) => {
    if (isHis(affirmative)) return 'affirmative';
    return affirmative && isHis(negative) ? 'negative' : undefined;
  });
  // A single differing answer is enough to leave him without a side: affirmative on one question
  // and undefined on another are two values. With no question put the set is empty, which also
  // gives undefined.
  return new Set(sides).size === 1 ? sides[0] : undefined;
}

/** A field that nobody has checked is as doubtful as one on which the paragraph is silent. */
function verification(tag: DebateTag, verdicts: Record<string, Verdict> = {}) {
  // Only fields that the tag has can be in doubt. A premise whose premiseText has no verdict
  // yields premiseText as "unchecked"; one with "supported" is not listed.
  const doubts = [...CHECKED_FIELDS[tag.category], 'notes']
    .filter((field) => hasField(tag, field) && verdicts[field] !== 'supported')
    .map((field) => [field, verdicts[field] ?? 'unchecked']);
  // Both entries are left out when empty. A checked field that is filled and missing from
  // verifierFields is therefore a supported one, and checkedSentence builds on that.
  return {
    ...(Object.keys(verdicts).length && { verifierVerdictId: `verdict-${tag.id}` }),
    ...(doubts.length && { verifierFields: Object.fromEntries(doubts) }),
  };
}

function hasField(tag: DebateTag, field: string): boolean {
  // The notes lie one level deeper than the other fields, so their dotted name cannot be used as a
  // key. Here and below an empty text counts as no field.
  if (field === 'outcomeEvidence.notes') return !!tag.outcomeEvidence?.notes;
  return !!tag[field as keyof DebateTag];
}

/** The fields that a second reading supported. */
export function outlineAudit({ marks }: AnalysedDebate): OutlineAudit {
  const supported = marks.tags.map(({ id, verdicts = {} }) => {
    const fields = Object.keys(verdicts).filter((field) => verdicts[field] === 'supported');
    return [id, fields] as const;
  });
  // Tags without any supported field do not appear at all, so a reader of the audit must expect
  // ids to be absent.
  return { supported: Object.fromEntries(supported.filter(([, fields]) => fields.length)) };
}

export function tagIndex(debates: readonly AnalysedDebate[]): DebateTagIndex {
  const tags = debates.flatMap((debate) => debate.tags);
  // Makes a list of tag ids for each key. A tag may stand under several keys, as with its verses,
  // or under none, since null, undefined and empty keys are passed over. The ids keep the order of
  // the tags.
  const listBy = (keysOf: (tag: DebateTag) => readonly (string | null | undefined)[]) => {
    const entries = tags.flatMap((tag) =>
      keysOf(tag).flatMap((key) => (key ? [{ key, id: tag.id }] : [])),
    );
    const lists = [...groupBy(entries, ({ key }) => key)];
    return Object.fromEntries(lists.map(([key, list]) => [key, list.map(({ id }) => id)]));
  };
  return {
    meta: {
      totalTags: tags.length,
      totalDebates: new Set(tags.map(({ debateId }) => debateId)).size,
      byStatus: { approved: 0, rejected: 0, edited: 0, unreviewed: tags.length, notFound: 0 },
      apocrypha: apocryphaNotes(tags),
      verifier: {
        note: 'Each field was judged by a second reader who saw only the paragraph.',
        tagsUnsupported: countWith(tags, 'unsupported'),
        tagsDoubtful: countWith(tags, 'doubtful'),
        tagsUnchecked: countWith(tags, 'unchecked'),
      },
    },
    tags: Object.fromEntries(tags.map((tag) => [tag.id, tag])),
    byDebate: listBy((tag) => [tag.debateId]),
    byVerseRef: listBy((tag) => tag.verseRefs ?? []),
    byProposition: listBy((tag) => [tagProposition(tag)]),
    bySpeaker: listBy((tag) => [tag.speaker]),
    byCategory: listBy((tag) => [tag.category]),
  };
}

function countWith(tags: readonly DebateTag[], verdict: string): number {
  // A tag counts once however many of its fields bear the verdict, but it can count for two
  // verdicts if its fields differ. The three numbers may thus add up to more than the tags in
  // doubt.
  return tags.filter((tag) => Object.values(tag.verifierFields ?? {}).includes(verdict)).length;
}

function apocryphaNotes(tags: readonly DebateTag[]): Record<string, string> {
  const refs = tags.flatMap((tag) => tag.verseRefs ?? []);
  // Cuts off chapter and verse to leave the book: "Tobit 4:15" becomes "Tobit". Only the end is
  // cut, so "1 John 2:3" keeps its leading number.
  const outside = refs.filter((ref) => !findBook(ref.replace(/ [\d:-]+$/, '')));
  // A reference that several tags share becomes a single entry.
  return Object.fromEntries(outside.map((ref) => [ref, 'Apocrypha (not in KJV 66)']));
}
