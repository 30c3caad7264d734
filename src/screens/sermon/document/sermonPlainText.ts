import { sermonTypeText } from '../approaches/ownApproaches';
import type { SermonDraft } from './sermon';

/** The body of a sermon's My Study document. */
export function sermonPlainText(sermon: SermonDraft): string {
  const { introduction, mainPoints, mainPointDetails, conclusion } = sermon;
  const type = sermonTypeText(sermon.sermonType);
  const section = (heading: string, text: string) =>
    text.trim() && [heading, text.trim()].join('\n');
  const points = mainPoints.map((point, i) => {
    const details = mainPointDetails[i]?.trim();
    return point.trim() && `${i + 1}. ${point.trim()}${details ? `\n   ${details}` : ''}`;
  });
  return [
    type && `Type: ${type}`,
    section('INTRODUCTION', introduction),
    ...points,
    section('CONCLUSION', conclusion),
  ]
    .filter(Boolean)
    .join('\n\n');
}
