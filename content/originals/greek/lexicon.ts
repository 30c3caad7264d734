import type { Folder } from '../../step';

export interface LexiconEntry {
  lemma: string;
  strongs: string;
  /** The first one of the entry. */
  gloss: string;
}

const ENTRY = /<entry lemma="([^"|_]+)([^>]*)>(.*?)<\/entry>/gs;

/** One for each Strong's number of an entry; that of εἰμί also lists the numbers of its forms. */
export function readLexicon(source: Folder): LexiconEntry[] {
  const document = source.text('abbott-smith.tei_lemma.xml');
  return [...document.matchAll(ENTRY)].flatMap(([, lemma = '', numbers = '', body = '']) => {
    const senses = body.slice(body.indexOf('<sense'));
    const gloss = /<gloss>\s*(?:to |an? |the )?([A-Za-z' -]+)[,;<]/.exec(senses)?.[1] ?? '';
    return [...numbers.matchAll(/G0*(\d+)/g)].map(([, digits]) => ({
      lemma: lemma.normalize(),
      strongs: `G${digits}`,
      gloss: gloss.trim(),
    }));
  });
}
