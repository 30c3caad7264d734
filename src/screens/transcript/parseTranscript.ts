import type { IngestedTranscript, TranscriptSegment } from '@contract/transcript';

const BEFORE_SPEAKER = /\n(?=[A-Z]{3,}(?:\s+[A-Z]{3,})?[:.])/;
const LONGEST_SPEAKER = 30;
const UNKNOWN = 'Unknown';
const MARKER = /\[(\d+)\]/g;
const FOOTNOTE = /^(?:\[(\d+)\]|(\d+)\.?)[^\S\n]+(\S.*)$/gm;

export function parseTranscript(text: string, fileName: string): IngestedTranscript {
  const whole = text.replaceAll('\r\n', '\n').trim();
  const footnotes = [...whole.matchAll(FOOTNOTE)].map(([, bracketed, bare, note = '']) => [
    bracketed ?? bare,
    note.trim(),
  ]);
  return {
    title: fileName.replace('.txt', '').replaceAll('-', ' '),
    fileName,
    ingestedAt: new Date().toISOString(),
    content: withSides(whole.split(BEFORE_SPEAKER).map(parseSegment)),
    footnotes: Object.fromEntries(footnotes),
  };
}

/** Nothing in a plain text tells who affirms, but he commonly opens the debate. */
function withSides(segments: TranscriptSegment[]): TranscriptSegment[] {
  const first = segments.find(({ speaker }) => speaker !== UNKNOWN)?.speaker;
  return segments.map((segment) =>
    segment.speaker === first ? { ...segment, affirmative: true } : segment,
  );
}

function parseSegment(segment: string, id: number): TranscriptSegment {
  const colon = segment.slice(0, LONGEST_SPEAKER).indexOf(':');
  const speech = colon < 0 ? segment : segment.slice(colon + 1).trim();
  return {
    id,
    speaker: colon < 0 ? UNKNOWN : segment.slice(0, colon).trim(),
    text: speech.replace(MARKER, '||FN:$1||'),
    markers: [...speech.matchAll(MARKER)].map(([, note = '']) => ({ id: note, segmentIndex: id })),
  };
}
