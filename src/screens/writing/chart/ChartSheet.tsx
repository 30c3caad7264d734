/*
 * Shows the chart sheet with its tool rows, boxes, marks, menu and dialogs, and turns pointer,
 * keyboard, drop and paste input into edits. Boxes and marks are read from the document and
 * changed through the functions of createChartEdits, while the pen, the selection, the chosen spot
 * and the open dialog are local state. A click on the bare sheet, or Enter on it, sets a spot; the
 * menu then places a box there, or opens the tag dialog that places notes there. With a drawing
 * tool chosen, a layer over the sheet takes the pointer instead.
 */
import { type ClipboardEvent, type DragEvent, type KeyboardEvent, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { arrowStep } from '@/kit/arrowStep';
import { askToConfirm } from '@/kit/askToConfirm';
import type { ChartSheetItem, ChartStroke } from '@/shared/documents/writing/document';
import { pictureAddress, pictureIn } from '@/shared/editor/pictures';
import { type Point, pointIn } from '../drawing/useDrawing';
import { useDoc, useEditor } from '../editor/EditorContext';
import { ChartBox } from './ChartBox';
import { SaveFormatDialog, TagDialog } from './ChartDialogs';
import { ChartMark } from './ChartMark';
import styles from './ChartSheet.module.css';
import { BoxTools, type Pen, SheetTools, WordTools } from './ChartTools';
import { createChartEdits } from './chartEdits';
import { saveChartFormat } from './chartFormats';
import {
  type BoxKind,
  boxAfterStep,
  CHART_COLOURS,
  MARK_WIDTHS,
  markAfterStep,
  newBox,
  newMark,
} from './chartItems';
import { DrawingLayer } from './DrawingLayer';
import { freePlace } from './freePlace';
import { notesWithTag } from './notesWithTag';
import { PlaceMenu, type Spot } from './PlaceMenu';
import { printChartSheet } from './printChartSheet';
import type { ChartLayout } from './readyMadeCharts';

const NOTES_APART = 9;
const LAST_NOTE_Y = 94;
/** Of a mark that is placed by keyboard. */
const MARK_SIZE = { across: 20, down: 6 };
/**
 * One shared array, so that a document without boxes gives the same reference at each read and not
 * a new empty list.
 */
const NO_BOXES: ChartSheetItem[] = [];
const NO_MARKS: ChartStroke[] = [];

/**
 * Holds an id and not the item itself, so what is selected is looked up afresh after each edit. A
 * box and a mark can't be selected together.
 */
type Selected = { box: string } | { mark: string } | null;

/** The board on which a sermon's chart is laid out. */
export function ChartSheet() {
  const { session } = useEditor();
  const boxes = useDoc(({ sheet }) => sheet ?? NO_BOXES);
  const marks = useDoc(({ sheetStrokes }) => sheetStrokes ?? NO_MARKS);
  const sheet = useRef<HTMLDivElement>(null);
  /** A drag that began on a box may end beside it. */
  const isPressOnSheet = useRef(false);
  const [pen, setPen] = useState<Pen>({
    tool: 'select',
    color: CHART_COLOURS[0] as string,
    width: MARK_WIDTHS.medium,
  });
  const [selected, setSelected] = useState<Selected>(null);
  const [spot, setSpot] = useState<Spot | null>(null);
  const [dialog, setDialog] = useState<'tag' | 'save' | null>(null);
  // Undefined once the box has been removed, for instance by an undo, so the row of box tools
  // gives way to the hint without the selection being cleared.
  const box = boxes.find(({ id }) => selected && 'box' in selected && id === selected.box);
  const mark = marks.find(({ id }) => selected && 'mark' in selected && id === selected.mark);
  const isSelecting = pen.tool === 'select';

  // Created once and kept in state, so the functions passed to the boxes stay the same from render
  // to render.
  const [chart] = useState(() => createChartEdits(session));
  // The outer arrow is needed because useState calls a function it is given and keeps the result.
  const [selectBox] = useState(() => (id: string) => setSelected({ box: id }));

  // Sets the look of the next mark and, if one is selected, changes that mark as well.
  function changeLook(changes: Partial<Pick<Pen, 'color' | 'width'>>): void {
    setPen({ ...pen, ...changes });
    if (mark) chart.changeMark(mark.id, changes);
  }

  // Uses the spot of the menu unless a place is given, as for a dropped picture. newBox keeps the
  // place within the sheet, and the new box becomes the selected one.
  function place(kind: BoxKind, more?: Partial<ChartSheetItem>, at = spot?.at ?? [0, 0]): void {
    const added = newBox(kind, at as Point, more);
    chart.addBoxes([added]);
    selectBox(added.id);
    setSpot(null);
  }

  // Puts the notes below each other from the spot, 9 apart and no lower than 94: from a height of
  // 70 they lie at 70, 79, 88, 94 and 94. The first keeps the height of the spot. One leading # is
  // dropped from what was typed, and if nothing is left no notes are looked up.
  async function placeNotes(typed: string): Promise<void> {
    const tag = typed.replace(/^#/, '');
    const [x, y] = spot?.at ?? [0, 0];
    setSpot(null);
    if (!tag) return;
    const texts = await notesWithTag(tag);
    chart.addBoxes(
      texts.map((html, i) =>
        newBox('note', [x, i === 0 ? y : Math.min(LAST_NOTE_Y, y + NOTES_APART * i)], { html }),
      ),
    );
  }

  // The layout is made only after consent, or at once on an empty sheet, where nothing can be
  // lost.
  async function applyFormat(make: () => ChartLayout): Promise<void> {
    const isEmpty = boxes.length === 0 && marks.length === 0;
    const question = 'Replace what is on the sheet with this format?';
    if (!isEmpty && !(await askToConfirm('Formats', question))) return;
    chart.replace(make());
    // The boxes and marks get new ids, so the old selection would point at nothing.
    setSelected(null);
  }

  // The image is as wide as its box, so sizing the box sizes the picture. Callers do nothing
  // further when no address came back.
  async function pictureHtml(file: File): Promise<string | null> {
    const address = await pictureAddress(file);
    if (!address) session.say('That picture could not be read');
    return address && `<img src="${address}" style="width: 100%">`;
  }

  async function drop(event: DragEvent): Promise<void> {
    const file = pictureIn(event.dataTransfer);
    if (!file || !sheet.current) return;
    // Must come before the await: the browser decides on its own handling of the drop as soon as
    // the event has been dispatched.
    event.preventDefault();
    // The sheet listens in the capture phase, so this keeps the drop from reaching the box under
    // the pointer. A drop without a picture has already returned and goes on to it.
    event.stopPropagation();
    // Measured before the picture is read, since the sheet may have scrolled by the time that is
    // done.
    const at = pointIn(sheet.current, event);
    const html = await pictureHtml(file);
    if (html) place('picture', { html }, at);
  }

  async function paste(event: ClipboardEvent): Promise<void> {
    const file = pictureIn(event.clipboardData);
    // A picture is taken only while a picture box is selected; any other paste keeps its usual
    // course, such as text going into a box.
    if (!file || box?.kind !== 'picture') return;
    event.preventDefault();
    const html = await pictureHtml(file);
    if (html) chart.changeBox(box.id, { html });
  }

  /** Only what is entered or moved becomes the selected one: Tab leads past the others to the tools. */
  function keyDown(event: KeyboardEvent<HTMLElement>): void {
    // Keys bubble up here from the tool rows too. The ids are read from the focused element
    // itself, so typing in the text inside a box doesn't count as a key on the box.
    const target = event.target as HTMLElement;
    const { sheetItem, sheetMark, sheetText } = target.dataset;
    const focusedBox = boxes.find(({ id }) => id === sheetItem);
    const focusedMark = marks.find(({ id }) => id === sheetMark);
    const step = arrowStep(event);
    // A mark can be deleted while it is merely selected, but one with focus goes first. A box must
    // have the focus itself.
    const removed = focusedMark ?? mark;
    const deletes = ['Delete', 'Backspace'].includes(event.key) && !target.isContentEditable;
    if (focusedBox && step) {
      selectBox(focusedBox.id);
      const changes = boxAfterStep(focusedBox, step, event.shiftKey);
      // The group name is the same for each step of one box and differs between boxes, so edit can
      // tell a run of steps from other changes.
      chart.changeBox(focusedBox.id, changes, `${sheetItem} step`);
    } else if (focusedMark && step) {
      setSelected({ mark: focusedMark.id });
      const changes = markAfterStep(focusedMark, step, event.shiftKey);
      chart.changeMark(focusedMark.id, changes, `${sheetMark} step`);
    } else if (focusedBox && event.key === 'Enter') {
      selectBox(focusedBox.id);
      const text = target.querySelector<HTMLElement>('[contenteditable="true"]');
      // Focus comes before the selection, as focusing may set the caret. With the whole text
      // selected, typing replaces it.
      text?.focus();
      if (text) getSelection()?.selectAllChildren(text);
    } else if (focusedMark && event.key === 'Enter') setSelected({ mark: focusedMark.id });
    else if (target === sheet.current && event.key === 'Enter') addByKey(sheet.current);
    else if (sheetText !== undefined && event.key === 'Escape')
      target.closest<HTMLElement>('[data-sheet-item]')?.focus();
    else if (deletes && (focusedBox || removed)) {
      if (focusedBox) chart.removeBox(focusedBox.id);
      else chart.removeMark(removed?.id);
      // There Ctrl+Z brings it back.
      sheet.current?.focus();
    } else return;
    // Reached only by keys that were handled; the rest returned above, so typing and Tab keep
    // working.
    event.preventDefault();
  }

  // Enter does with the chosen tool what a pointer would. A freehand line can't be drawn by keys,
  // so the pen opens the menu just as the select tool does.
  function addByKey(board: HTMLElement): void {
    const [x, y] = freePlace(board);
    const { tool, color, width } = pen;
    if (tool === 'select' || tool === 'pen') {
      const { left, top, width, height } = board.getBoundingClientRect();
      // Turns the place in hundredths into pixels for the menu. On a board 800 by 600 at left 100
      // and top 50, [25, 40] gives left 300 and top 290.
      setSpot({ at: [x, y], left: left + (x / 100) * width, top: top + (y / 100) * height });
      return;
    }
    // Lines and arrows lie flat. From [10, 20] a line ends at [30, 20] and a box at [30, 26].
    const down = tool === 'line' || tool === 'arrow' ? 0 : MARK_SIZE.down;
    const end: Point = [x + MARK_SIZE.across, y + down];
    const added = newMark(tool, [[x, y], end], { color, width });
    // The mark has to be in the DOM before it can be focused below. The tool must change in the
    // same step, because marks have a tab stop only while selecting; otherwise focus() would do
    // nothing.
    flushSync(() => {
      chart.addMark(added);
      setPen({ ...pen, tool: 'select' });
      setSelected({ mark: added.id });
    });
    board.querySelector<SVGElement>(`[data-sheet-mark="${added.id}"]`)?.focus();
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: what is pasted and typed comes from within.
    <div className={styles.chart} onKeyDown={keyDown} onPaste={paste}>
      <SheetTools
        pen={pen}
        hasMarks={marks.length > 0}
        hasSelectedMark={!!mark}
        onChooseTool={(tool) => {
          setPen({ ...pen, tool });
          // From here a new colour or width goes to the pen alone and no longer to the mark that
          // was selected.
          setSelected(null);
        }}
        onChangeLook={changeLook}
        onApply={applyFormat}
        onSaveFormat={() => setDialog('save')}
        onUndoMark={() => chart.removeMark(marks.at(-1)?.id)}
        onDeleteMark={() => chart.removeMark(mark?.id)}
        onPrint={() =>
          sheet.current && printChartSheet(sheet.current, session.state.get().open.doc)
        }
      />
      <WordTools />
      {/* Its place is kept, so that the sheet doesn't move under a pointer that selects a box. */}
      <div className={styles.boxRow}>
        {box ? (
          <BoxTools
            box={box}
            onChange={(changes) => chart.changeBox(box.id, changes)}
            onDelete={() => chart.removeBox(box.id)}
          />
        ) : (
          'On the sheet, Enter adds and writes, the arrow keys move, and with Shift they size.'
        )}
      </div>
      <div className={styles.frame}>
        {/* biome-ignore lint/a11y: a button can't hold the boxes, and the keys are followed above. */}
        <div
          ref={sheet}
          role="button"
          aria-label="Chart sheet"
          tabIndex={0}
          data-chart-sheet
          className={styles.sheet}
          onDragOver={(event) => event.preventDefault()}
          onDropCapture={drop}
          onPointerDown={({ target, currentTarget }) => {
            isPressOnSheet.current = target === currentTarget;
          }}
          onClick={({ target, currentTarget, clientX, clientY }) => {
            // A click that began on a box and ended on the sheet is reported on the sheet, their
            // common ancestor, so the target alone isn't enough.
            if (!isSelecting || !isPressOnSheet.current || target !== currentTarget) return;
            const at = pointIn(currentTarget, { clientX, clientY });
            setSelected(null);
            setSpot({ at, left: clientX, top: clientY });
          }}
        >
          {boxes.length === 0 && marks.length === 0 && (
            <p data-hint className={styles.empty}>
              Pick a format above, or click anywhere to place a heading, point, scripture, note or
              picture. Drag an image file straight onto the sheet.
            </p>
          )}
          {boxes.map((item) => (
            <ChartBox
              key={item.id}
              item={item}
              isSelected={item === box}
              onSelect={selectBox}
              onChange={chart.changeBox}
            />
          ))}
          <svg viewBox="0 0 100 100" preserveAspectRatio="none" className={styles.marks}>
            <title>Marks</title>
            {marks.map((it) => (
              <ChartMark
                key={it.id}
                mark={it}
                isSelected={it === mark}
                onPointerDown={isSelecting ? () => setSelected({ mark: it.id }) : undefined}
              />
            ))}
          </svg>
          {!isSelecting && <DrawingLayer pen={pen} onDrawn={chart.addMark} />}
        </div>
      </div>
      <PlaceMenu
        spot={dialog ? null : spot}
        onPlace={place}
        onPlaceNotes={() => setDialog('tag')}
        onClose={() => setSpot(null)}
      />
      {dialog === 'tag' && <TagDialog onSubmit={placeNotes} onClose={() => setDialog(null)} />}
      {dialog === 'save' && (
        <SaveFormatDialog
          onSubmit={(name) => name && saveChartFormat(name, { items: boxes, strokes: marks })}
          onClose={() => setDialog(null)}
        />
      )}
    </div>
  );
}
