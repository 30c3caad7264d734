/** A debate transcript, read in from a plain-text file. */
export interface IngestedTranscript {
  title: string;
  fileName: string;
  ingestedAt: string;
  content: TranscriptSegment[];
  /** By footnote number. */
  footnotes: Record<string, string>;
}

export interface TranscriptSegment {
  id: number;
  speaker: string;
  /** Where a debater's speeches stand; absent for a moderator, and for whoever else speaks. */
  side?: 'left' | 'right';
  /** A footnote's place is written "||FN:1||". */
  text: string;
  markers: { id: string; segmentIndex: number }[];
}
