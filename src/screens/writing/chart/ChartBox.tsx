import { type CSSProperties, memo, type PointerEvent, useEffect, useState } from 'react';
import type { ChartSheetItem } from '@/shared/documents/writing/document';
import { cleanTransfers } from '@/shared/editor/transfers';
import { sanitizeDocumentHtml } from '@/utils/sanitizeHtml';
import { inputGroup } from '@/utils/undoHistory';
import { pointIn } from '../drawing/useDrawing';
import { useEditedHtml } from '../editor/useEditedHtml';
import styles from './ChartSheet.module.css';
import { type BoxKind, placeOnSheet, widthTo } from './chartItems';

interface Props {
  item: ChartSheetItem;
  isSelected: boolean;
  onSelect(id: string): void;
  onChange(id: string, changes: Partial<ChartSheetItem>, group?: string): void;
}

const transfers = cleanTransfers(sanitizeDocumentHtml);
const WEIGHTS: Partial<Record<BoxKind, number>> = { heading: 700, point: 600, scripture: 700 };

/** A box with text or a picture. While it is dragged, only it is drawn anew. */
export const ChartBox = memo(function ChartBox({ item, isSelected, onSelect, onChange }: Props) {
  const { id, kind, html } = item;
  const isPicture = kind === 'picture';
  const { area, read, carets } = useEditedHtml(html, () => sanitizeDocumentHtml(html));
  const [dragged, setDragged] = useState<Partial<ChartSheetItem> | null>(null);

  // A new box is there to be written in.
  useEffect(() => {
    if (isSelected && area.current?.innerHTML === '') area.current.focus();
  }, [isSelected, area]);

  function drag(event: PointerEvent<HTMLElement>, isResizing: boolean): void {
    const handle = event.currentTarget;
    const sheet = handle.closest('[data-chart-sheet]');
    if (event.button !== 0 || !sheet) return;
    event.preventDefault();
    event.stopPropagation();
    onSelect(id);
    const [startX, startY] = pointIn(sheet, event);
    const [offsetX, offsetY] = [startX - item.x, startY - item.y];
    const controller = new AbortController();
    let changes: Partial<ChartSheetItem> | null = null;

    const end = () => {
      controller.abort();
      setDragged(null);
      if (changes) onChange(id, changes);
    };
    const move = (moved: globalThis.PointerEvent) => {
      const [x, y] = pointIn(sheet, moved);
      if (x < 0 || y < 0 || x > 100 || y > 100) return end();
      changes = isResizing ? { w: widthTo(item.x, x) } : placeOnSheet([x - offsetX, y - offsetY]);
      setDragged(changes);
    };
    const { signal } = controller;
    document.addEventListener('pointermove', move, { signal });
    for (const name of ['pointerup', 'pointercancel'])
      document.addEventListener(name, end, { signal });
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: it groups no fields.
    <div
      role="group"
      aria-label={kind}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys move it, and Enter leads to its text.
      tabIndex={0}
      data-sheet-item={id}
      className={`${styles.box} ${isSelected ? styles.selected : ''}`}
      style={looksOf({ ...item, ...dragged })}
      onPointerDown={(event) => drag(event, false)}
    >
      {/* biome-ignore lint/a11y: no form field holds formatted text, and the caret needs no keys. */}
      <div
        ref={area}
        role="textbox"
        aria-label={kind}
        aria-multiline
        data-sheet-text
        tabIndex={-1}
        contentEditable={!isPicture}
        style={{ minHeight: '1.3em', outline: 'none' }}
        {...(isPicture ? {} : transfers)}
        onInput={({ nativeEvent }) => {
          const group = inputGroup((nativeEvent as InputEvent).inputType, carets());
          onChange(id, { html: read() }, `${id} ${group}`);
        }}
        onFocus={() => onSelect(id)}
        onPointerDown={(event) => {
          // A press in the text places the caret, and does not move the box.
          if (!isPicture) event.stopPropagation();
        }}
      />
      {isPicture && !html && (
        <span data-hint className={styles.hint}>
          Paste a picture here
        </span>
      )}
      {isSelected && (
        <button
          type="button"
          tabIndex={-1}
          title="Drag to resize"
          className={styles.handle}
          onPointerDown={(event) => drag(event, true)}
        />
      )}
    </div>
  );
});

/** As styles of its own, so that they also reach paper. */
function looksOf({ kind, x, y, w, color, size, align, font, bg, border }: ChartSheetItem) {
  return {
    position: 'absolute',
    left: `${x}%`,
    top: `${y}%`,
    width: `${w}%`,
    boxSizing: 'border-box',
    padding: '2px 6px',
    border: `2px solid ${border ? color : 'transparent'}`,
    background: bg,
    color,
    fontFamily: font,
    // Text grows and shrinks with the sheet, which is 1000 pixels wide in print.
    fontSize: `${size / 10}cqw`,
    fontWeight: WEIGHTS[kind] ?? 400,
    lineHeight: 1.3,
    letterSpacing: kind === 'scripture' ? '0.02em' : undefined,
    textAlign: align,
    overflowWrap: 'anywhere',
  } satisfies CSSProperties;
}
