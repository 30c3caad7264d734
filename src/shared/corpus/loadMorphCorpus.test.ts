/*
 * Tests the loading of a corpus with fetch stubbed and the worker's parsing done in the page. Each
 * test calls serve before it loads, which puts both stubs in place. The loader keeps what it has
 * loaded by id for as long as its module lives, so the two tests use different corpora.
 */
import { runMorphQuery } from '@core/morphology/corpus/runQuery';
import { GREEK_SYNTAX, GREEK_WORDS, HEBREW_WORDS } from '@core/morphology/corpus/testCorpus';
import { afterEach, expect, test, vi } from 'vitest';
import { readCorpus } from './corpusMessage';
import { loadMorphCorpus } from './loadMorphCorpus';

/** Does the worker's work in the page. */
class FakeWorker {
  onmessage?: (event: { data: unknown }) => void;

  async postMessage(files: Parameters<typeof readCorpus>[0]) {
    // Starting from a resolved promise turns a throw in readCorpus into a rejection, so that the
    // error is posted as the reply.
    const reply = await Promise.resolve(files)
      .then(readCorpus)
      .catch((error) => error);
    // The null must come last: it makes the loader put the fields together and resolve.
    const messages = reply instanceof Error ? [reply] : [...Object.entries(reply), null];
    for (const data of messages) this.onmessage?.({ data: structuredClone(data) });
  }
  terminate() {}
}

function serve(files: Record<string, unknown>) {
  vi.stubGlobal('Worker', FakeWorker);
  const fetched = vi.fn(async (path: string) => {
    return files[path] ? Response.json(files[path]) : new Response(null, { status: 404 });
  });
  vi.stubGlobal('fetch', fetched);
  return fetched;
}

afterEach(() => vi.unstubAllGlobals());

test('callers share one corpus, which can do without its side tables', async () => {
  const fetched = serve({
    '/data/morph/greek-nt.json': GREEK_WORDS,
    '/data/morph/greek-nt-syntax.json': GREEK_SYNTAX,
  });
  const [corpus, same] = await Promise.all([
    loadMorphCorpus('greek-nt'),
    loadMorphCorpus('greek-nt'),
  ]);
  expect(same).toBe(corpus);
  expect(await loadMorphCorpus('greek-nt')).toBe(corpus);
  const wordTables = fetched.mock.calls.filter(([path]) => path.endsWith('greek-nt.json'));
  expect(wordTables).toHaveLength(1);
  expect(runMorphQuery(corpus, { tokens: [{ role: 'v' }] }).total).toBe(1);
  expect(runMorphQuery(corpus, { tokens: [{ domain: '012' }] }).unanswerable).toEqual(['domain']);
});

test('a load that fails says why, and the next one tries again', async () => {
  serve({
    '/data/morph/hebrew-ot.json': HEBREW_WORDS,
    '/data/morph/hebrew-ot-syntax.json': GREEK_SYNTAX,
  });
  await expect(loadMorphCorpus('hebrew-ot')).rejects.toThrow(
    'syntax table does not match the word table',
  );
  // Served without a syntax table this time. The load can succeed only because the failed one was
  // not kept.
  serve({ '/data/morph/hebrew-ot.json': HEBREW_WORDS });
  expect((await loadMorphCorpus('hebrew-ot')).hebrew).toBe(true);
});
