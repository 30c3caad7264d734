/*
 * Runs one scan function over many documents, pausing after each, and pairs every find with the
 * document it came from. The memory belongs to the scanner that createDocumentScanner returns, so
 * callers must keep that scanner to profit from it.
 */
import { runGeneratorSliced, type Steps } from '@/utils/slices';
import type { SourceDocument } from './sources';

/** Scans documents in slices, and remembers for each what was found until its text changes. */
export function createDocumentScanner<Found>(scan: (text: string) => Found[]) {
  const known = new Map<string, { text: string; found: Found[] }>();

  function* steps(documents: SourceDocument[]): Steps<[SourceDocument, Found][]> {
    const all: [SourceDocument, Found][] = [];
    for (const document of documents) {
      const { source, id, text } = document;
      // The source is part of the key, since ids from different stores may be equal.
      const last = known.get(`${source} ${id}`);
      const found = last?.text === text ? last.found : scan(text);
      known.set(`${source} ${id}`, { text, found });
      for (const one of found) all.push([document, one]);
      yield;
    }
    return all;
  }

  return (documents: SourceDocument[]) => runGeneratorSliced(steps(documents));
}
