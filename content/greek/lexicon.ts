/*
 * Takes the lemma, Strong's number and a short English gloss of each entry from the lexicon's XML.
 */
import { type Files, fileOf } from '../sources/files';

export interface LexiconEntry {
  lemma: string;
  strongs: string;
  /** The first one of the entry. */
  gloss: string;
}

const ENTRY = /<entry lemma="([^"]+)" strong="(G\d+)(.*?)<\/entry>/gs;

export function readLexicon(source: Files): LexiconEntry[] {
  const document = fileOf(source, 'abbott-smith.tei_lemma.xml').toString();
  return [...document.matchAll(ENTRY)].map(([, lemma = '', strongs = '', body = '']) => {
    const senses = body.slice(body.indexOf('<sense'));
    // Drops a leading "to", "a", "an" or "the" and stops at the first comma or semicolon: "to
    // love, cherish" gives "love".
    const gloss = /<gloss>\s*(?:to |an? |the )?([A-Za-z' -]+)[,;<]/.exec(senses)?.[1] ?? '';
    return { lemma: lemma.normalize(), strongs, gloss: gloss.trim() };
  });
}
