import { viewerBounds } from '@/shared/web/webViewerBridge';

/** While a pane is being resized, the page is laid out anew this often. */
const RESIZE_MS = 80;
/** No event tells that the pane has moved, or that the window is on another screen. */
const POLL_MS = 500;
const SMALLEST = 4;

/** Tells the host how large a page is shown, and at the end that it no longer is. */
export function watchBounds(tabId: string, area: HTMLElement, box: HTMLElement): () => void {
  let last = '';
  let timer: ReturnType<typeof setTimeout> | undefined;

  function report(): void {
    timer = undefined;
    const scale = devicePixelRatio;
    const { x, y, width, height } = area.getBoundingClientRect();
    // Between two of the screen's pixels, the picture would be blurred.
    const toPixel = (at: number) => Math.round(at * scale) / scale - at;
    box.style.translate = `${toPixel(x)}px ${toPixel(y)}px`;
    const rect = {
      x: Math.round(x),
      y: Math.round(y),
      width: Math.round(width),
      height: Math.round(height),
    };
    const visible = !document.hidden && width > SMALLEST && height > SMALLEST;
    const bounds = { tabId, rect, visible, scale };
    const text = JSON.stringify(bounds);
    if (text === last) return;
    last = text;
    viewerBounds(bounds);
  }

  function reportSoon(): void {
    timer ??= setTimeout(report, RESIZE_MS);
  }

  report();
  const poll = setInterval(report, POLL_MS);
  const observer = new ResizeObserver(reportSoon);
  observer.observe(area);
  window.addEventListener('resize', reportSoon);
  document.addEventListener('visibilitychange', report);
  return () => {
    clearTimeout(timer);
    clearInterval(poll);
    observer.disconnect();
    window.removeEventListener('resize', reportSoon);
    document.removeEventListener('visibilitychange', report);
    viewerBounds({ tabId, rect: null, visible: false, scale: devicePixelRatio });
  };
}
