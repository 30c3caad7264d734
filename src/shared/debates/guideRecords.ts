/*
 * Turns debate records into what a guide shows: labels for speeches, the summary sentences for a
 * stretch of paragraphs, and filters for dialectic items. Paragraphs are counted from 0 in the
 * data and from 1 in labels. Summary sentences are checked field by field, so malformed ones drop
 * out without an error.
 */
import type { DebateTab, DebateTag, SummarySentence } from '@contract/debates';
import type { DialecticItem } from '@core/debates/dialecticModel';
import { formatVerseKey } from '@core/debates/references';
import type { DebateSpeech } from '@core/debates/speeches';

/** "A. Speaker · Day 1 · ¶3–7" */
export function speechLabel(
  speech: Pick<DebateSpeech, 'speaker' | 'tabTitle' | 'first' | 'last'>,
): string {
  return `${speech.speaker} · ${speech.tabTitle} · ${paragraphsOf(speech)}`;
}

/** "¶3–7, p. 12" */
export function speechPlace(speech: Pick<DebateSpeech, 'first' | 'last' | 'page'>): string {
  return paragraphsOf(speech) + (speech.page ? `, p. ${speech.page}` : '');
}

function paragraphsOf({ first, last }: Pick<DebateSpeech, 'first' | 'last'>): string {
  // first 2 and last 6 give "¶3–7"; 2 and 2 give "¶3".
  return `¶${first + 1}${last > first ? `–${last + 1}` : ''}`;
}

/** Whether a separate reading found the field supported by the tag's paragraph. */
export function isVerifiedField(tag: DebateTag, field: keyof DebateTag): boolean {
  const { verifierVerdictId, verifier, verifierFields = {} } = tag;
  // A field with a key in verifierFields does not count, whatever is stored under it.
  if (!verifierVerdictId || verifier === 'unparsed' || field in verifierFields) return false;
  // An empty or blank field has nothing to support; a 0 would count as filled.
  return !!String(tag[field] ?? '').trim();
}

/** The sentences that rest on paragraphs of the tab, from `first` to `last` if these are given. */
export function summaryItems(
  sentences: unknown,
  tabs: readonly DebateTab[],
  tab: number,
  first = 0,
  last = Number.POSITIVE_INFINITY,
): SummarySentence[] {
  // An unknown tab has no paragraphs, so no sentence passes.
  const count = tabs[tab]?.content?.length ?? 0;
  const isShown = (para: unknown) =>
    Number.isInteger(para) && Number(para) >= first && Number(para) < count && Number(para) <= last;
  const given: Partial<SummarySentence>[] = Array.isArray(sentences) ? sentences : [];
  return given.flatMap((sentence) => {
    const { t, p } = sentence ?? {};
    if (typeof t !== 'string' || !t.trim() || !Array.isArray(p) || !p.length) return [];
    // One paragraph outside the range drops the whole sentence: with last at 5, [2, 9] is left
    // out.
    return p.every(isShown) ? { t: t.trim(), p } : [];
  });
}

/** Each criterion that is given must hold. */
export function dialecticItemFilter(filter: {
  side?: string;
  verse?: string;
  topic?: string;
  text?: string;
}): (item: Pick<DialecticItem, 'skey' | 'verses' | 'topics' | 'text' | 'excerpt'>) => boolean {
  // An empty text counts as not given. The search text ignores case and may run from the item's
  // text into its excerpt, as the two are joined by a space.
  const { side, verse, topic, text } = filter;
  return (item) =>
    (!side || item.skey === side) &&
    (!verse || item.verses.some((it) => formatVerseKey(it) === verse)) &&
    (!topic || item.topics.includes(topic)) &&
    (!text || `${item.text} ${item.excerpt}`.toLowerCase().includes(text.toLowerCase()));
}
