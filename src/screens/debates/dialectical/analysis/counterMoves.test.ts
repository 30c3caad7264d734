/*
 * Checks how groupCounterMoves names, orders and counts objections and which outcome it gives
 * them. Each row has the fields of some tags and, for each group expected, its name, outcome,
 * number of tags and number of tags with that outcome.
 */
import type { DebateTag } from '@contract/debates';
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { verifyTag } from '@/shared/debates/verifier';
import { exampleTag } from '../../exampleCorpus';
import { groupCounterMoves } from './counterMoves';

const WITHHELD = { verifierFields: { outcome: 'unsupported' } };
const NAMELESS = { verifierFields: { counterMoveName: 'unsupported' } };

/**
 * `map` passes the index as `place`, so each tag has its own id, by which withheld names are kept
 * apart. `fields` is spread last so that a row can replace the shared name, even with undefined.
 */
const move = (fields: Partial<DebateTag>, place: number) =>
  verifyTag(
    exampleTag(String(place), {
      counterMoveName: 'Name',
      verbatimText: asPrinted('I\ndeny'),
      ...fields,
    }),
  );

test.each<[string, Partial<DebateTag>[], unknown[][]]>([
  ['the most frequent outcome', [{ outcome: 'a' }, {}, {}], [['Name', 'open', 3, 2]]],
  ['the first of two', [{ outcome: 'a' }, { outcome: 'b' }], [['Name', 'a', 2, 1]]],
  [
    'withheld only when there is no other',
    [WITHHELD, WITHHELD, { outcome: 'open' }],
    [['Name', 'open', 3, 1]],
  ],
  ['withheld', [WITHHELD, WITHHELD], [['Name', 'withheld', 2, 2]]],
  [
    'each withheld name by itself, after more frequent ones',
    [NAMELESS, NAMELESS, {}, {}],
    [
      ['Name', 'open', 2, 2],
      [undefined, 'open', 1, 1],
      [undefined, 'open', 1, 1],
    ],
  ],
  ['no name', [{ counterMoveName: undefined }], [['Unspecified objection', 'open', 1, 1]]],
])('an objection has %s', (_, moves, expected) => {
  const groups = groupCounterMoves(moves.map(move));
  expect(
    groups.map(({ name, outcome, tags, outcomeTags }) => [
      name,
      outcome,
      tags.length,
      outcomeTags.length,
    ]),
  ).toEqual(expected);
});
