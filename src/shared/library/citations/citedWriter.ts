import { isOnlyScripture, isReadOut } from '@core/bible/scriptureWords';
import { versionFile } from '@core/search/indexFiles';
import { readPhraseTest } from '@core/search/phraseTest';
import { type MarkedWords, writerOf } from '@core/text/quotations';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { contentFile } from '@/store/contentLoader';
import { runGeneratorSliced } from '@/utils/slices';

const SLICE_MS = 5;

/** Later books read the Revised Version, which the American Standard hardly differs from. */
const phraseTests = ['kjv', 'asv'].map((version) =>
  contentFile(versionFile(version), {
    as: 'bytes',
    read: (file: Uint8Array) => runGeneratorSliced(readPhraseTest(file), { budget: SLICE_MS }),
  }),
);

/** A copy can't wait for the words of the Bible: whoever may need them loads them before. */
export const loadScripture = () => Promise.all(phraseTests.map((test) => test.find()));

/** For cards that name who wrote their words. */
export const useScripture = () => useSettled(useMemo(loadScripture, []));

const loadedVersions = () => phraseTests.flatMap((test) => test.loaded() ?? []);

/** Whether who speaks these words only reads them out of the Bible. */
export const isReadOutOfBible = (words: string) =>
  loadedVersions().some((isInVersion) => isReadOut(words, isInVersion));

/** Who is cited for words that are taken out of a book: nobody for those of Scripture. */
export function citedWriter(marked: readonly MarkedWords[]): string | undefined {
  return writerOf(marked, (words) =>
    loadedVersions().some((isInVersion) => isOnlyScripture(words, isInVersion)),
  );
}
