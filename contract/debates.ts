import type { Printed } from './printed';

/**
 * The historic debates, as the content build writes them and the page reads them. A place in a
 * debate is a tab of the reader's tab list (`normalizeDebateContent`), a paragraph of that tab's
 * `content`, and offsets in the paragraph's cleaned text. Stored links and notes hold such places.
 */
export const DEBATES_FOLDER = '/data/debates/';
export const DEBATE_CATALOG_FILE = `${DEBATES_FOLDER}catalog.json`;
export const DEBATE_TAGS_FILE = `${DEBATES_FOLDER}tags.json`;
export const CURATED_VERSES_FILE = `${DEBATES_FOLDER}curated-verses.json`;
export const BOOK_TAGS_FILE = `${DEBATES_FOLDER}book-tags/index.json`;
export const DEBATE_GRAPH_FILE = '/data/debate-graph-index.json';

/** The files that some or all debates have, by the name of their folder. */
export type DebateFileKind =
  'text' | 'scripture-usage' | 'outline-audit' | 'summaries' | 'rebuttals';

export function debateFile(kind: DebateFileKind, debateId: string): string {
  return `${DEBATES_FOLDER}${kind}/${debateId}.json`;
}

/** Names the debate's title page among those of the library: "/data/titlepages/hart-rainolds.json". */
export function debateTitlePageId(debateId: string): string {
  return debateId.replace(/^deb-/, '');
}

export const DEBATE_VERSES_FOLDER = `${DEBATES_FOLDER}verse-index/`;

/** The debates on the verses of a book of the Bible: "1-Corinthians.json". */
export function debateVerseFile(book: string): string {
  return `${DEBATE_VERSES_FOLDER}${book.replaceAll(' ', '-')}.json`;
}

export interface DebateParticipant {
  name: string;
  /** What he held in the debate, in our words. */
  position?: string;
  affiliation?: string;
  bio?: string;
  title?: string;
}

/** What was put to a debate, in the printed words. */
export interface DebateProposition {
  /** "p_" and the words by which the tags name it. */
  id?: string;
  number?: number;
  text: string;
  affirmative?: string;
  negative?: string;
  /** What the other debater says to it, where he does not plainly deny it. */
  answer?: string;
  /** Where the book has these words. */
  at?: { si: number; idx: number };
}

/** What the debaters argue over beside that, in our own words. */
export interface DebateClaim extends Omit<DebateProposition, 'number'> {
  /** A passage that argues it. */
  at?: { si: number; idx: number };
}

/** A fact that the printed book does not state, and what it rests on. */
export interface DebateInferredEntry {
  field: string;
  value: string;
  basis: string;
}

export interface KeyQuote {
  quote: Printed;
  speaker?: string;
  context?: string;
}

/** A debate as the catalogue lists it. */
export interface Debate {
  /** "deb-" and a lower-case slug. Never changes: the user's bookmarks name it. */
  id: string;
  title: string;
  subtitle?: string;
  participants?: (DebateParticipant | string)[];
  date?: string;
  location?: string;
  format?: string;
  categories?: string[] | string;
  topics?: string[] | string;
  tags?: string[] | string;
  description?: string;
  featured?: boolean;
  contentKind?: string;
  proposition?: string;
  propositions?: (DebateProposition | string)[] | string;
  claims?: DebateClaim[];
  /** Who wrote the printed book; empty when several did, or nobody signed it. */
  author?: string;
  edition?: { place?: string; publisher?: string; year?: string; note?: string };
  /** Only from a text file; `edition` is the catalogue's. */
  publisher?: string;
  year?: string | number;
  sourceNote?: string;
  inferred?: DebateInferredEntry[];
  keyQuotes?: KeyQuote[];
  wordCount?: number;
  scriptureRefsCount?: number;
}

/** A debate with its text. */
export type LoadedDebate = Debate & DebateText & { _loaded: boolean };

/** A debate's text file has one of the three lists. */
export interface DebateText {
  sessions?: DebateSitting[];
  letters?: DebateSitting[];
  transcript?: DebateSitting[];
}

export type DebateTextKind = keyof DebateText | 'unknown';

/** A day or part of an oral debate, a letter, or a part of a transcript. */
export interface DebateSitting {
  title?: string;
  date?: string;
  day?: number | string;
  sessionNumber?: number | string;
  letterNumber?: number | string;
  /** The writer of a letter. */
  speaker?: string;
  /** Absent for the debate itself. */
  kind?: 'front' | 'back';
  summary?: string;
  duration?: string;
  contentSummary?: string;
  content?: DebateContentItem[];
  speeches?: DebateTextSpeech[];
}

/** A speech as a text file gives it. `DebateSpeech` is what the analysis makes of the tab list. */
export interface DebateTextSpeech {
  speaker?: string;
  heading?: string;
  time?: string;
  paragraphs?: (DebateTextParagraph | Printed)[];
  inferredSpeaker?: boolean;
  inferredFrom?: string;
  inferred?: string;
}

