/*
 * Shows the PDF that the tab's navigation data names. `usePdf` opens it and yields either the
 * document or a message, and until one of them arrives the screen shows a spinner. `Pages` then
 * hands its container to `showPages`, which draws into it and reports page and scale back. The
 * toolbar displays that place and steers the viewer that `showPages` returns.
 */
import { marks } from '@contract/marks';
import type { PdfDoc } from '@contract/screens/library';
import { isPlainObject } from '@core/isPlainObject';
import CircularProgress from '@mui/material/CircularProgress';
import type { PDFDocumentProxy } from 'pdfjs-dist';
import type { PDFViewer } from 'pdfjs-dist/web/pdf_viewer.mjs';
import { useEffect, useRef, useState } from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabTitle } from '@/kit/useTabTitle';
import { openPdf } from './openPdf';
import styles from './PdfReader.module.css';
import { showPages } from './showPages';
import { Toolbar } from './Toolbar';

export default function PdfReader({ navigationData, panelTabId }: ScreenProps<'DOCUMENT_VIEWER'>) {
  const sent = navigationData?.activeDoc;
  // Navigation data may hold something other than an object here; an empty document then leads to
  // the "No document open" notice.
  const doc: PdfDoc = isPlainObject(sent) ? sent : {};
  const address = doc.pdfPath || doc.pdfUrl;
  const { pdf, failure } = usePdf(address);
  const title = doc.title ?? '';
  useTabTitle(panelTabId, title);

  // The key mounts `Pages` afresh for another address, so the viewer and place of the previous
  // document are not carried over.
  if (pdf) return <Pages key={address} pdf={pdf} title={title} />;
  if (address && !failure) {
    return (
      <div className="qm-notice">
        <CircularProgress aria-label="Opening the document" />
      </div>
    );
  }
  return (
    <div className="qm-notice" role={address && 'alert'}>
      <h2>{address ? `${title || 'The document'} can’t be shown` : 'No document open'}</h2>
      <p>{failure ?? 'A PDF that you choose in a search opens here.'}</p>
    </div>
  );
}

interface Opened {
  address?: string;
  pdf?: PDFDocumentProxy;
  failure?: string;
}

/**
 * The result is stored with the address it belongs to, because an opening may end after another
 * address has been asked for.
 */
function usePdf(address: string | undefined): Opened {
  const [opened, setOpened] = useState<Opened>({});

  useEffect(() => {
    if (!address) return;
    let isWanted = true;
    const opening = openPdf(address);
    opening.then(
      (pdf) => isWanted && setOpened({ address, pdf }),
      ({ message }) => isWanted && setOpened({ address, failure: message }),
    );
    // A late result is no longer stored, and a document that still opens after this point is
    // destroyed as soon as it does, which frees its worker.
    return () => {
      isWanted = false;
      // Ignored: it never opened.
      opening.then((pdf) => pdf.loadingTask.destroy()).catch(() => {});
    };
  }, [address]);

  // On the first render after a change of address the state still holds the old document, which
  // this cleanup is about to destroy; the comparison hides it at once.
  return opened.address === address ? opened : {};
}

function Pages({ pdf, title }: { pdf: PDFDocumentProxy; title: string }) {
  const container = useRef<HTMLDivElement>(null);
  const [viewer, setViewer] = useState<PDFViewer>();
  const [place, setPlace] = useState({ page: 1, scale: 1 });

  useEffect(() => {
    const closing = new AbortController();
    // Page and scale arrive in separate calls, so each one is merged into the last place.
    const onMove = (moved: object) => setPlace((last) => ({ ...last, ...moved }));
    showPages(pdf, container.current as HTMLDivElement, closing.signal, onMove).then(
      setViewer,
      (error) => closing.signal.aborted || console.error(error),
    );
    return () => closing.abort();
  }, [pdf]);

  return (
    <div className={styles.screen}>
      <Toolbar title={title} count={pdf.numPages} place={place} viewer={viewer} />
      <div className={styles.frame}>
        <div
          ref={container}
          className={styles.container}
          // biome-ignore lint/a11y/noNoninteractiveTabindex: so that the keyboard scrolls it.
          tabIndex={0}
          {...{ [marks.noAutolink]: '', [marks.sidewaysScroll]: '' }}
        >
          <div className="pdfViewer" />
        </div>
      </div>
    </div>
  );
}
