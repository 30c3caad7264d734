/*
 * Shows the viewer's stored history as rows under day headings, narrowed by a text filter. The
 * entries come from `viewerHistory` through `useStored`, and the filter runs anew on each render.
 * A right click on a row stores its URL and the mouse position, which opens the one menu that all
 * rows share; a choice there acts on the stored URL and then clears it, which closes the menu.
 */
import Menu from '@mui/material/Menu';
import MenuItem from '@mui/material/MenuItem';
import { Fragment, type MouseEvent, useState } from 'react';
import { LongList } from '@/kit/LongList';
import { withUndo } from '@/kit/withUndo';
import { removeFromHistory, viewerHistory } from '@/shared/web/viewerHistory';
import { useStored } from '@/store/storedValue';
import { copyToClipboard } from '@/utils/clipboard';
import { PageRow } from './PageRow';
import { Panel } from './Panel';

interface Props {
  onOpen(url: string): void;
  onClose(): void;
}

/**
 * An undefined locale means the one of the user's system.
 */
const DAY = new Intl.DateTimeFormat(undefined, { weekday: 'long', month: 'long', day: 'numeric' });
const TIME = new Intl.DateTimeFormat(undefined, { hour: 'numeric', minute: '2-digit' });

export function HistoryPanel({ onOpen, onClose }: Props) {
  const history = useStored(viewerHistory);
  const [filter, setFilter] = useState('');
  const [menu, setMenu] = useState<{ url: string; left: number; top: number } | null>(null);
  // Both sides are in lower case, so `NEWS` finds `News`. Title and URL are searched as one
  // string.
  const wanted = filter.toLowerCase();
  const entries = history.filter(({ title, url }) =>
    `${title} ${url}`.toLowerCase().includes(wanted),
  );

  // Without `preventDefault`, the browser's own context menu would open as well.
  const openMenu = (url: string) => (event: MouseEvent) => {
    event.preventDefault();
    setMenu({ url, left: event.clientX, top: event.clientY });
  };
  // Wraps an action for a menu item: it runs with the URL of the row that was clicked, and the
  // menu closes without waiting for its result.
  const choose = (act: (url: string) => unknown) => () => {
    if (menu) act(menu.url);
    setMenu(null);
  };

  return (
    <Panel name="History" testId="wv-history-panel" onClose={onClose}>
      <input
        type="search"
        placeholder="Filter"
        aria-label="Filter"
        value={filter}
        onChange={({ target }) => setFilter(target.value)}
      />
      {entries.length === 0 && <p>{history.length > 0 ? 'No pages match.' : 'No pages yet.'}</p>}
      <LongList items={entries} rowHeight={50}>
        {(entry, i) => (
          <Fragment key={entry.url}>
            {dayOf(entry.at) !== dayOf(entries[i - 1]?.at) && <h3>{dayOf(entry.at)}</h3>}
            <PageRow
              page={entry}
              detail={formatTime(TIME, entry.at)}
              testId="wv-history-item"
              onOpen={onOpen}
              onContextMenu={openMenu(entry.url)}
            />
          </Fragment>
        )}
      </LongList>
      <Menu
        open={menu !== null}
        anchorReference="anchorPosition"
        anchorPosition={menu ?? undefined}
        onClose={() => setMenu(null)}
      >
        <MenuItem
          onClick={choose((url) =>
            withUndo('Deleted from the history', () => removeFromHistory(url)),
          )}
        >
          Delete from history
        </MenuItem>
        <MenuItem onClick={choose((url) => copyToClipboard(url))}>Copy URL</MenuItem>
      </Menu>
    </Panel>
  );
}

/**
 * Rows at 9:00 and 17:00 of one day give the same text and so share a heading. The first row is
 * compared with no entry at all, so a valid time there gets its heading.
 */
const dayOf = (time?: string) => formatTime(DAY, time);

/** Nothing for a stored time that is none. */
function formatTime(format: Intl.DateTimeFormat, time = ''): string {
  const date = new Date(time);
  // `format` throws a RangeError for an invalid date, which would break the whole list.
  return Number.isNaN(date.getTime()) ? '' : format.format(date);
}
