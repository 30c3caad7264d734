import { emit, on } from '@contract/events';
import type { Direction, NavData, VerseNavData } from '@contract/navigation';
import { normalizeWordKey } from '@core/text/wordLanguage';
import type { ScreenProps } from '@/kit/screenProps';
import { reportLinkFailure } from '@/scripture/linkFailures';
import { verseHistory } from '@/scripture/verseHistory';
import { panelHolding, updateTabNavData } from '../list/panels';
import { activePanelId, closeTab } from '../list/workspace';
import { canOpen, type Registry } from '../registry';
import type { WorkspaceStore } from '../workspaceStore';
import { followTestament, readerOf } from './bibleSync';
import { openInOtherPanel, openInSplit } from './openBeside';
import { openModuleInPanel, reopenModule } from './openInPanel';
import { hasFields, type ScreenRequest, screenRequest, without, withTextBookId } from './request';
import { WORD_STUDY } from './wordStudy';

/** What the workspace knows of the shell around it. */
export interface Shell {
  moduleRegistry: Registry;
  /** The shell's current module; null while the home dashboard shows. */
  initialModule: string | null;
  navigationData?: NavData | null;
  onBack(closedKey?: string): void;
  onNavigate?(moduleKey: string, data?: NavData | null): void;
}

export type Router = ReturnType<typeof createRouter>;
type TabActions = Pick<ScreenProps, 'onBack' | 'onNavigate' | 'onOpenInSplit' | 'onCloseTab'>;
type Data = NavData | null | undefined;

/** Takes requests from the shell, from screens and from window events to their routes. */
export function createRouter(store: WorkspaceStore, shell: () => Shell) {
  /** A request that has its tab already, and that the shell is about to repeat. */
  let served: ScreenRequest | undefined;
  /** Back hands over the shell's earlier data again; it has had its new tab. */
  const followed = new WeakSet<NavData>();

  function admit(key: string, data?: Data): ScreenRequest | undefined {
    const { moduleRegistry } = shell();
    const request = screenRequest(key, data, moduleRegistry);
    if (canOpen(moduleRegistry, request.moduleKey)) return request;
    reportLinkFailure(key, 'unknown-module', 'navigate');
    return undefined;
  }

  function open(panelId: string | undefined, key: string, data?: Data): ScreenRequest | undefined {
    const request = admit(key, data);
    if (request) store.change((now) => openModuleInPanel(now, panelId, withShellData(request)));
    return request;
  }

  function withShellData(request: ScreenRequest): ScreenRequest {
    const { initialModule, navigationData } = shell();
    const inherits = !hasFields(request.data) && request.moduleKey === initialModule;
    if (!inherits || !hasFields(navigationData)) return request;
    const { moduleKey } = request;
    console.log(
      '[PanelManager] openModuleInPanel FALLBACK using App navigationData for',
      moduleKey,
    );
    return screenRequest(moduleKey, without(navigationData, '_alwaysNew'));
  }

  function openElsewhere(key: string, data?: Data, minIndex?: number, direction?: Direction): void {
    const request = admit(key, data);
    if (!request) return;
    store.change((now) => {
      const hint = direction && { refPanelId: now.dockPanelId, direction };
      return openInOtherPanel({ ...now, hint }, request, minIndex);
    });
  }

  function openWhenNarrow(key: string, data: Data): void {
    if (key === shell().initialModule) served = open(store.get().panels[0]?.id, key, data);
    emit('qm-navigate-module', { module: key, data: data ?? null });
  }

  function syncReader(place: VerseNavData): void {
    if (!place?.book || !canOpen(shell().moduleRegistry, readerOf(place.book))) return;
    store.changePanels((panels) => followTestament(panels, place));
  }

  return {
    open,

    followShell(key: string, data: Data): void {
      const isServed = served && sameRequest(served, screenRequest(key, data));
      served = undefined;
      const isRepeated = data?._alwaysNew && followed.has(data);
      if (data) followed.add(data);
      if (isServed) return;
      open(activePanelId(store.get()), key, isRepeated ? without(data, '_alwaysNew') : data);
    },

    actionsOf(tabId: string): TabActions {
      const ownPanel = () => panelHolding(store.get().panels, tabId);
      return {
        onBack: () => shell().onBack(),
        onNavigate(key, data) {
          if (key === 'BIBLE TEXTS' && data?.book) verseHistory.push(data as VerseNavData);
          served = open(ownPanel()?.id, key, data);
          if (served) queueMicrotask(() => shell().onNavigate?.(key, data));
        },
        onOpenInSplit(key, data, options) {
          const request = admit(key, data);
          if (!request) return;
          store.change((now) => openInSplit(now, ownPanel()?.id, request, options?.direction));
        },
        onCloseTab(key) {
          const tabs = ownPanel()?.tabs.filter((tab) => tab.moduleKey === key) ?? [];
          const tab = tabs.find(({ id }) => id === tabId) ?? tabs[0];
          if (tab) store.change((now) => closeTab(now, tab.id));
        },
      };
    },

    /** Handles the window's requests until the returned function is called. */
    start(): () => void {
      const stops = [
        on('qm-open-in-quadrant', (detail) => {
          if (!detail?.module) return;
          if (store.get().narrow) openWhenNarrow(detail.module, detail.data);
          else openElsewhere(detail.module, detail.data, detail.minIndex, detail.direction);
        }),
        on('qm-reopen-module', (detail) => {
          const request = detail?.module && admit(detail.module);
          if (request) store.change((now) => reopenModule(now, request.moduleKey));
        }),
        on('qm-pin-word', (detail) => {
          if (!detail?.word) return;
          const data = {
            word: detail.word,
            currentRef: detail.currentRef ?? null,
            _alwaysNew: true,
          };
          open(store.get().panels.at(-1)?.id, WORD_STUDY, data);
        }),
        on('qm-open-lexicon', (word) =>
          openElsewhere('LEXICON', word && { ...word, ...normalizeWordKey(word) }),
        ),
        on('qm-open-study-list', () => openElsewhere('STUDY MATERIAL')),
        on('qm-tab-nav-update', (detail) => {
          if (!detail?.tabId) return;
          const data = withTextBookId(detail.data ?? {});
          store.changePanels((panels) => updateTabNavData(panels, detail.tabId, data));
        }),
        on('bibleSyncToGreek', syncReader),
        on('bibleSyncToHebrew', syncReader),
      ];
      return () => {
        for (const stop of stops) stop();
      };
    },
  };
}

/** The shell keeps the way back to itself, and hands on the rest. */
function sameRequest(one: ScreenRequest, other: ScreenRequest): boolean {
  const fields = Object.keys(without({ ...one.data, ...other.data }, '_returnContext'));
  return (
    one.moduleKey === other.moduleKey &&
    fields.every((field) => one.data?.[field] === other.data?.[field])
  );
}
