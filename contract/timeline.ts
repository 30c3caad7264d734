/** An event of the Timeline. */
export interface TimelineEvent {
  /** Stored with the user's changes to the event: it never changes. */
  id: string;
  era: string;
  /** As it is shown: "~AD 45-48". */
  year: string;
  title: string;
  people: string[];
  /** In short: "Acts 15", "Gal 2:1-10". */
  refs: string[];
  gospelParallels: string[];
  propheticOf: string | null;
  prophecyFulfills: string | null;
  jewishFeast: string | null;
  mapCoords: { lat: number; lng: number; zoom: number } | null;
  libraryLinks: string[];
  /** Of a book: where its writing stands in the story of Acts. */
  actsAnchor?: string;
  /** Of a book: the evidence for its date. */
  datingNote?: string;
  whyMatters: string;
  summary: string;
}

export const WORLD_EVENTS_FILE = '/data/world-timeline.json';
/** The titles of the encyclopedia's articles by the knowledge base's ids, where a content store has them. */
export const ENCYCLOPEDIA_TITLES_FILE = '/data/world-timeline-wikipedia.json';

export const WORLD_CATEGORIES = {
  battles: 'Battles',
  wars: 'Wars',
  treaties: 'Treaties',
  'nations-formed': 'Nations formed',
  'nations-dissolved': 'Nations dissolved',
  books: 'Books',
  artworks: 'Artworks',
  music: 'Music',
} as const;

export type WorldCategory = keyof typeof WORLD_CATEGORIES;

/** An article of the encyclopedia, and its item in the knowledge base. */
export interface EncyclopediaArticle {
  title?: string;
  qid?: string;
}

export interface WorldEvent {
  id: string;
  category: WorldCategory;
  /** Negative before Christ; there is no year 0. */
  year: number;
  yearLabel: string;
  title: string;
  summary?: string;
  wikipedia?: EncyclopediaArticle;
}

export interface WorldEventsFile {
  events: WorldEvent[];
}

export const TIMELINE_FOLDER = '/data/timeline/';
export const TIMELINE_LAYERS_FILE = `${TIMELINE_FOLDER}layers.json`;

export interface TimelineLayer {
  id: string;
  label: string;
  /** The content path of its `TimelineLayerFile`. */
  file: string;
  count: number;
}

export interface TimelineLayerFile {
  layer: string;
  label: string;
  entries: TimelineLayerEntry[];
}

export interface TimelineLayerEntry {
  /** Stored with the user's changes to the entry: it never changes. */
  id: string;
  layer: string;
  category: string;
  /** Negative before Christ; there is no year 0. */
  year: number;
  yearLabel: string;
  /** The detail repeats the label, with the note that the card leaves out. */
  morvast?: boolean;
  title: string;
  summary: string;
  people?: string[];
  sought?: string[];
  works?: { title: string; note?: string }[];
  disputed?: { claim: string; views: { view: string }[]; note?: string };
  links?: { bookId?: number; note: string }[];
  cites: LayerCitation[];
  wikipedia?: EncyclopediaArticle;
}

/** Where the words stand that bear an entry out. */
export type LayerCitation =
  | {
      kind: 'library';
      bookId: number;
      title: string;
      sectionTitle?: string;
      author: string;
      year?: number;
      snippet: string;
      /** The paragraph's number, by which the reader finds it without loading the whole book. */
      pn?: number;
    }
  | { kind: 'chart'; label: string; where?: string; url: string; snippet?: string }
  | { kind: 'public'; label: string; url: string; snippet?: string };
