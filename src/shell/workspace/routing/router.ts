/*
 * Connects the requests of screens and window events with the routes that compute the next
 * workspace. A request is checked before the store's change, since a refusal is reported and must
 * leave the workspace alone; the route then runs inside the change, on the state handed to it.
 * `start` subscribes to the events, and `actionsOf` gives a single tab its callbacks.
 */
import { emit, on, type PageEvents } from '@contract/events';
import type { Direction, NavData, ScreenTarget, VerseNavData } from '@contract/navigation';
import { normalizeWordKey } from '@core/text/wordLanguage';
import type { ScreenProps } from '@/kit/screenProps';
import { canOpenModule } from '../../moduleRegistry';
import type { Navigation } from '../../navigation/navigation';
import { findTab, nameTab, panelHolding, placeTab, updateTabNavData } from '../list/panels';
import { closeTab, tabInFront } from '../list/workspace';
import type { WorkspaceStore } from '../workspaceStore';
import { followTestament, readerOf, turnInto } from './bibleSync';
import { checkRequest, hasFields, recordPassage, withTextBookId } from './request';
import { openInOtherPanel, openInSplit, openModuleInPanel, reopenModule } from './routes';

export type Router = ReturnType<typeof createRouter>;

type TabActions = Pick<ScreenProps, 'onBack' | 'onCloseTab' | 'savedPlace'>;
type Data = NavData | null | undefined;

/**
 * Takes the requests of screens and of window events to their routes. One that changes the current
 * screen goes to the navigation; the others open tabs and leave the current screen as it is.
 */
export function createRouter(store: WorkspaceStore, navigation: Navigation) {
  function open(panelId: string | undefined, key: string, data?: Data): void {
    const request = checkRequest(key, orCurrentData(key, data));
    if (request) store.change((now) => openModuleInPanel(now, panelId, request));
  }

  /** The current screen, asked for without data, gets that of its last navigation. */
  function orCurrentData(key: string, data: Data): Data {
    // Empty data counts as none. If BIBLE TEXTS is current and asked for with `{}`, it gets the
    // data of the last navigation; any other screen asked for with `{}` keeps that.
    const { current, navigationData } = navigation.state();
    if (hasFields(data) || key !== current || !hasFields(navigationData)) return data;
    console.log('[PanelManager] openModuleInPanel FALLBACK using App navigationData for', key);
    return navigationData;
  }

  function openElsewhere(
    { module, data }: ScreenTarget,
    { minIndex, direction }: { minIndex?: number; direction?: Direction } = {},
  ): void {
    const request = checkRequest(module, data);
    if (!request) return;
    // Comes after the check, so a refused passage does not enter the history.
    recordPassage(request);
    store.change((now) => {
      // Written even without a direction: undefined then replaces the hint that an earlier request
      // left in the workspace.
      const hint = direction && { refPanelId: now.dockPanelId, direction };
      return openInOtherPanel({ ...now, hint }, request, minIndex);
    });
  }

  /** For a screen: in its own panel or beside it. */
  function openFromTab({ tabId = '', beside, module, data }: PageEvents['qm-open-from-tab']): void {
    // Undefined when no panel holds the tab; in the dock, `openInNewDockGroup` then falls back to
    // the dock's own panel.
    const panelId = panelHolding(store.get().panels, tabId)?.id;
    if (!beside) {
      // The navigation gets the raw key and data, so nothing is checked on this path here.
      navigation.navigateToModule(module, orCurrentData(module, data), panelId);
      return;
    }
    const request = checkRequest(module, data);
    if (request) store.change((now) => openInSplit(now, panelId, request, beside));
  }

  function syncReader(verse: VerseNavData): void {
    // Without this check the second panel could turn into a reader that cannot be opened.
    if (!verse?.book || !canOpenModule(readerOf(verse.book))) return;
    store.changePanels((panels) => followTestament(panels, verse));
  }

  return {
    open,

    // The callbacks look the tab up when they are called, so they still find it after it has moved
    // to another panel.
    actionsOf(tabId: string): TabActions {
      return {
        onBack: () => navigation.onBack(),
        savedPlace: () => findTab(store.get().panels, tabId)?.place,
        onCloseTab(key) {
          const panel = panelHolding(store.get().panels, tabId);
          // The asking tab may have turned into another screen since. It is closed only if it
          // still shows `key`; otherwise the first tab in its panel that does is closed, or none.
          const tabs = panel?.tabs.filter((tab) => tab.moduleKey === key) ?? [];
          const tab = tabs.find(({ id }) => id === tabId) ?? tabs[0];
          if (tab) store.change((now) => closeTab(now, tab.id));
        },
      };
    },

    /** Handles the window's requests until the returned function is called. */
    start(): () => void {
      // Holds the function that ends each subscription. The host's entry is undefined where there
      // is no host, hence the optional call at the end.
      const stops = [
        on('qm-open-from-tab', openFromTab),
        on('qm-open-in-quadrant', (detail) => {
          if (!detail?.module) return;
          const { minIndex, direction, ...target } = detail;
          // A narrow workspace turns the request into a navigation, for which `minIndex` and
          // `direction` are dropped.
          if (store.get().narrow) emit('qm-navigate-module', target);
          else openElsewhere(target, { minIndex, direction });
        }),
        on('qm-reopen-module', (detail) => {
          const request = detail?.module && checkRequest(detail.module);
          if (request) store.change((now) => reopenModule(now, request.moduleKey));
        }),
        on('qm-pin-word', (detail) => {
          if (!detail?.word) return;
          const { word, currentRef = null } = detail;
          // Asks for the last panel, and `_alwaysNew` keeps the general search from replacing the
          // word in a study that is already open.
          open(store.get().panels.at(-1)?.id, 'WORD STUDY', { word, currentRef, _alwaysNew: true });
        }),
        on('qm-open-lexicon', (word) =>
          openElsewhere({
            module: 'LEXICON',
            data: word && { ...word, ...normalizeWordKey(word) },
          }),
        ),
        on('qm-open-study-list', () => openElsewhere({ module: 'STUDY MATERIAL' })),
        on('qm-tab-nav-update', (detail) => {
          if (!detail?.tabId) return;
          // `identityOf` values are compared strictly: a number 7 stored here would not match the
          // text "7" that a checked request carries.
          const data = withTextBookId(detail.data ?? {});
          store.changePanels((panels) => updateTabNavData(panels, detail.tabId, data));
        }),
        on('qm-tab-title', (detail) => {
          if (detail) store.changePanels((now) => nameTab(now, detail.tabId, detail.title));
        }),
        on('qm-tab-place', (detail) => {
          if (detail) store.changePanels((now) => placeTab(now, detail.tabId, detail.place));
        }),
        on('qm-turn-reader', ({ tabId, ...target }) =>
          store.changePanels((panels) => turnInto(panels, tabId, target)),
        ),
        globalThis.quillmeridianHost?.on('close-tab', () => {
          // Without a current screen, nothing is closed.
          const tab = navigation.state().current && tabInFront(store.get());
          if (tab) store.change((now) => closeTab(now, tab.id));
        }),
        on('bibleSyncToGreek', syncReader),
        on('bibleSyncToHebrew', syncReader),
      ];
      return () => {
        for (const stop of stops) stop?.();
      };
    },
  };
}
