export interface ReaderSettings {
  /** Ten pixels a second for each. */
  speed: number;
  /** Pixels. */
  fontSize: number;
  isMirrored: boolean;
}

export const SPEEDS = { min: 1, max: 10, step: 0.5 };
export const FONT_SIZES = { min: 24, max: 72, step: 2 };
