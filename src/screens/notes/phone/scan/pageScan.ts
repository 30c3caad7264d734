import { deviceFileUrl } from '@/store/platform';
import { logFailure } from '@/utils/errorReports';
import { pageScanPlugin, pluginMessage } from '../plugins';
import { shortDate } from '../review/newNote';

export function scanNoteBody(fileName: string, text: string): string {
  return `![Scanned page](qm-scan:${fileName})\n\n${text}\n`;
}

export function scanTitleFromText(text: string): string {
  const line = text.split('\n', 1)[0]?.trim() ?? '';
  return line.length >= 3 && line.length <= 60 ? line : `Scanned page ${shortDate(new Date())}`;
}

export async function deleteScanImage(fileName: string): Promise<void> {
  try {
    if (fileName) await pageScanPlugin()?.deleteImage({ fileName });
  } catch (error) {
    console.warn('[pageScan] could not delete', fileName, pluginMessage(error, ''));
  }
}

/** Null when this device does not have the photo. The name comes from a note, so it is checked. */
export async function scanImageUrl(fileName: string): Promise<string | null> {
  if (!fileName || /[/\\]|\.\./.test(fileName)) return null;
  try {
    const image = await pageScanPlugin()?.imageInfo({ fileName });
    return image?.exists ? deviceFileUrl(image.path) : null;
  } catch (error) {
    logFailure('find the scanned page', error);
    return null;
  }
}

/** Each swap moves the first column of every section to its end; a full round is no swap. */
export function textAfterSwaps(
  scan: { text: string; sections?: string[][] },
  swaps: number,
): string {
  const { sections = [] } = scan;
  if (sections.every(({ length }) => length < 2 || swaps % length === 0)) return scan.text;
  return sections
    .flatMap((columns) =>
      columns.map((_, at) => columns[(at + swaps) % columns.length]?.trim() || []),
    )
    .flat()
    .reduce(joinBlocks, '');
}

function joinBlocks(first: string, second: string): string {
  if (!first) return second;
  // Wide gaps mark the rows of a table.
  const isTable = [first.split('\n').at(-1), second.split('\n', 1)[0]].some((line) =>
    line?.includes('   '),
  );
  const runsOn = !isTable && !/[.!?:"”’)]$/.test(first) && /^\p{Ll}/u.test(second);
  if (!runsOn) return `${first}\n\n${second}`;
  return /\p{L}-$/u.test(first) ? first.slice(0, -1) + second : `${first} ${second}`;
}
