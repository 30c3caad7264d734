/*
 * Builds the functions that change a chart, each of which hands the session's edit a function from
 * the old document to a new one. Existing arrays and items are copied and not altered in place.
 * Replacing the whole chart is a single edit, so boxes and marks change together.
 */
import type { ChartSheetItem, ChartStroke } from '@/shared/documents/writing/document';
import type { WritingSession } from '../documents/writingSession';
import { newBox, newMark } from './chartItems';
import type { ChartLayout } from './readyMadeCharts';

/** What can be done to the boxes and marks of the open document. */
export function createChartEdits({ edit }: WritingSession) {
  // A document that has no sheet yet counts as one with no boxes, so the first can be added like
  // any other.
  const editBoxes = (change: (boxes: ChartSheetItem[]) => ChartSheetItem[], group?: string) =>
    edit((doc) => ({ ...doc, sheet: change(doc.sheet ?? []) }), group);
  const editMarks = (change: (marks: ChartStroke[]) => ChartStroke[], group?: string) =>
    edit((doc) => ({ ...doc, sheetStrokes: change(doc.sheetStrokes ?? []) }), group);

  return {
    addBoxes: (added: ChartSheetItem[]) => editBoxes((boxes) => [...boxes, ...added]),
    changeBox: (id: string, changes: Partial<ChartSheetItem>, group?: string) =>
      editBoxes((boxes) => changeOne(boxes, id, changes), group),
    removeBox: (id: string) => editBoxes((boxes) => boxes.filter((box) => box.id !== id)),

    addMark: (added: ChartStroke) => editMarks((marks) => [...marks, added]),
    changeMark: (id: string, changes: Partial<ChartStroke>, group?: string) =>
      editMarks((marks) => changeOne(marks, id, changes), group),
    // Without an id nothing matches and the marks stay, so callers may pass the id of a last or
    // selected mark that doesn't exist.
    removeMark: (id?: string) => editMarks((marks) => marks.filter((mark) => mark.id !== id)),

    /** A saved layout may be used more than once, so all get ids of their own. */
    replace: ({ items, strokes }: ChartLayout) =>
      edit((doc) => ({
        ...doc,
        sheet: items.map((box) => ({ ...box, id: newBox(box.kind, [0, 0]).id })),
        sheetStrokes: strokes.map((mark) => ({ ...mark, id: newMark(mark.tool, []).id })),
      })),
  };
}

/**
 * Items with another id keep their identity, and an unknown id changes none of them.
 */
function changeOne<T extends { id: string }>(all: T[], id: string, changes: Partial<T>): T[] {
  return all.map((one) => (one.id === id ? { ...one, ...changes } : one));
}
