import { on } from '@contract/events';
import { marks } from '@contract/marks';
import type { SheetItem, StudySheet } from '@contract/studySheet';
import CloseIcon from '@mui/icons-material/Close';
import { Button, IconButton, MenuItem, Portal, TextField, useForkRef } from '@mui/material';
import FocusTrap from '@mui/material/Unstable_TrapFocus';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { usePhoneWidth } from '@/kit/phoneWidth';
import { sidePanel } from '@/kit/sidePanel';
import { useTabVisible } from '@/kit/tabVisible';
import { takeKeyboard } from '@/kit/takeKeyboard';
import { lastSheetId, listSheets } from '@/store/study/sheets';
import { sheetItemLabel, sheetItemText } from '@/store/study/sheetText';
import { INSERT_PANEL, type Scope } from './insertTarget';
import styles from './SheetInsertPanel.module.css';
import { useSheets } from './useSheets';

const PANEL_WIDTH = 380;
/** So much of a screen stays free to write in. */
const LEAST_ROOM = 300;
const MARK_MS = 1500;

const SHEET_KIND_LABELS = new Map([
  ['verse', 'Verse'],
  ['para', 'Library'],
  ['person', 'Person'],
  ['note', 'Note'],
  ['text', 'Commentary'],
]);

interface Props {
  open: boolean;
  onClose(): void;
  /** False when nothing was inserted. */
  onInsert(item: SheetItem, sheet: StudySheet): boolean | undefined;
  /** The text box that will receive the text: null while there is none, absent where none is needed. */
  targetName?: string | null;
  /** Shown where no text box is needed. */
  hint?: string;
  /** The screen that makes room for the panel. */
  scope: Scope;
}

/** The user's study sheets beside a text, to take items from. */
export function SheetInsertPanel({ open, ...props }: Props) {
  const [sheetId, setSheetId] = useState(lastSheetId);
  if (!open) return null;
  return <OpenPanel {...props} sheetId={sheetId} onChooseSheet={setSheetId} />;
}

interface OpenPanelProps extends Omit<Props, 'open'> {
  sheetId: string | null;
  onChooseSheet(id: string): void;
}

function OpenPanel({ sheetId, onChooseSheet, onClose, scope, ...props }: OpenPanelProps) {
  const sheets = useSheets(listSheets);
  const isPhone = usePhoneWidth();
  const isHidden = !useTabVisible();
  const panel = useRef<HTMLElement>(null);
  const panelRef = useForkRef(panel, takeKeyboard);
  // A change of the window's width hides the tab for a moment, and the panel loses the keyboard.
  useEffect(() => {
    if (!isHidden && document.activeElement === document.body) panel.current?.focus();
  }, [isHidden]);
  const close = useEffectEvent(onClose);
  useEffect(() => on('qm-sheet-insert-close', close), []);
  // It would cover the sermon's page, which opens at the same edge.
  useEffect(() => sidePanel.subscribe(() => sidePanel.get().isPanelOpen && close()), []);
  const place = usePlaceBeside(isPhone || isHidden ? undefined : scope);

  const withId = (id: string | null) => sheets.find((sheet) => sheet.id === id);
  const sheet = withId(sheetId) ?? withId(lastSheetId()) ?? sheets[0];

  function openStudySheets() {
    onClose();
    openScreen('STUDY SHEETS');
  }

  return (
    <Portal>
      {/* On a phone it covers the text boxes, and who went on to them would write unseen. */}
      <FocusTrap open={isPhone && !isHidden} disableEnforceFocus disableRestoreFocus>
        <aside
          ref={panelRef}
          hidden={isHidden}
          tabIndex={-1}
          className={isPhone ? styles.phone : styles.panel}
          style={place}
          aria-label="Insert from a study sheet"
          onKeyDown={({ key }) => key === 'Escape' && onClose()}
          {...{ [INSERT_PANEL]: '', [marks.overlay]: '' }}
        >
          <header>
            <h2>Insert from a study sheet</h2>
            <IconButton aria-label="Close" onClick={onClose}>
              <CloseIcon />
            </IconButton>
          </header>
          {sheet ? (
            <>
              <TextField
                select
                fullWidth
                size="small"
                label="Sheet"
                value={sheet.id}
                onChange={({ target }) => onChooseSheet(target.value)}
              >
                {sheets.map(({ id, title, items }) => (
                  <MenuItem key={id} value={id}>{`${title} (${items.length})`}</MenuItem>
                ))}
              </TextField>
              <SheetItems sheet={sheet} {...props} />
            </>
          ) : (
            <div>
              <p>
                No study sheets yet. Gather verses, library paragraphs and people on a sheet first.
              </p>
              {canOpenScreen('STUDY SHEETS') && (
                <Button onClick={openStudySheets}>Open Study Sheets</Button>
              )}
            </div>
          )}
        </aside>
      </FocusTrap>
    </Portal>
  );
}

