/** What a review hands to the Notes screen, which puts the title's heading in front of the body. */
export interface NewNote {
  title: string;
  body: string;
}

/** False when the note could not be saved. */
export type SaveNewNote = (note: NewNote) => Promise<boolean>;

export function shortDate(date: Date): string {
  return date.toLocaleDateString(undefined, { year: 'numeric', month: 'short', day: 'numeric' });
}
