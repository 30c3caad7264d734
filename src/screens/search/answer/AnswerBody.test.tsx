/*
 * Checks that a note of doubt about a quotation stays in the answer as drawn, and that copying a
 * part of the answer brings along its note or its sources.
 */
import { lookedUp } from '@contract/assistantService';
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { installCopyWithSources } from '@/shared/assistant/copying/copyWithSources';
import { AnswerBody } from './AnswerBody';
import type { Source } from './ResearchAnswerView';

const DOUBT = lookedUp('worded otherwise in Ben Best');

test('invented words stay in the answer with their note, also where a part of them is copied', () => {
  installCopyWithSources();
  const answer = `He was rich [1]. He said, ‘Earn, lend, and weep’ ${DOUBT}.`;
  const sources = [{ index: 1, source: 'Ames - Notes', documentTitle: 'Notes' } as Source];
  const { container } = render(
    <AnswerBody answer={answer} sources={sources} onShowSource={() => {}} onOpen={() => {}} />,
  );
  // The source number loses its brackets on the screen; copying puts them back.
  expect(container.textContent).toBe(answer.replace('[1]', '1'));
  expect(screen.getByText(DOUBT).className).toContain('doubt');

  // Selects the words within the first part of the paragraph that has them, fires a copy event and
  // returns what the handler wrote. The offsets count letters, so that part must be a text node.
  function copied(words: string): string {
    const [text] = [...(container.querySelector('p')?.childNodes ?? [])].filter((it) =>
      it.textContent?.includes(words),
    );
    const start = text?.textContent?.indexOf(words) ?? 0;
    if (text) getSelection()?.setBaseAndExtent(text, start, text, start + words.length);
    const clipboardData = new DataTransfer();
    const options = { clipboardData, bubbles: true, cancelable: true };
    container.dispatchEvent(new ClipboardEvent('copy', options));
    return clipboardData.getData('text/plain');
  }
  // A piece of the quotation gets its marks, dots for what was left out, and the note.
  expect(copied('lend')).toBe(`‘… lend …’ ${DOUBT}`);
  expect(copied('rich')).toBe('rich [1]\n\nSources:\n1. Notes.');
});
