import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { LibraryPassage } from '@/shared/search/backend/results';
import * as clipboard from '@/utils/clipboard';
import { PassageCard } from './PassageCard';

test.each([
  ['The ship was lost.', true],
  ['He wrote: “The ship was lost with all her men, and none of them was ever seen again.”', false],
])('%s is copied with its author: %s', (text, isHis) => {
  const copy = vi.spyOn(clipboard, 'copyToClipboard').mockResolvedValue(true);
  const passage = { title: 'Notes', author: 'Ann Lee', passage: text } as LibraryPassage;
  render(<PassageCard passage={passage} question="ship" onOpen={() => {}} />);
  fireEvent.click(screen.getByRole('button', { name: 'Copy passage' }));
  expect(copy.mock.lastCall?.[0].includes('Ann Lee')).toBe(isHis);
});
