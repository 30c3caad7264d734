import type { DockviewApi } from 'dockview-react';
import { marks } from '../../../../contract/marks';
import type { TabHosts } from '../tabs/tabHosts';
import { focusNextPane, focusTab, pressOnTab, TAB_KEYS_HELP } from './dockKeys';

/** Looks after keys and the focus in the dock until the returned function is called. */
export function watchDockInput(area: HTMLElement, api: DockviewApi, hosts: TabHosts): () => void {
  const watching = new AbortController();
  const options = { capture: true, signal: watching.signal };

  const viewMarked = (element: Element | null, mark: string) =>
    api.getPanel(element?.getAttribute(mark) ?? '');
  const viewOfTab = (target: Element) =>
    target.role === 'tab'
      ? viewMarked(target.querySelector(`[${marks.dockTab}]`), marks.dockTab)
      : undefined;

  function enterScreen({ target }: Event): void {
    const slot = (target as Element).closest(`[${marks.dockPanel}]`);
    const view = viewMarked(slot, marks.dockPanel);
    if (view && !view.group.api.isActive) view.group.api.setActive();
  }

  function describeTab({ target }: Event): void {
    if (viewOfTab(target as Element)) (target as Element).ariaDescription = TAB_KEYS_HELP;
  }

  function press(event: KeyboardEvent): void {
    const view = viewOfTab(event.target as Element);
    if (!view) return;
    if (!pressOnTab(api, view, event)) {
      if (event.key !== 'Enter' || view.group.activePanel !== view) return;
      // The screens stand after all tab strips in the page: this is the short way in.
      hosts.hostFor(view.id).focus();
    }
    event.preventDefault();
    event.stopPropagation();
  }

  function changePane(event: KeyboardEvent): void {
    if (event.key !== 'F6' || !area.offsetParent) return;
    event.preventDefault();
    focusNextPane(api, event.shiftKey ? -1 : 1);
  }

  area.addEventListener('pointerdown', enterScreen, options);
  area.addEventListener('focusin', describeTab, options);
  area.addEventListener('keyup', enterScreen, options);
  area.addEventListener('keydown', press, options);
  window.addEventListener('keydown', changePane, options);

  let dragged: string | undefined;
  const subscriptions = [
    api.onWillDragPanel(({ panel }) => {
      dragged = panel.id;
    }),
    // Taking hold of the tab took the focus from its screen.
    api.onDidMovePanel(({ panel }) => {
      if (dragged === panel.id) requestAnimationFrame(() => hosts.hostFor(panel.id).focus());
      dragged = undefined;
    }),
    api.onDidRemovePanel(() => {
      if (!area.contains(document.activeElement) && document.activeElement !== document.body)
        return;
      requestAnimationFrame(() => {
        if (document.activeElement === document.body && api.activePanel) focusTab(api.activePanel);
      });
    }),
  ];
  area.addEventListener(
    'dragend',
    () => {
      dragged = undefined;
    },
    options,
  );

  return () => {
    watching.abort();
    for (const subscription of subscriptions) subscription.dispose();
  };
}
