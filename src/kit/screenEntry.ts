import type {
  ModuleKey,
  NavData,
  NavField,
  ReceivedNavData,
  ScreenTarget,
} from '@contract/navigation';
import type { ComponentType, ReactElement } from 'react';
import type { ScreenProps } from './screenProps';

/**
 * All that the shell knows of a screen. It stands in the `entry.tsx` of the screen's folder, which
 * loads with the start: it imports its icons, and the rest of the folder only through `load`.
 */
export interface ScreenEntry<K extends ModuleKey> {
  label: string;
  icon: ReactElement;
  /** Without it the screen is not built yet, and is neither offered nor opened. */
  load?(props?: ScreenProps<K>): Promise<{ default: ComponentType<ScreenProps<K>> }>;
  /** False where the screen cannot run; it is then neither offered nor opened. */
  isAvailable?(): boolean;

  // Where it is offered
  /** Left out of the "New tab" menu. */
  hidden?: boolean;
  sidebar?: SidebarPlacement;
  bottomBar?: MenuPlacement;
  headerButton?: MenuPlacement;
  /** The phone application shows "Available on desktop" in its place. */
  desktopOnly?: boolean;

  // How a request reaches it
  /** Keys of earlier versions, each with the conversion of its data. */
  legacyKeys?: Record<string, (data: NavData | null) => ReceivedNavData<K> | null>;
  /** Navigation goes to another screen instead. */
  redirect?(data: ReceivedNavData<K>): ScreenTarget;
  /** The notice for a request that must not be opened. */
  refusal?(data: ReceivedNavData<K>): string | undefined;
  /** Called once it has become the current screen and its tab exists. */
  onSelected?(): void;

  // Its tabs
  /** Requests reuse a tab of the same identity. By default that is the book, id or title. */
  tabIdentity?(data: ReceivedNavData<K>): string | undefined;
  /** Picks among the screen's open tabs; undefined leaves it to the usual rules. */
  chooseTab?(request: TabRequest<K>, tabs: OpenTab<K>[]): TabChoice<K> | undefined;
  /** Asked for in another panel, its first tab joins the panel that holds this screen. */
  opensNextTo?: ModuleKey;
  /** Follows the label in the tab's title. */
  tabSubtitle?(data: ReceivedNavData<K>): string | undefined;
  /** Tells its tabs apart while several are open, each by the place that it shows. */
  placeName?(place: unknown): string | undefined;
  pin?: TabPin<K>;

  // After a restart
  /** Fields that are not saved with the tab, besides those of one request such as `snippet`. */
  transientFields?: NavField<K>[] | 'all';
  /** Its tab comes back, but the start shows the home dashboard. */
  neverReopen?: boolean;
}

/** An item of a menu; label and icon are the screen's own unless given. */
interface MenuPlacement {
  order: number;
  label?: string;
  icon?: ReactElement;
}

export const SIDEBAR_TITLES = [
  'SCRIPTURE & STUDY',
  'HISTORICAL RESEARCH',
  'ANALYSIS & CREATION',
] as const;

export interface SidebarPlacement extends MenuPlacement {
  section: (typeof SIDEBAR_TITLES)[number];
  /** What the screen is for, on its card of the home dashboard. */
  summary: string;
  hiddenOnPhone?: boolean;
  /** What its item opens; without it, the screen comes as it was left. */
  opens?: NavData;
}

export interface TabRequest<K extends ModuleKey> {
  data: ReceivedNavData<K>;
  /** In a given panel, beside the one that asks, or beyond the panels in use. */
  route: 'inPanel' | 'beside' | 'otherPanel';
  /** It came under one of the `legacyKeys`. */
  isLegacy: boolean;
}

export interface OpenTab<K extends ModuleKey> {
  id: string;
  data: ReceivedNavData<K>;
  pinned: boolean;
  /** In front in its panel. */
  isActive: boolean;
}

export type TabChoice<K extends ModuleKey> =
  /** Without data, the tab keeps its own. */
  | { action: 'reuse'; tab: OpenTab<K>; data?: ReceivedNavData<K> }
  /** Without a neighbour, the new tab goes where the route puts new tabs. */
  | { action: 'add'; nextTo?: OpenTab<K>; data: ReceivedNavData<K> };

/** A pin button on the tab; what a pin means is up to `chooseTab`. */
interface TabPin<K extends ModuleKey> {
  isOffered(data: ReceivedNavData<K>): boolean;
  testId: string;
  pinned: { label: string; title: string };
  unpinned: { label: string; title: string };
}
