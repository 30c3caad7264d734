import { crossReferences } from '../crossReferences/step';
import type { Step } from '../step';
import { topics } from '../topics/step';

/** What people call the passages of the Bible, and which verses they know best. */
export const subjects = {
  optional: {
    naves: topics.required.naves,
    openBible: crossReferences.required.openBible,
  },
  reads: ['bibles'],
  outputs: ['/data/subjects.json'],
} satisfies Step;
