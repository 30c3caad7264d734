export interface ReaderSettings {
  speed: number;
  /** Pixels. */
  fontSize: number;
  isMirrored: boolean;
}

/** At this speed the text runs at the speaking pace. */
export const SPEAKING_SPEED = 3;
export const SPEEDS = { min: 1, max: 10, step: 0.5 };
export const FONT_SIZES = { min: 24, max: 72, step: 2 };

/** "3x · 150 WPM" */
export const speedLabel = (speed: number, wpm: number) =>
  `${speed}x · ${Math.round(paceOf(speed, wpm))} WPM`;

/** In words a minute. */
export const paceOf = (speed: number, wpm: number) => (wpm * speed) / SPEAKING_SPEED;
