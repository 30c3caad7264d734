import { dateKey } from '@core/calendar';
import { isPlainObject } from '@core/isPlainObject';
import { askToConfirm } from '@/kit/askToConfirm';
import { showAlert } from '@/kit/showAlert';
import { askIfAnother } from '@/shared/documents/askIfAnother';
import {
  latestStudyDocuments,
  newStudyDocument,
  storeStudyDocument,
} from '@/shared/documents/studyDocuments';
import { workIsSaved } from '@/shared/documents/unsavedWork';
import { moveVersions } from '@/shared/documents/versions';
import {
  leaveOldWork,
  onlyRetitled,
  putBackEmptied,
  workBefore,
} from '@/shared/documents/writtenOver/leaveOldWork';
import { kvStore } from '@/store/kvStore';
import { sermonPlan, withSermon } from '@/store/sermonPlan';
import {
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  removeMyStudyItem,
} from '@/store/study/myStudy';
import { logFailure, messageOf } from '@/utils/errorReports';
import { approachOf } from '../approaches/ownApproaches';
import type { DocFormat } from './docFormat';
import {
  closeOpenDocument,
  documentOf,
  documentWithin,
  fingerprint,
  type OpenDocument,
  openDocument,
  setOpenDocument,
} from './openDocument';
import { BLANK_SERMON, readSermon, type SermonDraft } from './sermon';
import {
  changeSermon,
  flushSermon,
  loadSermon,
  sermonDocument,
  takeFormatOf,
} from './sermonDocument';
import { sermonPlainText } from './sermonPlainText';
import { forgetSteps, offerUndo } from './sermonUndo';

/** The sermon in its My Study document. */
interface SermonData extends SermonDraft {
  v: 1;
  docFormat: DocFormat | null;
}

function buildSermonData(sermon = sermonDocument.get().sermon): SermonData {
  const { docFormat } = sermonDocument.get();
  const { mainPoints, mainPointDetails, ...texts } = sermon;
  return { v: 1, ...texts, mainPoints, mainPointDetails, docFormat };
}

/** An outline that its approach has written is no work yet, and neither are a date and a type. */
export function sermonHasWork(sermon: SermonDraft): boolean {
  const { sermonTitle, textPassage, introduction, conclusion, mainPointDetails } = sermon;
  const points = ownPoints(sermon);
  return [sermonTitle, textPassage, introduction, conclusion, ...mainPointDetails, ...points].some(
    (text) => text.trim(),
  );
}

/** Apart from its title and passage */
export const hasText = (sermon: SermonDraft) =>
  sermonHasWork({ ...sermon, sermonTitle: '', textPassage: '' });

/** Without those that its approach has written. */
function ownPoints({ mainPoints, sermonType }: SermonDraft): string[] {
  const outline = approachOf(sermonType)?.structure.map(({ title }) => title);
  return mainPoints.filter((point) => !outline?.includes(point));
}

/** The sermons of My Study that can be opened again, the newest first. */
export function recentSermons(): MyStudyItem[] {
  return latestStudyDocuments('sermon', Infinity).filter(({ sermonData }) =>
    isPlainObject(sermonData),
  );
}

/**
 * Saves the sermon into its My Study document. Where that holds words from elsewhere that the sermon
 * lacks, or another sermon, it becomes a new one. Null when there is nothing worth saving;
 * throws when it fails.
 */
export function saveSermon(): MyStudyItem | null {
  flushSermon();
  const { sermon } = sermonDocument.get();
  const open = documentOf(sermon);
  const opened = open && getMyStudyItem(open.id);
  if (!sermonHasWork(sermon)) {
    if (opened && fingerprint(opened.sermonData) === open.saved) leaveWhole(opened, sermon);
    return null;
  }
  if (opened && fingerprint(buildSermonData()) === open.saved) return opened;

  const saved = (opened && returnToLast(opened)) ?? storeSermon(sermon, open, opened);
  if (!saved) throw new Error('not saved');
  setOpenDocument(saved.id, saved.sermonData, sermon);
  return saved;
}

/** The page is empty now. */
function leaveWhole(opened: MyStudyItem, sermon: SermonDraft): void {
  const now = { ...titleAndBody(sermon), sermonData: buildSermonData() };
  const { id, sermonData } = putBackEmptied(opened, now);
  setOpenDocument(id, sermonData, sermon);
}

/**
 * All that made another sermon of the last one was taken back, such as a date: the last one goes on, with
 * what was written meanwhile as earlier versions.
 */
