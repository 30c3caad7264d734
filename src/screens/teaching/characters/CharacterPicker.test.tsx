import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { CharacterPicker } from './CharacterPicker';

test('the course opens again at the quarter and for the age group of last time', () => {
  const first = render(<CharacterPicker onSelectCharacter={vi.fn()} />);
  fireEvent.click(screen.getByText('Q3: Prophets & Exile'));
  fireEvent.click(screen.getByText('High School (13-18)'));
  first.unmount();
  const select = vi.fn();
  render(<CharacterPicker onSelectCharacter={select} />);
  fireEvent.click(screen.getByText('Jonah'));
  expect(select).toHaveBeenCalledWith(
    expect.objectContaining({ week: 28 }),
    expect.objectContaining({ id: 'teen' }),
  );
});
