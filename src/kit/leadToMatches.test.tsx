/*
 * Checks the search-field keys against a small screen with a title field, a search field and a
 * list of matches. Focus moves later, in frames and timers, so the test waits for it to arrive, or
 * waits a while to show that it stayed.
 */
import { marks } from '@contract/marks';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { leadToMatches } from './leadToMatches';

const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
const focused = () => document.activeElement?.textContent;

test('the keys lead from a search field to the first match, once it is there, and from no other field', async () => {
  // Added only where the test's DOM lacks it, as the search for a match calls it.
  Element.prototype.checkVisibility ??= () => true;
  const stop = leadToMatches();
  // `data-busy` is true or absent, since even `data-busy="false"` would match `[data-busy]`.
  const show = (matches: string[], isBusy = false) => (
    <div {...{ [marks.tabContainer]: '' }}>
      <input aria-label="Title" />
      <search>
        <input aria-label="Search" />
        <button type="button">Sort</button>
      </search>
      <div {...{ [marks.matches]: '' }}>
        <header data-busy={isBusy || undefined}>
          <button type="button">Back</button>
        </header>
        {matches.map((match) => (
          <button key={match} type="button">
            {match}
          </button>
        ))}
      </div>
    </div>
  );
  const { rerender } = render(show([]));
  const press = (label: string, key: string) => {
    screen.getByLabelText(label).focus();
    fireEvent.keyDown(screen.getByLabelText(label), { key });
  };
  press('Search', 'Enter');
  rerender(show(['From the library'], true));
  await sleep(50);
  // An input has no text content, so '' means that the search field kept the focus.
  expect(focused()).toBe('');
  rerender(show(['Ruth', 'Saul']));
  await waitFor(() => expect(focused()).toBe('Ruth'));
  press('Search', 'ArrowDown');
  await waitFor(() => expect(focused()).toBe('Ruth'));
  press('Title', 'ArrowDown');
  // The first look comes two frames after the key, so an immediate check would prove nothing.
  await sleep(50);
  expect(document.activeElement).toBe(screen.getByLabelText('Title'));
  stop();
});
