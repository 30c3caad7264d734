/*
 * Each blurred box shadow is laid over the ground of the element's parent, and reported when it
 * comes out lighter than that ground.
 */
import { fault, type LookFault, shownElements } from './elements';
import { shownLuminance } from './paint';

/** Shadows that shine. */
export function findShadowFaults(): LookFault[] {
  return shownElements('*').flatMap((element) => {
    const { boxShadow } = getComputedStyle(element);
    if (boxShadow === 'none' || !element.parentElement) return [];
    const around = element.parentElement;
    // Commas within a colour's brackets, as in `rgb(0, 0, 0)`, do not part two shadows.
    return boxShadow.split(/,(?![^(]*\))/).flatMap((shadow) => {
      const color = /(?:rgba?|color)\([^)]*\)/.exec(shadow)?.[0] ?? 'transparent';
      const [, , blur = 0] = [...shadow.matchAll(/(-?[\d.]+)px/g)].map(([, size]) => Number(size));
      if (blur === 0) return [];
      const [shown, ground] = shownLuminance(around, color);
      return shown > ground + 0.002 ? [fault('light shadow', element)] : [];
    });
  });
}
