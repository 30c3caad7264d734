import { SEARCH_FOLDER } from '@core/search/indexFiles';
import { bibles } from '../bibles/step';
import { crossReferences } from '../crossReferences/step';
import type { Step } from '../step';
import { topics } from '../topics/step';

/** The words of the Bible, what people call its passages, and which verses they know best. */
export const bibleSearch = {
  optional: {
    kjv: bibles.required.kjv,
    naves: topics.required.naves,
    openBible: crossReferences.required.openBible,
  },
  reads: ['bibles'],
  outputs: [SEARCH_FOLDER],
} satisfies Step;
