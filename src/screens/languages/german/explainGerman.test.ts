/*
 * Checks which facts `explainGerman` lists for a parse, in which order, and which it leaves out
 * although the data hold them.
 */
import { expect, test } from 'vitest';
import { explainGerman } from './explainGerman';

const categories = (parse: Parameters<typeof explainGerman>[0]) =>
  explainGerman(parse).map(({ category }) => category);

test('a verb has no case and no gender, and its prefix comes last', () => {
  // Case and gender are given to the verb and the participle on purpose, to show that they are
  // dropped while the number stays.
  const form = { case: 'dative', gender: 'neuter', number: 'singular' };
  const verb = { tense: 'past', mood: 'indicative', person: '3', separable: true };
  expect(categories({ pos: 'verb', ...form, ...verb })).toEqual([
    'POS',
    'TENSE',
    'MOOD',
    'PERSON',
    'NUMBER',
    'PREFIX',
  ]);
  expect(categories({ pos: 'participle', ...form })).toEqual(['POS', 'NUMBER']);
});

test('the positive degree says nothing, and an unchanging word has no more', () => {
  expect(categories({ pos: 'adjective', case: 'dative', degree: 'positive' })).toEqual([
    'POS',
    'CASE',
  ]);
  // An indeclinable word gets its part of speech and that one remark.
  expect(explainGerman({ pos: 'article', indeclinable: true }).map(({ name }) => name)).toEqual([
    'Article',
    'Indeclinable',
  ]);
});
