/*
 * Turns a picture of handwriting into text, asking the back end first and falling back to a
 * recognizer in the page. A null from the service means that it could not answer, and only then is
 * the local module imported. The import is kept for later pictures until the reader is released.
 */
import { askBackEnd } from '@/store/account/askBackEnd';
import { backendBaseUrl } from '@/store/account/backendBaseUrl';
import { sessionToken } from '@/store/account/session';
import { dataUrl } from '@/utils/dataUrl';
import { failedTo } from '@/utils/errorReports';

const NOTHING_LEGIBLE = '(none)';

/**
 * Held as a promise, so that calls which overlap share one import.
 */
let recognition: Promise<typeof import('./recognizeText')> | undefined;

/** Empty when nothing is legible. The page reads for itself where the service can't. */
export async function readHandwriting(
  image: Blob,
  onProgress: (percent: number) => void,
): Promise<string> {
  const read = await askService(image).catch(failedTo('ask for the handwriting to be read', null));
  if (read !== null) return read === NOTHING_LEGIBLE ? '' : read;
  recognition ??= import('./recognizeText');
  const { recognizeText } = await recognition;
  return recognizeText(image, onProgress);
}

/** Once nothing more is to be read. */
export function releaseReader(): void {
  // Nothing is imported just to be released: without an earlier fallback there is no promise here.
  recognition?.then(({ releaseRecognizer }) => releaseRecognizer());
  recognition = undefined;
}

async function askService(image: Blob): Promise<string | null> {
  const token = await sessionToken();
  const reply = await askBackEnd(await backendBaseUrl(), '/ai/margin-scan', {
    method: 'POST',
    headers: {
      'Content-Type': 'application/json',
      ...(token ? { Authorization: `Bearer ${token}` } : {}),
    },
    body: JSON.stringify({ image_base64: await toBase64(image), media_type: 'image/png' }),
  });
  // A refusal leads to the local reader. A good reply without a text gives an empty string
  // instead, which counts as an answer and ends the search.
  if (!reply.ok) return null;
  const { text } = await reply.json();
  return typeof text === 'string' ? text.trim() : '';
}

async function toBase64(blob: Blob): Promise<string> {
  // Drops the head of the data address up to its first comma: `data:image/png;base64,AAAA` becomes
  // `AAAA`.
  return (await dataUrl(blob)).replace(/^[^,]*,/, '');
}
