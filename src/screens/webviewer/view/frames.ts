import type { ViewerFrame } from '@contract/webViewer';
import { viewerHost } from '@/shared/web/webViewerBridge';
import { failedTo } from '@/utils/errorReports';

type Draw = (frame: ViewerFrame) => Promise<void>;

const RETRY_MS = 1000;

const drawnBy = new Map<string, Draw>();
let isReceiving = false;

/** Hands the pictures of a tab's page to its canvas, until the returned function is called. */
export function receiveFrames(tabId: string, draw: Draw): () => void {
  drawnBy.set(tabId, draw);
  if (!isReceiving) receive();
  return () => {
    if (drawnBy.get(tabId) === draw) drawnBy.delete(tabId);
  };
}

/** One request waits for the next picture of any view; while all are hidden, it only waits. */
async function receive(): Promise<never> {
  isReceiving = true;
  let next = requestFrame();
  for (;;) {
    const frame = await next;
    // The next one travels while this one is drawn.
    next = requestFrame();
    if (frame) await drawnBy.get(frame.tabId)?.(frame).catch(console.warn);
  }
}

async function requestFrame(): Promise<ViewerFrame | null> {
  const frame = await viewerHost()?.invoke('viewer-frame').catch(failedTo('draw the page', null));
  if (!frame) await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
  return frame ?? null;
}

/** Draws at the screen's resolution, at the size in which the host laid out the page. */
export function drawInto(canvas: HTMLCanvasElement): Draw {
  const context = canvas.getContext('2d', { alpha: false });
  let pixels: ImageData | undefined;
  return async ({ bytes, width, height }) => {
    // Unlike `createImageBitmap`, this reads the bytes where they are, on a thread of its own.
    const decoder = new ImageDecoder({ data: bytes as BufferSource, type: 'image/jpeg' });
    const { image } = await decoder.decode().finally(() => decoder.close());
    const { displayWidth, displayHeight } = image;
    if (pixels?.width !== displayWidth || pixels.height !== displayHeight) {
      pixels = new ImageData(displayWidth, displayHeight);
    }
    // `drawImage` would take new memory for each picture, which costs more than the drawing.
    await image.copyTo(pixels.data, { format: 'RGBA' }).finally(() => image.close());
    if (canvas.width !== displayWidth || canvas.height !== displayHeight) {
      Object.assign(canvas, { width: displayWidth, height: displayHeight });
      canvas.style.width = `${width}px`;
      canvas.style.height = `${height}px`;
    }
    context?.putImageData(pixels, 0, 0);
  };
}
