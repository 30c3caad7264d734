import type { ViewerSelect } from '@contract/webViewer';
import MenuItem from '@mui/material/MenuItem';
import MenuList from '@mui/material/MenuList';
import Paper from '@mui/material/Paper';
import { type RefObject, useEffect, useEffectEvent, useState } from 'react';
import styles from './PageView.module.css';

interface Props {
  list: ViewerSelect;
  box: RefObject<HTMLElement | null>;
  onChoose(index: number | null): void;
}

/** What a text field of the outside page suggests. The field keeps the focus, and hears most keys. */
export function Suggestions({ list, box, onChoose }: Props) {
  const [marked, setMarked] = useState({ list, index: -1 });
  const index = marked.list === list ? marked.index : -1;
  const { rect, options } = list;

  const press = useEffectEvent((event: KeyboardEvent) => {
    // The browser has a list of its own open, unseen, which the key closes too.
    if (event.key === 'Escape') return onChoose(null);
    const { length } = options;
    const moves: Record<string, number> = {
      ArrowDown: (index + 1) % length,
      ArrowUp: (Math.max(index, 0) - 1 + length) % length,
    };
    const next = moves[event.key];
    if (next !== undefined) setMarked({ list, index: next });
    else if (event.key === 'Enter' && index >= 0) onChoose(index);
    else return;
    event.preventDefault();
    event.stopPropagation();
  });
  useEffect(() => {
    const target = box.current;
    const listener = (event: KeyboardEvent) => press(event);
    // Ahead of the field that sends the keys to the page.
    target?.addEventListener('keydown', listener, true);
    return () => target?.removeEventListener('keydown', listener, true);
  }, [box]);

  const height = box.current?.clientHeight ?? 0;
  const bottom = rect.y + rect.height;
  const place = bottom < height * 0.6 ? { top: bottom } : { bottom: height - rect.y };
  return (
    <Paper
      elevation={8}
      className={styles.suggestions}
      style={{ left: rect.x, minWidth: rect.width, ...place }}
      onMouseDown={(event) => event.preventDefault()}
    >
      <MenuList>
        {options.map(({ label, disabled }, i) => (
          <MenuItem
            // biome-ignore lint/suspicious/noArrayIndexKey: the options of one list never move.
            key={i}
            dense
            disabled={disabled}
            selected={i === index}
            ref={i === index ? showItem : undefined}
            onClick={() => onChoose(i)}
          >
            {label}
          </MenuItem>
        ))}
      </MenuList>
    </Paper>
  );
}

function showItem(item: HTMLElement | null): void {
  item?.scrollIntoView({ block: 'nearest' });
}