type ItemsProps = Pick<Props, 'onInsert' | 'targetName' | 'hint'> & { sheet: StudySheet };

function SheetItems({ sheet, onInsert, targetName, hint }: ItemsProps) {
  const [inserted, setInserted] = useState<{ id: string } | null>(null);
  const needsTarget = targetName !== undefined && !targetName;

  useEffect(() => {
    if (!inserted) return;
    const timer = setTimeout(() => setInserted(null), MARK_MS);
    return () => clearTimeout(timer);
  }, [inserted]);

  return (
    <>
      <p data-testid="insert-target" className={needsTarget ? styles.warning : undefined}>
        {needsTarget && 'Click in a text box first, then choose Insert.'}
        {targetName && `Inserts at the cursor in “${targetName}”.`}
        {targetName === undefined && hint}
      </p>
      {sheet.items.length === 0 && <p>This sheet is empty.</p>}
      <ul>
        {sheet.items.map((item) => (
          <li key={item.id} data-testid="insert-item" data-kind={item.kind}>
            <div>
              <small>{SHEET_KIND_LABELS.get(item.kind) ?? 'Item'}</small>
              <b>{sheetItemLabel(item)}</b>
              <Button
                size="small"
                disabled={needsTarget}
                // The text box keeps the focus, and with it the cursor.
                onMouseDown={(event) => event.preventDefault()}
                onClick={() => onInsert(item, sheet) !== false && setInserted({ id: item.id })}
              >
                {inserted?.id === item.id ? 'Inserted' : 'Insert'}
              </Button>
            </div>
            <p>{sheetItemText(item)}</p>
          </li>
        ))}
      </ul>
    </>
  );
}

/**
 * Moves the screen aside by as much of it as the panel covers at the window's edge. Where too little
 * would be left, the panel stands on the screen's other side. Gives its place, below the header.
 */
function usePlaceBeside(scope: Scope | undefined): { right: number; top: number } | undefined {
  const [right, setRight] = useState(0);
  const [top, setTop] = useState(0);
  useLayoutEffect(() => {
    const screen = scope?.current;
    const pane = screen?.parentElement;
    if (!screen || !pane) return;
    const before = screen.style.marginRight;
    const makeRoom = () => {
      const { left, right: edge, width } = pane.getBoundingClientRect();
      const covered = edge - (innerWidth - PANEL_WIDTH);
      const isOnOtherSide = covered > 0 && width - covered < LEAST_ROOM && left >= PANEL_WIDTH;
      setTop(document.querySelector('.qm-app-header')?.getBoundingClientRect().bottom ?? 0);
      setRight(isOnOtherSide ? innerWidth - left : 0);
      screen.style.marginRight = covered > 0 && !isOnOtherSide ? `${covered}px` : before;
    };
    makeRoom();
    const observer = new ResizeObserver(makeRoom);
    observer.observe(pane);
    return () => {
      observer.disconnect();
      screen.style.marginRight = before;
    };
  }, [scope]);
  return scope && { right, top };
}
