import { NOT_WHOLE } from '@contract/assistantService';
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { Turn } from './Turn';

test('what came of an answer that broke off stays, and says that it is not whole', () => {
  const failed = { role: 'assistant', pending: false, error: 'The model broke off.' } as const;
  const { rerender } = render(<Turn message={{ ...failed, content: 'Mercy' }} scope="library" />);
  screen.getByText('Mercy');
  screen.getByText(NOT_WHOLE);
  screen.getByText('The model broke off.');
  rerender(<Turn message={{ ...failed, content: '' }} scope="library" />);
  expect(screen.queryByTestId('qmbot-answer')).toBeNull();
  screen.getByText('The model broke off.');
});
