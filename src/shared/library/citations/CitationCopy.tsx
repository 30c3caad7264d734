/*
 * Listens for copy events on the whole document while mounted, and renders nothing. When the
 * selection can be cited, the text with its citation replaces what the browser would have copied.
 */
import { useEffect } from 'react';
import { isTyping } from '@/utils/isTyping';
import { citeSelection } from './citeSelection';
import { useCitation } from './useCitation';

/** Adds the citation to whatever is copied from a book. */
export default function CitationCopy() {
  const { citationSource, selectedStyle, notify } = useCitation();

  useEffect(() => {
    function onCopy(event: ClipboardEvent): void {
      if (event.defaultPrevented || isTyping(event) || !event.clipboardData) return;
      const cited = citeSelection(citationSource, selectedStyle);
      // Returning before `preventDefault` leaves the browser's ordinary copy in place.
      if (!cited) return;
      // Without this the browser would put its own selection on the clipboard and ignore the data
      // set below.
      event.preventDefault();
      event.clipboardData.setData('text/plain', cited.plain);
      event.clipboardData.setData('text/html', cited.html);
      notify(`Copied with ${selectedStyle.toUpperCase()} citation`);
    }
    document.addEventListener('copy', onCopy);
    return () => document.removeEventListener('copy', onCopy);
  }, [citationSource, selectedStyle, notify]);

  return null;
}
