/**
 * A file in /data/breakdown/ or /data/breakdown-hebrew/: the sentences of a chapter as trees of
 * clauses, phrases and words. Hebrew chapters and verses have their Hebrew numbers.
 */
export interface SentenceBreakdown {
  chapter: number | string;
  sentences: BreakdownSentence[];
  /** The credit shown below the breakdown. */
  attribution: string;
}

export interface BreakdownSentence {
  /** Its label, such as "John 3:16"; the digits after the first colon are its verse. */
  ref: string;
  tree?: BreakdownNode[];
}

/** A group when it has `g`; otherwise a Greek word or a Hebrew morpheme. */
export interface BreakdownNode {
  g?: BreakdownNode[];
  /** "cl" on a clause; on a word its class, such as "noun". */
  c?: string;
  /** The role in its parent: s, v, o, o2, io, adv, vc, p, aux or pp. */
  r?: string;
  /** How a group is built, such as "S-V-O". */
  rule?: string;

  /** Fixed-width digits behind a letter: the order of the texts is the order of reading. */
  id?: string;
  /** The place in the sentence. */
  i?: number;
  t?: string;
  /** What follows a Hebrew morpheme: a maqaf, a space, or nothing. */
  a?: string;
  gloss?: string;
  lemma?: string;
  strong?: string;
  morph?: string;
  /** The word's verse, such as "John 3:16". */
  v?: string;
  /** What the word refers to. */
  rf?: BreakdownLink[];
  /** The subject of a verb that has none of its own. */
  sr?: BreakdownLink[];
  /** The participants of a verb: agent (A0), patient (A1) and others. */
  fr?: [role: string, links: BreakdownLink[]][];
}

/** An id that begins with "?" stands for something outside the text. */
export type BreakdownLink = [id: string, label: string, text: string, place?: string];
