import type { PDFDocumentProxy } from 'pdfjs-dist';
import type { PDFViewer } from 'pdfjs-dist/web/pdf_viewer.mjs';
import './pages.css';

export interface Place {
  page: number;
  /** 1 is the printed size. */
  scale: number;
}

const FIT = 'page-width';
const IN_NEW_WINDOW = 2;

/** Draws the pages in view, with their text to select, as wide as the container until it is zoomed. */
export async function showPages(
  pdf: PDFDocumentProxy,
  container: HTMLDivElement,
  signal: AbortSignal,
  onMove: (place: Partial<Place>) => void,
): Promise<PDFViewer> {
  // It takes the renderer from the window, where `openPdf` has put it.
  const { EventBus, PDFLinkService, PDFViewer } = await import('pdfjs-dist/web/pdf_viewer.mjs');
  signal.throwIfAborted();
  const eventBus = new EventBus();
  const linkService = new PDFLinkService({ eventBus, externalLinkTarget: IN_NEW_WINDOW });
  const options = { container, eventBus, linkService, abortSignal: signal };
  const viewer = new PDFViewer(options);
  linkService.setViewer(viewer);
  eventBus.on('pagechanging', ({ pageNumber }: { pageNumber: number }) =>
    onMove({ page: pageNumber }),
  );
  eventBus.on('scalechanging', ({ scale }: { scale: number }) => onMove({ scale }));

  const fit = () => {
    if (container.clientWidth > 0) viewer.currentScaleValue = viewer.currentScaleValue || FIT;
  };
  const resizing = new ResizeObserver(fit);
  eventBus.on('pagesinit', () => resizing.observe(container));
  signal.addEventListener('abort', () => resizing.disconnect());

  viewer.setDocument(pdf);
  linkService.setDocument(pdf);
  return viewer;
}
