/*
 * Turns timed segments into paragraphs, and paragraphs into text with a clock mark before each,
 * then builds the body of the saved note. The marks written by `timestampedText` are found again
 * by one pattern, both for masking and for removal. The clock format, the brackets, the space
 * after them and that pattern must therefore change together.
 */
import type { SermonTranscript, TranscriptSegment } from '../plugins';
import { shortDate } from '../review/newNote';

export interface TranscriptParagraph extends TranscriptSegment {
  /** Where in the text each segment begins, and when. */
  marks: { at: number; time: number }[];
}

export const PARAGRAPH_PAUSE_S = 1.6;
const LONG_PARAGRAPH_S = 90;
/**
 * Allows one closing quote or bracket after the punctuation.
 */
const SENTENCE_END = /[.!?]["”’)]?$/;
/**
 * Matches at the start of a line only, so a clock in brackets within a sentence is kept. The space
 * after the mark is part of the match.
 */
const TIMESTAMP = /^\[(?:\d{1,2}:)?\d{1,2}:\d{2}\] /gm;

export function formatClock(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds));
  // 3725 s is 1 hour and 62 % 60 = 2 minutes, with 5 s over, giving "1:02:05". Minutes are padded
  // only when there are hours.
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60];
  const twoDigits = (number: number) => String(number).padStart(2, '0');
  return `${hours ? `${hours}:${twoDigits(minutes)}` : minutes}:${twoDigits(whole % 60)}`;
}

/** A pause ends a paragraph, and so does the end of a sentence in a long one. */
export function groupTranscriptParagraphs(
  segments: readonly TranscriptSegment[] = [],
): TranscriptParagraph[] {
  const paragraphs: TranscriptParagraph[] = [];
  for (const { text: spoken, start, end } of segments) {
    const text = spoken.trim();
    if (!text) continue;
    const last = paragraphs.at(-1);
    if (!last || endsBefore(last, start)) {
      paragraphs.push({ text, start, end, marks: [{ at: 0, time: start }] });
      continue;
    }
    // Must come before the text grows: the 1 is for the joining space. After "one", the next
    // segment is marked at 4.
    last.marks.push({ at: last.text.length + 1, time: start });
    last.text += ` ${text}`;
    // Keeps the end from moving back when a segment ends before the one already added.
    last.end = Math.max(last.end, end);
  }
  return paragraphs;
}

function endsBefore({ start, end, text }: TranscriptParagraph, time: number): boolean {
  return (
    time - end >= PARAGRAPH_PAUSE_S || (time - start >= LONG_PARAGRAPH_S && SENTENCE_END.test(text))
  );
}

export function timestampedText(paragraphs: readonly TranscriptParagraph[]): string {
  return paragraphs.map(({ start, text }) => `[${formatClock(start)}] ${text}`).join('\n\n');
}

/** Or "John" at a paragraph's end and the next one's "[1:15]" would make a reference. */
export function maskTimestamps(text: string): string {
  // Spaces of equal length keep each position the same, so references found in the masked text can
  // be linked in the real one.
  return text.replace(TIMESTAMP, (mark) => ' '.repeat(mark.length));
}

export function sermonDates({ startedAt }: SermonTranscript): { short: string; full: string } {
  const date = new Date(startedAt || Date.now());
  const full = date.toLocaleString(undefined, {
    weekday: 'long',
    year: 'numeric',
    month: 'short',
    day: 'numeric',
    hour: 'numeric',
    minute: '2-digit',
  });
  return { short: shortDate(date), full };
}

export function sermonNoteBody(
  transcript: SermonTranscript,
  text: string,
  keepTimestamps: boolean,
): string {
  // A missing or very short duration still gives 1 minute.
  const minutes = Math.max(1, Math.round((transcript.duration ?? 0) / 60));
  const header = `*Sermon recorded ${sermonDates(transcript).full} · ${minutes} min · transcribed on this device; no audio was kept.*`;
  return `${header}\n\n${keepTimestamps ? text : text.replace(TIMESTAMP, '')}\n`;
}
