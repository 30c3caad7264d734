import type { LibrarySnippet } from '@contract/librarySearch';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { type Span, textOf } from '@core/text/spans';
import type { SpellingsOf } from './ftsQuery';

/** A cut word at the edge of a snippet is dropped when it is shorter than this. */
const LONGEST_CUT_WORD = 20;

/** The quoted parts of a query, or else its words. */
export function snippetTerms(query: string): string[] {
  const quoted = [...query.matchAll(/"([^"]+)"/g)].map(([, part = '']) => part);
  const words = query.replace(/\bNEAR\/\d+|\b(?:AND|OR|NOT|NEAR)\b|["()]/g, ' ').match(/\S+/g);
  return (quoted.length > 0 ? quoted : (words ?? [])).map((term) => term.toLowerCase());
}

/**
 * Around the whole phrase where the text has it, or else around the longest term, where most of the
 * others stand near it.
 */
export function snippetsOf(
  text: string,
  terms: string[],
  count: number,
  contextChars: number,
  spellingsOf: SpellingsOf = (word) => [word],
): LibrarySnippet[] {
  if (terms.length === 0) return [];
  const snippetOf = ({ index, 0: match }: RegExpExecArray) =>
    snippetAt(text, index, match, contextChars);
  const phrases = [...text.matchAll(patternOf(terms, spellingsOf))];
  if (phrases.length > 0) return phrases.slice(0, count).map(snippetOf);

  const longest = terms.reduce((best, term) => (term.length > best.length ? term : best));
  const patterns = terms.map((term) => patternOf([term], spellingsOf));
  const places = [...text.matchAll(patternOf([longest], spellingsOf))].map((match) => {
    const { text: around } = snippetOf(match);
    return { match, near: patterns.filter((pattern) => around.search(pattern) >= 0).length };
  });
  const most = Math.max(...places.map(({ near }) => near));
  const best = places.filter(({ near }) => near === most);
  return best.slice(0, count).map(({ match }) => snippetOf(match));
}

/** Around places that were found in another way. */
export const snippetsAround = (text: string, places: readonly Span[], contextChars: number) =>
  places.map((place) => snippetAt(text, place.index, textOf(text, place), contextChars));

/** Books print "Cæsar’s" for what is typed "Caesar's", and "faith, hope" for "faith hope". */
function patternOf(terms: string[], spellingsOf: SpellingsOf): RegExp {
  const source = terms
    .flatMap((term) => term.split(/\s+/))
    .map((word) => `(?:${spellingsOf(word).map(escapeRegExp).join('|')})`)
    .map((word) => word.replace(/ae|æ/g, '(?:ae|æ)').replace(/['’]/g, "['’]"))
    .join('[^\\p{L}\\p{N}]+');
  return new RegExp(source, 'giu');
}

function snippetAt(text: string, start: number, match: string, context: number): LibrarySnippet {
  const end = start + match.length;
  let beforeContext = text.slice(Math.max(0, start - context), start);
  let afterContext = text.slice(end, end + context);
  if (start > context) {
    const space = beforeContext.indexOf(' ');
    const cut = space > 0 && space < LONGEST_CUT_WORD ? space + 1 : 0;
    beforeContext = `…${beforeContext.slice(cut)}`;
  }
  if (end + context < text.length) {
    const space = afterContext.lastIndexOf(' ');
    const isCut = space > 0 && afterContext.length - space < LONGEST_CUT_WORD;
    afterContext = `${isCut ? afterContext.slice(0, space) : afterContext}…`;
  }
  return { beforeContext, match, afterContext, text: beforeContext + match + afterContext };
}
