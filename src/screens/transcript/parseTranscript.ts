import type { IngestedTranscript, TranscriptSegment } from '@contract/transcript';

/** A name in capitals, with a title, initials or a remark: "MR. RICE:", "J. W. PORTER (in reply):". */
const NAME =
  /(?!(?:FIRST|SECOND|THIRD|FOURTH|FIFTH|LAST)(?:LY)?:)(?=\p{Lu}[^:\n]*\p{Lu}{3})(?:Mc|Mac|[\p{Lu}.,'’ -]){3,60}(?:\([^():\n]{1,40}\) ?)?:/u;
const BEFORE_SPEAKER = new RegExp(
  String.raw`\n[^\S\n]*(?=[A-Z]{3,}(?:\s+[A-Z]{3,})?\.(?! *\d)|${NAME.source})`,
  'u',
);
/** The first speech may begin with a name in small letters. */
const FIRST_NAME = /^[^:\d]{1,29}:/;
/** Of what stands before the first speech. */
export const UNKNOWN = 'Unknown';
const PRESIDING = /\b(?:CHAIR|MODERATOR|PRESID|TIMEKEEPER)/i;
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

/**
 * The two who debate are those who say the most, for a moderator may be called by his name. Which of
 * them affirms, a plain text doesn't tell.
 */
function withSides(segments: TranscriptSegment[]): TranscriptSegment[] {
  const spoken = new Map<string, number>();
  for (const { speaker, text } of segments) {
    if (speaker === UNKNOWN || PRESIDING.test(speaker)) continue;
    const name = surnameOf(speaker);
    spoken.set(name, (spoken.get(name) ?? 0) + text.length);
  }
  const debaters = [...spoken.keys()]
    .sort((one, other) => (spoken.get(other) ?? 0) - (spoken.get(one) ?? 0))
    .slice(0, 2);
  const first = [...spoken.keys()].find((name) => debaters.includes(name));
  return segments.map((segment) => {
    const name = surnameOf(segment.speaker);
    if (!debaters.includes(name)) return segment;
    return { ...segment, side: name === first ? 'left' : 'right' };
  });
}

/** "MR. RICE", "N. L. RICE (in reply)" and "ELDER RICE, OF KENTUCKY" are one man. */
function surnameOf(speaker: string): string {
  const [name = ''] = speaker.split(/[,(]/);
  return name.split(/[\s.]+/).findLast(Boolean) ?? '';
}

function parseSegment(segment: string, id: number): TranscriptSegment {
  const isNamed = segment.search(NAME) === 0 || FIRST_NAME.test(segment);
  const colon = isNamed ? segment.indexOf(':') : -1;
  const speech = colon < 0 ? segment : segment.slice(colon + 1).trim();
  return {
    id,
    speaker: colon < 0 ? UNKNOWN : segment.slice(0, colon).trim(),
    text: speech.replace(MARKER, '||FN:$1||'),
    markers: [...speech.matchAll(MARKER)].map(([, note = '']) => ({ id: note, segmentIndex: id })),
  };
}
