import { useSyncExternalStore } from 'react';
import { joinedEntries, writeRecords } from '@/store/conflicts';
import { isNewSermon } from '@/store/sermonMerge';
import { storedValue } from '@/store/storedValue';
import { getMyStudyItem, type MyStudyItem } from '@/store/study/myStudy';
import { createAutosave } from '@/utils/autosave';
import { createObservable } from '@/utils/observable';
import { parseJSON } from '@/utils/parseJSON';
import { DEFAULT_FORMAT, type DocFormat, mergeFormat } from './docFormat';
import { documentOf, keepOpenDocument } from './openDocument';
import { BLANK_SERMON, readSermon, type SermonDraft } from './sermon';

const storedSermon = storedValue('qm_sermon_draft', {
  fallback: BLANK_SERMON,
  normalize: readSermon,
});

interface SermonDocument {
  sermon: SermonDraft;
  docFormat: DocFormat;
  /** The approach that the Sermon Creator is to apply. */
  pendingWorkflow: string | null;
  /** Counts the sermons that took each other's place: the editor shows each from its top. */
  opened: number;
  /** The sermon as another window or device has written it, which also saves it in My Study. */
  arrived: SermonDraft | null;
  /** The sermon that stood here until another window or device opened another one. */
  replaced: SermonDraft | null;
}

/** The sermon as it was last read or written. */
let stored = storedSermon.get();

/** The one sermon that is being written, for the Sermon Creator and the panel that shows its pages. */
export const sermonDocument = createObservable<SermonDocument>({
  sermon: stored,
  docFormat: mergeFormat(DEFAULT_FORMAT, savedFormat()),
  pendingWorkflow: null,
  opened: 0,
  arrived: null,
  replaced: null,
});

export function useSermonDocument(): SermonDocument {
  return useSyncExternalStore(sermonDocument.subscribe, sermonDocument.get);
}

const autosave = createAutosave({ id: 'sermon', save });

// Another window or device wrote. What is typed here and not yet written joins it at the next save.
storedSermon.subscribe(() => {
  if (sermonDocument.get().sermon !== stored) return;
  stored = storedSermon.get();
  takeIn(stored);
});

function takeIn(arrived: SermonDraft): void {
  const { sermon, docFormat, opened } = sermonDocument.get();
  const inItsPlace = isOther(arrived, sermon) && {
    docFormat: mergeFormat(docFormat, savedFormat()),
    replaced: sermon,
    // The editor begins anew, or the next words would be typed into the other sermon.
    opened: opened + 1,
  };
  sermonDocument.set({ sermon: arrived, arrived, ...inItsPlace });
}

/** Whether it has taken the other's place. A title alone may just have been changed. */
function isOther(sermon: SermonDraft, before: SermonDraft): boolean {
  return isNewSermon({ ...sermon }, { ...before, sermonTitle: '' });
}

/** Where a sermon was written that goes on in My Study. */
const LOSERS = { mine: 'this window', theirs: 'another window or device' };

function save(sermon: SermonDraft): void {
  let before = stored;
  let beside: [key: string, text: string | null][] = [];
  const saved = storedSermon.update((current) => {
    before = current;
    beside = [];
    if (current === stored) return sermon;
    const [mine = '', theirs = '', base = ''] = [sermon, current, stored].map((it) =>
      JSON.stringify(it),
    );
    beside = joinedEntries(storedSermon.key, { mine, theirs, base }, LOSERS);
    const [, joined = null] = beside.pop() ?? [];
    return readSermon(parseJSON(joined));
  });
  writeRecords(() => beside);
  // Another sermon that was opened elsewhere meanwhile has a document of its own.
  if (isOther(before, stored) && !isOther(saved, stored)) before = stored;
  const fromElsewhere = keepOpenDocument(before, saved);
  if (fromElsewhere) takeFormatOf(fromElsewhere);
  stored = saved;
  if (sermonDocument.get().sermon !== sermon) return;
  if (isOther(saved, sermon)) takeIn(saved);
  else sermonDocument.set({ sermon: saved });
}

/** The format is stored with the sermon's document alone. */
function savedFormat(): unknown {
  const open = documentOf(stored);
  return formatIn(open && getMyStudyItem(open.id));
}

function formatIn(item: MyStudyItem | null): unknown {
  return (item?.sermonData as { docFormat?: unknown } | undefined)?.docFormat;
}

/** For a sermon that came without its document's format; one that was chosen here stays. */
export function takeFormatOf(item: MyStudyItem): void {
  const { docFormat } = sermonDocument.get();
  if (JSON.stringify(docFormat) === JSON.stringify(DEFAULT_FORMAT)) updateDocFormat(formatIn(item));
}

export function changeSermon(
  changes: Partial<SermonDraft> | ((sermon: SermonDraft) => Partial<SermonDraft>),
): void {
  const { sermon } = sermonDocument.get();
  const isFirst = JSON.stringify(sermon) === JSON.stringify(BLANK_SERMON);
  const changed = {
    ...sermon,
    ...(isFirst && { startedAt: Date.now() }),
    ...(typeof changes === 'function' ? changes(sermon) : changes),
  };
  sermonDocument.set({ sermon: changed });
  autosave.schedule(changed);
}

/** Writes what still waits for its delay. */
export function flushSermon(): void {
  autosave.flush();
}

/** Replaces the whole sermon: by a blank one, when none is given. */
export function loadSermon(sermon = BLANK_SERMON, docFormat?: unknown): void {
  changeSermon(sermon);
  updateDocFormat(docFormat);
  sermonDocument.set({ opened: sermonDocument.get().opened + 1, replaced: null });
  flushSermon();
}

export function addMainPoint(): void {
  changeSermon(({ mainPoints, mainPointDetails }) => ({
    mainPoints: [...mainPoints, ''],
    mainPointDetails: [...mainPointDetails, ''],
  }));
}

export function removeMainPoint(place: number): void {
  changeSermon(({ mainPoints, mainPointDetails }) => ({
    mainPoints: mainPoints.toSpliced(place, 1),
    mainPointDetails: mainPointDetails.toSpliced(place, 1),
  }));
}

export function updateMainPoint(place: number, point: string): void {
  changeSermon(({ mainPoints }) => ({ mainPoints: mainPoints.toSpliced(place, 1, point) }));
}

export function updateMainPointDetail(place: number, detail: string): void {
  changeSermon(({ mainPointDetails }) => ({
    mainPointDetails: mainPointDetails.toSpliced(place, 1, detail),
  }));
}

export function updateDocFormat(changes: unknown): void {
  const { docFormat } = sermonDocument.get();
  sermonDocument.set({ docFormat: mergeFormat(docFormat, changes), arrived: null });
}

export function setPendingWorkflow(pendingWorkflow: string | null): void {
  sermonDocument.set({ pendingWorkflow });
}