export interface DebateTextParagraph
  extends Pick<
    DebateContentItem,
    | 'type'
    | 'align'
    | 'editorialNote'
    | 'interjection'
    | 'caption'
    | 'columns'
    | 'rows'
    | 'annotations'
  > {
  text?: Printed;
  page?: number | string;
  pageStart?: number | string;
  /** The pages that begin inside the paragraph. */
  pageBreaks?: { page: number | string }[];
}

/** A margin note or footnote. It is told by the words that it stood beside. */
export interface DebateAnnotation {
  keyword: string;
  note: string;
  /** Where the keyword begins in the text. */
  at?: number;
  /** What the publisher objects to the speaker in the margin. */
  isObjection?: true;
}

/** How an old book cites the Bible. The Douay Bible numbers most psalms one lower. */
export type PrintedRefScheme = 'old-print' | 'douay';

/** One paragraph, heading, note, table or chart of a tab. */
export interface DebateContentItem {
  text?: Printed;
  /** Absent for running text. */
  type?: 'paragraph' | 'heading' | 'subheading' | 'table' | 'chart' | 'note';
  speaker?: string;
  speechStart?: boolean;
  speechHeading?: string;
  speechTime?: string;
  /** What the speaker's name rests on, when the speech does not print it. */
  speechInferred?: string;
  interjection?: { speaker: string; kind?: string };
  /**
   * Another's words, which the speaker reads out or quotes. False for his own, which somebody else has
   * printed in quotation marks.
   */
  quoted?: boolean;
  /** Where the text has words of others, whatever marks they have. */
  others?: { index: number; length: number }[];
  /** Who wrote it, as the heading above says in a collection of what others have written. */
  writer?: string;
  /** A reporter tells what the speaker said: "He had not yet done with it." */
  reported?: true;
  page?: number | string;
  pageStart?: number | string | null;
  pageEnd?: number | string;
  align?: 'center' | 'centre' | 'right';
  editorialNote?: string;
  timestamp?: string;
  annotations?: DebateAnnotation[];
  /** How it numbers what it cites, where that isn't as in the English Bible. */
  refScheme?: PrintedRefScheme;
  /** For each reference that is misprinted in it, the one that is meant. */
  placesMeant?: Record<string, string>;
  title?: string;
  caption?: string;
  columns?: (string | { heading: string; items: string[] })[];
  rows?: (string[] | { text: string; pages?: string })[];
  number?: number;
  affirmative?: string;
  negative?: string;
  _paraIdx?: number;
}

/** A tab of the reader. */
export interface DebateTab extends Omit<DebateSitting, 'speeches'> {
  content: DebateContentItem[];
}

export const TAG_CATEGORIES = [
  'proposition',
  'premise',
  'conclusion',
  'counter-move',
  'cross-exam',
  'concession',
  'hermeneutical-stance',
  'lexical-pivot',
  'proposition-genealogy',
] as const;
export type TagCategory = (typeof TAG_CATEGORIES)[number];

/** A passage of a debate, marked as a move of the argument. */
export interface DebateTag {
  /** A ULID. */
  id: string;
  category: TagCategory;
  debateId: string;
  debateTitle?: string;
  /** As printed; `displaySpeaker` gives the name to show. */
  speaker?: string;
  /** "affirmative" or "negative", on the printed question that he argues. */
  side?: string;
  denomination?: string;
  verbatimText?: Printed;
  /** Only where these are not the speaker's own words: "quoted by Mr. Leigh". */
  wordsBy?: string;
  notes?: string;
  /** "Acts 2:38", "Genesis 26:3-4" or "Genesis 17". A range is not expanded. */
  verseRefs?: string[];

  /** The first that is set is the tag's proposition. */
  propositionId?: string;
  targetPropositionId?: string;
  affectsPropositionId?: string;

  sessionIndex?: number;
  /** Of the sitting, letter or chapter, from 1. What is printed before or after them has none. */
  sessionNumber?: number;
  paragraphIndex?: number;
  spanStart?: number;
  spanEnd?: number;
  /** Only for a tag that ends in a later paragraph. */
  endSessionIndex?: number;
  endParagraphIndex?: number;
  endSpanEnd?: number;
  /** "pending" when the words have no place yet. */
  anchor?: string;
  _locationStatus?: string;

  reviewStatus?: string;
  /** True only when a person has looked at the tag. */
  reviewed?: boolean;
  verifier?: string;
  verifierVerdictId?: string;
  /** The fields that the paragraph does not support ("unsupported") or does not settle. */
  verifierFields?: Record<string, string>;
  verifierRefs?: Record<string, string>;

  propositionText?: string;
  premiseText?: string;
  premiseLabel?: string;
  conclusionText?: string;
  /** What the speaker does: "Says that his opponent contradicts himself". */
  counterMoveName?: string;
  outcome?: string;
  /** `wordsBy` says whose words these are, or of whom they tell. */
  outcomeEvidence?: { verbatimText?: Printed; wordsBy?: string; notes?: string };
  questionText?: string;
  crossExamId?: string;
  role?: 'question' | 'answer';
  /** Who was asked, or held the sense that the speaker contests. */
  targetSpeaker?: string;
  concedesTo?: string;
  stance?: string;
  originalWord?: string;
  transliteration?: string;
  strongs?: string;
  assertedSense?: string;
  contestedSense?: string;
  argumentMode?: string;
  /** A year, a century, or the name of an age before all reckoned years: "Antiquity". */
  formulationDate?: string;
  formulator?: string;
  genealogyMove?: string;
  sourceCitation?: string;

