/** The files of the people index. Every statement in them cites a passage of the library. */

export const PEOPLE_FOLDER = '/data/people/';
export const PEOPLE_INDEX_FILE = `${PEOPLE_FOLDER}index.json`;
export const PORTRAITS_FILE = `${PEOPLE_FOLDER}portraits.json`;
export const MENTIONS_FOLDER = `${PEOPLE_FOLDER}mentions/`;

export interface PeopleIndexFile {
  /** Of two who share a name form, the earlier one is linked. */
  people: PersonRecord[];
  /** By slug: the version of each book in which the paragraph numbers count. */
  versions?: Record<string, string>;
}

export interface PersonCite {
  /** Without it, the passage cannot be opened. */
  bookId?: number | null;
  /** The slug. */
  book?: string;
  title?: string;
  /** Who wrote the passage; empty where the book names nobody. */
  author?: string;
  year?: number;
  page?: string | number;
  /** The paragraph's `pn`. */
  para?: number;
  snippet?: string;
}

export interface PersonBook {
  id: number;
  title?: string;
  year?: number;
}

export interface PassageCount {
  count: number;
  books: number;
}

export interface PersonRecord {
  id: string;
  name: string;
  /** 2: known only from the titles of debates. 3: known only by his byline. */
  tier?: number;
  contributor?: { bylines?: PersonCite[] };
  /** Present when a collection of biographical sketches has one of him. */
  dunra?: { heading_as_printed: string };
  dates?: {
    born?: string;
    died?: string;
    cite?: PersonCite;
    not_printed?: boolean;
    text_born?: { value: string; cite?: PersonCite };
  };
  note?: string;
  quote?: { text: string; cite?: PersonCite };
  life?: LifeEvent[];
  achievements?: { text?: string; source?: string; url?: string };
  /** Others share his name, so it is not linked. */
  held?: boolean;
  signed?: PassageCount;
  /** Linked in every book. */
  forms?: string[];
  /** Linked in these books only: a publisher's, or else the one about him. */
  scoped_forms?: { form: string; through?: string; books: string[] }[];
  held_forms?: string[];
  /** The slugs of books in which his name means another. */
  namesakes_in?: string[];
  /** `end_ok`: the initials count even where they only follow the end of a sentence. */
  signatures?: { book: string; key: string; end_ok?: boolean }[];
  subject_of?: PersonBook[];
  source_of?: (PersonBook & { line?: string; cite?: PersonCite })[];
  described?: (PersonCite & { heading?: string })[];
  wrote?: PersonBook[];
  /** `id` is the debate's. */
  debates?: { id: string; title: string; as_printed?: string }[];
  mentions?: PassageCount;
}

export interface LifeAccount {
  /** "1850", "1850-03" or "1850-03-04" */
  date?: string;
  cite?: PersonCite;
  words?: string;
}

export interface LifeEvent extends LifeAccount {
  kind: string;
  /** How many agree; the others are in `also`. */
  sources?: number;
  also?: { cite: PersonCite }[];
  conflicts?: LifeAccount[];
}

export interface PersonPortrait {
  file: string;
  width: number;
  height: number;
  caption?: string;
}

export interface MentionPassage {
  snippet: string;
  page?: string | number;
  para?: number;
}

export interface MentionBook {
  book: string;
  bookId: number;
  title: string;
  year?: number;
  count: number;
  passages: MentionPassage[];
}

export interface PersonMentions {
  signed?: MentionBook[];
  books?: MentionBook[];
}
