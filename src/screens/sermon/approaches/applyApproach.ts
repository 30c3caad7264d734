import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import { changeSermon, sermonDocument } from '../document/sermonDocument';
import { offerUndo } from '../document/sermonUndo';
import { isSectionTitle } from './ownApproaches';

/**
 * Writes the approach's section titles into the main points, but for those that hold words. Of a longer
 * approach before it no empty headings are left at the end.
 */
export function applyApproach({ id, name, structure }: SermonApproach): void {
  const { sermonType, mainPoints: old, mainPointDetails: details } = sermonDocument.get().sermon;
  const holdsWords = (place: number) => {
    const point = old[place]?.trim() ?? '';
    return point !== '' && (!isSectionTitle(point, sermonType) || !!details[place]?.trim());
  };
  const titles = structure.map(({ title }, i) => (holdsWords(i) ? (old[i] ?? '') : title));
  const last = old.findLastIndex((point, i) => point.trim() === '' || holdsWords(i));
  const mainPoints = [...titles, ...old.slice(titles.length, last + 1)];
  const dropped = old.slice(mainPoints.length);
  if (id === sermonType && !dropped.length && mainPoints.every((point, i) => point === old[i]))
    return;

  changeSermon({
    sermonType: id,
    mainPoints,
    mainPointDetails: mainPoints.map((_, i) => details[i] ?? ''),
  });
  const replacesHeadings = titles.some((title, i) => old[i]?.trim() && old[i] !== title);
  offerUndo(
    () => restoreOutline(sermonType, old, titles, dropped),
    replacesHeadings ? `The empty headings are now those of “${name}”` : undefined,
  );
}

/** A point that the approach had added stays where something has been written on it. */
function restoreOutline(
  sermonType: string,
  old: string[],
  titles: string[],
  dropped: string[],
): void {
  changeSermon(({ mainPoints, mainPointDetails: details }) => {
    const isAdded = (point: string, i: number) =>
      i >= old.length && point === titles[i] && !details[i]?.trim();
    const count = mainPoints.findLastIndex((point, i) => !isAdded(point, i)) + 1;
    return {
      sermonType,
      mainPoints: [
        ...mainPoints
          .slice(0, count)
          .map((point, i) => (point === titles[i] ? (old[i] ?? point) : point)),
        ...dropped,
      ],
      mainPointDetails: [...details.slice(0, count), ...dropped.map(() => '')],
    };
  });
}
