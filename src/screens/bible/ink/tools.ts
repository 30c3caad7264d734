export type InkTool = 'pen' | 'hl' | 'erase' | 'icon';

/** What the user draws with. */
export interface InkPen {
  tool: InkTool;
  color: string;
  /** 0, 1 or 2. */
  size: number;
  icon: string;
  /** A finger scrolls the text, and a pen draws. */
  fingerScrolls: boolean;
}

export const INK_COLORS = [
  '#000000',
  '#d32f2f',
  '#f57c00',
  '#fbc02d',
  '#388e3c',
  '#1976d2',
  '#7b1fa2',
  '#c2185b',
  '#5d4037',
  '#757575',
] as const;

/** In pixels, by size. */
export const INK_SIZES = {
  pen: [2, 4, 7],
  hl: [12, 18, 26],
  icon: [22, 32, 44],
} as const;

const TABLET_FROM_PX = 768;

/** Only there can a finger be told to scroll: a phone has no pen. */
export function isTablet(): boolean {
  return matchMedia('(pointer: coarse)').matches && innerWidth > TABLET_FROM_PX;
}

export function firstPen(): InkPen {
  return { tool: 'pen', color: '#d32f2f', size: 1, icon: 'star', fingerScrolls: isTablet() };
}

export function sizeOf({ tool, size }: InkPen): number {
  return INK_SIZES[tool === 'erase' ? 'pen' : tool][size] ?? 0;
}
