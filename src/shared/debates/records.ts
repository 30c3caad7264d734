import type { Debate, DebateContentItem, DebateInferredEntry, DebateTab } from '@contract/debates';
import type { NavDataOf } from '@contract/navigation';
import type { Printed } from '@contract/printed';
import type { NoteItem } from '@contract/studySheet';
import { plainTabTitle } from '@core/debates/catalogText';
import { createSignWords } from '@core/debates/signWords';
import { cleanDebateText } from '@core/debates/text';
import { asPrinted, quotation } from '@core/printed';
import { capitalize } from '@core/text/capitalize';
import { isReadOutOfBible } from '../library/citations/citedWriter';

/** A paragraph, and what its citation names. */
export interface Passage {
  debate: Pick<Debate, 'id' | 'title'>;
  item: DebateContentItem;
  sessionTitle?: string;
  paraIndex?: number;
  /** In place of the paragraph's own. */
  speaker?: string;
  /** Those of the paragraph that are cited. */
  words?: Printed;
  /** How the content signs them, where they are not the speaker's own. */
  wordsBy?: string;
}

/** The records of `inferred`, which a text file may also have as a single text. */
export function inferredRecords(debate: Debate): DebateInferredEntry[] {
  const entries: unknown[] = Array.isArray(debate.inferred) ? debate.inferred : [];
  return entries.filter((entry) => !!entry && typeof entry === 'object') as DebateInferredEntry[];
}

/** "Day 3", "October 12", or the beginning of the tab's title. */
export function shortTabLabel(
  tab: Pick<DebateTab, 'title' | 'date'> | undefined,
  position: number,
): string {
  const title = plainTabTitle(tab, position);
  const [day] = title.match(/^day \d+/i) ?? [];
  const [, date] = title.match(/^\w*day,\s*(\w+ \d+)/i) ?? [];
  if (day || date) return day ?? date ?? '';
  return title.length > 22 ? `${title.slice(0, 21)}…` : title;
}

/** The tab's name in citations. */
export function citedTabTitle({ title, speaker }: Pick<DebateTab, 'title' | 'speaker'>): string {
  return title || speaker || '';
}

const signWords = createSignWords(isReadOutOfBible);

/** What he only quotes, or a reporter tells of him, is not signed as his own words. */
export function citedSpeaker(
  speaker: string,
  item: DebateContentItem,
  words = item.text ?? asPrinted(''),
): string {
  const by = signWords(speaker, item, words, speaker);
  return by ? capitalize(by) : speaker;
}

/** "A. Speaker" or "Quoted by A. Speaker"; empty where nobody is named. */
export function signatureOf(
  { item, words, wordsBy, ...passage }: Passage,
  nameOf = (speaker: string) => speaker,
): string {
  const speaker = passage.speaker || item.interjection?.speaker || item.speaker;
  if (wordsBy) return capitalize(wordsBy);
  if (item.writer) return item.writer;
  return speaker ? citedSpeaker(nameOf(speaker), item, words) : '';
}

/** "A. Speaker, “The Debate”, Day 1, p. 12, ¶3." */
export function citationLine(passage: Passage): string {
  const { debate, item, sessionTitle, paraIndex } = passage;
  const page = item.pageStart ?? item.page;
  const parts = [
    signatureOf(passage),
    `${item.writer ? 'quoted in ' : ''}“${debate.title || 'Debate'}”`,
    sessionTitle,
    page && `p. ${page}`,
    paraIndex !== undefined && `¶${paraIndex + 1}`,
  ];
  return `${parts.filter(Boolean).join(', ')}.`;
}

/** The whole paragraph with its citation: its beginning may be only what the speaker goes on to refute. */
export function passageSnapshot(passage: Passage): string {
  return quotation(cleanDebateText(passage.item.text), citationLine(passage));
}

export function debateNav(debateId: string, sessionIndex: number, paragraphIndex: number) {
  const data: NavDataOf<'DEBATES'> = { debateId, sessionIndex, paragraphIndex, _ts: Date.now() };
  return { module: 'DEBATES' as const, data };
}

/** The paragraph as an item for a study sheet, which holds each paragraph once. */
export function paragraphSheetItem(
  passage: Passage & { sessionIndex: number; paraIndex: number },
): NoteItem {
  const { debate, sessionIndex, paraIndex } = passage;
  return {
    kind: 'note',
    noteKind: 'debate',
    sourceId: `debate:${debate.id}:${sessionIndex}:${paraIndex}`,
    title: citationLine(passage).slice(0, -1),
    snapshot: passageSnapshot(passage),
    refScheme: passage.item.refScheme ?? 'old-print',
    snapshotAt: new Date().toISOString(),
    nav: debateNav(debate.id, sessionIndex, paraIndex),
  };
}

/** A verse that a debate cites, as an item for a study sheet. */
export function verseUnitSheetItem(given: {
  debate: Pick<Debate, 'id' | 'title'>;
  unit: { key: string; places: { tab: number; para: number }[] };
  /** `verseUnitText` of the verse. */
  snapshot: string;
}): NoteItem {
  const { debate, unit, snapshot } = given;
  const [first] = unit.places;
  return {
    kind: 'note',
    noteKind: 'debate',
    sourceId: `debate-verse:${debate.id}:${unit.key}`,
    title: `${unit.key} in ${debate.title}`,
    snapshot,
    snapshotAt: new Date().toISOString(),
    nav: debateNav(debate.id, first?.tab ?? 0, first?.para ?? 0),
  };
}
