import { type AskedWriter, readAskedWriter } from '@core/search/askedWriter';
import type { CorrectedQuery } from '@core/search/correctWords';
import { readMissingChapters } from '@core/search/passages';
import { parseQueryReferences, type QueryReference } from '@core/search/queryReferences';
import { quote } from './matchExpressions';
import { type QueryWords, queryWordsOf, splitWords } from './queryWords';

/** All that a question asks of the library. */
export interface LibraryQuery extends QueryWords {
  references: QueryReference[];
  /** What else was typed, in its order: all of it, then from the first word that asks for something. */
  inOrder: string[];
  /** The man whose own words are asked for. */
  writer?: AskedWriter;
}

export function readQuery(typed: string, correct: (query: string) => CorrectedQuery): LibraryQuery {
  // Apart, the words of "Psalm 151" stand in many books that do not speak of it.
  const query = readMissingChapters(typed) ? quote(typed) : correct(typed).text;
  const references = parseQueryReferences(query);
  const rest = references.reduce((text, { raw }) => text.replace(raw, ' '), query);
  const asked = queryWordsOf(rest, references.length > 0);
  const all = splitWords(rest);
  const inOrder = [0, all.findIndex((word) => asked.words.includes(word))]
    .map((start) => all.slice(start))
    .filter(({ length }) => length > 1)
    .map((words) => words.join(' '));
  return { ...asked, references, inOrder, writer: readAskedWriter(typed) };
}
