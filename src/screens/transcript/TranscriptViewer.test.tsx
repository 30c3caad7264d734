/*
 * Reads a short debate into the store and checks the title and speakers that the viewer then draws
 * from it.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ingestTranscript } from './lastTranscript';
import TranscriptViewer from './TranscriptViewer';

test('shows the last transcript, and calls nobody affirmative because he speaks first', () => {
  const speech = 'and will show it at length.';
  const lines = [
    'Tuesday',
    'MODERATOR: Order.',
    `MR. RICE: I affirm, ${speech}`,
    `CAMPBELL: No, ${speech}`,
  ];
  // The heading comes from the file name, without its ending and with the hyphen as a space.
  ingestTranscript(lines.join('\n'), 'a-debate.txt');
  const { container } = render(<TranscriptViewer />);
  expect(screen.getByRole('heading').textContent).toBe('a debate');
  const names = [...container.querySelectorAll('section > b')].map((it) => it.textContent);
  expect(names).toEqual(['MODERATOR', 'MR. RICE', 'CAMPBELL']);
});
