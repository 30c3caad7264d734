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

export interface DebateScreens {
  DEBATES: DebateLink;
  'PASSAGE DETAIL': { detailType: string; detailId: string; detailVerseRef?: string };
  'DIALECTICAL VIEW': Pick<
    DebateLink,
    'dialecticalFilter' | 'tagId' | 'debateId' | 'sessionIndex' | 'paragraphIndex'
  > & { verseRef?: string; stanceFilter?: string };
  TRANSCRIPT_VIEWER: NoFields;
}
