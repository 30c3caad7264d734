/** One step of a tour: it points at an element of the screen and says what to do there. */
export interface TourStep {
  id: string;
  title: string;
  /** The first that is on view is pointed at; while none is, the last one's text is shown. */
  targets: [TourTarget, ...TourTarget[]];
  /** Opens what the step shows. What it gives back runs when the step is left. */
  enter?(): unknown;
  /** Whether the user has done what the step asks. A step without it only shows something. */
  isDone?(): boolean;
  /** Does it for them; otherwise the targets are clicked. */
  doIt?(): Promise<void>;
  /** When clicking the targets has not been enough. */
  fallback?(): void;
  /** Left out where the window is as narrow as a phone. */
  isDesktopOnly?: true;
}

export interface TourTarget {
  find(): HTMLElement | null;
  readonly text: string;
  /** Where there is room, the bubble stands above it. */
  isBelowBubble?: true;
}
