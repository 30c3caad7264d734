import type { DebateTag, DebateTagIndex } from '@contract/debates';
import type { DebateLink } from '@contract/screens/debates';
import { addToGroup } from '../groupBy';
import { oncePer } from '../oncePer';
import { cleanDebateText } from './text';

export type PlacedTag = DebateTag &
  Required<Pick<DebateTag, 'sessionIndex' | 'paragraphIndex' | 'spanStart' | 'spanEnd'>>;

/** Whether the tag's words have a place in the text. */
export function isAnchored(tag: DebateTag | null | undefined): tag is PlacedTag {
  return (
    !!tag &&
    tag.anchor !== 'pending' &&
    tag._locationStatus !== 'not-found' &&
    [tag.sessionIndex, tag.paragraphIndex, tag.spanStart, tag.spanEnd].every((at) => at != null)
  );
}

/** The debate's tags, each once, without those that a reviewer rejected. */
function tagsOfDebate(index: DebateTagIndex, debateId: string): DebateTag[] {
  return [...new Set(index.byDebate[debateId])]
    .map((id) => index.tags[id])
    .filter((tag) => tag !== undefined)
    .filter((tag) => tag.reviewStatus !== 'rejected');
}

export function placedTags(index: DebateTagIndex, debateId: string): PlacedTag[] {
  return tagsOfDebate(index, debateId).filter(isAnchored);
}

export function paragraphKey(tab: number, para: number): string {
  return `${tab}:${para}`;
}

/** By debate, the tags of its paragraphs. */
const readDebates = oncePer((_: DebateTagIndex) => new Map<string, Map<string, DebateTag[]>>());

/** The tags to mark in a paragraph. One that began earlier is marked from the paragraph's start. */
export function tagsForParagraph(
  index: DebateTagIndex,
  debateId: string | null | undefined,
  sessionIndex: number | null | undefined,
  paragraphIndex: number | null | undefined,
): readonly DebateTag[] {
  if (!debateId || sessionIndex == null || paragraphIndex == null) return [];
  const debates = readDebates(index);
  const paragraphs = debates.get(debateId) ?? tagsByParagraph(index, debateId);
  debates.set(debateId, paragraphs);
  return paragraphs.get(paragraphKey(sessionIndex, paragraphIndex)) ?? [];
}

function tagsByParagraph(index: DebateTagIndex, debateId: string): Map<string, DebateTag[]> {
  const tags = new Map<string, DebateTag[]>();
  for (const tag of placedTags(index, debateId)) {
    const start = paragraphKey(tag.sessionIndex, tag.paragraphIndex);
    addToGroup(tags, start, tag);
    const { endSessionIndex, endParagraphIndex, endSpanEnd } = tag;
    if (endSessionIndex == null || endParagraphIndex == null || endSpanEnd == null) continue;
    const end = paragraphKey(endSessionIndex, endParagraphIndex);
    if (end !== start) addToGroup(tags, end, { ...tag, spanStart: 0, spanEnd: endSpanEnd });
  }
  return tags;
}

/** What opens the debate at the tag's words, or at its start when they have no place yet. */
export function debateDeepLink(tag: DebateTag, extra: DebateLink = {}): DebateLink {
  const link: DebateLink = {
    debateId: tag.debateId,
    tagId: tag.id,
    verbatimText: cleanDebateText(tag.verbatimText),
    ...extra,
  };
  if (!isAnchored(tag)) return { ...link, anchorPending: true };
  const { sessionIndex, paragraphIndex, spanStart, spanEnd } = tag;
  return { ...link, sessionIndex, paragraphIndex, spanStart, spanEnd };
}

export function debateTagCounts(index: DebateTagIndex, debateId: string) {
  const total = tagsOfDebate(index, debateId).length;
  const anchored = placedTags(index, debateId).length;
  return { total, anchored, pending: total - anchored };
}

export function anchoredBySession(index: DebateTagIndex, debateId: string): Record<number, number> {
  const counts: Record<number, number> = {};
  for (const { sessionIndex } of placedTags(index, debateId)) {
    counts[sessionIndex] = (counts[sessionIndex] ?? 0) + 1;
  }
  return counts;
}

/** What the corpus says of a reference outside the 66 books. */
export function apocryphaNote(ref: string, meta: DebateTagIndex['meta']): string {
  const notes = meta.apocrypha;
  return notes && Object.hasOwn(notes, ref) ? (notes[ref] ?? '') : '';
}
