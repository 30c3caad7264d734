/*
 * Declares what the analysis of the debates reads and which files and folders it writes, in a form
 * that the compiler checks against Step.
 */
import {
  BOOK_TAGS_FILE,
  CURATED_VERSES_FILE,
  DEBATE_GRAPH_FILE,
  DEBATE_TAGS_FILE,
  DEBATES_FOLDER,
} from '@contract/debates';
import type { Step } from '../../step';

export const debateAnalysis = {
  reads: ['bibles', 'debates/texts', 'debates/catalog', 'library'],
  outputs: [
    DEBATE_TAGS_FILE,
    CURATED_VERSES_FILE,
    BOOK_TAGS_FILE,
    DEBATE_GRAPH_FILE,
    ...['outline-audit', 'summaries', 'rebuttals', 'verse-index', 'evolution'].map(
      (folder) => `${DEBATES_FOLDER}${folder}/`,
    ),
  ],
} satisfies Step;
