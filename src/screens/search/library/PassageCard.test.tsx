/*
 * Checks when a passage card names the book's author and when it must not, because the words are
 * someone else's.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { LibraryPassage } from '@/shared/search/backend/results';
import * as clipboard from '@/utils/clipboard';
import { PassageCard } from './PassageCard';

const SPEECH = 'The ship was lost with all her men, and none of them was ever seen again.';

// The third text opens with forty sentences of his own before a long quotation. The excerpt around
// "ship" shows the quotation alone, so the card omits him, while the copy takes the whole text and
// names him.
test.each([
  ['The ship was lost.', true, true],
  [`He wrote: “${SPEECH}”`, false, false],
  [`${'He read it by his lamp. '.repeat(40)}Amos wrote: “${SPEECH.repeat(8)}”`, false, true],
])('%s has its author on the card: %s, and in a copy: %s', (text, isHis, isAllHis) => {
  const copy = vi.spyOn(clipboard, 'copyToClipboard').mockResolvedValue(true);
  const passage = { title: 'Notes', author: 'Ann Lee', passage: text } as LibraryPassage;
  render(<PassageCard passage={passage} question="ship" onOpen={() => {}} />);
  expect(screen.queryAllByText('Ann Lee')).toHaveLength(isHis ? 1 : 0);
  fireEvent.click(screen.getByRole('button', { name: 'Copy passage' }));
  expect(copy.mock.lastCall?.[0].includes('Ann Lee')).toBe(isAllHis);
});
