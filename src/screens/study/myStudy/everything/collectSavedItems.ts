import type { SavedItem } from '@contract/savedItem';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { loadNoteTexts } from '@/store/notes/noteTexts';
import { failedTo, reportRendererError } from '@/utils/errorReports';
import { runGeneratorSliced, type Steps, yieldToEventLoop } from '@/utils/slices';
import { type Collector, libraryCollectors, noteFileItems, quickCollectors } from './collectors';
import { searchText } from './findItems';
import { isKind } from './kinds';

type Report = (items: SavedItem[]) => void;

const FIRST_ROWS_MS = 50;

/**
 * All that the user has saved. The list is reported as it grows: first what the stores hold, then
 * what needs the library's catalogue, and the note files last.
 */
export async function collectSavedItems(onPartial: Report = () => {}): Promise<SavedItem[]> {
  const items: SavedItem[] = [];
  const report = () => onPartial([...items]);
  const add = (collectors: Record<string, Collector>) =>
    runGeneratorSliced(collect(collectors, items)).then(report);
  // The work of years takes a second to read, and the first rows need not wait for the last.
  const early = setTimeout(report, FIRST_ROWS_MS);
  await add(quickCollectors);
  clearTimeout(early);
  await loadLibraryCatalog();
  await add(libraryCollectors);
  const notes = await loadNoteTexts({ pause: yieldToEventLoop }).catch(
    failedTo('read the notes', []),
  );
  await add({ files: () => noteFileItems(notes) });
  return items;
}

/** A store that can't be read must not hide the others. */
export function* collect(
  collectors: Record<string, Collector>,
  items: SavedItem[] = [],
): Steps<SavedItem[]> {
  for (const [name, read] of Object.entries(collectors)) {
    try {
      for (const item of read()) {
        if (item && isKind(item.module)) {
          items.push(item);
          // Worked out here, a little at a time, and not at the first letter of a search.
          searchText(item);
        }
        yield;
      }
    } catch (error) {
      reportRendererError(`saved-items-${name}`, error);
    }
    yield;
  }
  return items;
}
