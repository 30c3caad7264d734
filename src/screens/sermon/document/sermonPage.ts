import { capitalize } from '@core/text/capitalize';
import { isInstruction, isPlaceholder } from '../approaches/ownApproaches';
import type { DocFormat } from './docFormat';
import type { SermonDraft } from './sermon';

const DAY = new Intl.DateTimeFormat('en-US', {
  weekday: 'long',
  month: 'long',
  day: 'numeric',
  year: 'numeric',
});

/** "2024-03-03" is Sunday, March 3, 2024. What is no date gives nothing. */
export function formatSermonDate(day: string): string {
  const date = new Date(`${day}T00:00:00`);
  return Number.isNaN(date.getTime()) ? '' : DAY.format(date);
}

/** What stands under the title before the passage. */
export function dateAndType({ sermonDate }: SermonDraft, typeText: string, format: DocFormat) {
  const date = format.includeDate && formatSermonDate(sermonDate);
  const type = typeText && `${capitalize(typeText)} Sermon`;
  return [date, type].filter((text) => !!text) as string[];
}

/** What stands above and below the sermon. The title has its place already. */
export function pageEdges({ showHeader, headerText, showFooter, ...format }: DocFormat) {
  const footer = showFooter ? format.footerText.trim() : '';
  return {
    header: showHeader ? headerText.trim() : '',
    footer,
    hasPageNumbers: showFooter && format.showPageNumbers && !footer,
  };
}

/**
 * The points that say something, with or without a heading, each with its number in the editor. The
 * headings of an approach are an outline to fill: once there is a text, those left empty are no part
 * of it.
 */
export function numberedPoints(sermon: SermonDraft) {
  const { sermonType, mainPoints, mainPointDetails, introduction, conclusion } = sermon;
  const points = mainPoints.map((point, i) => {
    return { number: i + 1, point, details: mainPointDetails[i] ?? '' };
  });
  const written = points.filter(
    ({ point, details }) => details.trim() || (point.trim() && !isPlaceholder(point, sermonType)),
  );
  if (written.length === 0 && !introduction.trim() && !conclusion.trim())
    return points.filter(({ point }) => point.trim());
  return written.map((it) => ({ ...it, point: isInstruction(it.point) ? '' : it.point }));
}
