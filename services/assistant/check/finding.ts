import { lookedUp } from '@contract/assistantService';

/** What is known of quoted words. */
export interface Finding {
  isPrinted: boolean;
  /** Who says them and where, or that they are nowhere; none for what need be in no print. */
  note?: string;
  /** Whether the verse has them but for a word or two */
  isNearly?: boolean;
  /** Or whether a few words are so but for one */
  lacksOne?: boolean;
  /** Whether a sentence there begins as they do, or has most of them */
  isAlike?: boolean;
  /** Whether it says something else there, and not only the same in other words */
  isChanged?: boolean;
  /** Whether the answer names another verse for them, which is like them */
  isAside?: boolean;
  /** Whether it says the same of somebody else: a prayer may make a verse its own. */
  isOfOthers?: boolean;
  /** Whether the place has them, with others in between */
  isShortened?: boolean;
  /** Whether the print has a "not" more or less */
  isTurned?: boolean;
  /** "Abraham, ": whom the answer calls before the words, and the print doesn't */
  address?: string;
  /** The print around them, unless it is a verse. */
  around?: string;
  /** The name of that place */
  where?: string;
  /** What a quiz asks: who says them, and where */
  answer?: string | undefined;
  /** The text that has them */
  print?: string;
  /** The same place in every version that has them */
  prints?: string[];
}

export const OWN_WORDS: Finding = { isPrinted: false };

/** Somebody may have said it all the same: not all that is in print is here. */
export const NOWHERE: Finding = { isPrinted: false, note: lookedUp('in no text here') };

/** Below a file, whose quotation marks stay as they are */
export const NOT_LOOKED_UP = lookedUp('nobody has looked up what this file quotes');

export const NO_VERSE = lookedUp('not a verse of the KJV');

/** Fewer words are a term: the word “grace”. */
export const FEWEST_QUOTED = 3;
/** Fewer may be a phrase that is anybody's. */
export const FEWEST_OF_SENTENCE = 5;
/** Fewer words that nobody is named for are met by chance. */
export const FEWEST_OF_NOBODY = 6;
/** The same, for what a shopkeeper says in a story */
export const FEWEST_OF_STORY = 9;
