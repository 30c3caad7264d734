/*
 * Translates between the workspace's panels and the layout that dockview serialises. The words
 * differ: a group of the dock is a panel of the workspace, and an entry in the dock's panels is a
 * tab. buildDock makes a layout from panels and an arrangement, while pruneDock cuts a stored one
 * down to the tabs that still exist; both get their tab entries from viewsOf. The groupPanel map
 * ties group ids to panel ids, and the functions for the active panel read it in one direction or
 * the other.
 */
import { allTabs, type Panel, type Tab } from '../list/panels';
import type { Arrangement } from '../list/workspace';
import { isRecord, recordsIn } from './records';

export const DOCK_CONTENT = 'qmPanel';
export const DOCK_TAB = 'qmTab';

interface Leaf {
  /**
   * A leaf is one group: views holds tab ids, and activeView is the one in front.
   */
  type: 'leaf';
  size?: number;
  data: { id: string; views: string[]; activeView?: string };
}

interface Branch {
  /**
   * Direction alternates with depth: the children of the root follow the grid's orientation, and
   * those of a branch within it run across.
   */
  type: 'branch';
  size?: number;
  data: GridNode[];
}

type GridNode = Leaf | Branch;

/** What is read of dockview's serialised layout; its other fields pass through. */
export interface Dock {
  grid: { root: GridNode; width: number; height: number; orientation: string };
  panels: Record<string, object>;
  activeGroup?: string;
  /** No tab floats, and none has a window of its own. */
  floatingGroups?: never[];
  popoutGroups?: never[];
}

export interface DockLayout {
  dock: Dock;
  /** Which panel each of the dock's groups shows. */
  groupPanel: Record<string, string>;
}

/**
 * Nominal measures for a dock that is built anew; the sizes of its groups are shares of them.
 */
const WIDTH = 1000;
const HEIGHT = 800;

export function activePanelOf({ dock, groupPanel }: DockLayout): string | undefined {
  return groupPanel[dock.activeGroup ?? ''];
}

export function withActivePanel(layout: DockLayout, panelId: string | undefined): DockLayout {
  const { dock, groupPanel } = layout;
  // The map is searched backwards, from panel to group. If no group shows the panel, the same
  // layout object comes back.
  const activeGroup = Object.keys(groupPanel).find((group) => groupPanel[group] === panelId);
  return activeGroup ? { groupPanel, dock: { ...dock, activeGroup } } : layout;
}

/** The dock's entries for the tabs, merged into those it has. */
export function viewsOf(tabs: Tab[], views: Record<string, unknown> = {}): Dock['panels'] {
  // Stored fields are spread first, so the ones set here win, and a stored value that is no record
  // adds nothing. The result starts from the tabs, so entries of closed tabs fall away. The
  // renderer always keeps a tab's content in the DOM while another tab is in front.
  const viewOf = ({ id, moduleKey }: Tab) => ({
    ...(isRecord(views[id]) && views[id]),
    id,
    contentComponent: DOCK_CONTENT,
    tabComponent: DOCK_TAB,
    params: { tabId: id },
    title: moduleKey,
    renderer: 'always',
  });
  return Object.fromEntries(tabs.map((tab) => [tab.id, viewOf(tab)]));
}

/** A stored dock with only these tabs; undefined when it is no dock, or nothing is left of it. */
export function pruneDock(stored: unknown, tabs: Tab[]): Dock | undefined {
  if (!isRecord(stored) || !isRecord(stored.grid) || !isRecord(stored.panels)) return undefined;
  // The root is wrapped in a list, so it can be dropped like any other node; no node then means
  // that no tab is left.
  const [node] = prune([stored.grid.root], new Set(tabs.map((tab) => tab.id)));
  if (!node || !isSize(stored.grid.width) || !isSize(stored.grid.height)) return undefined;

  const { maximizedNode: _, ...fields } = stored.grid;
  const grid = fields as Dock['grid'];
  if (grid.orientation !== 'VERTICAL' && grid.orientation !== 'HORIZONTAL') return undefined;
  // The size of a root branch is measured across its direction, hence the width for a vertical
  // grid.
  const across = grid.orientation === 'VERTICAL' ? grid.width : grid.height;
  const groups = leavesOf(node).map((leaf) => leaf.data);
  // A tab without a place in a group gets no entry.
  const shown = tabs.filter(({ id }) => groups.some(({ views }) => views.includes(id)));
  // Dockview expects a branch at the root, so a lone group is wrapped in one. If the stored active
  // group is gone, the first remaining one takes over.
  return {
    ...stored,
    floatingGroups: [],
    popoutGroups: [],
    grid: { ...grid, root: node.type === 'leaf' ? branch(across, [node]) : node },
    panels: viewsOf(shown, stored.panels),
    activeGroup: (groups.find(({ id }) => id === stored.activeGroup) ?? groups[0])?.id,
  };
}

