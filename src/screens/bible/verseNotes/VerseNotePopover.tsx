/*
 * Holds one open note and decides where its editor stands: in a card at the anchor, or in a sheet
 * when the pane is narrow or the anchor has left the document. The note's state lives in
 * VerseNotePopover, above both containers, so a change from card to sheet keeps the text. Every
 * way of closing goes through saveAndClose, which saves first and closes only on success.
 */
import { marks } from '@contract/marks';
import Popper from '@mui/material/Popper';
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { AnchoredSheet } from '@/kit/AnchoredSheet';
import { canOpenScreen } from '@/kit/openable';
import { paneWidthClass } from '@/kit/paneWidth';
import { usePhoneWidth } from '@/kit/phoneWidth';
import { useTabVisible } from '@/kit/tabVisible';
import { scrollerOf } from '@/kit/userScroll';
import { refHeading } from '@/scripture/verseRef';
import { closestElement } from '@/utils/closestElement';
import { bringIntoView } from '../model/scrolling';
import { useReader } from '../reader';
import { useNoteFile } from './useNoteFile';
import type { OpenVerseNotes } from './useVerseNotes';
import { VerseNoteEditor } from './VerseNoteEditor';
import styles from './verseNotes.module.css';

/**
 * The card may shift along both axes and let go of its anchor, to stay 8 px inside the view.
 */
const POPPER_MODIFIERS = [
  { name: 'offset', options: { offset: [0, 4] } },
  { name: 'preventOverflow', options: { padding: 8, altAxis: true, tether: false } },
];

const SHEET_MARGIN_PX = 8;
const LEAST_SHEET_PX = 280;

const PHONE_DRAWER = {
  sx: {
    maxHeight: '85vh',
    bgcolor: '#fff',
    color: 'text.primary',
    borderRadius: '16px 16px 0 0',
    pb: 'env(safe-area-inset-bottom)',
  },
};

/** The editor of one note, at the verse that it cites, or as a sheet where there is little room. */
export function VerseNotePopover({ passage, notePath, anchor }: OpenVerseNotes) {
  const { root, paneWidth, verseNotes } = useReader();
  // Measured once, while the anchor is still laid out. A detached element measures as all zeros,
  // so measuring again later would give the sheet a wrong place.
  const [room] = useState(() => roomBeside(anchor));
  const { verse } = passage;
  const note = useNoteFile(notePath);
  const isNarrow = [usePhoneWidth(), paneWidthClass(paneWidth) === 'narrow'].includes(true);
  // The hook comes first on purpose: behind "!isNarrow &&" it would be skipped in some renders,
  // which React does not allow.
  const isAnchored = useIsInDocument(anchor) && !isNarrow;
  const verseRef = refHeading(passage);
  const label = `Note on ${verseRef}`;

  // The list of notes, which comes with the first, wraps the text anew.
  useEffect(() => {
    const text = root.current;
    // A note on the whole chapter has no verse to bring into view.
    if (!text || !verse || !globalThis.ResizeObserver) return;
    const resizes = new ResizeObserver(() => bringIntoView(text, verse));
    // The observer also reports once when it starts, so the verse is brought into view on opening,
    // not just after a change of size.
    resizes.observe(text);
    return () => resizes.disconnect();
  }, [root, verse]);

  /** What can't be saved stays on view, with the reason. */
  async function saveAndClose(andThen?: () => void): Promise<void> {
    if (!(await note.save())) return;
    verseNotes.closeNotes();
    // Without a next step the focus returns to the button around the anchor, or else to the first
    // one inside it. A press outside passes an empty function, so that the focus isn't taken back
    // from what was pressed.
    if (andThen) andThen();
    else
      (anchor.closest('button') ?? anchor.querySelector('button'))?.focus({ preventScroll: true });
  }

  const editor = (
    <VerseNoteEditor
      note={note}
      verseRef={verseRef}
      compact={isNarrow}
      onDone={() => saveAndClose()}
      onOpenInNotes={
        canOpenScreen('NOTES')
          ? () => saveAndClose(() => verseNotes.openNoteInNotes(note.path))
          : undefined
      }
    />
  );

  if (isAnchored)
    return (
      <Card anchor={anchor} label={label} onPressOutside={() => saveAndClose(() => {})}>
        {editor}
      </Card>
    );
  return (
    <AnchoredSheet
      open
      label={label}
      testId="verse-note-sheet"
      maxWidth={560}
      {...room}
      phoneDrawer={PHONE_DRAWER}
      onClose={() => saveAndClose()}
    >
      {editor}
    </AnchoredSheet>
  );
}

/** For a sheet that leaves the verse in sight. */
function roomBeside(verse: HTMLElement): { atBottom: boolean; maxHeight: number } {
  const { top, bottom } = verse.getBoundingClientRect();
  const pane = scrollerOf(verse)?.getBoundingClientRect();
  // In a pane from 0 to 800 with the verse at 300 to 340, there is 300 above and 460 below. The
  // sheet goes to the bottom and may be 460 - 16 = 444 high. The result stays between 280 and 560,
  // even where the room is less; on a tie the sheet goes to the top.
  const [above, below] = [top - (pane?.top ?? 0), (pane?.bottom ?? innerHeight) - bottom];
  const room = Math.max(above, below) - 2 * SHEET_MARGIN_PX;
  return { atBottom: below > above, maxHeight: Math.min(560, Math.max(LEAST_SHEET_PX, room)) };
}

interface CardProps {
  anchor: HTMLElement;
  label: string;
  onPressOutside(): void;
  children: ReactNode;
}

function Card({ anchor, label, onPressOutside, children }: CardProps) {
  const isVisible = useTabVisible();
  // Other panes leave it open: the note may be looked up there, or deleted.
  const press = useEffectEvent(({ target }: MouseEvent) => {
    const pane = anchor.closest(`[${marks.tabContainer}]`) ?? document.body;
    if (pane.contains(closestElement(target))) onPressOutside();
  });
  useEffect(() => {
    if (!isVisible) return;
    // Listens in the capture phase, so a press counts even if a handler in the page stops it from
    // bubbling.
    document.addEventListener('mousedown', press, true);
    return () => document.removeEventListener('mousedown', press, true);
  }, [isVisible]);

  // In a hidden tab the card is made invisible, not unmounted, so the editor inside keeps its
  // state.
  return (
    <Popper
      open
      anchorEl={anchor}
      placement="bottom-start"
      modifiers={POPPER_MODIFIERS}
      role="dialog"
      aria-label={label}
      data-testid="verse-note-popover"
      className={styles.card}
      style={{ visibility: isVisible ? undefined : 'hidden' }}
      {...{ [marks.tap]: '' }}
    >
      {children}
    </Popper>
  );
}

/** An element leaves the document with its verse, when another chapter or version is drawn. */
function useIsInDocument(element: HTMLElement): boolean {
  const [isThere, setThere] = useState(true);
  // Has no dependency list, so it checks after every render; a removal that causes no render here
  // goes unnoticed until the next one. As a layout effect it switches to the sheet before the
  // browser paints. Setting the same value again doesn't loop.
  useLayoutEffect(() => setThere(element.isConnected));
  return isThere;
}
