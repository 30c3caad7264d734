import type { ViewerSelect } from '@contract/webViewer';

export interface Rectangle {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** What a frame of an outside page tells the host. Places are in the view. */
export type PageReport =
  | { type: 'cursor'; cursor: string }
  /** null when no text field of this frame has the focus. */
  | { type: 'caret'; rect: Rectangle | null }
  | { type: 'menu'; x: number; y: number; link: string; selection: string; isEditable: boolean }
  | { type: 'select'; list: ViewerSelect | null }
  | { type: 'copy'; text: string };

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
