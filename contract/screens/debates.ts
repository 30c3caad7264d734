import type { NoFields } from './noFields';

/** A choice on the card of a tag: all tags of one kind, or the tag itself with its place. */
export interface DialecticalAction {
  type: 'category' | 'speaker' | 'proposition' | 'verse' | 'tag';
  value: string;
  tagId?: string;
  debateId?: string;
  sessionIndex?: number;
  paragraphIndex?: number;
}

/** A passage of a debate: by its paragraph or, without one, by words and a speaker. */
export interface DebateLink {
  debateId?: string;
  sessionIndex?: number;
  paragraphIndex?: number;
  /** Words of the paragraph, to be marked. */
  verbatimText?: string;
  spanStart?: number;
  spanEnd?: number;
  searchSnippet?: string;
  speaker?: string;
  anchorPending?: boolean;
  tagId?: string;
  fromDialectical?: boolean;
  dialecticalFilter?: DialecticalAction;
}

/** How Passage Detail shows a tag, or that it shows a debate of the curated verses. */
export type DetailType =
  | 'counter-move'
  | 'cross-exam'
  | 'proposition-genealogy'
  | 'lexical-pivot'
  | 'curated-debate'
  | 'corpus-tag';

export interface PassageDetailNav {
  detailType: DetailType;
  /** A tag's id or, for a curated debate, its verse, "::" and its place among the verse's debates. */
  detailId: string;
  /** The verse from which it was opened. */
  detailVerseRef?: string;
}

export interface DialecticalViewNav
  extends Pick<
    DebateLink,
    'dialecticalFilter' | 'tagId' | 'debateId' | 'sessionIndex' | 'paragraphIndex'
  > {
  verse?: { book: string; chapter: number; verseNumber: number; text?: string };
  /** The verse to come back to. */
  verseRef?: string;
  stanceFilter?: string;
}

export interface DebateScreens {
  DEBATES: DebateLink;
  'PASSAGE DETAIL': PassageDetailNav;
  'DIALECTICAL VIEW': DialecticalViewNav;
  TRANSCRIPT_VIEWER: NoFields;
}
