import type { ModuleKey, NavData } from '@contract/navigation';
import type { Panel, Tab } from './panels';
import type { Workspace } from './workspace';

export const TEST_KEYS: Record<string, ModuleKey> = {
  b: 'BIBLE TEXTS',
  g: 'ORIGINAL LANGUAGES',
  h: 'HEBREW OT',
  l: 'LIBRARY',
  n: 'NOTES',
  v: 'VERSE STUDY',
  w: 'WORD STUDY',
};

/**
 * For tests: panels from a picture such as "b1 *l1 | w1!". The letter names the screen, "*" the tab
 * in front (else the first) and "!" a pin. The panels are "left", "right", "p2", "p3"…
 */
export function panelsOf(picture: string, data: Record<string, NavData> = {}): Panel[] {
  return picture.split('|').map((part, index) => {
    const words = part.split(' ').filter(Boolean);
    const tabs = words.map((word): Tab => {
      const id = word.replace(/[*!]/g, '');
      const tab = {
        id,
        moduleKey: TEST_KEYS[id.charAt(0)] ?? id,
        initialNavData: data[id] ?? null,
      };
      return word.endsWith('!') ? { ...tab, pinned: true } : tab;
    });
    const active = tabs[words.findIndex((word) => word.startsWith('*'))] ?? tabs[0];
    return { id: ['left', 'right'][index] ?? `p${index}`, tabs, activeTabId: active?.id ?? null };
  });
}

/** The picture of panels; a tab made since shows as its letter and "+". */
export function pictureOf(panels: Panel[]): string {
  const letterOf = (key: string) => Object.keys(TEST_KEYS).find((it) => TEST_KEYS[it] === key);
  const word = ({ tabs, activeTabId }: Panel, { id, moduleKey }: Tab) =>
    (tabs.length > 1 && id === activeTabId ? '*' : '') +
    (id.includes('-') ? `${letterOf(moduleKey)}+` : id);
  return panels.map((panel) => panel.tabs.map((tab) => word(panel, tab)).join(' ')).join(' | ');
}

export function workspaceOf(panels: Panel[], changes: Partial<Workspace> = {}): Workspace {
  const arrangement = { layoutMode: 'auto', dividerPosition: 50, splitAxis: 'horizontal' } as const;
  return { ...arrangement, panels, docked: false, narrow: false, ...changes };
}
