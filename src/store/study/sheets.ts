import type { SheetItem, StudySheet } from '@contract/studySheet';
import { isPlainObject } from '@core/isPlainObject';
import { freeName } from '@core/text/freeName';
import { tryTo } from '@/utils/errorReports';
import { newRecordId } from '@/utils/ids';
import { parseJSON } from '@/utils/parseJSON';
import { withEdit } from '../edits';
import { recordsWith, withFields } from '../fields';
import { createSyncedCollection } from '../syncedCollection';

/** A sheet that is given whole, as a screen shows it, comes back if it was deleted elsewhere. */
export type SheetOrId = StudySheet | string;

/** Gives the fields that change, or null when the change does not apply. */
export type SheetChange = (sheet: StudySheet) => Partial<StudySheet> | null;

const LAST_KEY = 'qm_sheets_last';

/** What the screens draw of an item of each kind. */
const ITEM_FIELDS: { [Kind in SheetItem['kind']]: Partial<SheetItem & { kind: Kind }> } = {
  verse: { ref: '', book: '', text: '' },
  para: { bookTitle: '', author: '', sectionTitle: '', text: '' },
  person: { personId: '', name: '', summary: '' },
  note: { title: '', snapshot: '' },
  text: { html: '' },
  web: { url: '', title: '', site: '', authors: [], published: '', description: '', image: '' },
};

const sheets = createSyncedCollection<StudySheet>('qm_study_sheet:', {
  removesKeys: true,
  normalize: withAllFields,
});

let lastListed: StudySheet[] = [];

/** A sheet is the same object until it changes. */
export const { get: getSheet, subscribe: subscribeSheets, prefix: SHEET_PREFIX } = sheets;

/** The sheet that was changed last comes first. The same list until one of them changes. */
export function listSheets(): StudySheet[] {
  const listed = sheets.list().sort((a, b) => (b.updated ?? '').localeCompare(a.updated ?? ''));
  const isSame =
    listed.length === lastListed.length && listed.every((sheet, i) => sheet === lastListed[i]);
  if (!isSame) lastListed = listed;
  return lastListed;
}

export function saveSheet(sheet: StudySheet): StudySheet | null {
  return write(sheet.id, () => sheet);
}

/**
 * Applies a change to the sheet as it is stored at this moment, whatever another window has done to
 * it. A change that gives nothing does not apply, and nothing is saved.
 */
export function changeSheet(sheet: SheetOrId, change: SheetChange): StudySheet | null {
  return write(idOfSheet(sheet), () => changed(sheet, change));
}

/** As changeSheet, while the page goes on: a sheet with pictures takes long to write. */
export function changeSheetLater(sheet: SheetOrId, change: SheetChange): Promise<void> {
  return sheets.updateLater(() => toUpdate(changed(sheet, change)));
}

function idOfSheet(sheet: SheetOrId): string {
  return typeof sheet === 'string' ? sheet : sheet.id;
}

function changed(given: SheetOrId, change: SheetChange): StudySheet | null {
  const sheet = getSheet(idOfSheet(given)) ?? (typeof given === 'string' ? null : given);
  const fields = sheet && change(sheet);
  return fields && { ...sheet, ...fields };
}

/** For a title that the program gives. */
export function freeSheetTitle(title: string): string {
  return freeName(
    title,
    listSheets().map((sheet) => sheet.title),
  );
}

export function createSheet(title = ''): StudySheet {
  const id = newRecordId('sh_');
  const sheet = withAllFields({ id, title: title.trim() || freeSheetTitle('Untitled sheet') });
  return saveSheet(sheet) as StudySheet;
}

/** `known` is the title that this one was made from. */
export function renameSheet(sheet: SheetOrId, title: string, known: string): StudySheet | null {
  const edit = { typed: { title: title.trim() }, read: { title: known } };
  return changeSheet(sheet, (sheet) =>
    edit.typed.title && edit.typed.title !== known ? withEdit(SHEET_PREFIX, sheet, edit) : null,
  );
}

export function deleteSheet(id: string): void {
  sheets.remove(id);
}

/** The sheet that the user added to last, on this device. */
export function lastSheetId(): string | null {
  const id = parseJSON(tryTo('read the last sheet', () => localStorage.getItem(LAST_KEY)));
  return typeof id === 'string' && getSheet(id) ? id : null;
}

export function setLastSheetId(id: string | null): void {
  tryTo('keep the last sheet', () => localStorage.setItem(LAST_KEY, JSON.stringify(id || null)));
}

function write(id: string, make: () => StudySheet | null): StudySheet | null {
  sheets.update(() => toUpdate(make()));
  return getSheet(id);
}

function toUpdate(sheet: StudySheet | null) {
  if (!sheet) return { records: [], others: [] };
  const updated = new Date().toISOString();
  const stamped = { ...sheet, created: sheet.created ?? updated, updated };
  const record: [string, string] = [sheet.id, JSON.stringify(stamped)];
  return { records: [record], others: [] };
}

function withAllFields(stored: Partial<StudySheet> & { id: string }): StudySheet {
  const empty = { title: '', items: [], edges: [], layout: {} };
  const sheet = withFields(stored as StudySheet, empty);
  return {
    ...sheet,
    items: sheet.items
      .filter(isPlainObject)
      .map((item) =>
        withFields(item as SheetItem, ITEM_FIELDS[item.kind as SheetItem['kind']] ?? {}),
      ),
    edges: recordsWith(sheet.edges, {}),
    created: typeof sheet.created === 'string' ? sheet.created : null,
    updated: typeof sheet.updated === 'string' ? sheet.updated : null,
  };
}
