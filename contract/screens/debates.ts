import type { NoFields } from './noFields';

export interface DialecticalFilter {
  type: string;
  value: string;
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
  dialecticalFilter?: DialecticalFilter;
}

export interface DebateScreens {
  DEBATES: DebateLink;
  'PASSAGE DETAIL': { detailType: string; detailId: string; detailVerseRef?: string };
  'DIALECTICAL VIEW': Pick<
    DebateLink,
    'dialecticalFilter' | 'tagId' | 'debateId' | 'sessionIndex' | 'paragraphIndex'
  > & { verseRef?: string; stanceFilter?: string };
  TRANSCRIPT_VIEWER: NoFields;
}
