/** Reads and indexes debates; in the application this is the work of a worker. */

import type { Debate, DebateText } from '@contract/debates';
import { decodeText } from '@core/text/decodeText';
import type { PackedTexts } from '@core/text/textBytes';
import { runGeneratorSync } from '@/utils/slices';
import { indexDocument, type StoredDocument } from '../paragraphs/indexDocument';
import { debateDocument } from './debateDocument';

export interface DebateFile {
  debate: Debate;
  /** Its text, as JSON. */
  file?: Uint8Array<ArrayBuffer>;
}

export interface IndexedDebate {
  /** None for a debate without text. */
  document?: Omit<StoredDocument, 'texts'> & { texts: PackedTexts };
  /** Those that no debate before it had, in the order of their numbers. */
  newStems: string[];
  error?: string;
}

export function createDebateIndexer(): (request: DebateFile) => IndexedDebate {
  const stemNumbers = new Map<string, number>();

  return ({ debate, file }) => {
    const newStems: string[] = [];
    function numberOf(stem: string): number {
      const known = stemNumbers.get(stem);
      if (known !== undefined) return known;
      newStems.push(stem);
      stemNumbers.set(stem, stemNumbers.size);
      return stemNumbers.size - 1;
    }
    try {
      const text: DebateText = file ? JSON.parse(decodeText(file)) : {};
      const document = debateDocument({ ...debate, ...text, _loaded: true });
      if (!document) return { newStems };
      const stored = runGeneratorSync(indexDocument(document, numberOf));
      return { document: { ...stored, texts: stored.texts.packed }, newStems };
    } catch (error) {
      return { newStems, error: String(error) };
    }
  };
}
