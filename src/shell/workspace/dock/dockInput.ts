import { marks } from '@contract/marks';
import type { DockviewApi, IDockviewPanel } from 'dockview-react';
import type { TabContainers } from '../tabs/tabContainers';
import { focusNextPane, focusTab, handleTabKey, TAB_KEYS_HELP } from './dockKeys';

/** Looks after keys and the focus in the dock until the returned function is called. */
export function watchDockInput(
  area: HTMLElement,
  api: DockviewApi,
  containers: TabContainers,
): () => void {
  const watching = new AbortController();
  const options = { capture: true, signal: watching.signal };
  let dragged: IDockviewPanel | undefined;
  let isByKeys = false;

  const viewMarked = (element: Element | null, mark: string) =>
    api.getPanel(element?.getAttribute(mark) ?? '');
  const viewOfTab = (target: Element) =>
    target.role === 'tab' && viewMarked(target.querySelector(`[${marks.dockTab}]`), marks.dockTab);

  /** A tab's own keys are for those who came to it by the keyboard. */
  function leaveClickedTab({ target, detail }: MouseEvent): void {
    const tab = (target as Element).closest(`[${marks.dockTab}]`);
    const view = detail > 0 && viewMarked(tab, marks.dockTab);
    if (view) containers.hostFor(view.id).focusSoon();
  }

  function enterScreen({ target }: Event): void {
    const view = viewMarked((target as Element).closest(`[${marks.dockPanel}]`), marks.dockPanel);
    if (view && !view.group.api.isActive) view.group.api.setActive();
  }

  function describeTab({ target }: Event): void {
    if (viewOfTab(target as Element)) (target as Element).ariaDescription = TAB_KEYS_HELP;
  }

  function press(event: KeyboardEvent): void {
    const view = viewOfTab(event.target as Element);
    isByKeys = Boolean(view);
    if (!view) return;
    // The screens stand after all tab strips in the page: Enter is the short way in.
    const entersScreen = event.key === 'Enter' && !event.shiftKey && view.api.isVisible;
    if (entersScreen) containers.hostFor(view.id).focus();
    // Backspace is more often meant for a text; the dock would close the tab.
    else if (event.key !== 'Backspace' && !handleTabKey(api, view, event)) return;
    event.preventDefault();
    event.stopPropagation();
  }

  function changePane(event: KeyboardEvent): void {
    if (event.key !== 'F6' || !area.offsetParent) return;
    event.preventDefault();
    focusNextPane(api, event.shiftKey ? -1 : 1);
  }

  function holdTab(view?: IDockviewPanel): void {
    dragged = view;
  }

  /** Taking hold of the tab took the focus from its screen. */
  function refocusDropped(view: IDockviewPanel): void {
    if (view === dragged) containers.hostFor(view.id).focusSoon();
    holdTab();
  }

  /** The focus may have gone with a tab that was closed by a key of its own. */
  function refocusTab(): void {
    if (isByKeys && document.activeElement === document.body && api.activePanel)
      focusTab(api.activePanel);
  }

  area.addEventListener('click', leaveClickedTab, options);
  area.addEventListener(
    'pointerdown',
    () => {
      isByKeys = false;
    },
    options,
  );
  area.addEventListener('pointerdown', enterScreen, options);
  area.addEventListener('keyup', enterScreen, options);
  area.addEventListener('focusin', describeTab, options);
  area.addEventListener('keydown', press, options);
  area.addEventListener('dragend', () => holdTab(), options);
  // After a tour and a notice, which take the key in the window.
  document.addEventListener('keydown', changePane, options);
  const subscriptions = [
    api.onWillDragPanel(({ panel }) => holdTab(panel)),
    api.onDidMovePanel(({ panel }) => refocusDropped(panel)),
    api.onDidRemovePanel(() => requestAnimationFrame(refocusTab)),
  ];

  return () => {
    watching.abort();
    for (const subscription of subscriptions) subscription.dispose();
  };
}