/** Each tab is taken off the set as it is met, so that none stands in two groups. */
function prune(nodes: unknown, unplaced: Set<string>): GridNode[] {
  // No control could bring back a group that was stored as hidden.
  return recordsIn(nodes).flatMap(({ visible: _, ...node }): GridNode[] => {
    const { type, data, size = 0 } = node;
    // A node with a negative or non-numeric size goes with everything in it. Its tabs stay in the
    // set, so a later group may still claim them.
    if (!isSize(size)) return [];
    if (type === 'branch') {
      const children = prune(data, unplaced);
      return children.length > 0 ? [{ ...node, type, data: children }] : [];
    }
    if (type !== 'leaf' || !isRecord(data) || !Array.isArray(data.views)) return [];
    // delete returns true only for an id that was still in the set, so one call both tests and
    // marks it. With b1 and n1 open, a first group of b1 and n1 keeps both; a second of n1 and l1
    // ends up empty and is dropped.
    const views: string[] = data.views.filter((view) => unplaced.delete(view));
    const activeView = views.find((view) => view === data.activeView) ?? views[0];
    const group = { ...data, id: String(data.id), views, activeView };
    return activeView ? [{ ...node, type, data: group }] : [];
  });
}

function isSize(value: unknown): boolean {
  return typeof value === 'number' && value >= 0;
}

function leavesOf(node: GridNode): Leaf[] {
  return node.type === 'leaf' ? [node] : node.data.flatMap(leavesOf);
}

/** A dock that shows the panels as the other layouts did. */
export function buildDock(panels: Panel[], arrangement: Arrangement): DockLayout {
  const groupPanel: DockLayout['groupPanel'] = {};
  const leaf = (panel: Panel, size: number): Leaf => {
    // Ids count up from 1 in the order in which leaves are made, so groupPanel must be filled
    // within this function.
    const id = String(Object.keys(groupPanel).length + 1);
    groupPanel[id] = panel.id;
    const views = panel.tabs.map((tab) => tab.id);
    const activeView = views.find((view) => view === panel.activeTabId) ?? views[0];
    return { type: 'leaf', size: Math.round(size), data: { views, activeView, id } };
  };

  const isQuad = arrangement.layoutMode === 'quad';
  const stacked = panels.length === 2 && isQuad && arrangement.splitAxis === 'vertical';
  const [along, across] = stacked ? [HEIGHT, WIDTH] : [WIDTH, HEIGHT];
  // A divider of 95 is taken as 90, so that neither side is squeezed away.
  const divider = Math.min(90, Math.max(10, arrangement.dividerPosition));
  // One panel gets the full width and two in a split follow the divider: at 30 they get 300 and
  // 700 of 1000. Quadrants are halves.
  const share = panels.length === 1 ? 100 : panels.length === 2 && !isQuad ? divider : 50;

  const column = (members: Panel[], percent: number): GridNode[] => {
    const size = (along * percent) / 100;
    // A single member is a leaf in the root itself; two are stacked in a branch, at 400 each for a
    // height of 800. An empty column adds nothing.
    if (members.length < 2) return members.map((panel) => leaf(panel, size));
    const leaves = members.map((panel) => leaf(panel, across / members.length));
    return [branch(size, leaves)];
  };
  // Panels run left, right, left, right, so the first and third share the left column. With three,
  // the second has the right side to itself.
  const isLeft = (_: Panel, index: number) => index === 0 || index === 2;
  const left = panels.filter(isLeft);
  const right = panels.filter((panel) => !left.includes(panel));
  // The left column is built first, so with three panels group 2 shows the third panel and group 3
  // the second. Group 1 is the first panel, which activeGroup below relies on; the panels must not
  // be empty.
  const root = branch(across, [...column(left, share), ...column(right, 100 - share)]);

  const orientation = stacked ? 'VERTICAL' : 'HORIZONTAL';
  const grid = { root, width: WIDTH, height: HEIGHT, orientation };
  return { dock: { grid, panels: viewsOf(allTabs(panels)), activeGroup: '1' }, groupPanel };
}

function branch(size: number, data: GridNode[]): Branch {
  return { type: 'branch', size, data };
}
