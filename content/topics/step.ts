/*
 * Declares what the topics step takes in and writes. The build function is typed by this object,
 * so the keys "naves" and "isbe", the step "bibles" and the two output paths have to agree with
 * what it uses. Only the encyclopedia may be absent.
 */
import { encyclopedia } from '../library/encyclopedia/step';
import { PUBLIC_DOMAIN, type Source, swordModuleFiles } from '../sources/source';
import type { Step } from '../step';

const naves: Source = {
  credit: {
    name: 'Nave’s Topical Bible (1896)',
    what: 'The topics of the Bible search and of the research screens.',
    by: 'Orville J. Nave; electronic text by the Christian Classics Ethereal Library and the CrossWire Bible Society',
    ...PUBLIC_DOMAIN,
    url: 'https://ccel.org/ccel/nave/bible',
  },
  ...swordModuleFiles(
    'Nave',
    'modules/lexdict/zld/nave',
    'sword-dict-naves',
    'da94f6dfd347f4a37bcdb5ae7dfa24e2ae5935398e177b0eb8639648d141520f',
  ),
};

/** The verses that belong to each topic. */
export const topics = {
  required: { naves },
  optional: { isbe: encyclopedia.optional.isbe },
  reads: ['bibles'],
  outputs: ['/data/naves-topics-index.json', '/data/topics.json'],
} satisfies Step;
