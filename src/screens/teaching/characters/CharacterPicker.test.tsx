/*
 * Plays a teacher at the rendered picker: quarter titles are compared with the cards they open,
 * and a change of age group with the verse shown. The second test unmounts the picker and renders
 * it again, so only the stored choice can carry the quarter and age group over.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { CharacterPicker } from './CharacterPicker';

test('each quarter is named by those who are in it, and the youngest have a verse of their own', () => {
  render(<CharacterPicker onSelectCharacter={vi.fn()} />);
  for (const quarter of screen.getAllByText(/^Q\d: /)) {
    fireEvent.click(quarter);
    const names = screen.getAllByRole('heading').map(({ textContent }) => textContent);
    const [first, last] = quarter.textContent.replace(/^Q\d: /, '').split(' to ');
    expect(names).toHaveLength(13);
    // The title drops a bracketed addition from a name, so the last heading is stripped the same
    // way before comparing.
    expect([names.at(0), names.at(-1)?.replace(/ \(.*/, '')]).toEqual([first, last]);
  }
  fireEvent.click(screen.getByText(/^Q1: /));
  const verseOfMoses = () => screen.getByText('Moses').closest('li')?.textContent;
  expect(verseOfMoses()).toContain('Hebrews 11:24-25');
  fireEvent.click(screen.getByText('Preschool (2-4)'));
  expect(verseOfMoses()).toContain('Exodus 3:12');
});

test('the course opens again at the quarter and for the age group of last time', () => {
  const first = render(<CharacterPicker onSelectCharacter={vi.fn()} />);
  fireEvent.click(screen.getByText(/^Q3: /));
  fireEvent.click(screen.getByText('High School (13-18)'));
  first.unmount();
  const select = vi.fn();
  render(<CharacterPicker onSelectCharacter={select} />);
  fireEvent.click(screen.getByText('Jonah'));
  // Week 28 lies in the third quarter, which runs from 27 to 39.
  expect(select).toHaveBeenCalledWith(
    expect.objectContaining({ week: 28 }),
    expect.objectContaining({ id: 'teen' }),
  );
});
