import { dataUrl } from '@/utils/dataUrl';
import { logFailure } from '@/utils/errorReports';

/** Sharp on paper, and light enough to be saved with every change of its document. */
const LONGEST_SIDE = 1600;
const QUALITY = 0.85;
const SMALL_FILE = 200_000;

export function pictureIn(data: DataTransfer): File | undefined {
  const [file] = data.files;
  return file?.type.startsWith('image/') ? file : undefined;
}

/** Word processors put a picture of the copied text beside the text itself. */
export function pastedPictureIn(data: DataTransfer): File | undefined {
  return data.getData('text/plain') ? undefined : pictureIn(data);
}

/** The picture as an address that holds it, scaled down; null when it can't be read. */
export async function pictureAddress(file: File): Promise<string | null> {
  try {
    const image = await createImageBitmap(file);
    const { width, height } = image;
    const scale = Math.min(1, LONGEST_SIDE / Math.max(width, height));
    if (scale === 1 && file.size <= SMALL_FILE) return await dataUrl(file);
    const canvas = new OffscreenCanvas(Math.round(width * scale), Math.round(height * scale));
    canvas.getContext('2d')?.drawImage(image, 0, 0, canvas.width, canvas.height);
    image.close();
    return await dataUrl(await canvas.convertToBlob({ type: 'image/webp', quality: QUALITY }));
  } catch (error) {
    logFailure('read the picture', error);
    return null;
  }
}
