/*
 * Checks that a passage card credits the right person, both in its header and in the text it
 * copies. Plain text goes to the book's author, while a passage that is nearly all quotation must
 * not be put in that author's mouth.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import * as clipboard from '@/utils/clipboard';
import { PassageCard } from './Passages';

// The expected head of the second case has two spaces because the header puts one after the title
// and one before the dot, with no writer between them.
test.each([
  ['The ship was lost.', /Ann Lee, Notes/, 'Notes Ann Lee · 1850'],
  [
    'He wrote: “The ship was lost with all her men, and none of them was ever seen again.”',
    /\n\nNotes/,
    'Notes  · 1850',
  ],
])('%s is shown and copied with the name of whoever said it', async (text, cited, head) => {
  const copy = vi.spyOn(clipboard, 'copyToClipboard').mockResolvedValue(true);
  const passage = { bookId: 7, slug: null, title: 'Notes', author: 'Ann Lee', year: 1850, text };
  render(<PassageCard passage={passage} />);
  expect(screen.getByRole('banner').textContent).toBe(head);
  fireEvent.click(screen.getByRole('button', { name: 'Copy with citation' }));
  expect(copy.mock.lastCall?.[0]).toMatch(cited);
});
