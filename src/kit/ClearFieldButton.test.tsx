/*
 * Checks that clearing a field moves the focus into its input, although the button that was
 * pressed disappears with the text.
 */
import { OutlinedInput } from '@mui/material';
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { ClearFieldButton } from './ClearFieldButton';

function Field() {
  const [text, setText] = useState('grace');
  return (
    <OutlinedInput
      value={text}
      endAdornment={text && <ClearFieldButton onClear={() => setText('')} />}
      onChange={({ target }) => setText(target.value)}
    />
  );
}

test('a field that is cleared has the focus', () => {
  render(<Field />);
  // A simulated click moves no focus by itself, so the focus found below comes from the button's
  // handler.
  fireEvent.click(screen.getByRole('button', { name: 'Clear' }));
  expect(screen.getByRole('textbox')).toBe(document.activeElement);
  expect(screen.queryByRole('button')).toBeNull();
});
