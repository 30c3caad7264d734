import { isOnlyScripture } from '@core/bible/scriptureWords';
import { versionFile } from '@core/search/indexFiles';
import { readPhraseTest } from '@core/search/phraseTest';
import { type MarkedWords, writerOf } from '@core/text/quotations';
import { contentFile } from '@/store/contentLoader';
import { runGeneratorSliced } from '@/utils/slices';

const SLICE_MS = 5;

const phraseTest = contentFile(versionFile('kjv'), {
  as: 'bytes',
  read: (file: Uint8Array) => runGeneratorSliced(readPhraseTest(file), { budget: SLICE_MS }),
});

/** A copy can't wait for the words of the Bible: whoever may need them loads them before. */
export const loadScripture = phraseTest.find;

/** Who is cited for words that are taken out of a book: nobody for those of Scripture. */
export function citedWriter(marked: readonly MarkedWords[]): string | undefined {
  const isInBible = phraseTest.loaded();
  return writerOf(marked, (words) => !!isInBible && isOnlyScripture(words, isInBible));
}
