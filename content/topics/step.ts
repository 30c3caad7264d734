import { encyclopedia } from '../library/encyclopedia/step';
import { PUBLIC_DOMAIN, type Source } from '../sources/source';
import type { Step } from '../step';

const naves: Source = {
  credit: {
    name: 'Nave’s Topical Bible (1896)',
    what: 'The topics of the Bible search and of the research screens.',
    by: 'Orville J. Nave; electronic text by the Christian Classics Ethereal Library and the CrossWire Bible Society',
    ...PUBLIC_DOMAIN,
    url: 'https://ccel.org/ccel/nave/bible',
  },
  debian: {
    package: 'sword-dict-naves',
    paths: { '.': 'usr/share/sword/modules/lexdict/zld/nave' },
  },
};

/** The verses that belong to each topic. */
export const topics = {
  required: { naves },
  optional: { isbe: encyclopedia.optional.isbe },
  reads: ['bibles'],
  outputs: ['/data/naves-topics-index.json', '/data/topics.json'],
} satisfies Step;
