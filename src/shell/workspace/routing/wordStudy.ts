/*
 * Decides which tab a request for a Strong's number goes to, and carries that decision out.
 * findWordStudyTarget only reads the panels and returns a kind with a tab; routeWordStudy turns
 * that into a changed workspace by bringing the tab forward, merging data into it or opening
 * another beside it. The small predicates keep three uses of the one module key apart: the study
 * of a numbered word, the morphological search, and a tab or request that carries a word.
 */
import type { NavData } from '@contract/navigation';
import { allTabs, appendTab, newTab, type Panel, panelHolding, type Tab } from '../list/panels';
import { activateRequested, activateTab, type Workspace } from '../list/workspace';
import { type ScreenRequest, without } from './request';

export const WORD_STUDY = 'WORD STUDY';

/** The tab that shows the word, the one that gives way to it, or the one it opens beside. */
export interface WordStudyTarget {
  /**
   * With same and reuse, tab is the one to show; with new it is only the neighbour of a tab still
   * to be made.
   */
  kind: 'same' | 'reuse' | 'new';
  tab: Tab;
}

export function tabLabel(
  { moduleKey, initialNavData: data }: Tab,
  entry: { label: string },
): string {
  // Both fields are needed: a tab that has a word but no Strong's number keeps the plain label.
  const showsWord = moduleKey === WORD_STUDY && data?.strong && data.lemma;
  return showsWord ? `${entry.label}: ${data.lemma}` : entry.label;
}

/** These tabs take requests for a Strong's number, and can be pinned against them. */
export function isWordStudyTab({ moduleKey, initialNavData }: Tab): boolean {
  return moduleKey === WORD_STUDY && !initialNavData?.word;
}

export function isMorphSearchTab({ moduleKey, initialNavData }: Tab): boolean {
  return isMorphSearch({ moduleKey, data: initialNavData ?? null });
}

export function isMorphSearch({ moduleKey, data }: ScreenRequest): boolean {
  return moduleKey === WORD_STUDY && data?.view === 'search';
}

export function namesStrongsNumber(request: ScreenRequest): boolean {
  return request.moduleKey === WORD_STUDY && !!request.data?.strong && !isMorphSearch(request);
}

/**
 * Narrower than namesStrongsNumber: a request that carries a word as well as a number does not
 * pass.
 */
export function isWordRequest(request: ScreenRequest): boolean {
  return namesStrongsNumber(request) && !request.data?.word;
}

export function findWordStudyTarget(
  panels: Panel[],
  data: NavData | null,
): WordStudyTarget | undefined {
  const candidates = allTabs(panels).filter(isWordStudyTab);
  // Without a number this is an empty text, which skips the comparison; otherwise it would match
  // the tabs that have no number either.
  const wanted = strongsNumber(data);
  const same = wanted && candidates.find((tab) => strongsNumber(tab.initialNavData) === wanted);
  if (same) return { kind: 'same', tab: same };

  const isActive = (tab: Tab) => panels.some((panel) => panel.activeTabId === tab.id);
  const best = (tabs: Tab[]) => tabs.find(isActive) ?? tabs[0];
  const unpinned = candidates.filter((tab) => !tab.pinned);
  // A tab in front of its panel is preferred, but only within its group: plain studies come before
  // searches. With w1 pinned and in front, w3 a search and w2 a plain study, w2 is the one to give
  // way; without w2 it would be w3.
  const free = best(unpinned.filter((tab) => !isMorphSearchTab(tab))) ?? best(unpinned);
  if (free) return { kind: 'reuse', tab: free };

  // Getting here with candidates means that they are all pinned, so the new tab goes next to the
  // first. With none the result is undefined.
  return candidates[0] && { kind: 'new', tab: candidates[0] };
}

export function routeWordStudy(
  workspace: Workspace,
  data: NavData | null,
  { kind, tab }: WordStudyTarget,
): Workspace {
  if (kind === 'same') return activateTab(workspace, tab);
  if (kind === 'new') return openNextTo(workspace, tab, without(data, '_alwaysNew'));
  // The view is set to word so that a search tab that gives way stops being a search. A request
  // without _ts gets the present time.
  return mergeIntoTab(workspace, tab, { ...data, view: 'word', _ts: data?._ts ?? Date.now() });
}

/** Brings a tab forward with the request's fields laid over its own. */
export function mergeIntoTab(workspace: Workspace, tab: Tab, data: NavData | null): Workspace {
  // The request comes second in the spread and so wins; fields it does not name stay as the tab
  // had them.
  return activateTab(workspace, tab, without({ ...tab.initialNavData, ...data }, '_alwaysNew'));
}

/** One more tab of the same screen, in the same panel. */
export function openNextTo(workspace: Workspace, neighbour: Tab, data: NavData | null): Workspace {
  const { panels } = workspace;
  const tab = newTab(neighbour.moduleKey, data);
  return activateRequested(
    workspace,
    appendTab(panels, panelHolding(panels, neighbour.id)?.id, tab),
    tab,
  );
}

function strongsNumber(data: NavData | null | undefined): string {
  return String(data?.strong ?? '').toUpperCase();
}
