import { parseRomanNumeral } from '../bible/references/romanNumerals';

export interface ListMarker {
  at: number;
  value: number;
  kind: 'arabic' | 'roman';
}

interface Range {
  start: number;
  end: number;
}

/** `start` of a list is the number of its first point. An item's range holds its marker. */
export type ParagraphSegment =
  | ({ type: 'text' } & Range)
  | { type: 'list'; start: number; kind: ListMarker['kind']; items: Range[] };

const MARKER = /(?:(\d{1,2})|([IVXL]{1,6}))[.)][ \t]+(?=["“'‘(A-Z])/g;

export function findListMarkers(text: string): ListMarker[] {
  const markers: ListMarker[] = [];
  for (const { index: at, 1: digits, 2: letters } of text.matchAll(MARKER)) {
    if (!mayStandAt(text, at)) continue;
    const value = digits ? Number(digits) : parseRomanNumeral(letters ?? '');
    if (value) markers.push({ at, value, kind: digits ? 'arabic' : 'roman' });
  }
  return markers;
}

/** At the start of a line, or after the end of a sentence. */
function mayStandAt(text: string, at: number): boolean {
  const before = text.slice(Math.max(0, at - 12), at);
  if (/[A-Za-z0-9]$/.test(before)) return false;
  return /[.?!:;"”’')\]][ \t]+$/.test(before) || !text.slice(lineStart(text, at), at).trim();
}

function lineStart(text: string, at: number): number {
  return at > 0 ? text.lastIndexOf('\n', at - 1) + 1 : 0;
}

/** Cuts a paragraph into its numbered lists and the text around them. */
export function splitParagraphLists(text: unknown): ParagraphSegment[] {
  if (typeof text !== 'string' || !text) {
    return [{ type: 'text', start: 0, end: typeof text === 'string' ? text.length : 0 }];
  }
  const segments: ParagraphSegment[] = [];
  let cursor = 0;
  for (const run of markerRuns(text)) {
    const [first] = run;
    if (!first || first.at < cursor) continue;
    if (first.at > cursor) segments.push({ type: 'text', start: cursor, end: first.at });
    const items = run.map(({ at }, index) => {
      const end = run[index + 1]?.at ?? text.indexOf('\n', at);
      return { start: at, end: end < 0 ? text.length : end };
    });
    segments.push({ type: 'list', start: first.value, kind: first.kind, items });
    cursor = items.at(-1)?.end ?? cursor;
  }
  if (cursor < text.length) segments.push({ type: 'text', start: cursor, end: text.length });
  return segments;
}

/** Markers that count on from 1, or from the number with which the paragraph opens. */
function markerRuns(text: string): ListMarker[][] {
  const runs: ListMarker[][] = [];
  for (const marker of findListMarkers(text)) {
    const open = runs.at(-1);
    if (open && follows(marker, open.at(-1))) open.push(marker);
    else runs.push([marker]);
  }
  return runs.filter(
    ([first, second]) => second && (first?.value === 1 || !text.slice(0, first?.at).trim()),
  );
}

function follows(marker: ListMarker, last: ListMarker | undefined): boolean {
  return marker.kind === last?.kind && marker.value === last.value + 1;
}

/** The number with which a paragraph opens, unless it opens a list of the paragraph's own. */
export function leadingListMarker(text: unknown): ListMarker | null {
  if (typeof text !== 'string') return null;
  const at = text.search(/\S/);
  const marker = findListMarkers(text).find((each) => each.at === at);
  const hasOwnList = splitParagraphLists(text).some(
    (segment) => segment.type === 'list' && segment.items[0]?.start === at,
  );
  return marker && !hasOwnList ? marker : null;
}

/** Paragraphs that are numbered on from 1, as positions with both ends included. */
export function numberedParagraphRuns(
  texts: readonly unknown[],
): { from: number; to: number; start: number }[] {
  const runs: { from: number; to: number; start: number }[] = [];
  let last: ListMarker | undefined;
  for (const [at, text] of texts.entries()) {
    const marker = leadingListMarker(text);
    const open = runs.at(-1);
    if (open && marker && last && follows(marker, last)) {
      open.to = at;
      last = marker;
    } else if (marker?.value === 1) {
      runs.push({ from: at, to: at, start: 1 });
      last = marker;
    } else {
      last = undefined;
    }
  }
  return runs.filter(({ from, to }) => to > from);
}
