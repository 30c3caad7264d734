/*
 * Renders the bar of drawing tools, colours and sizes, and keeps no state of its own except the
 * timer for holding the eraser. Each button reports a partial pen through choose or a panel
 * through setPanel, and the new values come back as props that set the pressed states. The eraser
 * has two meanings: a click selects it, while a hold or a context menu also opens the panel for
 * erasing all.
 */
import HighlighterIcon from '@mui/icons-material/BorderColor';
import DoneIcon from '@mui/icons-material/Check';
import PenIcon from '@mui/icons-material/Edit';
import IconsIcon from '@mui/icons-material/EmojiSymbols';
import FingerIcon from '@mui/icons-material/TouchApp';
import UndoIcon from '@mui/icons-material/Undo';
import { type ComponentProps, type ReactNode, useEffect, useRef } from 'react';
import type { InkPanel } from './DrawingTools';
import styles from './ink.module.css';
import { INK_ICONS } from './inkIcons';
import { INK_COLORS, type InkPen, type InkTool, isTablet } from './tools';
import type { InkHistory } from './useInkHistory';
import { useInkPaint } from './useInkPaint';

/** A block over the line that it has cleared. */
const ERASER = 'M15 3l6 6L11 19h10v2H9l-6-6zM9.5 10.5L5 15l4 4 4.5-4.5z';

/**
 * How long the eraser must be held, in milliseconds, before its panel opens.
 */
const HOLD_MS = 550;
/**
 * Widths of the preview dots. The pen stores the index and not the pixels: the 12 pixel dot is
 * labelled Size 2 and sets size 1.
 */
const DOTS_PX = [6, 12, 18];

interface Props {
  pen: InkPen;
  choose(changes: Partial<InkPen>): void;
  panel?: InkPanel;
  setPanel(panel?: InkPanel): void;
  history: InkHistory;
  onDone(): void;
}

export function Toolbar({ pen, choose, panel, setPanel, history, onDone }: Props) {
  const bar = useRef<HTMLDivElement>(null);
  // A ref, because the timer must survive renders and changing it need not cause one.
  const hold = useRef<ReturnType<typeof setTimeout>>(undefined);
  const paint = useInkPaint();
  // Stays undefined for another tool or a name without an entry, and the button then shows the
  // general icon.
  const Icon = pen.tool === 'icon' ? INK_ICONS[pen.icon] : undefined;
  const tool = (name: InkTool) => ({
    'aria-pressed': pen.tool === name,
    // Leaves the panel alone. The click that follows a long hold therefore selects the eraser
    // again without closing the panel that the hold has just opened.
    onClick: () => choose({ tool: name, fingerScrolls: false }),
  });

  // Moves the keyboard focus to the first button, the pen, once when the bar appears.
  useEffect(() => bar.current?.querySelector('button')?.focus(), []);
  // Without this, a hold still running when the bar goes away would open the panel afterwards.
  useEffect(() => () => clearTimeout(hold.current), []);

  function openEraseAll(): void {
    // A context menu can come before the hold has run out, and the timer would then open the panel
    // a second time.
    clearTimeout(hold.current);
    choose({ tool: 'erase' });
    setPanel('eraseAll');
  }

  return (
    <div ref={bar} className={styles.toolbar} role="toolbar" aria-label="Drawing tools">
      <Tool name="Pen" {...tool('pen')}>
        <PenIcon />
      </Tool>
      <Tool name="Highlighter" {...tool('hl')}>
        <HighlighterIcon />
      </Tool>
      <Tool
        name="Eraser (hold for Erase all)"
        {...tool('erase')}
        onPointerDown={() => {
          hold.current = setTimeout(openEraseAll, HOLD_MS);
        }}
        onPointerUp={() => clearTimeout(hold.current)}
        onPointerLeave={() => clearTimeout(hold.current)}
        onContextMenu={(event) => {
          // Keeps the browser's own menu from covering the panel.
          event.preventDefault();
          openEraseAll();
        }}
      >
        <svg viewBox="0 0 24 24" width="24" height="24" fillRule="evenodd" aria-hidden="true">
          <path d={ERASER} />
        </svg>
      </Tool>
      <Tool
        name="Icons"
        aria-pressed={pen.tool === 'icon'}
        aria-expanded={panel === 'icons'}
        onClick={() => {
          choose({ tool: 'icon' });
          // A second press closes the picker again, but the icon tool stays selected.
          setPanel(panel === 'icons' ? undefined : 'icons');
        }}
      >
        {Icon ? <Icon width={24} height={24} /> : <IconsIcon />}
      </Tool>
      <hr />
      {INK_COLORS.map((color) => (
        <button
          key={color}
          type="button"
          className={styles.swatch}
          style={{ color: paint(color) }}
          title={`Colour ${color}`}
          aria-label={`Colour ${color}`}
          aria-pressed={pen.color === color}
          onClick={() => choose({ color })}
        />
      ))}
      <hr />
      {DOTS_PX.map((dot, size) => (
        <Tool
          key={dot}
          name={`Size ${size + 1}`}
          aria-pressed={pen.size === size}
          onClick={() => choose({ size })}
        >
          <span
            className={styles.dot}
            style={{
              width: dot,
              height: dot,
              color: paint(pen.color),
              opacity: pen.tool === 'hl' ? 0.53 : undefined,
            }}
          />
        </Tool>
      ))}
      <hr />
      {isTablet() && (
        <Tool
          name={
            pen.fingerScrolls
              ? 'Finger scrolls (tap to draw with finger)'
              : 'Finger draws (tap to scroll with finger)'
          }
          aria-pressed={!pen.fingerScrolls}
          onClick={() => choose({ fingerScrolls: !pen.fingerScrolls })}
        >
          <FingerIcon />
        </Tool>
      )}
      <Tool name="Undo" disabled={!history.canUndo} onClick={history.undo}>
        <UndoIcon />
      </Tool>
      <Tool name="Done drawing" onClick={onDone}>
        <DoneIcon />
      </Tool>
    </div>
  );
}

/**
 * Gives a button its tooltip and its accessible name from one text. The remaining props are spread
 * last, so whatever a caller passes wins over the defaults here.
 */
function Tool({
  name,
  children,
  ...button
}: ComponentProps<'button'> & { name: string; children: ReactNode }) {
  return (
    <button type="button" className={styles.tool} title={name} aria-label={name} {...button}>
      {children}
    </button>
  );
}
