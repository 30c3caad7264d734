import type { ScreenTarget, VerseNavData } from '@contract/navigation';
import { findBook } from '@core/bible/books';
import { activeTab, changeTab, type Panel } from '../list/panels';

const GREEK = 'ORIGINAL LANGUAGES';
const HEBREW = 'HEBREW OT';

export function readerOf(book: string): string {
  return findBook(book)?.testament === 'NT' ? GREEK : HEBREW;
}

/** A tab becomes another screen, unless that stands in front somewhere already. */
export function turnInto(panels: Panel[], tabId: string, { module, data }: ScreenTarget): Panel[] {
  if (panels.some((panel) => activeTab(panel)?.moduleKey === module)) return panels;
  return changeTab(panels, tabId, (tab) => ({ ...tab, moduleKey: module, initialNavData: data }));
}

/** The Greek or Hebrew reader in the second panel follows the Bible into the other testament. */
export function followTestament(
  panels: Panel[],
  { book, chapter, verse }: Pick<VerseNavData, 'book' | 'chapter' | 'verse'>,
): Panel[] {
  const moduleKey = readerOf(book);
  const tab = panels[1] && activeTab(panels[1]);
  if (tab?.moduleKey !== (moduleKey === GREEK ? HEBREW : GREEK)) return panels;
  const initialNavData = { book, chapter, verse: verse || 1 };
  return changeTab(panels, tab.id, () => ({ ...tab, moduleKey, initialNavData }));
}
