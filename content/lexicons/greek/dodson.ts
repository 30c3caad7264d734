/*
 * Reads Dodson's lexicon from its XML with patterns, giving each entry a normalized lemma, a
 * Strong's number without leading zeros, and its two definitions.
 */
import type { Folder } from '../../step';

export interface DodsonEntry {
  lemma: string;
  /** "G26" */
  strongs: string;
  brief: string;
  full: string;
}

/** "I work" and "apiece", as the source means them. */
const MISPRINTS: [wrong: RegExp, right: string][] = [
  [/^I word\b/, 'I work'],
  [/^and, apiece\b/, 'apiece'],
];

/**
 * In `n="ἀγάπη | 0026"` the zeros fall outside the captured digits, so the number becomes G26.
 */
const ENTRY = /<entry n="([^"|]*?) *\| *0*(\d+)[^"]*">(.*?)<\/entry>/gs;

export function readDodson(source: Folder): DodsonEntry[] {
  return [...source.text('dodson.xml').matchAll(ENTRY)].map(
    ([, lemma = '', digits, body = '']) => ({
      lemma: lemma.normalize(),
      strongs: `G${digits}`,
      brief: definition(body, 'brief'),
      full: definition(body, 'full'),
    }),
  );
}

function definition(entry: string, role: string): string {
  const [, text = ''] = new RegExp(`<def role="${role}">(.*?)</def>`, 's').exec(entry) ?? [];
  const plain = text.replace(/\s+/g, ' ').replaceAll('&amp;', '&').trim();
  // The misprints are anchored to the start, so blanks must be trimmed before.
  return MISPRINTS.reduce((fixed, [wrong, right]) => fixed.replace(wrong, right), plain);
}
