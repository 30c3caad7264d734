/*
 * Tests the planner as a whole through what is on the screen and what lies in the store. Most
 * tests put a plan into the store before drawing, then type or click and read the store again. The
 * clock stands at April 1, 2026, so that the year, the Sundays and the holidays are known. Changes
 * from another device are played by writing to the store and sending the event for it.
 */
import { emit } from '@contract/events';
import { act, cleanup, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { SermonPlanner } from './SermonPlanner';

const KEY = 'qm.sermonPlanner';

beforeEach(() => {
  // Months count from 0, so 3 is April. Just these three are replaced; promises and microtasks run
  // as usual.
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'], now: new Date(2026, 3, 1) });
  localStorage.clear();
});
afterEach(() => {
  // Unmounts first, while the clock is still the false one, since unmounting can itself write a
  // waiting text.
  cleanup();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * Gives null as long as nothing has been written.
 */
const stored = () => JSON.parse(kvStore.getItem(KEY) ?? 'null');
/**
 * Finds the input in the table; the field in the day's panel is labelled 'Topic'.
 */
const topicOn = (day: string) => screen.getByLabelText<HTMLInputElement>(`Sermon title, ${day}`);
const type = (field: HTMLElement, value: string) => fireEvent.change(field, { target: { value } });

test('only a change is written, after a pause, and to the plan as it stands then', () => {
  const { unmount } = render(<SermonPlanner onWrite={() => undefined} />);
  expect(screen.getByText('0 of 52 planned')).toBeTruthy();
  // Drawing the planner must not write an empty plan.
  expect(kvStore.getItem(KEY)).toBeNull();

  type(topicOn('Apr 5'), 'He is risen');
  // Typed but not yet written, for the clock has not moved.
  expect(stored()).toBeNull();
  // Another device's plan arrives meanwhile.
  act(() => {
    kvStore.setItemRaw(KEY, JSON.stringify({ entries: { '2026-04-12': { topic: 'Doubt' } } }));
    emit('qm-kv-pulled', { keys: [KEY] });
  });
  // The typed text outlives the arriving plan, and the other day's topic shows at once.
  expect([topicOn('Apr 5').value, topicOn('Apr 12').value]).toEqual(['He is risen', 'Doubt']);
  act(() => vi.advanceTimersByTime(600));
  // The text is merged into the plan that arrived, not into the empty one it was typed over. Both
  // days are there, hence 2 of 52.
  expect(stored().entries).toEqual({
    '2026-04-12': { topic: 'Doubt' },
    '2026-04-05': { topic: 'He is risen' },
  });
  expect(screen.getByText('2 of 52 planned')).toBeTruthy();

  type(topicOn('Apr 5'), 'Risen');
  // No time passes here: leaving must write the waiting text by itself.
  unmount();
  expect(stored().entries['2026-04-05']).toEqual({ topic: 'Risen' });
});

test('Enter goes on with the field below', () => {
  render(<SermonPlanner onWrite={() => undefined} />);
  topicOn('Apr 5').focus();
  fireEvent.keyDown(topicOn('Apr 5'), { key: 'Enter' });
  expect(document.activeElement).toBe(topicOn('Apr 12'));

  // In a narrow window all fields stand in one column.
  const fields = [...document.querySelectorAll('table input')];
  // Until now all tops were equal, which counts as a wide window. With 0, 40, 80 and so on the
  // second field is below the first, so Enter goes from the topic to the text of the same day.
  for (const [place, field] of fields.entries())
    field.getBoundingClientRect = () => new DOMRect(0, 40 * place, 300, 32);
  fireEvent.keyDown(topicOn('Apr 12'), { key: 'Enter' });
  expect(document.activeElement).toBe(screen.getByLabelText('Scripture, Apr 12'));
});

test('what is planned for the next year is named beside this one', () => {
  kvStore.setItemRaw(KEY, '{"entries": {"2027-01-10": {"topic": "A new year"}}}');
  render(<SermonPlanner onWrite={() => undefined} />);
  fireEvent.click(screen.getByText('2027: 1 planned'));
  expect(screen.getByText('1 of 52 planned')).toBeTruthy();
});

test('a year whose days of preaching are all past gives way to the next', () => {
  // A Monday; the last Sunday of 2026 was the day before.
  vi.setSystemTime(new Date(2026, 11, 28));
  render(<SermonPlanner onWrite={() => undefined} />);
  expect(screen.getByText('Sermons for 2027')).toBeTruthy();
});

test('what is planned on another weekday is named, and a click leads there', () => {
  // April 5, 2026 is a Sunday, so with the plan set to weekday 3 its entry is not among the 52
  // days.
  kvStore.setItemRaw(KEY, '{"weekday": 3, "entries": {"2026-04-05": {"topic": "He is risen"}}}');
  render(<SermonPlanner onWrite={() => undefined} />);
  expect(screen.getByText('0 of 52 planned')).toBeTruthy();
  fireEvent.click(screen.getByText('Sunday: 1 planned'));
  expect(topicOn('Apr 5').value).toBe('He is risen');
});

test('a plan that cannot be read is kept beside the new one', () => {
  // Broken off in the middle, so JSON.parse would throw.
  kvStore.setItemRaw(KEY, '{"entries": {"2026-04-');
  render(<SermonPlanner onWrite={() => undefined} />);
  // Looking alone leaves the unreadable text in its place; only the first change moves it.
  expect(kvStore.getItem(KEY)).toBe('{"entries": {"2026-04-');
  type(topicOn('Apr 5'), 'Hope');
  act(() => vi.advanceTimersByTime(600));
  expect(stored().entries).toEqual({ '2026-04-05': { topic: 'Hope' } });
  // Searches all values, so the test does not depend on the key under which the old text is kept.
  expect(Object.values({ ...localStorage })).toContain('{"entries": {"2026-04-');
});

test('a day is planned beside its holidays, and has events of its own', () => {
  render(<SermonPlanner onWrite={() => undefined} />);
  fireEvent.click(screen.getByText('Apr 5'));
  const panel = screen.getByLabelText('Sunday, April 5, 2026');
  // textContent puts the chips together without a space between them.
  expect(panel.textContent).toContain('Good Friday (Apr 3)Easter');

  type(screen.getByLabelText('Topic'), 'Hope');
  expect(topicOn('Apr 5').value).toBe('Hope');
  type(screen.getByLabelText('Add an event'), ' Gospel meeting ');
  // Another day is looked at in between.
  fireEvent.click(screen.getByText('Apr 12'));
  fireEvent.click(screen.getByText('Apr 5'));
  // The name typed before the look at April 12 is still there, and it is trimmed when added.
  fireEvent.keyDown(screen.getByLabelText('Add an event'), { key: 'Enter' });
  // No time has to pass, unlike for typed texts.
  expect(stored().events).toEqual({ '2026-04-05': ['Gospel meeting'] });
  // The icon Material UI puts on a chip that can be deleted. Holidays have none, so exactly one is
  // found.
  fireEvent.click(screen.getByTestId('CancelIcon'));
  // With its last event gone the day itself is removed, leaving no empty list.
  expect(stored().events).toEqual({});
});

test('an event that is brought back is drawn anew, and no other one, for the focus to go there', () => {
  // Replaces the stored events and tells the planner, as if they had come from another device.
  const keep = (...events: string[]) =>
    act(() => {
      kvStore.setItemRaw(KEY, JSON.stringify({ events: { '2026-04-05': events } }));
      emit('qm-kv-pulled', { keys: [KEY] });
    });
  keep('Revival', 'Singing');
  render(<SermonPlanner onWrite={() => undefined} />);
  fireEvent.click(screen.getByText('Apr 5'));
  const panel = within(screen.getByLabelText('Sunday, April 5, 2026'));
  const singing = panel.getByText('Singing');
  keep('Singing');
  // toBe compares the element itself, not its text. Were the chips keyed by position, 'Singing'
  // would move into another chip's element when 'Revival' goes.
  expect(panel.getByText('Singing')).toBe(singing);
  keep('Revival', 'Singing');
  expect(panel.getByText('Singing')).toBe(singing);
});

test('a date leads to its form, also when its row is chosen already', () => {
  render(<SermonPlanner onWrite={() => undefined} />);
  const date = screen.getByRole('button', { name: 'Apr 5' });
  // This selects the row and opens the panel without taking the focus, as no date button has it.
  fireEvent.click(topicOn('Apr 5'));
  // fireEvent.click does not move the focus as a real click would.
  date.focus();
  fireEvent.click(date);
  expect(document.activeElement).toBe(screen.getByLabelText('Sunday, April 5, 2026'));
});

test('the printed plan has every text as it was typed', async () => {
  // Now setTimeout is the real one again, because waitFor needs time to pass.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 3, 1) });
  const topic = 'Why <b> & "so"?';
  kvStore.setItem(KEY, JSON.stringify({ entries: { '2026-04-05': { topic } } }));
  const invoke = vi.fn(async (_channel: string, _request: { html: string }) => ({ ok: true }));
  // Stands in for the host that prints, so that the page handed to it can be read.
  vi.stubGlobal('quillmeridianHost', { invoke });
  render(<SermonPlanner onWrite={() => undefined} />);
  fireEvent.click(screen.getByText('Print plan'));
  await waitFor(() => expect(invoke).toHaveBeenCalled());
  const { html } = invoke.mock.calls[0]?.[1] ?? { html: '' };
  // Parsed like a real page: if the topic were not escaped, <b> would become an element and be
  // missing from the text.
  const printed = new DOMParser().parseFromString(html, 'text/html');
  const cells = [...printed.querySelectorAll('td')].map((cell) => cell.textContent);
  // After the first cell come the holidays, topic, text and series. As no further cells follow,
  // only the planned day is printed.
  expect(cells.slice(1)).toEqual(['Good Friday (Apr 3), Easter', topic, '', '']);
});
