import type { LibrarySnippet } from '@contract/librarySearch';
import { escapeRegExp } from '@core/text/escapeRegExp';

/** A cut word at the edge of a snippet is dropped when it is shorter than this. */
const LONGEST_CUT_WORD = 20;

/** The quoted parts of a query, or else its words. */
export function snippetTerms(query: string): string[] {
  const quoted = [...query.matchAll(/"([^"]+)"/g)].map(([, part = '']) => part);
  const words = query.replace(/\bNEAR\/\d+|\b(?:AND|OR|NOT|NEAR)\b|["()]/g, ' ').match(/\S+/g);
  return (quoted.length > 0 ? quoted : (words ?? [])).map((term) => term.toLowerCase());
}

/** Around the whole phrase where the text has it, else around the longest term. */
export function snippetsOf(
  text: string,
  terms: string[],
  count: number,
  contextChars: number,
): LibrarySnippet[] {
  if (terms.length === 0) return [];
  const longest = terms.reduce((best, term) => (term.length > best.length ? term : best));
  for (const wanted of new Set([terms.join(' '), longest])) {
    const snippets: LibrarySnippet[] = [];
    for (const { index, 0: match } of text.matchAll(patternOf(wanted))) {
      if (snippets.push(snippetAt(text, index, match, contextChars)) >= count) break;
    }
    if (snippets.length > 0) return snippets;
  }
  return [];
}

/** Books print "Cæsar’s" for what is typed "Caesar's". */
function patternOf(words: string): RegExp {
  const source = escapeRegExp(words).replace(/ae|æ/g, '(?:ae|æ)').replace(/['’]/g, "['’]");
  return new RegExp(source, 'gi');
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
