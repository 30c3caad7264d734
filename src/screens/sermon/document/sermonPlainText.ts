/*
 * Turns a sermon into plain text: type, introduction, points and conclusion, with a blank line
 * between them and nothing for a part without words.
 */
import { sermonTypeText } from '../approaches/ownApproaches';
import type { SermonDraft } from './sermon';
import { numberedPoints } from './sermonPage';

/** The body of a sermon's My Study document. */
export function sermonPlainText(sermon: SermonDraft): string {
  const { introduction, conclusion } = sermon;
  const type = sermonTypeText(sermon.sermonType);
  const section = (heading: string, text: string) =>
    text.trim() && [heading, text.trim()].join('\n');
  const points = numberedPoints(sermon).map(({ number, point, details }) => {
    // The numbers are the editor's, so they may skip; a point without a heading gives just "2."
    // here.
    const heading = `${number}. ${point}`.trim();
    return [heading, details.trim()].filter(Boolean).join('\n   ');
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
