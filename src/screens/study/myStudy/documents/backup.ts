import { isPlainObject } from '@core/isPlainObject';
import { listMyStudy, type MyStudyItem, putMyStudyItems, withTexts } from '@/store/study/myStudy';
import { logFailure } from '@/utils/errorReports';
import { parseJSON } from '@/utils/parseJSON';

const LARGEST = 50_000_000;
const INVALID = 'Invalid file format. Expected a JSON backup file.';

export function backupFile(items: readonly MyStudyItem[] = listMyStudy()) {
  const day = new Date().toISOString().slice(0, 10);
  return {
    name: `my-study-backup-${day}.json`,
    content: JSON.stringify(items, null, 2),
    type: 'application/json',
  };
}

/** Takes the documents that are not here yet, and says how it went. */
export async function importBackup(file: Pick<File, 'size' | 'text'>): Promise<string> {
  if (file.size >= LARGEST) return 'This file is too large. A backup has less than 50 MB.';
  try {
    const records = parseJSON(await file.text());
    if (!Array.isArray(records) || (records.length > 0 && !records.some(isPlainObject)))
      return INVALID;
    const known = new Set(listMyStudy().map(({ id }) => id));
    const added = records.filter(hasId).filter(({ id }) => {
      const isNew = !known.has(String(id));
      known.add(String(id));
      return isNew;
    });
    putMyStudyItems(added.map((record) => ({ ...withTexts(record), id: String(record.id) })));
    const skipped = records.length - added.length;
    return `Imported ${added.length} new document(s). ${skipped} duplicates skipped.`;
  } catch (error) {
    logFailure('import the documents', error);
    return INVALID;
  }
}

function hasId(record: unknown): record is MyStudyItem {
  return (
    isPlainObject(record) && ['string', 'number'].includes(typeof record.id) && record.id !== ''
  );
}