  /** Set by `verifyTag`. */
  _withheld?: string[];
  _unverified?: string[];
  _outcomeWithheld?: boolean;
  _outcomeUnverified?: boolean;
}

export interface DebateTagIndex {
  meta: {
    totalTags: number;
    totalDebates: number;
    /** References outside the 66 books, each with a note. */
    apocrypha: Record<string, string>;
    [provenance: string]: unknown;
  };
  tags: Record<string, DebateTag>;
  byDebate: Record<string, string[]>;
  byVerseRef: Record<string, string[]>;
  byProposition: Record<string, string[]>;
  bySpeaker: Record<string, string[]>;
  byCategory: Record<string, string[]>;
}

/** [book, chapter, verse, last verse, tab, paragraph, speaker, start, end]; 0 is no verse. */
export type ScriptureCiteRow = [
  book: number,
  chapter: number,
  verse: number,
  verseEnd: number,
  tab: number,
  para: number,
  speaker: number,
  start: number,
  end: number,
];

export interface ScriptureUsageShard {
  /** What the speakers cite. */
  cites: ScriptureCiteRow[];
  speakers: string[];
  /** What is cited in all else that is printed there, such as a preface or a sermon. Its speaker is -1. */
  beside?: ScriptureCiteRow[];
}

/** By tag id, the fields that a separate reading found supported by the paragraph. */
export interface OutlineAudit {
  supported: Record<string, string[]>;
}

/** A sentence, and the paragraphs of its tab that it rests on. */
export interface SummarySentence {
  t: string;
  p: number[];
}

export interface DebateSummaries {
  v: number;
  /** By speech id: the tab, a colon and the first paragraph. */
  speeches: Record<string, { s: SummarySentence[]; full?: boolean }>;
  /** By tab. */
  days: Record<string, SummarySentence[]>;
  provenance: { generator: string; verifier: string; run: string; date: string };
}

/** The words of a point, and the other debater's words that take it up. */
export interface ReplyLink {
  aSpeech: string;
  aTab: number;
  aPara: number;
  aQuote: Printed;
  rSpeech: string;
  rTab: number;
  rPara: number;
  rQuote: Printed;
}

export interface RebuttalsFile {
  v: number;
  links: ReplyLink[];
  provenance: { proposer: string; verifier: string; run: string; date: string };
}

/** One debate's use of one verse, in the words of each side or in ours. */
export interface DebateVerseCitation {
  debateId: string | number;
  hidden?: boolean;
  debateTitle: string;
  debateDate?: string;
  topic?: string;
  /** Where all sides speak in one sitting or letter. */
  session?: string;
  sides: DebateVerseSide[];
}

export interface DebateVerseSide {
  name: string;
  /** What he held in the debate: a side says nothing without its question. */
  position: string;
  /** The sitting or letter in which he says it. */
  session?: string;
  sessionIndex?: number;
  printed?: Printed;
  /** Only where these are not his own words: "quoted by Mr. Leigh". */
  wordsBy?: string;
  refScheme?: PrintedRefScheme;
  summary?: string;
  searchSnippet?: string;
}

/** By verse: "Acts 2:38". */
export type DebateVerseIndex = Record<string, DebateVerseCitation[]>;

/** [verse or topic, debates, passages, file] */
export type EvolutionRow = [key: string, debates: number, passages: number, file: string];

export interface EvolutionIndex {
  debates: { id: string; title: string; year?: number }[];
  verses: EvolutionRow[];
  topics: EvolutionRow[];
}

/** What a speaker of a debate said on a verse or topic, in our words or in his. */
export type EvolutionEntry = EvolutionPlace & EvolutionWords;

export type EvolutionWords =
  | { k: 'summary'; t: string }
  | { k: 'excerpt' | 'cite'; t: Printed; by?: string; refScheme?: PrintedRefScheme };

export interface EvolutionPlace {
  /** The debate. */
  d: string;
  sp: string;
  /** The label of the passage. */
  l?: string;
  /** Citations: of the verse in the debate for "cite", else in the passage's paragraph. */
  c: number;
  tab: number;
  para: number;
  pg?: number | string;
}

export interface BookTagsIndex {
  books: { id: string; title: string; author?: string; year?: number; kind?: string }[];
  provenance: { proposer: string; verifier: string };
  tags: { b: string; pn: number; ref: string; vk: string[]; claim: string; quote: Printed }[];
}

/** The debates, by id, in which somebody speaks, a Greek word is disputed or a book is cited. */
export interface DebateGraph {
  voicesByAuthor: Record<string, string[]>;
  /** By "G846 Matthew 28:19", or by "G907" where the word itself is disputed and not one verse. */
  debatesByStrongs: Record<string, string[]>;
  /** By a commentary and a verse, with "_" for "-": "barnes_matthew_to_acts Matthew 28:1". */
  debatesByBook: Record<string, string[]>;
}
