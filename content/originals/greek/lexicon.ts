import type { Folder } from '../../step';

export interface LexiconEntry {
  lemma: string;
  strongs: string;
}

const ENTRY = /<entry lemma="([^"|_]+)([^>]*)>/g;

/** One for each Strong's number of an entry; that of εἰμί also lists the numbers of its forms. */
export function readLexicon(source: Folder): LexiconEntry[] {
  const document = source.text('abbott-smith.tei_lemma.xml');
  return [...document.matchAll(ENTRY)].flatMap(([, lemma = '', numbers = '']) =>
    [...numbers.matchAll(/G0*(\d+)/g)].map(([, digits]) => ({
      lemma: lemma.normalize(),
      strongs: `G${digits}`,
    })),
  );
}
