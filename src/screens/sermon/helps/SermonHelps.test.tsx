/*
 * Checks that the offer of new hymns depends on the words of the sermon, not on the document being
 * saved.
 */
import { act, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { changeSermon, flushSermon } from '../document/sermonDocument';
import { SermonHelps } from './SermonHelps';

test('new hymns are offered when the sermon says something else, and not when it is saved', () => {
  const write = (introduction: string) => act(() => changeSermon({ introduction }));
  const offers = () => screen.queryAllByText('Suggest again').length;
  // Written before the panel opens, so these are the words it first asks with.
  write('Grace');
  const target = { name: null, insert: () => false } as never;
  render(<SermonHelps help="hymns" target={target} onClose={() => {}} />);
  act(flushSermon);
  expect(offers()).toBe(0);
  write('Grace and peace');
  expect(offers()).toBe(1);
});
