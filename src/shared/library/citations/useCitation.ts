/*
 * Gives components the book that is being cited, the style for copies, and the bin of collected
 * citations. The source lives in a context that the users under one provider share, while the
 * style and the bin are read from stored values. Setting a source also collects it in the bin, and
 * copying the bibliography formats that source in the chosen style and tells the outcome in a
 * toast.
 */
import { emit } from '@contract/events';
import { CitationStyle } from '@core/citations/copyStyles';
import { useCallback, useContext } from 'react';
import { CitationContext, type CitationSource } from '@/kit/citationSource';
import { storedValue, useStored } from '@/store/storedValue';
import { afterPaint } from '@/utils/afterPaint';
import { COPY_FAILED } from '@/utils/clipboard';
import {
  addToBin,
  citationBin,
  citationBinKey,
  clearBin,
  removeFromBin,
  updateBinEntry,
} from './citationBin';
import { copyCitationToClipboard } from './formatCitation';

/** The style of copied passages; the bibliography and the reader's menu each have their own. */
const copyStyle = storedValue('quillMeridian.citationStyle.v1', { fallback: CitationStyle.SBL });

const notify = (message: string) => emit('qm-link-toast', { message });

export function useCitation() {
  const context = useContext(CitationContext);
  if (!context) throw new Error('useCitation must be used within a CitationProvider');
  const { source, setSource } = context;
  const selectedStyle = useStored(copyStyle);

  const setCitationSource = useCallback(
    (book: CitationSource) => {
      setSource(book);
      // The bin is filled only after the paint, so that showing the book need not wait for it. A
      // book without a bin key becomes the source but is not collected.
      if (citationBinKey(book)) afterPaint(() => addToBin(book));
    },
    [setSource],
  );

  async function copyBibliography(): Promise<void> {
    // Without a source nothing is copied, and no toast appears.
    if (!source) return;
    const { success } = await copyCitationToClipboard(source, selectedStyle);
    notify(success ? `Bibliography copied (${selectedStyle.toUpperCase()})` : COPY_FAILED);
  }

  return {
    citationSource: source,
    setCitationSource,
    clearCitationSource: useCallback(() => setSource(null), [setSource]),
    copyBibliography,
    citationBin: useStored(citationBin),
    addToBin,
    removeFromBin,
    updateBinEntry,
    clearBin,
    selectedStyle,
    setSelectedStyle: copyStyle.set,
    notify,
  };
}
