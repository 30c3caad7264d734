import Alert from '@mui/material/Alert';
import Snackbar from '@mui/material/Snackbar';
import { useEffect } from 'react';
import { COPY_FAILED } from '@/utils/clipboard';
import { citeSelection } from './citeSelection';
import { useCitation } from './useCitation';

const NOTICE_MS = 3000;

interface Props {
  notice: { message: string } | null;
  onCloseNotice(): void;
}

/** Adds the citation to whatever is copied from a book, and shows the provider's notices. */
export default function CitationCopy({ notice, onCloseNotice }: Props) {
  const { citationSource, selectedStyle, notify } = useCitation();

  useEffect(() => {
    function onCopy(event: ClipboardEvent): void {
      const isTyping = (event.target as Element).closest?.('input, textarea, [contenteditable]');
      if (event.defaultPrevented || isTyping || !event.clipboardData) return;
      const cited = citeSelection(citationSource, selectedStyle);
      if (!cited) return;
      event.preventDefault();
      event.clipboardData.setData('text/plain', cited.plain);
      event.clipboardData.setData('text/html', cited.html);
      notify(`Copied with ${selectedStyle.toUpperCase()} citation`);
    }
    document.addEventListener('copy', onCopy);
    return () => document.removeEventListener('copy', onCopy);
  }, [citationSource, selectedStyle, notify]);

  if (!notice) return null;
  return (
    <Snackbar
      open
      autoHideDuration={NOTICE_MS}
      onClose={onCloseNotice}
      anchorOrigin={{ vertical: 'bottom', horizontal: 'center' }}
    >
      <Alert
        severity={notice.message === COPY_FAILED ? 'error' : 'success'}
        onClose={onCloseNotice}
      >
        {notice.message}
      </Alert>
    </Snackbar>
  );
}
