/*
 * Finds which debater a paragraph names by trying the listed names in turn; the first that matches
 * wins, and null means that none does.
 */
import { escapeRegExp } from '../../text/escapeRegExp';
import type { DebateInfo } from '../types';

export interface Speaker {
  name: string;
  position: string | null;
}

export function detectSpeaker(text: string, debate?: DebateInfo | null): Speaker | null {
  for (const [name, { position = null }] of Object.entries(debate?.speakers ?? {})) {
    if (speakerPattern(escapeRegExp(name)).test(text)) return { name, position };
  }
  return null;
}

function speakerPattern(name: string): RegExp {
  // Matches "Roe's reply", "Roe:" at the start, and "Mr. Roe" but not "Mr. Roebuck".
  const forms = [
    String.raw`\b${name}['’]?s?\s+(?:said|speech|reply|argument|response)`,
    `^${name}[.:]`,
    String.raw`\b(?:mr\.?|bro\.?|brother)\s+${name}(?!\w)`,
  ];
  return new RegExp(forms.join('|'), 'i');
}
