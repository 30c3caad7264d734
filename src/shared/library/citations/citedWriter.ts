import { versionFile } from '@core/search/indexFiles';
import { readScriptureTest } from '@core/search/scriptureTest';
import { type MarkedWords, writerOf } from '@core/text/quotations';
import { contentFile } from '@/store/contentLoader';
import { runGeneratorSliced } from '@/utils/slices';

const SLICE_MS = 5;

const scriptureTest = contentFile(versionFile('kjv'), {
  as: 'bytes',
  read: (file: Uint8Array) => runGeneratorSliced(readScriptureTest(file), { budget: SLICE_MS }),
});

/** A copy can't wait for the words of the Bible: whoever may need them loads them before. */
export const loadScripture = scriptureTest.find;

/** Who is cited for words that are taken out of a book: nobody for those of Scripture. */
export const citedWriter = (marked: readonly MarkedWords[]) =>
  writerOf(marked, scriptureTest.loaded());
