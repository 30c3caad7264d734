/** One numbered source of an answer: a verse, a word of a lexicon, or a passage of the library. */
export interface QmBotSource {
  /** The number by which the answer's marks "[n]" name it. */
  n: number;
  /** "verse", "lexicon" or "usage"; all else is a passage of a library book. */
  kind?: string;
  /** Of a verse, as "1 John 4:8". */
  ref?: string;
  title?: string;
  author?: string;
  year?: string | number;
  sectionTitle?: string;
  /** In the reader's section list. */
  sectionIdx?: number;
  /** The paragraph's number in the whole book. */
  pn?: number;
  bookId?: string;
  text?: string;
}

/** One turn of a conversation with the assistant. */
export interface QmBotMessage {
  role: 'user' | 'assistant';
  /** The question, or as much of the answer's Markdown as has come. */
  content: string;
  sources?: QmBotSource[];
  /** The answer is not complete yet. */
  pending?: boolean;
  /** The service's id of the question, once it has taken it. */
  ticket?: string;
  /** Why there is no answer; shown in its place. */
  error?: string;
}
