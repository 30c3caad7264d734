/*
 * Runs conversations against a stubbed `fetch` and a fake clock. Replies are queued in the order
 * in which they are fetched: the first answers the start of a question, and each later one answers
 * a poll. The turns outlive a test in the module's memo, so each test uses memo keys of its own.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { MyStudyItem } from '@/store/study/myStudy';
import { openConversation } from './conversation';

const settings = { verse: '', mode: '', scope: 'library' };
const fetched = vi.fn<(address: string, init?: RequestInit) => Promise<object>>();
const sources = [{ n: 1, title: 'Essays' }];

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', fetched);
});
// The reset also drops replies that were queued but not fetched, which the next test would
// otherwise receive.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  fetched.mockReset();
});

const reply = (body: object, status = 200) => ({
  ok: status < 300,
  status,
  json: async () => body,
});
/**
 * Null stands for a request that fails outright, as `fetch` does without a connection.
 */
const replies = (...all: (object | null)[]) => {
  for (const one of all) {
    if (one) fetched.mockResolvedValueOnce(one);
    else fetched.mockRejectedValueOnce(new TypeError('offline'));
  }
};
/**
 * 900 must equal the pause between polls in `conversation.ts`. The async form also lets promises
 * settle between timers, without which the next pause would not be set.
 */
const wait = (polls: number) => vi.advanceTimersByTimeAsync(polls * 900);
const lastTurn = (it: ReturnType<typeof openConversation>) => it.state.get().messages.at(-1);

test('an answer grows piece by piece, and a panel that comes back goes on with it', async () => {
  const first = openConversation('a');
  const close = first.connect();
  replies(reply({ id: 'T 1' }), reply({ sources, text: 'Grace', length: 5, status: 'writing' }));
  // Not awaited, because it settles only when the answer ends or a poll finds the panel closed.
  first.ask(' What is grace? ', settings);
  await wait(1);
  close();
  await wait(3);
  // The start and one poll: closing changed the generation, so the sleeping loop returns without
  // fetching.
  expect(fetched).toHaveBeenCalledTimes(2);

  const second = openConversation('a');
  second.connect();
  replies(reply({ sources: [], text: ' [1].', length: 10, status: 'done' }));
  await wait(1);
  // The second panel asks from 5, the length of "Grace", with the ticket it found in the memo; the
  // empty list of sources in the reply leaves the earlier ones in place.
  expect(fetched.mock.lastCall?.[0]).toMatch(/\/ai\/ask\/poll\?id=T%201&since=5&have_sources=1$/);
  expect(lastTurn(second)).toMatchObject({ content: 'Grace [1].', sources, pending: false });
  expect(second.state.get().isBusy).toBe(false);

  replies(reply({ detail: 'expired' }, 401), reply({ detail: 'No model' }, 503));
  await second.ask('And faith?', settings);
  // A 401 gets a fixed message and its detail is not shown, unlike that of the 503 below.
  expect(lastTurn(second)?.error).toBe('Please sign in again to use ZA Riv.');
  await second.ask('And hope?', settings);
  expect(lastTurn(second)?.error).toBe('No model');
  const { messages } = JSON.parse(String(fetched.mock.lastCall?.[1]?.body));
  // Answers that ended in an error are left out of what is sent, but their questions stay.
  expect(messages.map(({ content }: { content: string }) => content)).toEqual([
    'What is grace?',
    'Grace [1].',
    'And faith?',
    'And hope?',
  ]);
});

test('five failed polls in a row end the question, and four do not', async () => {
  const it = openConversation('b');
  // Three rejections and a 500 make four failures, and the good reply then sets the count back to
  // zero. So the four that follow don't end the question, but one more does.
  replies(reply({ id: 1 }), null, null, null, reply({}, 500), reply({ status: 'writing' }));
  it.ask('Why?', settings);
  await wait(5);
  replies(null, null, null, null);
  await wait(4);
  expect(lastTurn(it)?.pending).toBe(true);
  replies(null);
  await wait(1);
  expect(lastTurn(it)?.error).toBe('Could not reach ZA Riv -- check your connection.');
  // A 404 ends it at the first poll, without counting failures.
  replies(reply({ id: 2 }), reply({}, 404));
  it.ask('Why?', settings);
  await wait(1);
  expect(lastTurn(it)?.error).toBe('ZA Riv lost track of this question -- please ask again.');
});

test('a question that was never taken is gone with its panel, and is not asked by itself again', async () => {
  const first = openConversation('c');
  const close = first.connect();
  // Never settles, so the question gets no ticket.
  fetched.mockReturnValue(new Promise(() => {}));
  first.askOnce({ q: ' ', t: 1 }, settings);
  first.askOnce({ q: 'Why?', t: 2 }, settings);
  // Not asked while the first is busy, yet its time stamp is remembered. That is why the second
  // panel, which drops the turns without a ticket, doesn't ask it either.
  first.askOnce({ q: 'Busy?', t: 3 }, settings);
  expect(first.state.get().messages).toHaveLength(2);
  close();
  const second = openConversation('c');
  second.askOnce({ q: 'Busy?', t: 3 }, settings);
  expect(second.state.get().messages).toEqual([]);
});

test('a saved answer is gone on from, and an answer that never ends is given up', async () => {
  const saved = { category: 'qmbot', question: 'Who?', answer: 'He.', sources: [{ title: 'A' }] };
  const it = openConversation('saved:1', saved as unknown as MyStudyItem);
  // The saved source has no number and gets one from its place in the list.
  expect(lastTurn(it)).toMatchObject({ content: 'He.', sources: [{ n: 1, title: 'A' }] });
  fetched.mockResolvedValueOnce(reply({ id: 1 })).mockResolvedValue(reply({ status: 'writing' }));
  it.ask('More', settings);
  // 334 polls take 300,600 ms, just past the limit of 300,000; 333 would take 299,700 and still be
  // waiting.
  await wait(334);
  expect(lastTurn(it)?.error).toBe('ZA Riv took too long -- please ask again.');
});
