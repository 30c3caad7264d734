/*
 * Swaps the pictures in text that has already been pasted for smaller or fetched ones. Embedded
 * picture data and web addresses are gathered from the parts and worked on at the same time, and
 * each result is kept under the address it came from. One edit of the session then looks up each
 * picture and link of the document in that map, so the blocks may have moved or changed in the
 * meantime.
 */
import { plural } from '@core/text/plural';
import type { WritingBlock } from '@/shared/documents/writing/document';
import { smallerPicture, webPictureAddress } from '@/shared/editor/pictures';
import { failedTo } from '@/utils/errorReports';
import type { WritingSession } from '../documents/writingSession';
import type { Pasted } from './pastedParts';

const LONGEST_WAIT_MS = 60_000;
const MISSING_MS = 8000;
const PICTURE_DATA = /(?<=<img src=")data:[^"]+/g;

/**
 * The text of a paste stands at once. Its pictures follow: large ones are scaled down, and those of a
 * web page take the place of their links.
 */
export async function takeInPictures(session: WritingSession, pasted: Pasted): Promise<void> {
  const { parts, webPictures, missingPictures: missing } = pasted;
  // Finds only data in an img whose first attribute is src, which is how the pasted parts write
  // it.
  const held = parts.flatMap(({ html }) => html.match(PICTURE_DATA) ?? []);
  const count = held.length + webPictures.size;
  if (count > 0) {
    session.say(`Taking in ${plural(count, 'picture')}…`, LONGEST_WAIT_MS);
    const taking = [
      ...held.map(async (data) => [data, await smallerPicture(data)] as const),
      ...[...webPictures].map(async (url) => [url, await webPictureAddress(url)] as const),
    ].map((picture) => picture.catch(failedTo('take in a picture')));
    // Each picture catches its own failure, so one that fails doesn't reject the others; those
    // that yield undefined are dropped here and stay as they stand in the text.
    const taken = new Map((await Promise.all(taking)).filter((picture) => picture !== undefined));
    session.complete((doc) => {
      const blocks = doc.blocks.map((block) => withPictures(block, taken));
      // Handing back the same document says that nothing has changed, as when the pasted blocks
      // were deleted during the wait.
      return blocks.some((block, at) => block !== doc.blocks[at]) ? { ...doc, blocks } : doc;
    });
    session.say('');
  }
  if (missing > 0) {
    const what = `${plural(missing, 'picture')} did not come with the text`;
    session.say(`${what}: copy each by itself`, MISSING_MS);
  }
}

function withPictures(block: WritingBlock, taken: Map<string, string | null>): WritingBlock {
  if (!/<img |<a /.test(block.html)) return block;
  // The content of a template is inert, so parsing the block here doesn't load its pictures.
  const template = Object.assign(document.createElement('template'), { innerHTML: block.html });
  let hasChanged = false;
  for (const shown of template.content.querySelectorAll('img, a')) {
    const address = shown.getAttribute('src') ?? shown.getAttribute('href') ?? '';
    const src = taken.get(address);
    // A null result, an address that isn't from this paste and a picture that kept its data all
    // leave the element alone.
    if (!src || src === address) continue;
    if (shown instanceof HTMLImageElement) shown.src = src;
    else
      shown.replaceWith(
        Object.assign(document.createElement('img'), { src, alt: shown.textContent }),
      );
    hasChanged = true;
  }
  return hasChanged ? { ...block, html: template.innerHTML } : block;
}