function returnToLast(opened: MyStudyItem): MyStudyItem | undefined {
  const last = workBefore(opened);
  const sermonData = buildSermonData();
  if (!last || fingerprint(last.sermonData) !== fingerprint(sermonData)) return undefined;
  updateDocument(opened, sermonData);
  moveVersions(MY_STUDY_PREFIX + opened.id, MY_STUDY_PREFIX + last.id);
  removeMyStudyItem(opened.id);
  return last;
}

function storeSermon(
  sermon: SermonDraft,
  open: OpenDocument | null,
  opened: MyStudyItem | null,
): MyStudyItem | null {
  const isUnchanged = opened && fingerprint(opened.sermonData) === open?.saved;
  const now = { ...titleAndBody(sermon), sermonData: buildSermonData() };
  if (isUnchanged && leaveOldWork(opened, now))
    return createDocument(sermon, { writtenOver: opened.id });
  const earlier = isUnchanged ? opened : documentWithin(sermon);
  // A deleted sermon that is written on comes back under its id. "Undo" then makes no second one.
  if (!earlier) return createDocument(sermon, open && !opened ? { id: open.id } : {});
  if (!open) takeFormatOf(earlier);
  return updateDocument(earlier, buildSermonData());
}

function createDocument(sermon: SermonDraft, more: { id?: string; writtenOver?: string }) {
  const sermonData = buildSermonData();
  return newStudyDocument('sermon', { ...titleAndBody(sermon), tags: [], sermonData, ...more });
}

/** The user has deleted its document, and changed nothing in it since. */
export function isSermonDeleted(): boolean {
  const open = documentOf(sermonDocument.get().sermon);
  return open !== null && !getMyStudyItem(open.id) && open.saved === fingerprint(buildSermonData());
}

/** What the user has deleted stays deleted. */
export function saveUnlessDeleted(): void {
  flushSermon();
  if (!isSermonDeleted()) saveSermon();
}

function updateDocument(earlier: MyStudyItem, sermonData: SermonData): MyStudyItem | null {
  if (fingerprint(earlier.sermonData) === fingerprint(sermonData)) return earlier;
  const { title, body } = titleAndBody(sermonData);
  return storeStudyDocument({ ...earlier, title, body, sermonData });
}

function titleAndBody(sermon: SermonDraft) {
  return {
    title: sermon.sermonTitle.trim() || 'Untitled Sermon',
    body: sermonPlainText(sermon),
  };
}

/** Words from another screen become the last point, also of the sermon that is being written. */
export function addToSermon(id: string, text: string, heading = ''): MyStudyItem | null {
  flushSermon();
  if (documentOf(sermonDocument.get().sermon)?.id === id) {
    changeSermon((sermon) => withPoint(sermon, heading, text));
    return saveSermon();
  }
  const item = getMyStudyItem(id);
  if (!item || !isPlainObject(item.sermonData)) return null;
  const sermon = readSermon(item.sermonData);
  const sermonData = { ...item.sermonData, ...sermon, ...withPoint(sermon, heading, text) };
  return storeStudyDocument({ ...item, body: sermonPlainText(sermonData), sermonData });
}

function withPoint(
  { mainPoints, mainPointDetails }: SermonDraft,
  heading: string,
  details: string,
) {
  return {
    mainPoints: [...mainPoints, heading],
    mainPointDetails: [...mainPointDetails, details],
  };
}

/** From the plan. The sermon stays the same one, also when its day is over. Null when it was not stored. */
export function changeSavedSermon(
  item: MyStudyItem,
  changes: Partial<SermonDraft>,
): MyStudyItem | null {
  const isOpen = documentOf(sermonDocument.get().sermon)?.id === item.id;
  if (isOpen) {
    changeSermon(changes);
    flushSermon();
  }
  const data = { ...(item.sermonData as SermonData), ...changes };
  const saved = updateDocument(item, isOpen ? buildSermonData() : data);
  if (isOpen && saved) setOpenDocument(saved.id, saved.sermonData, sermonDocument.get().sermon);
  return saved;
}

/** For the button, which says how it went. */
export async function saveSermonToMyStudy(): Promise<void> {
  let message = 'Sermon saved to My Study.';
  try {
    const saved = saveSermon();
    if (saved) workIsSaved(saved.id, saved.id);
    if (!saved) message = 'There is nothing in this sermon to save yet.';
    else if (!kvStore.isOnDisk()) throw new Error('the disk does not take it yet');
  } catch (error) {
    message = `Could not save the sermon: ${messageOf(error)}`;
  }
  await showAlert('Sermon Creator', message);
}

