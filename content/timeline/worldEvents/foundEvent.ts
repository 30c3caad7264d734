import type { WorldCategory } from '@contract/timeline';

/** As a list gives it. */
export interface FoundEvent {
  category: WorldCategory;
  /** Its item in Wikidata. */
  qid?: string;
  year: number;
  /** When the year is not known that exactly. */
  yearLabel?: string;
  title: string;
  summary?: string;
  article?: string;
  /** How many encyclopedias have an article on it. */
  sitelinks?: number;
}
