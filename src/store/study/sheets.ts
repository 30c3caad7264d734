import { emit, on } from '@contract/events';
import type { SheetItem, StudySheet } from '@contract/studySheet';
import { newRecordId } from '@/utils/ids';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { createIdLists } from '../idLists';
import { kvStore } from '../kvStore';
import { webAddress } from './webAddress';

const PREFIX = 'qm_study_sheet:';
const INDEX_KEY = 'qm_study_sheets';
const LAST_KEY = 'qm_sheets_last';

const ids = createIdLists(PREFIX, INDEX_KEY, 'qm_sheets_local_ids', (id) => getSheet(id) !== null);
let isSyncInstalled = false;

/** The sheet that was changed last comes first. */
export function listSheets(): StudySheet[] {
  const sheets = ids.read().flatMap((id) => getSheet(id) ?? []);
  return sheets.sort((a, b) => (b.updated ?? '').localeCompare(a.updated ?? ''));
}

export function getSheet(id: string): StudySheet | null {
  return toSheet(kvStore.getJSON(PREFIX + id, null));
}

export function saveSheet(value: Partial<StudySheet>): StudySheet | null {
  const sheet = toSheet(value);
  return sheet && write(sheet.id, () => sheet);
}

/**
 * Applies a change to the sheet as it is stored at this moment, whatever another window has done to
 * it. A change that gives nothing does not apply, and nothing is saved.
 */
export function changeSheet(
  id: string,
  change: (sheet: StudySheet) => Partial<StudySheet> | null,
): StudySheet | null {
  return write(id, () => {
    const sheet = getSheet(id);
    const fields = sheet && change(sheet);
    return fields && { ...sheet, ...fields };
  });
}

export function createSheet(title = ''): StudySheet {
  return saveSheet({
    id: newRecordId('sh_'),
    title: title.trim() || 'Untitled sheet',
  }) as StudySheet;
}

export function renameSheet(id: string, title: string): StudySheet | null {
  return changeSheet(id, (sheet) => ({ title: title.trim() || sheet.title }));
}

export function deleteSheet(id: string): void {
  if (lastSheetId() === id) setLastSheetId(null);
  kvStore.updateItems(() => [
    [PREFIX + id, null],
    ...listed(ids.read().filter((kept) => kept !== id)),
  ]);
  emit('qm-sheets-changed');
}

/** The sheet that the user added to last, on this device. */
export function lastSheetId(): string | null {
  const id = ignoreErrors(() => JSON.parse(localStorage.getItem(LAST_KEY) ?? 'null'));
  return id && getSheet(id) ? id : null;
}

export function setLastSheetId(id: string | null): void {
  ignoreErrors(() => localStorage.setItem(LAST_KEY, JSON.stringify(id || null)));
}

/** Calls the listener after every change, until the returned function is called. */
export function subscribeSheets(listener: () => void): () => void {
  return on('qm-sheets-changed', () => listener());
}

/** Follows the account's sync and the other windows from now on; called at page start. */
export function installSheetsSync(): void {
  if (isSyncInstalled) return;
  isSyncInstalled = true;
  on('qm-local-data-cleared', () => emit('qm-sheets-changed'));
  on('qm-kv-changed', ({ keys }) => keys.some(isOwnKey) && emit('qm-sheets-changed'));
  on('qm-kv-pulled', ({ keys }) => {
    if (!keys.some(isOwnKey)) return;
    const pulled = keys
      .filter((key) => key.startsWith(PREFIX))
      .map((key) => key.slice(PREFIX.length));
    kvStore.updateItems(() => listed([...ids.read(), ...pulled].filter(getSheet)));
    emit('qm-sheets-changed');
  });
}

/** The sheet and the list that names it reach the disk in one step. */
function write(id: string, make: () => StudySheet | null): StudySheet | null {
  let isChanged = false;
  kvStore.updateItems(() => {
    const sheet = make();
    isChanged = sheet !== null;
    if (!sheet) return [];
    const updated = new Date().toISOString();
    const items = sheet.items.map(withWebAddresses);
    const text = JSON.stringify({ ...sheet, items, created: sheet.created ?? updated, updated });
    return [[PREFIX + id, text], ...listed([...ids.read(), id])];
  });
  if (isChanged) emit('qm-sheets-changed');
  return getSheet(id);
}

/** Writes this device's list, and gives what the account's list needs. */
function listed(sheetIds: string[]) {
  const once = [...new Set(sheetIds)];
  ids.writeLocal(once);
  return ids.syncedChange(once);
}

function isOwnKey(key: string): boolean {
  return key === INDEX_KEY || key.startsWith(PREFIX);
}

function toSheet(value: Partial<StudySheet> | null): StudySheet | null {
  if (!value?.id) return null;
  return {
    ...value,
    id: value.id,
    title: value.title ?? '',
    items: Array.isArray(value.items) ? value.items : [],
    edges: Array.isArray(value.edges) ? value.edges : [],
    layout: value.layout ?? {},
    created: value.created ?? null,
    updated: value.updated ?? null,
  };
}

function withWebAddresses(item: SheetItem): SheetItem {
  if (item.kind !== 'web') return item;
  return { ...item, url: webAddress(item.url), image: webAddress(item.image) };
}
