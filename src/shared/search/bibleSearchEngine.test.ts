/*
 * Runs the search engine against the real text, with saving to disk and the host's channels
 * replaced. The first test goes through the Bible service before and after the index is built, so
 * its order matters. The second makes the embeddings twice on the same kept files, with one verse
 * refused the first time.
 */
import { findBook } from '@core/bible/books';
import { expect, test, vi } from 'vitest';
import { saveFile } from '@/kit/saveFile';
import { bibleService } from '@/scripture/bibleService';
import { bibleSearchEngine } from './bibleSearchEngine';
import type { EmbeddingsFile } from './meaning/verseEmbeddings';

vi.mock('@/kit/saveFile');

test('the Bible’s service goes through the text until the index is ready, or waits for it', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // No match type yet: this hit comes from going through the text, as the index has not been asked
  // for.
  const [scanned] = bibleService.searchBible('grace in the eyes');
  expect([scanned?.reference, scanned?.matchType]).toEqual(['Genesis 6:8', undefined]);

  const found = await bibleService.searchBibleAsync('love', 'kjv', { testament: 'new', limit: 5 });
  expect(found).toHaveLength(5);
  expect(found.every(({ book }) => findBook(book)?.testament === 'NT')).toBe(true);
  expect(bibleSearchEngine.isReady()).toBe(true);
  expect(bibleService.searchBible('grace')[0]?.matchType).toBe('concordance');
  expect(bibleService.searchBible('grace', 'kjv', { testament: 'apocrypha' })).toEqual([]);
});

test('the files of the verses’ meanings name the verses that could not be read, and a second run asks for these alone', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await bibleSearchEngine.initialize();
  const kept = new Map<string, Uint8Array>();
  const asked: string[] = [];
  let refused = 'Jude 1:3: Beloved';
  async function invoke(channel: string, request: { path: string; bytes: Uint8Array }) {
    if (channel === 'file-read') return kept.has(request.path) && { bytes: kept.get(request.path) };
    // Keeps a copy, so that later writes to the sender's buffer do not change the stored file.
    if (channel === 'file-write') return void kept.set(request.path, request.bytes.slice());
    const question = JSON.stringify(request);
    asked.push(question);
    const isRefused = refused !== '' && question.includes(refused);
    // The vector [3, 4] has length 5, so scaled to length 1 it must be stored as 0.6 and 0.8.
    return isRefused ? { status: 500, text: '' } : { status: 200, text: '{"embedding":[3,4]}' };
  }
  vi.stubGlobal('quillmeridianHost', { folders: { profile: '' }, invoke });
  const made = await bibleSearchEngine.generateAndDownloadVerseEmbeddings({ dimensions: 2 });
  expect(made).toMatchObject({ total: 31102, success: 31101 });

  const [rows, index] = vi.mocked(saveFile).mock.calls.map(([file]) => file);
  const bytes = rows?.content as Uint8Array<ArrayBuffer>;
  // Reads the whole buffer from its start, which is right as long as the content fills it from
  // offset 0.
  const numbers = new Float32Array(bytes.buffer);
  const file: EmbeddingsFile = JSON.parse(String(index?.content));
  const rowOf = (row = 0) => [...numbers.slice(2 * row, 2 * row + 2)].map((it) => it.toFixed(1));
  expect(rowOf(file.index['65:1:2'])).toEqual(['0.6', '0.8']);
  expect(file.failures).toEqual([{ vkey: '65:1:3', reason: 'Ollama HTTP 500' }]);
  // The refused verse keeps its row, filled with zeros, so the rows of later verses do not shift;
  // it is merely absent from the index.
  expect(rowOf((file.index['65:1:2'] ?? 0) + 1)).toEqual(['0.0', '0.0']);
  expect(file.index['65:1:3']).toBeUndefined();

  refused = '';
  // Forgets the first run's questions. The single one counted below is the refused verse, as the
  // others come from the kept files.
  asked.length = 0;
  const again = await bibleSearchEngine.generateAndDownloadVerseEmbeddings({ dimensions: 2 });
  vi.unstubAllGlobals();
  expect(again).toMatchObject({ success: 31102 });
  expect(asked).toHaveLength(1);
});
