/*
 * Runs splitBdbEntry over a table of articles and checks the introduction and the tail, not the
 * senses.
 */
import { expect, test } from 'vitest';
import { splitBdbEntry } from './bdbEntry';

const entry = (full_text: string, senses: string[] = [], glosses: string[] = []) => ({
  headword: 'אב',
  part_of_speech: 'n.m',
  glosses,
  full_text,
  senses: senses.map((text, at) => ({ number: String(at + 1), text })),
});

// In the first row "done" is dropped from the end, "of head" and then "of God" are found from the
// back, and "God" is left over as the tail.
test.each([
  [
    'its parts',
    entry('אב father, of God 1 of head God done', ['of God', 'of head']),
    'father,',
    'God',
  ],
  ['a sense that is not in it', entry('אב father of God', ['of man']), 'father of God', ''],
  ['no senses', entry('אב father'), 'father', ''],
  ['its headword alone', entry('אב', [], ['father', 'head']), 'father, head', ''],
])('an article with %s is split', (_, article, lead, tail) => {
  expect(splitBdbEntry(article)).toMatchObject({ lead, tail });
});
