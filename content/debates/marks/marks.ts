import type { DebateClaim, DebateTag } from '@contract/debates';

/**
 * What readers marked in a debate. The text's own words are not kept here: a place says where they
 * stand, and the build copies them from the text.
 */
export interface DebateMarks {
  propositions: MarkedProposition[];
  tags: MarkedTag[];
  summaries: MarkedSummary[];
  replies: MarkedReply[];
}

/** Words of a debate: the characters from `start` to `end` of a tab's paragraph. */
export interface Place {
  tab: number;
  para: number;
  start: number;
  end: number;
  /** Of words that run on into later paragraphs: the last one, of which they have the beginning. */
  last?: { para: number; end: number };
  /** Of the words, so that the build notices when they have moved. */
  hash: string;
}

/** What a second reader, who saw only the paragraph, said of a field. */
export type Verdict = 'supported' | 'doubtful' | 'unsupported';

/** What the debaters argue over: one affirms it, and the other denies it or answers something else. */
export interface MarkedProposition extends Omit<DebateClaim, 'at'> {
  id: string;
  /**
   * The debate's own wording, where it was put to the debaters in so many words. Readers see that
   * wording as a proposition; without one they see `text`, which is ours, as a claim.
   */
  put?: Place;
  /** A passage that argues it. */
  at?: Place;
  /** The paragraph in which the `negative` side denies it. Needed only where no tag shows that. */
  denied?: Pick<Place, 'tab' | 'para'>;
}

type TagFields = Omit<
  DebateTag,
  | 'debateId'
  | 'debateTitle'
  | 'verbatimText'
  | 'sessionIndex'
  | 'paragraphIndex'
  | 'spanStart'
  | 'spanEnd'
  | 'endSessionIndex'
  | 'endParagraphIndex'
  | 'endSpanEnd'
  | 'outcomeEvidence'
>;

export interface MarkedTag extends TagFields {
  at: Place;
  /** Whose words he uses, where only their context tells. */
  quoted?: string;
  /** The words on which the outcome of a counter-move rests, and why. */
  evidence?: Place;
  evidenceNotes?: string;
  verdicts?: Record<string, Verdict>;
}

/** Of the speech that holds the place or, with `day`, of its whole tab. */
export interface MarkedSummary {
  at: Place;
  day?: true;
  /** The sentences cover the whole speech. */
  full?: true;
  sentences: MarkedSentence[];
}

export interface MarkedSentence {
  id: string;
  text: string;
  /** The first words of the paragraphs on which it rests. */
  at: Place[];
  verdict?: Verdict;
}

/** The words of a point, and those of the other debater that take it up. */
export interface MarkedReply {
  id: string;
  point: Place;
  reply: Place;
  verdict?: Verdict;
}
