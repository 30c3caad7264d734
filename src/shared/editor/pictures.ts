import { emit } from '@contract/events';
import { dataUrl } from '@/utils/dataUrl';
import { failedTo, logFailure } from '@/utils/errorReports';
import { isTyping } from '@/utils/isTyping';

/** Sharp on paper, and light enough to be saved with every change of its document. */
const LONGEST_SIDE = 1600;
const QUALITY = 0.85;
const SMALL_FILE = 200_000;
const LONGEST_FETCH_MS = 15_000;

/** What every word processor shows. */
const COMMON_FORMAT = /^(?:data:)?image\/(?:jpeg|png|gif)\b/;
/** Between its margins, in pixels. */
const PAPER_WIDTH = 600;

export function pictureIn(data: DataTransfer): File | undefined {
  const [file] = data.files;
  return file?.type.startsWith('image/') ? file : undefined;
}

/** Word processors put a picture of the copied text beside the text itself. */
export function pastedPictureIn(data: DataTransfer): File | undefined {
  return data.getData('text/plain') ? undefined : pictureIn(data);
}

/** Most fields hold text only, and the browser says nothing. An editor that takes a picture stops its event. */
export function installPictureRefusal(): void {
  addEventListener('paste', (event) => {
    if (!isTyping(event) || !event.clipboardData || !pastedPictureIn(event.clipboardData)) return;
    const message = 'Only text can be pasted here. Pictures can go into Notes and Start Writing.';
    emit('qm-link-toast', { message });
  });
}

/** The picture as an address that holds it, scaled down; null when it can't be read. */
export async function pictureAddress(file: Blob): Promise<string | null> {
  try {
    const image = await createImageBitmap(file);
    const isSmall = scaleOf(image) === 1 && file.size <= SMALL_FILE;
    if (isSmall && COMMON_FORMAT.test(file.type)) return await dataUrl(file);
    return await redrawn(image);
  } catch (error) {
    logFailure('read the picture', error);
    return null;
  }
}

/** Of a web page. Fetched without telling its site who reads it; null when the site keeps it. */
export async function webPictureAddress(url: string): Promise<string | null> {
  try {
    const signal = AbortSignal.timeout(LONGEST_FETCH_MS);
    const options = { credentials: 'omit', referrerPolicy: 'no-referrer', signal } as const;
    const response = await fetch(url, options);
    return response.ok ? await pictureAddress(await response.blob()) : null;
  } catch {
    // Ignored: most sites keep their pictures to themselves, and the link stays.
    return null;
  }
}

/** The same picture, scaled down where it is larger than a document needs it. */
export async function smallerPicture(address: string): Promise<string> {
  const image = Object.assign(new Image(), { src: address });
  await image.decode();
  const isSmall = scaleOf(image) === 1 && address.length <= SMALL_FILE;
  return isSmall && COMMON_FORMAT.test(address) ? address : redrawn(image);
}

/** For files that other programs open: older documents hold pictures that only browsers show. */
export async function withCommonPictures(html: string): Promise<string> {
  const template = Object.assign(document.createElement('template'), { innerHTML: html });
  for (const picture of template.content.querySelectorAll<HTMLImageElement>('img[src^="data:"]'))
    await makeCommon(picture).catch(failedTo('convert a picture'));
  return template.innerHTML;
}

async function makeCommon(picture: HTMLImageElement): Promise<void> {
  const image = Object.assign(new Image(), { src: picture.src });
  await image.decode();
  // Word processors know no greatest width, and let the picture run off the paper.
  if (!picture.hasAttribute('width')) picture.width = Math.min(image.width, PAPER_WIDTH);
  if (!COMMON_FORMAT.test(picture.src)) picture.src = await redrawn(image);
}

/** As a JPEG, or as a PNG where something shines through. */
async function redrawn(image: ImageBitmap | HTMLImageElement): Promise<string> {
  const width = Math.round(image.width * scaleOf(image));
  const height = Math.round(image.height * scaleOf(image));
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error('there is nothing to draw on');
  context.drawImage(image, 0, 0, width, height);
  const { data } = context.getImageData(0, 0, width, height);
  const type = isOpaque(data) ? 'image/jpeg' : 'image/png';
  return dataUrl(await canvas.convertToBlob({ type, quality: QUALITY }));
}

function scaleOf({ width, height }: { width: number; height: number }): number {
  return Math.min(1, LONGEST_SIDE / Math.max(width, height));
}

/** Of each pixel's four bytes the last one says how much it covers. */
function isOpaque(pixels: Uint8ClampedArray): boolean {
  for (let at = 3; at < pixels.length; at += 4) if (pixels[at] !== 255) return false;
  return true;
}
