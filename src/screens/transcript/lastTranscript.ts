/*
 * Parses a text and stores the result in place of the one before, so that only the newest
 * transcript is kept. Parsing comes first: if it throws, the stored one stays.
 */
import type { IngestedTranscript } from '@contract/transcript';
import { storedValue } from '@/store/storedValue';
import { parseTranscript } from './parseTranscript';

/** The transcript that was read in last, which the viewer shows. */
export const lastTranscript = storedValue<'qm_last_transcript', IngestedTranscript | null>(
  'qm_last_transcript',
  { fallback: null, normalize: (stored) => stored as IngestedTranscript },
);

export function ingestTranscript(text: string, fileName: string): IngestedTranscript {
  const transcript = parseTranscript(text, fileName);
  lastTranscript.set(transcript);
  return transcript;
}
