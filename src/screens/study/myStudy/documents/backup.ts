/*
 * Writes documents into a JSON file and reads such a file back into the store. An import looks at
 * the beginning and the size before it parses anything, turns the content into records with string
 * ids, and leaves the merging to addRecords. The message is worked out from how much the list has
 * grown.
 */
import { isPlainObject } from '@core/isPlainObject';
import { addRecords } from '@/store/backup/records';
import { documentOfCurriculum, isCurriculumFile } from '@/store/study/curriculumFile';
import { listMyStudy, MY_STUDY_PREFIX, type MyStudyItem, withTexts } from '@/store/study/myStudy';
import { logFailure } from '@/utils/errorReports';
import { parseJSON } from '@/utils/parseJSON';

/**
 * In bytes, and the first size that is refused.
 */
const LARGEST = 50_000_000;
const INVALID = 'Invalid file format. Expected a JSON backup file.';
const WHOLE_BACKUP =
  'This is a backup of all your work. Bring it back in your account, under “Data & backup”.';

export function backupFile(items: readonly MyStudyItem[] = listMyStudy()) {
  const day = new Date().toISOString().slice(0, 10);
  return {
    name: `my-study-backup-${day}.json`,
    content: JSON.stringify(items, null, 2),
    type: 'application/json',
  };
}

/**
 * Adds what is missing, in a document too, as any backup is restored, and says how it went. Reads this
 * screen's own export, and a class that Curriculum Studio exported.
 */
export async function importBackup(file: Pick<File, 'size' | 'slice' | 'text'>): Promise<string> {
  // Reads at most 200 bytes, and comes before the check of the size so that a whole backup of any
  // size gets the message that says where it belongs.
  const beginning = await file.slice(0, 200).text();
  if (/^\s*\{[^{]*"app": *"Quillmeridian"/.test(beginning)) return WHOLE_BACKUP;
  if (file.size >= LARGEST) return 'This file is too large. A backup has less than 50 MB.';
  try {
    const content = parseJSON(await file.text());
    const records = isCurriculumFile(content) ? [documentOfCurriculum(content)] : content;
    // An empty list passes and imports 0 documents. A list with entries is refused if none of them
    // is an object.
    if (!Array.isArray(records) || (records.length > 0 && !records.some(isPlainObject)))
      return INVALID;
    const before = listMyStudy().length;
    await addRecords(
      records.filter(hasId).map((record) => {
        const id = String(record.id);
        // The id stands last so that it replaces a numeric one: 7 becomes "7", the same as in the
        // key.
        return [MY_STUDY_PREFIX + id, JSON.stringify({ ...withTexts(record), id })];
      }),
    );
    const added = listMyStudy().length - before;
    return `Imported ${added} new document(s). ${records.length - added} duplicates skipped.`;
  } catch (error) {
    logFailure('import the documents', error);
    return INVALID;
  }
}

/**
 * Zero is a usable id, so the type is checked and not whether the value is truthy.
 */
function hasId(record: unknown): record is MyStudyItem {
  return (
    isPlainObject(record) && ['string', 'number'].includes(typeof record.id) && record.id !== ''
  );
}
