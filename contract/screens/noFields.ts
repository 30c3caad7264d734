/** Of a screen that is opened with nothing of its own. */
export type NoFields = Record<never, never>;
