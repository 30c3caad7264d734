/*
 * Opens the context menu that the page of one tab asks for, at the point the message names.
 * `itemGroups` picks the entries from what was under the mouse: a link, a selection or an editable
 * field. Most edits are commands to the host, while pasting reads the clipboard here and sends the
 * text as input; going back, forward and reloading are left to the tab.
 */
import type { ViewerMenu } from '@contract/webViewer';
import Divider from '@mui/material/Divider';
import Menu from '@mui/material/Menu';
import MenuItem from '@mui/material/MenuItem';
import { Fragment, type RefObject, useEffect, useState } from 'react';
import { closeThen } from '@/kit/closeThen';
import { openInSystemBrowser } from '@/shared/web/openLink';
import { onViewer, viewerHost } from '@/shared/web/webViewerBridge';
import { copyToClipboard } from '@/utils/clipboard';
import { failedTo } from '@/utils/errorReports';
import type { ViewerTab } from '../viewerTab';
import { WEB_PAGE_LAYER } from './layer';

interface Props {
  tab: ViewerTab;
  box: RefObject<HTMLElement | null>;
  keys: RefObject<HTMLElement | null>;
}

/**
 * The label is also the React key, so it must be unique within its group, and the first label of a
 * group unique among the groups.
 */
interface Item {
  label: string;
  isOff?: boolean;
  run(): void;
}

/** The context menu of the outside page. */
export function PageMenu({ tab, box, keys }: Props) {
  const { tabId } = tab;
  const [menu, setMenu] = useState<ViewerMenu | null>(null);
  useEffect(
    () => onViewer('viewer-menu', (asked) => asked.tabId === tabId && setMenu(asked)),
    [tabId],
  );

  if (!menu) return null;
  // The message counts from the corner of the page: with the box at left 200, an x of 50 puts the
  // menu at 250.
  const { left = 0, top = 0 } = box.current?.getBoundingClientRect() ?? {};
  // Hands the focus back to the field that takes the keys for the page; otherwise typing would not
  // reach it after the menu.
  const close = () => {
    setMenu(null);
    keys.current?.focus({ preventScroll: true });
  };
  return (
    <Menu
      open
      {...WEB_PAGE_LAYER}
      anchorReference="anchorPosition"
      anchorPosition={{ left: left + menu.x, top: top + menu.y }}
      transitionDuration={0}
      onClose={close}
      onContextMenu={(event) => event.preventDefault()}
    >
      {itemGroups(menu, tab).map((items, i) => (
        <Fragment key={items[0]?.label}>
          {i > 0 && <Divider />}
          {items.map(({ label, isOff, run }) => (
            <MenuItem key={label} dense disabled={isOff} onClick={() => closeThen(close, run)}>
              {label}
            </MenuItem>
          ))}
        </Fragment>
      ))}
    </Menu>
  );
}

function itemGroups(menu: ViewerMenu, tab: ViewerTab): Item[][] {
  const { tabId, link, selection, isEditable } = menu;
  const host = viewerHost();
  // The host is told only the command; the selection's text serves here just to decide which items
  // appear.
  const edit = (command: 'copy' | 'copy-with-citation' | 'cut') => () =>
    host?.send('viewer-edit', { tabId, command });
  const paste = async () => {
    const text = await navigator.clipboard.readText().catch(failedTo('read the clipboard', ''));
    // Takes the same channel as typed input, as a batch of one event. When no text could be read,
    // nothing is sent.
    if (text) await host?.invoke('viewer-input', { tabId, events: [{ type: 'paste', text }] });
  };
  // A group that does not apply is `false`. A link with nothing selected, outside a field, gives
  // the link group and the navigation group, with one divider between them.
  const groups: (Item[] | false)[] = [
    link !== '' && [
      {
        label: 'Open link in new viewer tab',
        run: () => host?.send('viewer-open-link', { tabId, url: link }),
      },
      { label: 'Open link in system browser', run: () => openInSystemBrowser(link) },
      { label: 'Copy link', run: () => void copyToClipboard(link) },
    ],
    selection !== '' &&
      !isEditable && [
        { label: 'Copy with citation', run: edit('copy-with-citation') },
        { label: 'Copy', run: edit('copy') },
      ],
    isEditable && [
      { label: 'Cut', isOff: selection === '', run: edit('cut') },
      { label: 'Copy', isOff: selection === '', run: edit('copy') },
      { label: 'Paste', run: () => void paste() },
    ],
    [
      { label: 'Back', isOff: !menu.canGoBack, run: tab.back },
      { label: 'Forward', isOff: !menu.canGoForward, run: tab.forward },
      { label: 'Reload', run: tab.reload },
    ],
  ];
  // The dividers go by the index after this filter, so a dropped group leaves none behind. The
  // navigation group is always there, so the menu is never empty.
  return groups.filter((group) => group !== false);
}
