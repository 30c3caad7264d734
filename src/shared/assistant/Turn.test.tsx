/*
 * Draws single answers and looks at what the reader sees after a failure and after saving. The
 * second test goes through the My Study store itself, so that removing an item there must reach
 * the button.
 */
import { NOT_WHOLE } from '@contract/assistantService';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { listMyStudy, removeMyStudyItem } from '@/store/study/myStudy';
import { Turn } from './Turn';

test('what came of an answer that broke off stays, and says that it is not whole', () => {
  const failed = { role: 'assistant', pending: false, error: 'The model broke off.' } as const;
  const { rerender } = render(<Turn message={{ ...failed, content: 'Mercy' }} scope="library" />);
  screen.getByText('Mercy');
  screen.getByText(NOT_WHOLE);
  screen.getByText('The model broke off.');
  // With no text to keep, the error stands alone, without the answer card.
  rerender(<Turn message={{ ...failed, content: '' }} scope="library" />);
  expect(screen.queryByTestId('qmbot-answer')).toBeNull();
  screen.getByText('The model broke off.');
});

test('an answer that was deleted from My Study is not said to be saved, and can be saved again', () => {
  render(<Turn message={{ role: 'assistant', content: 'Mercy' }} scope="library" />);
  const button = screen.getByTestId('qmbot-save');
  for (const _ of ['first', 'again']) {
    expect(button.textContent).toBe('Save to My Study');
    fireEvent.click(button);
    expect(button.textContent).toBe('Saved to My Study ✓');
    const [saved] = listMyStudy();
    // The removal comes from outside the component; `act` lets it redraw before the next round
    // reads the button.
    act(() => void removeMyStudyItem(saved?.id ?? ''));
  }
});
