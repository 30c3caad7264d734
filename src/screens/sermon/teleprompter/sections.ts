/*
 * Lists the parts of a draft in the order in which they are read, for the estimate and the reader
 * alike.
 */
import type { SermonDraft } from '../document/sermon';
import { numberedPoints } from '../document/sermonPage';
import type { SermonSection } from './speakingTime';

/** What is read from the pulpit. */
export function teleprompterSections(sermon: SermonDraft): SermonSection[] {
  // An empty list lets the spread below leave out a blank part.
  const partOf = (title: string, content: string) => (content.trim() ? [{ title, content }] : []);
  return [
    ...partOf('Introduction', sermon.introduction),
    ...numberedPoints(sermon).map(({ number, point, details }) => ({
      title: point.trim() || `Point ${number}`,
      content: details,
    })),
    ...partOf('Conclusion', sermon.conclusion),
  ];
}
