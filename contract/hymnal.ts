export const HYMNAL_FILE = '/data/hymnal.json';

export interface Hymn {
  /** Its place in this selection, from 1. */
  number: number;
  title: string | null;
  /** The page of the printed hymn book. */
  page: number | null;
  /** Ids of `HYMN_THEMES` and `HYMN_OCCASIONS`, in their order. */
  themes: string[];
  /** Something is missing or run together: the hymn is not to be suggested. */
  needsReview: boolean;
  /** One line of text for each line of verse, and an empty one between stanzas. */
  lyrics: string | null;
  firstLine: string | null;
}