/** Whether a new title over a sermon is that of the next one. */
export const isAnotherSermon = ({ sermonTitle }: Pick<SermonDraft, 'sermonTitle'>, title: string) =>
  askIfAnother('Sermon Creator', 'sermon', sermonTitle, title);

/**
 * Where hardly more than a new title was typed over the last sermon, that may be the next one. False when the
 * user would rather go on with it.
 */
async function settleTitle(): Promise<boolean> {
  const { sermon } = sermonDocument.get();
  const open = documentOf(sermon);
  const item = open && open.openedAs !== sermon.sermonTitle && getMyStudyItem(open.id);
  const now = { ...titleAndBody(sermon), sermonData: buildSermonData() };
  const old = item && onlyRetitled(item, now);
  if (!old) return true;
  const last = readSermon(old.sermonData);
  const isAnother = await isAnotherSermon(last, sermon.sermonTitle);
  if (!isAnother) return isAnother !== null;
  const isLeft = leaveOldWork(item, now, undefined, true);
  const next = isLeft && createDocument(sermon, { writtenOver: item.id });
  if (!next) return false;
  passOnDay(sermon, item.id, next.id);
  setOpenDocument(next.id, next.sermonData, sermon);
  return true;
}

/** A day to come that has the title of the next sermon in the plan is no longer that of the last one. */
function passOnDay({ sermonTitle, sermonDate }: SermonDraft, lastId: string, nextId: string): void {
  if (sermonDate < dateKey(new Date())) return;
  sermonPlan.update((plan) => {
    const { topic, sermonId } = plan.entries[sermonDate] ?? {};
    const isPlanned = sermonId === lastId && topic?.trim() === sermonTitle.trim();
    return isPlanned ? withSermon(plan, sermonDate, nextId) : plan;
  });
}

/** Before another sermon takes the place of this one. False when the user would rather keep it. */
async function keepSermonInProgress(next?: string): Promise<boolean> {
  flushSermon();
  const isLeft = documentOf(sermonDocument.get().sermon)?.id !== next;
  if (isLeft && !(await settleTitle())) return false;
  try {
    saveUnlessDeleted();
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
  const saved = withPoints(readSermon(data));
  const sermon = item?.sermonData ? saved : { ...saved, startedAt: Date.now() };
  const isOpen = openDocument.get()?.id === id;
  loadSermon(sermon, data.docFormat);
  forgetSteps();
  if (!isOpen) closeOpenDocument();
  if (!item?.sermonData) return;
  setOpenDocument(id, data, sermon);
  if (!isOpen) openDocument.update((open) => open && { ...open, openedAs: sermon.sermonTitle });
}

function withPoints(sermon: SermonDraft): SermonDraft {
  return sermon.mainPoints.length > 0 ? sermon : readSermon({ ...sermon, mainPoints: null });
}

/**
 * Begins another sermon, and leaves the one in progress in My Study. False when that failed, and the
 * user would rather go on with it.
 */
export async function startNewSermon(next = BLANK_SERMON): Promise<boolean> {
  if (!(await keepSermonInProgress())) return false;
  const { sermon } = sermonDocument.get();
  const open = documentOf(sermon);
  const isKept = open?.saved === fingerprint(buildSermonData());
  const isDeleted = isSermonDeleted();
  const { title } = titleAndBody(sermon);
  loadSermon({ ...next, startedAt: next.startedAt ?? Date.now() });
  closeOpenDocument();
  forgetSteps();
  if (open && isKept) {
    const message = `“${title}” ${isDeleted ? 'stays deleted' : 'is kept in My Study'}`;
    const bringBack = () => (isDeleted ? startNewSermon(sermon) : reopenSermon(open.id));
    offerUndo(bringBack, message, { whileUntouched: true });
  }
  return true;
}

/** Another window or device has put its own sermon in the place of this one. */
export function offerToBringBack(replaced: SermonDraft): void {
  sermonDocument.set({ replaced: null });
  forgetSteps();
  if (!sermonHasWork(replaced)) return;
  const { title } = titleAndBody(replaced);
  const message = `“${title}” was replaced by a sermon from another window or device`;
  offerUndo(() => startNewSermon(replaced), message, { opensSermon: true });
}

/** In the place of the one in progress, which stays in My Study. False as for a new one. */
export async function reopenSermon(id: string): Promise<boolean> {
  if (!(await keepSermonInProgress(id))) return false;
  openSermon(id);
  return true;
}
