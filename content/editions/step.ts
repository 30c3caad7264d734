import { dodson } from '../lexicons/sources';
import { septuagintLemmas } from '../originals/sources';
import type { Step } from '../step';
import { brenton, taggedKjtr, transcriptions } from './sources';

/** The Greek editions that the Bible screen sets beside the English versions. */
export const editions = {
  required: { transcriptions, taggedKjtr, dodson },
  optional: { brenton, septuagintLemmas },
  reads: ['originals/greek'],
  outputs: ['/data/greekEditions/'],
} satisfies Step;
