import { isPlainObject } from '@core/isPlainObject';
import { askToConfirm } from '@/kit/askToConfirm';
import { showAlert } from '@/kit/showAlert';
import {
  latestStudyDocuments,
  newStudyDocument,
  storeStudyDocument,
} from '@/shared/documents/studyDocuments';
import { getMyStudyItem, type MyStudyItem } from '@/store/study/myStudy';
import { logFailure, messageOf } from '@/utils/errorReports';
import { approachOf } from '../approaches/ownApproaches';
import type { DocFormat } from './docFormat';
import { closeOpenDocument, documentOf, fingerprint, setOpenDocument } from './openDocument';
import { readSermon, type SermonDraft } from './sermon';
import { flushSermon, loadSermon, sermonDocument } from './sermonDocument';
import { sermonPlainText } from './sermonPlainText';

/** The sermon in its My Study document. */
interface SermonData extends SermonDraft {
  v: 1;
  docFormat: DocFormat | null;
}

function buildSermonData(): SermonData {
  const { sermon, docFormat } = sermonDocument.get();
  const { mainPoints, mainPointDetails, ...texts } = sermon;
  return { v: 1, ...texts, mainPoints, mainPointDetails, docFormat };
}

/** An outline that its approach has written is no work yet, and neither are a date and a type. */
export function sermonHasWork(sermon: SermonDraft): boolean {
  const { sermonTitle, textPassage, introduction, conclusion, mainPointDetails } = sermon;
  const outline = approachOf(sermon.sermonType)?.structure.map(({ title }) => title);
  const points = sermon.mainPoints.filter((point) => !outline?.includes(point));
  return [sermonTitle, textPassage, introduction, conclusion, ...mainPointDetails, ...points].some(
    (text) => text.trim(),
  );
}

/** The sermons of My Study that can be opened again, the newest first. */
export function recentSermons(): MyStudyItem[] {
  return latestStudyDocuments('sermon', Infinity).filter(({ sermonData }) =>
    isPlainObject(sermonData),
  );
}

/**
 * Saves the sermon into its My Study document. Where that has changed on another device, or holds
 * another sermon, it becomes a new one. Null when there is nothing worth saving; throws when it fails.
 */
export function saveSermon(): MyStudyItem | null {
  flushSermon();
  const { sermon } = sermonDocument.get();
  if (!sermonHasWork(sermon)) return null;
  const sermonData = buildSermonData();
  const open = documentOf(sermon);
  const earlier = open && getMyStudyItem(open.id);
  const now = fingerprint(sermonData);
  if (earlier && now === open.saved) return earlier;

  const isUnchanged = earlier && fingerprint(earlier.sermonData) === open.saved;
  const { title, body } = titleAndBody(sermon);
  const saved = isUnchanged
    ? storeStudyDocument({
        ...earlier,
        title,
        // Other screens add words of their own to a sermon.
        body: [body, earlier.addedText].filter(Boolean).join('\n\n'),
        sermonData,
      })
    : (documentHolding(now) ?? newStudyDocument('sermon', { title, body, tags: [], sermonData }));
  if (!saved) throw new Error('not saved');
  setOpenDocument(saved.id, sermonData, sermon);
  return saved;
}

/** Another device may have saved this very sermon. */
function documentHolding(data: string): MyStudyItem | undefined {
  return recentSermons().find(({ sermonData }) => fingerprint(sermonData) === data);
}

function titleAndBody(sermon: SermonDraft) {
  return {
    title: sermon.sermonTitle.trim() || 'Untitled Sermon',
    body: sermonPlainText(sermon),
  };
}

/** Adds a document that stays as it is, whatever becomes of the sermon. */
export async function saveSermonToMyStudy(): Promise<void> {
  const { sermon } = sermonDocument.get();
  let message = 'Sermon saved to My Study.';
  try {
    const saved = newStudyDocument('sermon', {
      ...titleAndBody(sermon),
      tags: [],
      savedSermon: buildSermonData(),
    });
    if (!saved) throw new Error('not saved');
  } catch (error) {
    message = `Could not save the sermon: ${messageOf(error)}`;
  }
  await showAlert('Sermon Creator', message);
}

/** Before another sermon takes the place of this one. False when the user would rather keep it. */
export async function keepSermonInProgress(): Promise<boolean> {
  try {
    saveSermon();
    return true;
  } catch (error) {
    logFailure('save the sermon in progress', error);
    const question =
      'The sermon in progress could not be saved to My Study. Replace it all the same?';
    return askToConfirm('Sermon Creator', question);
  }
}

/**
 * Reads the document anew: the sermon in progress may just have been saved in it. Of one that was
 * saved to stay as it is, a copy is written on.
 */
export function openSermon(id: string): void {
  const item = getMyStudyItem(id);
  const data = item?.sermonData ?? item?.savedSermon;
  if (!isPlainObject(data)) return;
  loadSermon(withPoints(readSermon(data)), data.docFormat);
  if (item?.sermonData) setOpenDocument(id, data, sermonDocument.get().sermon);
  else closeOpenDocument();
}

function withPoints(sermon: SermonDraft): SermonDraft {
  return sermon.mainPoints.length > 0 ? sermon : readSermon({ ...sermon, mainPoints: null });
}

export function startBlankSermon(): void {
  loadSermon();
  closeOpenDocument();
}
