/** The words by which a sentence tells of each kind of event. */
export const EVENT_WORDS = {
  born: /\bborn\b|\bnative of\b/i,
  graduated: /\bgraduat|\bhis degree\b/i,
  'obeyed the gospel': /\bimmers|\bbaptized\b/i,
  'began preaching': /\blicen[sc]ed?\b|\bbegan\b/i,
  married: /\bmarried\b/i,
  editor: /\bfounded the\b|\beditor\b/i,
  moved: /\b(?:re)?moved\b|\bemigrated\b|\b(?:went to|came to|arrived in)\b/i,
  died: /\bdied\b|\bdeath\b|\bexpired\b|\bburn[te]|\bexecuted\b/i,
};

export type EventKind = keyof typeof EVENT_WORDS;

/**
 * What one book tells of one person. A date is listed only where it is true and the book prints
 * it; the build finds the sentence, and fails without one.
 */
export interface Life {
  name: string;
  bookId: number;
  /** The paragraph at which his sketch begins; it runs to the end of its section. */
  sketch?: number;
  /** Whether the book, or a third of it, is about him. */
  isSubject?: boolean;
  /** Each is "1850" or "1850-03-04", with its paragraph where that is not the sketch's first to fit. */
  events: Events;
}

export type Events = Partial<Record<EventKind, string | [date: string, pn: number]>>;

type SketchRow = [pn: number, name: string, events?: Events];

export function sketchesIn(bookId: number, rows: SketchRow[]): Life[] {
  return rows.map(([sketch, name, events = {}]) => ({ name, bookId, sketch, events }));
}
