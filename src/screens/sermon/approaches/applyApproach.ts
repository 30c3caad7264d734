import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import { changeSermon, sermonDocument } from '../document/sermonDocument';
import { isSectionTitle } from './ownApproaches';

/**
 * Writes the approach's section titles into the main points. Where a point of the user's own stood,
 * it gives what brings the old outline back.
 */
export function applyApproach({ id, structure }: SermonApproach): (() => void) | null {
  const { sermonType, mainPoints: old, mainPointDetails } = sermonDocument.get().sermon;
  const titles = structure.map(({ title }) => title);
  const replacesOwn = titles.some(
    (title, i) => old[i]?.trim() && old[i] !== title && !isSectionTitle(old[i]),
  );
  const mainPoints = [...titles, ...old.slice(titles.length)];
  changeSermon({
    sermonType: id,
    mainPoints,
    mainPointDetails: mainPoints.map((_, i) => mainPointDetails[i] ?? ''),
  });
  return replacesOwn ? () => restoreOutline(sermonType, old) : null;
}

/** Points that the approach had added stay where something has been written on them. */
function restoreOutline(sermonType: string, old: string[]): void {
  changeSermon(({ mainPoints, mainPointDetails }) => {
    const count = Math.max(old.length, mainPointDetails.findLastIndex((text) => text.trim()) + 1);
    return {
      sermonType,
      mainPoints: [...old, ...mainPoints.slice(old.length, count)],
      mainPointDetails: [...mainPointDetails, ...old.map(() => '')].slice(0, count),
    };
  });
}
