/*
 * Shows the options that the page of one tab offers, either as a menu or, for a text field,
 * through `Suggestions`. A `viewer-select` message brings the list; both ways of showing it end in
 * `choose`, which closes it and sends the index to the host.
 */
import type { ViewerSelect } from '@contract/webViewer';
import ListSubheader from '@mui/material/ListSubheader';
import Menu from '@mui/material/Menu';
import MenuItem from '@mui/material/MenuItem';
import { type RefObject, useEffect, useState } from 'react';
import { onViewer, viewerHost } from '@/shared/web/webViewerBridge';
import { WEB_PAGE_LAYER } from './layer';
import { Suggestions } from './Suggestions';

interface Props {
  tabId: string;
  box: RefObject<HTMLElement | null>;
}

/** A drop-down list of the outside page, or what it suggests for a text field. */
export function PageList({ tabId, box }: Props) {
  const [list, setList] = useState<ViewerSelect | null>(null);
  useEffect(
    () => onViewer('viewer-select', (asked) => asked.tabId === tabId && setList(asked.list)),
    [tabId],
  );

  if (!list) return null;
  // The list's `rect` counts from the corner of the page, the menu's position from that of the
  // window. With the box at top 100 and a field at y 40 that is 20 high, the menu opens at 160,
  // just below the field.
  const { left = 0, top = 0 } = box.current?.getBoundingClientRect() ?? {};
  const { rect, options, selected } = list;
  // The index counts in `options`, group headings left out. Null tells the host that the list was
  // closed without a choice.
  const choose = (index: number | null) => {
    setList(null);
    viewerHost()?.send('viewer-select-reply', { tabId, index });
  };
  if (list.isSuggestion) return <Suggestions list={list} box={box} onChoose={choose} />;
  return (
    <Menu
      open
      {...WEB_PAGE_LAYER}
      anchorReference="anchorPosition"
      anchorPosition={{ left: left + rect.x, top: top + rect.y + rect.height }}
      transitionDuration={0}
      onClose={() => choose(null)}
      slotProps={{ paper: { sx: { minWidth: rect.width, maxHeight: '50%' } } }}
    >
      {options.flatMap(({ label, group, disabled }, index) => [
        group && group !== options[index - 1]?.group && (
          // biome-ignore lint/suspicious/noArrayIndexKey: the options of one list never move.
          <ListSubheader key={`group ${index}`}>{group}</ListSubheader>
        ),
        <MenuItem
          // biome-ignore lint/suspicious/noArrayIndexKey: the options of one list never move.
          key={index}
          dense
          disabled={disabled}
          selected={index === selected}
          onClick={() => choose(index)}
        >
          {label || '\u00a0'}
        </MenuItem>,
      ])}
    </Menu>
  );
}
