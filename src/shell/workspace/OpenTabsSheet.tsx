/*
 * Shows the open books, the open tabs and the screens without a tab in one modal dialog. Choosing
 * something changes the workspace through the store, the router or openScreen and closes the
 * dialog, whose close event then calls onClose. Closing a tab leaves the dialog open, so that
 * several can be closed in a row.
 */
import CloseIcon from '@mui/icons-material/Close';
import { useId } from 'react';
import { createPortal } from 'react-dom';
import { openScreen } from '@/kit/openScreen';
import { findEntry, offeredScreens } from '../moduleRegistry';
import { useWorkbench, useWorkspace } from './context';
import { allTabs, selectTab } from './list/panels';
import { closeTab } from './list/workspace';
import { OpenBookCards } from './OpenBookCards';
import styles from './OpenTabsSheet.module.css';
import { tabLabel } from './tabs/tabLabel';

/**
 * Defined outside the component so that the ref stays the same function: an inline one would be
 * called again at each render. React passes null when the dialog goes, hence the optional call.
 */
const showModal = (dialog: HTMLDialogElement | null) => dialog?.showModal();

/** The way between tabs in a window too narrow for tab strips. */
export default function OpenTabsSheet({ onClose }: { onClose(): void }) {
  const { store, router, containers } = useWorkbench();
  const panels = useWorkspace((workspace) => workspace.panels);
  const tabs = allTabs(panels);
  const title = useId();
  // The dialog closes itself, and so gives the focus back.
  const close = (inside: Element) => inside.closest('dialog')?.close();

  // Outside the workspace, which is hidden when its last tab is closed from here.
  return createPortal(
    <dialog ref={showModal} className={styles.sheet} aria-labelledby={title} onClose={onClose}>
      <header>
        <h2 id={title}>Open tabs</h2>
        <button
          type="button"
          className={styles.done}
          onClick={(event) => close(event.currentTarget)}
        >
          Done
        </button>
      </header>
      <OpenBookCards
        onOpen={(openBookId, card) => {
          // Books open by way of the first panel. With no panels left the id is undefined.
          router.open(panels[0]?.id, 'LIBRARY', { openBookId });
          close(card);
        }}
      />
      <h3>TABS &amp; WORKSPACES ({tabs.length})</h3>
      <ul>
        {tabs.map((tab) => {
          const { id, moduleKey } = tab;
          const label = tabLabel(tab, panels);
          // True for the front tab of each panel, so with two panels two tabs are marked as
          // current.
          const isCurrent = panels.some((panel) => panel.activeTabId === id);
          return (
            <li key={id}>
              <button
                type="button"
                className={styles.tab}
                aria-current={isCurrent}
                onClick={(event) => {
                  store.changePanels((now) => selectTab(now, id));
                  close(event.currentTarget);
                  // Comes after closing, because a closing dialog gives the focus back to where it
                  // was and would take it from the tab.
                  containers.hostFor(id).requestFocus();
                }}
              >
                {findEntry(moduleKey)?.icon}
                {label} {isCurrent && <small>CURRENT</small>}
              </button>
              <button
                type="button"
                aria-label={`Close ${label}`}
                onClick={() => store.change((workspace) => closeTab(workspace, id))}
              >
                <CloseIcon fontSize="small" />
              </button>
            </li>
          );
        })}
      </ul>
      <h3>OTHER SCREENS</h3>
      <ul>
        {offeredScreens()
          .filter(({ key }) => !tabs.some(({ moduleKey }) => moduleKey === key))
          .map(({ key, icon, label }) => (
            <li key={key}>
              <button
                type="button"
                className={styles.tab}
                onClick={(event) => {
                  // The dialog is closed before the screen opens, so the focus it gives back
                  // cannot be taken from the new screen afterwards.
                  close(event.currentTarget);
                  openScreen(key);
                }}
              >
                {icon}
                {label}
              </button>
            </li>
          ))}
      </ul>
    </dialog>,
    document.body,
  );
}
