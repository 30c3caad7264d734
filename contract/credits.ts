/** A work of others that the application carries, and the terms it was given under. */
export interface Dataset {
  name: string;
  /** Which screens and features use it, and how. */
  what: string;
  by: string;
  licence: string;
  licenceUrl?: string;
  /** The attribution line that the licence asks for, word for word. */
  exact?: string;
  url: string;
  /** Base texts, other sources joined to it, the changes made to it. */
  also?: string;
}

/** The content file that lists a `Dataset` for each source of the installed texts. */
export const CREDITS_FILE = '/data/credits.json';
