/** What an answer names around the words that it quotes: verses, men and a version of the Bible. */
import { withoutNotes } from '@contract/assistantService';
import type { Citation } from '@core/bible/references/scriptureRef';
import { isMadeUp, isToldOfBible, type KnownMen } from './madeUp';
import { type NamedMen, readMen } from './menAround';
import { isOnlyAsked } from './quizzes';
import { type Context, readSentence } from './sentenceAround';
import { attachedReference, type NamedVerses, readVerses } from './versesAround';

interface Surroundings extends NamedVerses, NamedMen {
  /** What of their sentence speaks of the words; in their place stands “”. */
  ownClause: string;
  /** The whole sentence, without what it quotes */
  sentence: string;
  /** The heading of their column in a table */
  column: string;
  sentencesAbove: string[];
  /** What the answer tells there, with its heading and the question */
  context: string;
  /** Whether a quiz has its answer right below. */
  isAnswered: boolean;
  /** Whether a quiz offers them to choose from, or asks if they are true */
  isOnlyAsked: boolean;
  /** Whether they are said in a story, or another piece, that the answer makes up */
  isMadeUp: boolean;
  /** Or somebody speaks at length in a story of the Bible */
  isToldOfBible: boolean;
}

/** Words that an answer quotes, with all that it names around them. */
export interface QuotedWords extends Surroundings {
  words: string;
  /** Of the sources that they are marked with. */
  numbers: readonly number[];
}

interface Readers extends KnownMen {
  refsIn(text: string): Citation[];
  /** But not those of "v. 4", if it may be of several chapters */
  likelyRefsIn(text: string): Citation[];
}

/** “…”? **Answer:** Isaiah; “…”? *Isaiah* */
const ANSWER_BELOW = /^[^\p{L}\n]*\n?[^\p{L}\n]*(?:\b(?:Answer|A)\b|\*\p{Lu}[^*\n]*\*)/u;

export function readSurroundings(written: Context, readers: Readers): Surroundings {
  const [before, after] = [withoutNotes(written.before), withoutNotes(written.after)];
  const context = { ...written, before, after };
  const { heading, asked } = context;
  const { refsIn, likelyRefsIn } = readers;
  const sentence = readSentence(context);
  const isOfVerse = refsIn(attachedReference(after)).length > 0;
  const isOfBible = isToldOfBible(context, sentence, readers);
  return {
    ...readVerses(context, sentence, refsIn, likelyRefsIn),
    ...readMen(sentence, heading, isOfVerse, readers),
    ownClause: sentence.ownClause,
    sentence: `${sentence.lead}“”${sentence.rest}`,
    column: sentence.column,
    sentencesAbove: sentence.sentencesAbove,
    context: [asked, heading, before, after].join(' · '),
    isAnswered: ANSWER_BELOW.test(after),
    isOnlyAsked: isOnlyAsked(context),
    isMadeUp: !isOfBible && isMadeUp(context, sentence, readers),
    isToldOfBible: isOfBible,
  };
}
