import { corpusFile } from '@contract/morphology';
import type { Step } from '../../step';

/** The tagged corpora with their indexes, which take the page a second to make. */
export const corpora = {
  reads: ['originals/greek', 'originals/hebrew'],
  outputs: [corpusFile('greek-nt'), corpusFile('hebrew-ot')],
} satisfies Step;
