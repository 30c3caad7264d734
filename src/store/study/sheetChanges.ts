import {
  type NewSheetItem,
  SHEET_LINK_TYPES,
  type SheetItem,
  type SheetLink,
  type StudySheet,
} from '@contract/studySheet';
import { moveItem } from '@core/moveItem';
import { oneAtATime } from '@core/oneAtATime';
import { newRecordId } from '@/utils/ids';
import { sanitizeDocumentHtml } from '@/utils/sanitizeHtml';
import { withEdit } from '../edits';
import { isSameLink } from './sheetLinks';
import {
  changeSheet,
  changeSheetLater,
  SHEET_PREFIX,
  type SheetChange,
  type SheetOrId,
  setLastSheetId,
} from './sheets';
import { webAddress } from './webAddress';

/** The sheet after a change; null when there is no such sheet. */
type Changed = StudySheet | null;

interface AddedItem {
  sheet: Changed;
  /** The new item, or the one that was there already. */
  item: SheetItem | null;
  duplicate: boolean;
}

const MAP_HEIGHT = 20_000;

/** The last place of a card that is dropped twice must be the one that stays. */
const enqueueDrop = oneAtATime();

export function addSheetItem(
  sheet: SheetOrId,
  given: NewSheetItem,
  afterItemId?: string,
): AddedItem {
  const clean = withSafeFields(given);
  const added = { ...clean, id: newRecordId('si_'), addedAt: new Date().toISOString() };
  const identity = identityOf(clean);
  let itemId = added.id;
  const changed = changeSheet(sheet, ({ items }) => {
    const same = identity && items.find((item) => identityOf(item) === identity);
    itemId = (same || added).id;
    if (same) return null;
    const index = items.findIndex(({ id }) => id === afterItemId) + 1 || items.length;
    return { items: items.toSpliced(index, 0, added) };
  });
  if (changed) setLastSheetId(changed.id);
  const item = changed?.items.find(({ id }) => id === itemId) ?? null;
  return { sheet: changed, item, duplicate: itemId !== added.id };
}

/**
 * `known` is the text that this one was made from. An item that was removed meanwhile comes back, and
 * so does its sheet: `seen` is the sheet as it was last shown with the item.
 */
export function writeSheetText(
  seen: StudySheet,
  itemId: string,
  html: string,
  known: string,
): Changed {
  bringBackSheetItem(seen, itemId);
  const edit = { typed: { html }, read: { html: known } };
  const write = patching(itemId, (item) =>
    item.kind === 'text' ? withEdit(SHEET_PREFIX, item, edit) : null,
  );
  return changeSheet(seen, write);
}

/** The page goes on meanwhile. */
export function updateSheetItemLater(
  sheetId: string,
  itemId: string,
  patch: Partial<NewSheetItem>,
): Promise<void> {
  return changeSheetLater(
    sheetId,
    patching(itemId, () => patch),
  );
}

/** The user has looked at a paragraph that was moved to a new version of its book. */
export function clearSheetItemCheck(sheet: SheetOrId, itemId: string): Changed {
  const unchecked = patching(itemId, (item) =>
    item.kind === 'para' && item.mig?.check ? { mig: { ...item.mig, check: false } } : null,
  );
  return changeSheet(sheet, unchecked);
}

/** Its links and its position on the map go with it. */
export function removeSheetItem(sheet: SheetOrId, itemId: string): Changed {
  return changeSheet(sheet, ({ items, edges, layout: { [itemId]: _removed, ...layout } }) => {
    if (!items.some(({ id }) => id === itemId)) return null;
    return {
      items: items.filter(({ id }) => id !== itemId),
      edges: edges.filter(({ from, to }) => from !== itemId && to !== itemId),
      layout,
    };
  });
}

/** Puts a removed item back with its links and its place, as they were on the sheet `before`. */
export function bringBackSheetItem(before: StudySheet, itemId: string): Changed {
  return changeSheet(before, bringingBack(before, itemId));
}

/** For a screen that goes on showing the item. */
export function withSheetItem(sheet: StudySheet, before: StudySheet, itemId: string): StudySheet {
  const changes = bringingBack(before, itemId)(sheet);
  return changes ? { ...sheet, ...changes } : sheet;
}

