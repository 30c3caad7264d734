import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { COLORS } from '@contract/colors';
import { NIGHT_MODE_KEY } from '@contract/nightMode';
import { fileNameForKey } from '@contract/storeFileNames';

/** Straight from its file: the browser starts before the store is opened. */
export function isNightModeStored(storeFolder: string): boolean {
  try {
    return readFileSync(join(storeFolder, fileNameForKey(NIGHT_MODE_KEY)), 'utf8') === '1';
  } catch {
    return false;
  }
}

/** The page's own background, which its window shows until the page draws. */
export function pageBackground(isNight: boolean) {
  const hex = isNight ? COLORS.nightBackground : COLORS.pageBackground;
  const [r = 0, g = 0, b = 0] = Buffer.from(hex.slice(1), 'hex');
  return { r, g, b, a: 1 };
}
