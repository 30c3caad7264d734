import { marks } from '@contract/marks';
import { WIDE_WIDTH } from '@contract/widths';
import {
  type CSSProperties,
  type PointerEvent,
  type ReactNode,
  useEffect,
  useMemo,
  useReducer,
  useRef,
} from 'react';
import { createPortal } from 'react-dom';
import { currentViewport } from '@/scripture/popup/placement';
import { useKeyboardFocus } from '@/scripture/popup/useKeyboardFocus';
import type { SpokenLanguage } from '../pronunciation';
import styles from './FloatingWordCard.module.css';
import { MARGIN, roomAboveBelow } from './placement';
import { useDismissal } from './useDismissal';
import { useFloatingPlacement } from './useFloatingPlacement';
import { WordCardFrameContext } from './wordCardFrame';

/** With less, a card shows little but its head, and rather covers its word. */
const LEAST_ROOM = 320;

interface Props {
  /** The word that was clicked. Each word has a card of its own. */
  anchorEl: HTMLElement;
  /** The card's accessible name. */
  label: string;
  kind: SpokenLanguage;
  onClose(): void;
  width?: number;
  children: ReactNode;
}

/**
 * The frame of every word card. In a wide window the card stands in free space beside its word, and
 * can be dragged and docked; in a narrow one it hangs from the word.
 */
export function FloatingWordCard(props: Props) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    window.addEventListener('resize', redraw);
    return () => window.removeEventListener('resize', redraw);
  }, []);
  return innerWidth < WIDE_WIDTH ? <HangingCard {...props} /> : <MovableCard {...props} />;
}

function MovableCard({ anchorEl, width = 420, ...props }: Props) {
  const card = useRef<HTMLDivElement>(null);
  const { placement, style, toggleDock, startDrag } = useFloatingPlacement(card, anchorEl, width);
  return (
    <Surface
      {...props}
      card={card}
      style={style}
      placed={placement.how}
      isDocked={placement.mode === 'dock'}
      // For want of room a card docks by itself, and then still goes as a floating one does.
      isKept={placement.mode === 'dock' && placement.how !== 'nothing fits'}
      toggleDock={toggleDock}
      startDrag={startDrag}
    />
  );
}

function HangingCard({ anchorEl, width = 420, ...props }: Props) {
  const card = useRef<HTMLDivElement>(null);
  return <Surface {...props} card={card} style={hangFrom(anchorEl, width)} />;
}

function hangFrom(word: HTMLElement, wanted: number): CSSProperties {
  const { width: windowWidth, height, top: pageTop } = currentViewport();
  const box = word.getBoundingClientRect();
  const { up, room } = roomAboveBelow(
    { top: box.top - pageTop, bottom: box.bottom - pageTop },
    height - pageTop,
  );
  const width = Math.min(wanted, windowWidth - 24);
  const middle = (box.left + box.right) / 2;
  const left = Math.max(12, Math.min(middle - width / 2, windowWidth - width - 12));
  if (room < LEAST_ROOM)
    return { left, width, top: pageTop + MARGIN, maxHeight: height - pageTop - 2 * MARGIN };
  const edge = up ? { bottom: innerHeight - box.top + 4 } : { top: box.bottom + 4 };
  return { left, width, maxHeight: room, ...edge };
}

interface SurfaceProps extends Omit<Props, 'anchorEl' | 'width'> {
  card: React.RefObject<HTMLDivElement | null>;
  style: CSSProperties;
  placed?: string;
  isDocked?: boolean;
  /** The user docked it, to have it beside the text. */
  isKept?: boolean;
  toggleDock?(): void;
  startDrag?(event: PointerEvent<HTMLElement>): void;
}

function Surface(props: SurfaceProps) {
  const { card, label, kind, style, placed, isDocked = false, onClose, children } = props;
  const { isKept = false, toggleDock, startDrag } = props;
  useDismissal(card, isKept, onClose);
  useKeyboardFocus(card);
  const frame = useMemo(
    () => ({ isDocked, toggleDock, startDrag, close: onClose }),
    [isDocked, toggleDock, startDrag, onClose],
  );
  return createPortal(
    <div
      ref={card}
      role="dialog"
      aria-label={label}
      tabIndex={-1}
      data-testid={`${kind}-word-card`}
      data-qm-word-card={kind}
      data-qm-docked={isDocked ? '1' : '0'}
      data-qm-placed={placed}
      {...{ [marks.overlay]: 'word-card', [marks.noAutolink]: '' }}
      className={styles.card}
      style={style}
    >
      <WordCardFrameContext value={frame}>{children}</WordCardFrameContext>
    </div>,
    document.body,
  );
}
