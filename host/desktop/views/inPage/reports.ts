import type { ViewerPicker, ViewerRect, ViewerSelect } from '@contract/webViewer';

/** What a frame of an outside page tells the host. Places are in the frame. */
export type PageReport =
  /** By this the host, which knows where in the view the mouse was pressed, finds the frame's place. */
  | { type: 'press'; x: number; y: number }
  | { type: 'cursor'; cursor: string; tooltip: string }
  /** null when no text field of this frame has the focus. */
  | { type: 'caret'; rect: ViewerRect | null }
  | { type: 'menu'; link: string; selection: string; isEditable: boolean }
  | { type: 'select'; list: ViewerSelect | null }
  | { type: 'picker'; picker: ViewerPicker }
  | { type: 'copy'; text: string }
  | { type: 'title' };

const waiting: PageReport[] = [];
let deliver: ((reports: PageReport[]) => void) | undefined;

export function report(...reports: PageReport[]): void {
  waiting.push(...reports);
  deliver?.(waiting.splice(0));
  deliver = undefined;
}

/** The host asks for these again and again; the first question can come after the first report. */
export function nextReports(): Promise<PageReport[]> {
  if (waiting.length > 0) return Promise.resolve(waiting.splice(0));
  return new Promise((resolve) => {
    deliver = resolve;
  });
}
