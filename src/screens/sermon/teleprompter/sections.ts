import type { SermonDraft } from '../document/sermon';
import { numberedPoints } from '../document/sermonPage';
import type { SermonSection } from './speakingTime';

/** What is read from the pulpit. */
export function teleprompterSections(sermon: SermonDraft): SermonSection[] {
  return [
    { title: 'Introduction', content: sermon.introduction },
    ...numberedPoints(sermon).map(({ number, point, details }) => ({
      title: point.trim() || `Point ${number}`,
      content: details || '(No detailed content yet)',
    })),
    { title: 'Conclusion', content: sermon.conclusion },
  ].filter(({ content }) => content.trim());
}
