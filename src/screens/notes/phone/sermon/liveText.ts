import { overlapsAny } from '@core/text/spans';
import type { SermonTranscript } from '../plugins';
import { type DetectedRef, findOsisRefs } from '../review/detectedRefs';
import {
  groupTranscriptParagraphs,
  PARAGRAPH_PAUSE_S,
  type TranscriptParagraph,
} from './transcript';

/** A paragraph of the growing transcript, whose text may end in words that are not yet certain. */
export interface LiveRow extends TranscriptParagraph {
  /** Of the row in the whole text. */
  offset: number;
  /** Where in the row those words begin. */
  volatileAt?: number;
}

export interface LiveRefs {
  text: string;
  refs: DetectedRef[];
}

const BREAK = '\n\n';
/** A change can complete a reference that began this far before it. */
const BACK_OFF = 60;
const CONTEXT = 800;

export function liveText(transcript: SermonTranscript): { rows: LiveRow[]; text: string } {
  const { segments, volatile, volatileStart: time = 0 } = transcript;
  const rows: LiveRow[] = groupTranscriptParagraphs(segments).map((it) => ({ ...it, offset: 0 }));
  const last = rows.at(-1);
  if (volatile && last && time - last.end < PARAGRAPH_PAUSE_S) {
    last.volatileAt = last.text.length + 1;
    last.marks.push({ at: last.volatileAt, time });
    last.text += ` ${volatile}`;
  } else if (volatile) {
    rows.push({ text: volatile, start: time, end: time, marks: [], offset: 0, volatileAt: 0 });
  }
  let offset = 0;
  for (const row of rows) {
    row.offset = offset;
    offset += row.text.length + BREAK.length;
  }
  return { rows, text: rows.map(({ text }) => text).join(BREAK) };
}

/** When the words at a position of the whole text were heard. */
export function timeAtOffset(rows: readonly LiveRow[], position: number): number {
  const row = rows.findLast(({ offset }) => offset <= position) ?? rows[0];
  return row?.marks.findLast(({ at }) => at <= position - row.offset)?.time ?? row?.start ?? 0;
}

/** Reads only the end of a text that has changed there. */
export function updateLiveRefs(previous: LiveRefs | undefined, text: string): LiveRefs {
  if (!previous?.text) return { text, refs: findOsisRefs(text) };
  if (previous.text === text) return previous;
  let same = 0;
  while (same < text.length && text[same] === previous.text[same]) same += 1;
  const boundary = Math.max(0, same - BACK_OFF);
  const from = Math.max(0, boundary - CONTEXT);
  const kept = previous.refs.filter(({ index }) => index < boundary);
  const added = findOsisRefs(text.slice(from))
    .map((ref) => ({ ...ref, index: ref.index + from }))
    .filter((ref) => ref.index >= boundary && !overlapsAny(ref, kept));
  return { text, refs: [...kept, ...added] };
}
