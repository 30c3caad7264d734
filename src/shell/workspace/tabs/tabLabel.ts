/*
 * Derives the text of a tab from its module's registry entry, its own title and, for modules that
 * name places, the other open tabs.
 */
import { findEntry } from '../../moduleRegistry';
import { useWorkspace } from '../context';
import { allTabs, type Panel, type Tab } from '../list/panels';

export const useTabLabel = (tab: Tab): string =>
  useWorkspace(({ panels }) => tabLabel(tab, panels));

export function tabLabel(tab: Tab, panels: Panel[]): string {
  const { moduleKey, initialNavData, title, place } = tab;
  const { label = '', placeName, tabSubtitle } = findEntry(moduleKey) ?? {};
  if (placeName) {
    // Counts across every panel: a place is named only while another tab of this module is open.
    const isAlone = allTabs(panels).every(
      ({ id, moduleKey: key }) => id === tab.id || key !== moduleKey,
    );
    return (!isAlone && placeName(place)) || label;
  }
  if (title) return title;
  const subtitle = tabSubtitle?.(initialNavData ?? {});
  return subtitle ? `${label}: ${subtitle}` : label;
}
