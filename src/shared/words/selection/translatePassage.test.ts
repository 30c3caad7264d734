/*
 * Tests the translation client against a stubbed fetch: what each failed reply says to the user,
 * when the service is no longer offered, and when an answer comes from the store without a
 * request. The client is imported anew for each test because it remembers in its module that the
 * service is missing. The stored translations are removed too, or a test could find those of
 * another.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';

const KEY = 'qm_translations_v1';
const passage = { text: 'ὁ λόγος', lang: 'greek', word: '' };

let client: typeof import('./translatePassage');
const send = vi.fn();

function respondWith(status: number, body: string) {
  // A new response for each call, since a body can be read only once.
  send.mockImplementation(async () => new Response(body, { status }));
}

beforeEach(async () => {
  vi.resetModules();
  send.mockReset();
  vi.stubGlobal('fetch', send);
  kvStore.removeItem(KEY);
  client = await import('./translatePassage');
});
afterEach(() => vi.unstubAllGlobals());

// A detail is shown only when it is text: the list in the 422 reply and the page that is not JSON
// both give the general message with the status.
test.each([
  [401, '{"detail":"expired"}', 'Please sign in again to translate.'],
  [500, '{"detail":"Too long."}', 'Too long.'],
  [422, '{"detail":[{"msg":"field required"}]}', 'The translation is unavailable right now (422).'],
  [500, '<html>', 'The translation is unavailable right now (500).'],
  [200, '{"cached":true}', 'The translation did not come back.'],
  [200, '{"translation":" "}', 'The translation did not come back.'],
])('%i with %s reads "%s", and the service stays offered', async (status, body, message) => {
  respondWith(status, body);
  await expect(client.translatePassage(passage)).rejects.toMatchObject({ message, status });
  expect(client.canTranslate('greek')).toBe(true);
  // A failure is thrown before anything is stored, so the next try asks again.
  expect(kvStore.getItem(KEY)).toBeNull();
});

test.each([404, 405])('a service that answers %i is not offered again', async (status) => {
  respondWith(status, '{"detail":"Not found"}');
  await expect(client.translatePassage(passage)).rejects.toMatchObject({
    message: 'Translate is coming with the next server update.',
    isComingSoon: true,
  });
  expect(client.canTranslate('greek')).toBe(false);
});

test('a translation is asked for once for each passage, language and marked word', async () => {
  respondWith(200, '{"translation":"the **word**","cached":false}');
  expect(await client.translatePassage(passage)).toEqual({
    translation: 'the **word**',
    cached: false,
  });
  // White space is collapsed for the key, so this finds the stored translation; "cached" is then
  // true, whatever the service had said.
  const again = await client.translatePassage({ ...passage, text: 'ὁ \n λόγος' });
  expect(again).toEqual({ translation: 'the **word**', cached: true });
  expect(send).toHaveBeenCalledTimes(1);
  expect(JSON.parse(send.mock.calls[0]?.[1].body)).toEqual({ ...passage, token: '' });

  // The marked word and the language are both part of the key, so each of these needs a request of
  // its own.
  await client.translatePassage({ ...passage, word: 'λόγος' });
  await client.translatePassage({ ...passage, lang: 'latin' });
  expect(send).toHaveBeenCalledTimes(3);
});

test('the 200 newest translations are kept, and a damaged store counts as empty', async () => {
  respondWith(200, '{"translation":"word"}');
  // With the new one there are 201 entries. The last 200 in order of insertion stay, so "old0" is
  // dropped and "old1" comes first.
  const older = Array.from({ length: 200 }, (_, i) => [`greek:old${i}`, 'old']);
  kvStore.setJSON(KEY, Object.fromEntries(older));
  await client.translatePassage(passage);
  const kept = Object.keys(kvStore.getJSON(KEY, {}));
  expect([kept.length, kept[0]]).toEqual([200, 'greek:old1']);

  // The passage stored above is lost with the rest, so its translation is asked for again.
  kvStore.setItem(KEY, '{"cut');
  expect((await client.translatePassage(passage)).translation).toBe('word');
});
