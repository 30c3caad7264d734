/*
 * Shows whichever menu the header names, as a dialog, a grid of books or a list of rows. The
 * header owns the open menu; this code asks for changes through onChange and keeps a copy of the
 * last menu only for the fade. Rows get the means to close their menu or to put another in its
 * place at the same anchor.
 */
import { marks } from '@contract/marks';
import Menu from '@mui/material/Menu';
import Popover from '@mui/material/Popover';
import { useState } from 'react';
import { moveFocusInGrid } from '@/kit/gridKeys';
import { AddColumnMenu, ChangeColumnMenu } from '../columns/columnMenus';
import { PrintMenu } from '../printing/PrintMenu';
import { BookPicker } from './BookPicker';
import { HelpDialog } from './HelpDialog';
import styles from './Menus.module.css';
import { MoreMenu } from './MoreMenu';
import { StudyToolsMenu } from './StudyToolsMenu';
import { DefaultVersionMenu, VersionMenu } from './VersionMenu';

export type MenuName =
  | 'books'
  | 'version'
  | 'addColumn'
  | 'changeColumn'
  | 'tools'
  | 'more'
  | 'print'
  | 'defaultVersion'
  | 'help';

export interface OpenMenu {
  name: MenuName;
  anchor: HTMLElement;
  /** The column that is to be changed. */
  column?: string;
}

/** What the rows of a menu may do with it. */
export interface MenuControls extends Pick<OpenMenu, 'column'> {
  close(): void;
  /** Puts another menu in its place. */
  open(name: MenuName): void;
}

/**
 * The menus that are plain lists of rows. 'books' and 'help' are missing because they return
 * before the lookup; a new name needs either an entry here or a branch of its own above the
 * lookup.
 */
const LISTS = {
  version: { Rows: VersionMenu, testId: 'bible-version-menu', edge: 'left' },
  addColumn: { Rows: AddColumnMenu, testId: 'bible-add-column-menu', edge: 'left' },
  changeColumn: { Rows: ChangeColumnMenu, testId: 'bible-change-column-menu', edge: 'left' },
  tools: { Rows: StudyToolsMenu, testId: 'bible-study-menu', edge: 'right' },
  more: { Rows: MoreMenu, testId: 'bible-more-menu', edge: 'right' },
  print: { Rows: PrintMenu, testId: 'bible-print-menu', edge: 'right' },
  defaultVersion: { Rows: DefaultVersionMenu, testId: 'bible-default-version-menu', edge: 'right' },
} as const;

/**
 * In milliseconds.
 */
const DURATION = { enter: 180, exit: 120 };

/** The menus of the header, one open at a time. */
export default function Menus({
  menu,
  onChange,
}: {
  menu?: OpenMenu;
  onChange(menu?: OpenMenu): void;
}) {
  // A menu that has been closed keeps its rows while it fades.
  const [shown, setShown] = useState(menu);
  // Setting state during rendering makes React render again at once, before anything is drawn from
  // the old menu. The test ends the loop, since the two are then the same object. A closed menu is
  // undefined and leaves the copy alone.
  if (menu && menu !== shown) setShown(menu);
  if (!shown) return null;

  const { name, anchor, column } = shown;
  const close = () => onChange(undefined);
  // Open follows the prop and not the copy, so a closed menu fades with its old rows and anchor.
  // The origin of -4 lies above the paper's top edge, which leaves a gap of 4 pixels below the
  // button.
  const popoverProps = (edge: 'left' | 'right', className?: string) => ({
    open: menu !== undefined,
    onClose: close,
    anchorEl: anchor,
    anchorOrigin: { vertical: 'bottom', horizontal: edge } as const,
    transformOrigin: { vertical: -4, horizontal: edge },
    transitionDuration: DURATION,
    slotProps: { paper: { className, [marks.overlay]: 'bible-menu', [marks.noAutolink]: '1' } },
  });

  if (name === 'help') return <HelpDialog open={menu !== undefined} onClose={close} />;
  if (name === 'books')
    return (
      <Popover {...popoverProps('left', styles.picker)} onKeyDown={moveFocusInGrid}>
        <BookPicker close={close} />
      </Popover>
    );
  const { Rows, testId, edge } = LISTS[name];
  // The key gives each name a Menu of its own, so one that replaces another starts afresh. The
  // next menu takes over the anchor but not the column.
  return (
    <Menu
      key={name}
      variant={name === 'tools' ? 'menu' : 'selectedMenu'}
      data-testid={testId}
      {...popoverProps(edge, styles.list)}
    >
      <Rows close={close} open={(next) => onChange({ name: next, anchor })} column={column} />
    </Menu>
  );
}
