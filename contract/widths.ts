/** Window widths in pixels at which the layout changes. */
export const NARROW_WIDTH = 768;
export const PHONE_WIDTH = 820;
export const WIDE_WIDTH = 900;
