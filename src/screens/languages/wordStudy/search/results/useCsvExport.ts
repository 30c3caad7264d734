/*
 * Builds the CSV of the current results, saves or copies it, and supplies the button's label and
 * state. The outcome is kept together with the hits it was for, so it lapses by itself when other
 * results arrive. An alert follows if the file was delivered but some verses could not be read.
 */
import type { MorphHit } from '@contract/morphologySearch';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { useState } from 'react';
import { type DownloadResult, downloadOrCopy } from '@/kit/saveFile';
import { showAlert } from '@/kit/showAlert';
import type { GetVerseWords } from '../../verseWords';
import { countOf } from './GuidedResults';
import { buildMorphCsv, morphCsvFileName } from './morphCsv';

const LABELS: Partial<Record<DownloadResult, string>> = {
  copied: 'CSV copied',
  'not-saved': 'Not saved. Try again',
  'not-copied': 'Not copied. Try again',
};

/** "Save as CSV", for the results as they stand. */
export function useCsvExport(
  corpus: MorphCorpus | undefined,
  hits: MorphHit[] | undefined,
  title: string,
  getWords: GetVerseWords,
) {
  const [isSaving, setSaving] = useState(false);
  const [done, setDone] = useState<{ hits: MorphHit[]; as: DownloadResult }>();

  async function save(): Promise<void> {
    if (!corpus || !hits) return;
    setSaving(true);
    try {
      const { text, incomplete } = await buildMorphCsv(corpus, hits, getWords);
      const as = await downloadOrCopy(morphCsvFileName(corpus, title), text, 'text/csv');
      setDone({ hits, as });
      if (incomplete > 0 && (as === 'downloaded' || as === 'copied')) {
        showAlert(
          'The file has gaps',
          `${countOf(incomplete, 'verse')} could not be read: the Word column is empty there. Everything else is complete.`,
        );
      }
    } finally {
      // Runs after a failure too, so the label does not stay at "Saving…"; the error itself still
      // goes on to the caller.
      setSaving(false);
    }
  }

  // Compared by identity: a new array of hits, even with equal contents, brings back the plain
  // label.
  const outcome = done?.hits === hits ? done?.as : undefined;
  // Outcomes without an entry in LABELS, such as "downloaded", show "Save as CSV" again.
  const label = isSaving ? 'Saving…' : ((outcome && LABELS[outcome]) ?? 'Save as CSV');
  return { save, isSaving, label, outcome };
}
