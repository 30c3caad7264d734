/*
 * Checks the joining of broken words on one paragraph, which also holds the whole forms that
 * decide it.
 */
import { expect, test } from 'vitest';
import { withWordsJoined } from './hyphens';

test('a word that a line of print has broken is whole, with a hyphen where it has one', () => {
  // "Fellow" stands alone three times, so its hyphen stays; "tar" and "paulin" come once each, so
  // theirs goes.
  const text = [
    'The moun- tain of the sin- offering, a fellow- heir and a tar- paulin,',
    'pre- and post-exilic. A mountain; a fellow; a sin-offering. His fellow.',
  ].join(' ');
  const [section] = withWordsJoined([{ title: '', blocks: [{ type: 'p', text }] }]);
  expect(section?.blocks).toEqual([
    {
      type: 'p',
      text: [
        {
          text: 'The mountain of the sin-offering, a fellow-heir and a tarpaulin, pre- and post-exilic. A mountain; a fellow; a sin-offering. His fellow.',
        },
      ],
    },
  ]);
});
