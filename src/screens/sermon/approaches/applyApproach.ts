import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import { changeSermon, sermonDocument } from '../document/sermonDocument';
import { offerUndo } from '../document/sermonUndo';
import { isSectionTitle } from './ownApproaches';

/** Writes the approach's section titles into the main points, but for those that hold words. */
export function applyApproach({ id, name, structure }: SermonApproach): void {
  const { sermonType, mainPoints: old, mainPointDetails: details } = sermonDocument.get().sermon;
  const holdsWords = (place: number) => {
    const point = old[place]?.trim() ?? '';
    return point !== '' && (!isSectionTitle(point) || !!details[place]?.trim());
  };
  const titles = structure.map(({ title }, i) => (holdsWords(i) ? (old[i] ?? '') : title));
  const mainPoints = [...titles, ...old.slice(titles.length)];
  if (id === sermonType && mainPoints.every((point, i) => point === old[i])) return;

  changeSermon({
    sermonType: id,
    mainPoints,
    mainPointDetails: mainPoints.map((_, i) => details[i] ?? ''),
  });
  const replacesHeadings = titles.some((title, i) => old[i]?.trim() && old[i] !== title);
  offerUndo(
    () => restoreOutline(sermonType, old, titles),
    replacesHeadings ? `The empty headings are now those of “${name}”` : undefined,
  );
}

/** A point that the approach had added stays where something has been written on it. */
function restoreOutline(sermonType: string, old: string[], titles: string[]): void {
  changeSermon(({ mainPoints, mainPointDetails: details }) => {
    const isAdded = (point: string, i: number) =>
      i >= old.length && point === titles[i] && !details[i]?.trim();
    const count = mainPoints.findLastIndex((point, i) => !isAdded(point, i)) + 1;
    return {
      sermonType,
      mainPoints: mainPoints
        .slice(0, count)
        .map((point, i) => (point === titles[i] ? (old[i] ?? point) : point)),
      mainPointDetails: details.slice(0, count),
    };
  });
}
