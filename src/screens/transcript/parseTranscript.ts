/*
 * Turns a plain text into segments, one for a speech, with speaker, side and footnote markers. The
 * test for first lines is built from all lines, since a name may be proved only further down; then
 * the footnotes are taken out, and what is left is cut into segments. Sides come last, as they
 * depend on how much each person says in the whole text.
 */
import type { IngestedTranscript, TranscriptSegment } from '@contract/transcript';
import { findFootnotes } from './findFootnotes';
import { createPersonKey, createSpeakerTest, speakerOf } from './speakers';

/** Of what stands before the first speech. */
export const UNKNOWN = 'Unknown';
/**
 * Beginnings of words, with no boundary after them: "CHAIR" also finds "Chairman", and "PRESID"
 * "President".
 */
const PRESIDING = /\b(?:CHAIR|MODERATOR|PRESID|TIMEKEEPER)/i;
/**
 * Global, so that `replace` changes all markers of a speech and `matchAll` accepts it.
 */
const MARKER = /\[(\d+)\]/g;

export function parseTranscript(text: string, fileName: string): IngestedTranscript {
  const all = text.replaceAll('\r\n', '\n').trim().split('\n');
  const beginsSpeech = createSpeakerTest(all);
  const { lines, footnotes } = findFootnotes(all, beginsSpeech);
  const segments: string[][] = [[]];
  for (const [at, line] of lines.entries()) {
    // The first line goes into the segment that is already there, even if it begins a speech;
    // otherwise an empty one would stand before it.
    if (at > 0 && beginsSpeech(line)) segments.push([]);
    segments.at(-1)?.push(line);
  }
  return {
    title: fileName.replace('.txt', '').replaceAll('-', ' '),
    fileName,
    ingestedAt: new Date().toISOString(),
    content: withSides(segments.map((segment, id) => parseSegment(segment.join('\n').trim(), id))),
    footnotes,
  };
}

/**
 * The two who debate are those who say the most, for a moderator may be called by his name. Which of
 * them affirms, a plain text doesn't tell.
 */
function withSides(segments: TranscriptSegment[]): TranscriptSegment[] {
  // Segments are counted by person and not by the printed name, so "N. L. RICE" and "RICE" add up
  // to one.
  const personOf = createPersonKey(segments.map(({ speaker }) => speaker));
  const spoken = new Map<string, number>();
  for (const { speaker, text } of segments) {
    const person = personOf(speaker);
    if (speaker === UNKNOWN || PRESIDING.test(speaker) || !person) continue;
    spoken.set(person, (spoken.get(person) ?? 0) + text.length);
  }
  const debaters = [...spoken.keys()]
    .sort((one, other) => (spoken.get(other) ?? 0) - (spoken.get(one) ?? 0))
    .slice(0, 2);
  // A map keeps the order of insertion, so this is the debater who spoke first, and he stands on
  // the left. With 900 characters for B, 500 for A and 20 for C, who spoke in the order C, A, B,
  // the debaters are B and A, and A is left.
  const first = [...spoken.keys()].find((name) => debaters.includes(name));
  return segments.map((segment) => {
    const person = personOf(segment.speaker);
    if (!person || !debaters.includes(person)) return segment;
    return { ...segment, side: person === first ? 'left' : 'right' };
  });
}

function parseSegment(segment: string, id: number): TranscriptSegment {
  const speaker = speakerOf(segment);
  // A name holds no colon, so the first one ends it. Without a speaker the whole segment is text,
  // including an opening such as "JONES."
  const speech = speaker ? segment.slice(segment.indexOf(':') + 1).trim() : segment;
  return {
    id,
    speaker: speaker ?? UNKNOWN,
    text: speech.replace(MARKER, '||FN:$1||'),
    markers: [...speech.matchAll(MARKER)].map(([, note = '']) => ({ id: note, segmentIndex: id })),
  };
}
