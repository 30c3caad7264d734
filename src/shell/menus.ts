/** The shell's menus, gathered from the screens' entries. */
import type { ModuleKey } from '@contract/navigation';
import type { ReactElement } from 'react';
import { SIDEBAR_TITLES, type SidebarPlacement } from '@/kit/screenEntry';
import { canOpenModule, type ModuleEntry, moduleRegistry } from './moduleRegistry';

/**
 * A lower order comes first; entries with equal orders keep the sequence of the registry.
 */
export interface MenuItem {
  key: ModuleKey;
  label: string;
  icon: ReactElement;
  order: number;
}

export interface SidebarSection {
  title: string;
  modules: (MenuItem & SidebarPlacement)[];
}

/**
 * Worked out once, as the module loads, and from the whole registry: screens that cannot be opened
 * are still in it, and so are sections without entries. openableSections sorts both out at each
 * call.
 */
export const SIDEBAR_SECTIONS: readonly SidebarSection[] = SIDEBAR_TITLES.map((title) => ({
  title,
  modules: itemsOf('sidebar').filter(({ section }) => section === title),
}));

export const BOTTOM_BAR_TABS: readonly MenuItem[] = itemsOf('bottomBar');

export const HEADER_BUTTONS: readonly MenuItem[] = itemsOf('headerButton');

/** The sidebar's sections with the screens that can be opened; empty sections are left out. */
export function openableSections({ isPhone = false, hasPeople = false } = {}): SidebarSection[] {
  return SIDEBAR_SECTIONS.map(({ title, modules }) => ({
    title,
    modules: modules.filter(
      ({ key, hiddenOnPhone }) =>
        canOpenModule(key) && !(isPhone && hiddenOnPhone) && (key !== 'PEOPLE' || hasPeople),
    ),
  })).filter(({ modules }) => modules.length > 0);
}

/**
 * Entries without a placement in this menu fall out. The others take the placement's fields along,
 * among them the order by which they are sorted and, for the sidebar, the section by which
 * SIDEBAR_SECTIONS divides them.
 */
function itemsOf<Menu extends 'sidebar' | 'bottomBar' | 'headerButton'>(menu: Menu) {
  return Object.values(moduleRegistry)
    .flatMap((entry) => {
      const { key, label, icon } = entry;
      const placement: ModuleEntry[Menu] = entry[menu];
      return placement ? [{ key, label, icon, ...placement }] : [];
    })
    .sort((one, other) => one.order - other.order);
}
