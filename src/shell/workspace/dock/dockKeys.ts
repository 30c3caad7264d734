/*
 * Carries out the keyboard commands for a tab in the dock: moving, resizing, reordering,
 * maximising and pinning. `handleTabKey` picks the command from the key and its modifiers, and
 * afterwards returns the focus to the tab. Moving between panes with `focusNextPane` ends in the
 * same `focusTab`. All changes go to the dock's api; nothing here writes to the store.
 */
import type { DockviewApi, IDockviewPanel } from 'dockview-react';
import { pressPin } from '../tabs/TabEntry';
import { withHiddenPanes } from './hiddenPanes';
import { toggleMaximize } from './mirror';

/**
 * The platform decides only the wording of the help. `handleTabKey` accepts Control and Command
 * everywhere.
 */
const onMac = navigator.platform.startsWith('Mac');
const [control, remove] = onMac ? ['Command', 'fn and Delete'] : ['Control', 'Delete'];

export const TAB_KEYS_HELP =
  `Shift and an arrow moves this tab to the next pane, with ${control} to a new one. ` +
  `${control} and an arrow resizes the pane. Shift and Enter maximizes or restores it. ` +
  `${remove} closes the tab, and P pins a Word Study tab.`;

const RESIZE_STEP = 40;

/**
 * `toward` is the word for finding a neighbour, `position` the one for placing a group. `wider`
 * and `taller` are signs for the resize step, and one of them is 0 in each row.
 */
const ARROWS = {
  ArrowLeft: { toward: 'left', position: 'left', wider: -1, taller: 0 },
  ArrowRight: { toward: 'right', position: 'right', wider: 1, taller: 0 },
  ArrowUp: { toward: 'up', position: 'top', wider: 0, taller: -1 },
  ArrowDown: { toward: 'down', position: 'bottom', wider: 0, taller: 1 },
} as const;

type Arrow = (typeof ARROWS)[keyof typeof ARROWS];

/**
 * What the mouse does by dragging and double-clicking, for a tab that has the focus; the plain keys
 * are the dock's own. False when the key means nothing here.
 */
export function handleTabKey(
  api: DockviewApi,
  view: IDockviewPanel,
  event: KeyboardEvent,
): boolean {
  const { key, shiftKey } = event;
  const control = event.ctrlKey || event.metaKey;
  const arrow = ARROWS[key as keyof typeof ARROWS];

  // Shift is tested before Control alone, so an arrow with both moves the tab to a new pane and
  // doesn't resize.
  if (arrow && shiftKey) move(api, view, arrow, control);
  else if (arrow && control) resize(view, arrow);
  else if (shiftKey && key === 'Enter') toggleMaximize(api, view.id);
  else if (shiftKey && key === 'PageUp') reorder(view, -1);
  else if (shiftKey && key === 'PageDown') reorder(view, 1);
  else if (key === 'p' && !control) pressPin(view.view.tab.element);
  else return false;
  // A move can take the focused element out of its place in the page. Unknown keys have returned
  // before this and leave the focus untouched.
  focusTab(view);
  return true;
}

/** Takes the focus to the tab in front of the next pane, or the one before. */
export function focusNextPane(api: DockviewApi, step: 1 | -1): void {
  const groups = api.groups.filter((group) => group.api.isVisible);
  const index = api.activeGroup ? groups.indexOf(api.activeGroup) : 0;
  // `at` counts negative numbers from the end. With three panes, back from 0 gives -1, the last
  // one, and on from 2 gives 3 % 3 = 0, the first. Without panes there is no view and nothing
  // happens.
  const view = groups.at((index + step) % groups.length)?.activePanel;
  view?.api.setActive();
  if (view) focusTab(view);
}

export function focusTab(view: IDockviewPanel): void {
  // The element is the tab's content; the focusable tab is the dock's wrapper around it.
  view.view.tab.element.parentElement?.focus();
}

function move(api: DockviewApi, view: IDockviewPanel, arrow: Arrow, toNewPane: boolean): void {
  // Brings the other panes back first, so that the search for a neighbour can take them into
  // account.
  withHiddenPanes(api, () => api.exitMaximizedGroup());
  const { group } = view;
  const beside = api.adjacentGroupInDirection(group, arrow.toward);
  const neighbour = !toNewPane && api.groups.find((it) => it === beside);
  // Without a neighbour, or when a new pane is wanted, a tab with company is split off from its
  // group. A tab alone moves with its whole group, and the only tab of the only pane stays.
  if (neighbour) view.api.moveTo({ group: neighbour });
  else if (group.size > 1) view.api.moveTo({ group, position: arrow.position });
  else if (api.size > 1) group.api.moveTo({ position: arrow.position });
}

function resize({ group }: IDockviewPanel, { wider, taller }: Arrow): void {
  const { width, height } = group.api;
  // A pane 400 wide becomes 440 with the right arrow and 360 with the left.
  group.api.setSize(
    wider ? { width: width + wider * RESIZE_STEP } : { height: height + taller * RESIZE_STEP },
  );
}

function reorder(view: IDockviewPanel, step: number): void {
  const { group } = view;
  const index = group.panels.indexOf(view) + step;
  // Stepping off either end finds no view: the first tab moved back gives index -1, and it stays
  // where it is.
  if (group.panels[index]) view.api.moveTo({ group, index });
}