function bringingBack(before: StudySheet, itemId: string): SheetChange {
  const place = before.items.findIndex(({ id }) => id === itemId);
  const item = before.items[place];
  const position = before.layout[itemId];
  return ({ items, edges, layout }) => {
    if (!item || items.some(({ id }) => id === itemId)) return null;
    const ids = items.map(({ id }) => id);
    const above = before.items.slice(0, place).findLast(({ id }) => ids.includes(id));
    const isBack = ({ from, to }: SheetLink) =>
      (from === itemId && ids.includes(to)) || (to === itemId && ids.includes(from));
    return {
      items: items.toSpliced(above ? ids.indexOf(above.id) + 1 : 0, 0, item),
      edges: [...edges, ...before.edges.filter(isBack)],
      layout: position ? { ...layout, [itemId]: position } : layout,
    };
  };
}

export function moveSheetItem(sheet: SheetOrId, itemId: string, toIndex: number): Changed {
  return changeSheet(sheet, ({ items }) => {
    const from = items.findIndex(({ id }) => id === itemId);
    const to = within(toIndex, items.length - 1);
    return from >= 0 && to !== from ? { items: moveItem(items, from, to) } : null;
  });
}

export function addSheetLink(
  sheet: SheetOrId,
  from: string,
  type: SheetLink['type'],
  to: string,
): Changed {
  const link = { id: newRecordId('se_'), from, to, type };
  return changeSheet(sheet, ({ items, edges }) => {
    const joinsTwo = items.filter(({ id }) => id === from || id === to).length === 2;
    const isNew = !edges.some((other) => isSameLink(link, other));
    return joinsTwo && isNew && SHEET_LINK_TYPES.includes(type)
      ? { edges: [...edges, link] }
      : null;
  });
}

export function removeSheetLink(sheet: SheetOrId, linkId: string): Changed {
  return changeSheet(sheet, ({ edges }) => {
    const kept = edges.filter(({ id }) => id !== linkId);
    return kept.length < edges.length ? { edges: kept } : null;
  });
}

export function setSheetItemPosition(
  sheet: SheetOrId,
  itemId: string,
  x: number,
  y: number,
): Changed {
  return changeSheet(sheet, placing(itemId, x, y));
}

/** As setSheetItemPosition, while the page goes on. */
export function dropSheetItem(sheet: SheetOrId, itemId: string, x: number, y: number) {
  return enqueueDrop(() => changeSheetLater(sheet, placing(itemId, x, y)));
}

function placing(itemId: string, x: number, y: number): SheetChange {
  const position = {
    x: within(Math.round(x * 10) / 10, 100),
    y: within(Math.round(y), MAP_HEIGHT),
  };
  return ({ items, layout }) =>
    items.some(({ id }) => id === itemId) ? { layout: { ...layout, [itemId]: position } } : null;
}

function patching(
  itemId: string,
  patchFor: (item: SheetItem) => Partial<NewSheetItem> | null,
): SheetChange {
  return ({ items }) => {
    const index = items.findIndex(({ id }) => id === itemId);
    const item = items[index];
    const patch = item && patchFor(item);
    if (!patch) return null;
    const changed = { ...item, ...patch, id: itemId, updatedAt: new Date().toISOString() };
    return { items: items.with(index, withSafeFields(changed as SheetItem)) };
  };
}

/** Text and addresses may come from any page of the web. */
function withSafeFields<Item extends NewSheetItem>(item: Item): Item {
  if (item.kind === 'text') return { ...item, html: sanitizeDocumentHtml(item.html) };
  if (item.kind !== 'web') return item;
  return { ...item, url: webAddress(item.url), image: webAddress(item.image) };
}

/** Two items with one identity count as the same; one without is never a duplicate. */
function identityOf(item: NewSheetItem): string | null {
  const of = (...fields: unknown[]) => [item.kind, ...fields].join('\0');
  switch (item.kind) {
    case 'verse':
      return of(item.ref, item.translation);
    case 'para': {
      // In a book without paragraph numbers, all its paragraphs would count as one.
      const unnumbered = (item.pn ?? item.hp) === undefined ? [item.sectionIdx, item.paraIdx] : [];
      return of(item.bookId, item.pn, item.hp, item.quote, ...unnumbered);
    }
    case 'person':
      return of(item.personId);
    case 'note':
      return item.sourceId ? of(item.sourceId) : null;
    case 'web':
      return item.url ? of(item.url, item.quote) : null;
    default:
      return null;
  }
}

function within(value: number, most: number): number {
  return Math.min(Math.max(value || 0, 0), most);
}
