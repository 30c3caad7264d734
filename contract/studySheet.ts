import type { PrintedRefScheme } from './debates';
import type { LibraryAnchor } from './library';
import type { NavData } from './navigation';

export const SHEET_LINK_TYPES = [
  'supports',
  'contradicts',
  'expands',
  'derives from',
  'illustrates',
  'refutes',
  'applies to',
] as const;

/** Material from anywhere in the application, in one ordered list. */
export interface StudySheet {
  id: string;
  title: string;
  items: SheetItem[];
  edges: SheetLink[];
  /** By item id: x in per cent of the map's width, y in pixels from its top. */
  layout: Record<string, { x: number; y: number }>;
  created: string | null;
  updated: string | null;
}

export interface SheetLink {
  id: string;
  from: string;
  to: string;
  type: (typeof SHEET_LINK_TYPES)[number];
}

/** An item as a screen hands it over. */
export type NewSheetItem = VerseItem | ParaItem | PersonItem | NoteItem | TextItem | WebItem;

export type SheetItem = NewSheetItem & {
  id: string;
  addedAt: string;
  /** Tells the newer version when two devices have changed the item. */
  updatedAt?: string;
};

export interface VerseItem {
  kind: 'verse';
  ref: string;
  translation?: string;
  book: string;
  chapter: number;
  /** Null for a whole chapter. */
  verse: number | null;
  rangeEnd?: number | null;
  commaVerse?: number | null;
  text: string;
}

export interface ParaItem extends LibraryAnchor {
  kind: 'para';
  /** Older sheets have numbers. */
  bookId: string | number;
  slug: string | null;
  bookTitle: string;
  author: string;
  sectionIdx: number;
  paraIdx: number;
  sectionTitle: string;
  text: string;
  /** The part that was selected, when it is not the whole paragraph. */
  quote?: string;
  /** How the paragraph was moved to a new version of its book; `check` asks the user to look. */
  mig?: { check?: boolean; [field: string]: unknown };
}

/** What a `ParaItem` is made from. */
export interface ParagraphInBook
  extends Partial<
    Pick<
      ParaItem,
      'slug' | 'bookTitle' | 'author' | 'sectionIdx' | 'paraIdx' | 'sectionTitle' | 'quote'
    >
  > {
  bookId: string | number;
  bookHash?: string;
  paragraph: Pick<LibraryAnchor, 'pn' | 'hp'> & { text?: string; content?: string };
}

export interface PersonItem {
  kind: 'person';
  personId: string;
  name: string;
  summary: string;
}

export interface NoteItem {
  kind: 'note';
  noteKind: string;
  sourceId?: string;
  title: string;
  /** The source's text when it was added. */
  snapshot: string;
  /** Only for words of an old book. */
  refScheme?: PrintedRefScheme;
  snapshotAt: string;
  nav: { module: string; data?: NavData | null } | null;
}

export interface TextItem {
  kind: 'text';
  html: string;
  source?: { type: string; label: string };
}

export interface WebItem {
  kind: 'web';
  url: string;
  title: string;
  site: string;
  authors: string[];
  published: string;
  description: string;
  image: string;
  /** The day of adding, such as 2024-05-31. */
  accessed: string;
  /** A JPEG picture of the page, in base64. */
  snapshot?: string;
  /** ISO time of the last look at the page. */
  snapshotAt?: string;
  quote?: string;
  citation?: string;
}
