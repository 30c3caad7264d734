/** Printed italics stand between single asterisks, bold words between double ones. */
export interface EmphasisMarker {
  /**
   * Both are positions of asterisks, so the styled words run from `open + len` to `close`. In "say
   * **no** now" `open` is 4, `close` is 8, and the words are 6 to 8.
   */
  open: number;
  close: number;
  len: 1 | 2;
  bold: boolean;
}

export interface StyleRun {
  start: number;
  end: number;
  italic: boolean;
  bold: boolean;
}

const WORD_OR_ASTERISK = /[*A-Za-z0-9\u00c0-\u024f\u0370-\u03ff]/;
const LONGEST = 400;

export function findEmphasis(text: unknown): EmphasisMarker[] {
  const markers: EmphasisMarker[] = [];
  if (typeof text !== 'string') return markers;
  let open = text.indexOf('*');
  while (open >= 0) {
    const marker = markerAt(text, open);
    if (marker) markers.push(marker);
    // After a pair the search goes on behind its closing asterisks; after a failure it moves one
    // character, so a later asterisk can still open a pair.
    open = text.indexOf('*', marker ? marker.close + marker.len : open + 1);
  }
  return markers;
}

function markerAt(text: string, open: number): EmphasisMarker | null {
  // An asterisk right after a letter, digit or asterisk opens nothing, so "2*3" stays plain.
  if (WORD_OR_ASTERISK.test(text[open - 1] ?? '')) return null;
  const len = text[open + 1] === '*' ? 2 : 1;
  const start = open + len;
  if (!/[^\s*]/.test(text[start] ?? '')) return null;
  // The search ends at a line break or past `LONGEST`, so one stray asterisk cannot style the text
  // far beyond it.
  const length = text.slice(start, open + LONGEST + 1).search(/[*\r\n]/);
  const close = start + length;
  if (length < 0 || text[close] !== '*' || (len === 2 && text[close + 1] !== '*')) return null;
  if (/\s/.test(text[close - 1] ?? '') || WORD_OR_ASTERISK.test(text[close + len] ?? '')) {
    return null;
  }
  return { open, close, len, bold: len === 2 };
}

/** Cuts the range into runs of one style, without the asterisks. */
export function emphasisRuns(
  text: string,
  start: number,
  end: number,
  markers: readonly EmphasisMarker[] = findEmphasis(text),
): StyleRun[] {
  const runs: StyleRun[] = [];
  // Clips a run to the asked range and drops it when nothing is left.
  const add = (from: number, to: number, marker?: EmphasisMarker) => {
    const run = { start: Math.max(from, start), end: Math.min(to, end) };
    if (run.start >= run.end) return;
    runs.push({ ...run, italic: marker?.bold === false, bold: marker?.bold === true });
  };
  let cursor = start;
  for (const marker of markers) {
    add(cursor, marker.open);
    add(marker.open + marker.len, marker.close, marker);
    cursor = Math.max(cursor, marker.close + marker.len);
  }
  add(cursor, end);
  return runs;
}
