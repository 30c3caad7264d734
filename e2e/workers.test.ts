/*
 * Starts a module worker and a classic worker from a blob, and has each run a small WebAssembly
 * module and try to turn a string into code. The same report script then runs in the page itself.
 * All three must get 7 from the module and be refused the evaluation.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from './fixture';

/** A WebAssembly module that exports `seven`, a function that returns 7. */
const SEVEN = Buffer.from(
  '0061736d010000000105016000017f0302010007090105736576656e00000a0601040041070b',
  'hex',
);

/**
 * The function is put on globalThis because a module import, importScripts and a script tag must
 * all be able to reach it by name.
 */
const REPORT = `
  globalThis.report = async () => {
    const { instance } = await WebAssembly.instantiateStreaming(fetch(origin + '/content/seven.wasm'));
    let evaluates = true;
    try { new Function(''); } catch { evaluates = false; }
    return { result: instance.exports.seven(), evaluates };
  };`;
const RUN = 'report().then(postMessage, (error) => postMessage(error.message));';

test('workers start and run WebAssembly, and no text becomes code', async ({
  launch,
  newFolder,
}) => {
  const content = newFolder();
  writeFileSync(join(content, 'seven.wasm'), SEVEN);
  writeFileSync(join(content, 'report.js'), REPORT);
  writeFileSync(join(content, 'worker.mjs'), `import './report.js'; ${RUN}`);
  const { page } = await launch({ environment: { QM_TEST_CONTENT: content } });

  const reports = await page.evaluate((run) => {
    // The address is written out with its origin, since a relative path cannot be resolved against
    // a blob URL.
    const importing = `importScripts('${origin}/content/report.js'); ${run}`;
    const workers = [
      new Worker('/content/worker.mjs', { type: 'module' }),
      new Worker(URL.createObjectURL(new Blob([importing], { type: 'text/javascript' }))),
    ];
    const reportOf = (worker: Worker) =>
      new Promise((resolve) => {
        worker.onmessage = ({ data }) => resolve(data);
        // An error resolves as text, so a worker that fails to start shows up in the comparison
        // and does not leave the test waiting.
        worker.onerror = ({ message }) => resolve(`did not start: ${message}`);
      });
    return Promise.all(workers.map(reportOf));
  }, RUN);
  expect(reports).toEqual(Array(2).fill({ result: 7, evaluates: false }));

  await page.addScriptTag({ url: '/content/report.js' });
  expect(await page.evaluate('report()')).toEqual({ result: 7, evaluates: false });
});
