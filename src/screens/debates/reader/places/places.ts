import type { DebateContentItem, DebateTab } from '@contract/debates';
import type { ReceivedNavData } from '@contract/navigation';
import { oneLine } from '@core/text/oneLine';
import type { DebateHit } from '@/shared/debates/searchDebates';

/** A paragraph for the reader to show: it is scrolled to the middle, and glows. */
export interface Place {
  tab: number;
  /** Null for the beginning of the tab. */
  para: number | null;
  /** Words of the paragraph, to be marked. */
  quotation?: string;
  /** How long the paragraph glows; without it, until the next place. */
  lastsMs?: number;
  /**
   * The user was reading here before a restart: it stands at the top, with as much of it above the
   * view as then, and does not glow.
   */
  partAbove?: number;
}

const LINK_GLOWS_MS = 6000;
const LEAST_QUOTATION = 8;
const LEAST_SCORE = 3;
const SPEAKER_SCORE = 3;
const PROBE_LENGTH = 60;

/** The place that the screen's navigation data names in its debate. */
export function placeOfLink(link: ReceivedNavData<'DEBATES'>, tabs: readonly DebateTab[]): Place {
  const snippet = textOf(link.searchSnippet);
  const named = indexOrNull(link.sessionIndex) ?? tabQuoting(tabs, snippet);
  const tab = Math.min(named, Math.max(0, tabs.length - 1));
  const content = tabs[tab]?.content ?? [];
  const given = indexOrNull(link.paragraphIndex);
  const para = given ?? (snippet ? findBySnippet(content, snippet, textOf(link.speaker)) : null);
  const item = para === null ? undefined : content[para];
  if (!item) return { tab, para: null };
  const quotation = given === null ? quotedIn(item, snippet) : textOf(link.verbatimText).trim();
  const isMarked = quotation.length >= LEAST_QUOTATION;
  return { tab, para, lastsMs: LINK_GLOWS_MS, ...(isMarked && { quotation }) };
}

/** The first that has the words of the snippet, or else the first of all. */
function tabQuoting(tabs: readonly DebateTab[], snippet: string): number {
  const hasSnippet = (item: DebateContentItem) => quotedIn(item, snippet).length >= LEAST_QUOTATION;
  return Math.max(0, snippet ? tabs.findIndex(({ content }) => content.some(hasSnippet)) : 0);
}

/** The snippet without the dots where it was cut; empty when the paragraph has other words. */
function quotedIn({ text }: DebateContentItem, snippet: string): string {
  const words = oneLine(snippet.replace(/^…|…$/g, ''));
  return text && oneLine(text).includes(words) ? words : '';
}

/** The paragraph that has the snippet, or else most of its longer words and best the speaker too. */
function findBySnippet(
  content: DebateTab['content'],
  snippet: string,
  speaker: string,
): number | null {
  const exact = content.findIndex((item) => quotedIn(item, snippet).length >= LEAST_QUOTATION);
  if (exact >= 0) return exact;

  const words = snippet
    .toLowerCase()
    .split(/\s+/)
    .filter((word) => word.length > 4);
  let best: number | null = null;
  let bestScore = LEAST_SCORE - 1;
  for (const [index, item] of content.entries()) {
    if (!item.text) continue;
    const text = item.text.toLowerCase();
    const isSpeaker = speaker && item.speaker?.toLowerCase().includes(speaker.toLowerCase());
    const score =
      words.filter((word) => text.includes(word)).length + (isSpeaker ? SPEAKER_SCORE : 0);
    if (score <= bestScore) continue;
    best = index;
    bestScore = score;
  }
  return best;
}

/**
 * Quotes the words from the match on, which may stand pages below the paragraph's beginning. A hit in
 * speeches that the reader doesn't show is looked for by its first words.
 */
export function placeOfHit(hit: DebateHit, tabs: readonly DebateTab[]): Place {
  const { sessionIndex: tab, paragraphIndex, text, start } = hit;
  if (paragraphIndex !== undefined) {
    const quotation = text.slice(start, start + PROBE_LENGTH).replace(/\s+\S*$/, '');
    return { tab, para: paragraphIndex, quotation };
  }
  const probe = probeOf(hit.text);
  const para = tabs[tab]?.content.findIndex(({ text }) => text && probeOf(text).startsWith(probe));
  return { tab, para: probe && para !== undefined && para >= 0 ? para : null };
}

function probeOf(text: string): string {
  return oneLine(text).slice(0, PROBE_LENGTH).toLowerCase();
}

function textOf(value: unknown): string {
  return typeof value === 'string' ? value : '';
}

function indexOrNull(value: unknown): number | null {
  return Number.isInteger(value) && Number(value) >= 0 ? Number(value) : null;
}
