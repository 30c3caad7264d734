import type { LibrarySnippet } from '@contract/librarySearch';
import { quotedPhrases } from '@core/search/phrases';
import { BETWEEN_WORDS, withApostrophes } from '@core/search/typedPhrase';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { type Span, spanOf, textOf } from '@core/text/spans';
import { type SpellingsOf, wordsOf } from './ftsQuery';

/** A cut word at the edge of a snippet is dropped when it is shorter than this. */
const LONGEST_CUT_WORD = 20;

/** The quoted parts of a query, or else its words. */
export function snippetTerms(query: string): string[] {
  const quoted = quotedPhrases(query);
  const words = wordsOf(query.replace(/\bNEAR\/\d+|\b(?:AND|OR|NOT|NEAR)\b/g, ' '));
  return (quoted.length > 0 ? quoted : words).map((term) => term.toLowerCase());
}

/** The first places of the whole phrase. */
export function findPhrase(
  text: string,
  terms: string[],
  count: number,
  spellingsOf: SpellingsOf,
): Span[] {
  const places: Span[] = [];
  if (terms.length === 0) return places;
  for (const match of text.matchAll(patternOf(terms, spellingsOf)))
    if (places.push(spanOf(match)) === count) break;
  return places;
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
  const phrases = findPhrase(text, terms, count, spellingsOf);
  if (phrases.length > 0 || terms.length === 0) return snippetsAround(text, phrases, contextChars);

  const longest = terms.reduce((best, term) => (term.length > best.length ? term : best));
  const patterns = terms.map((term) => patternOf([term], spellingsOf));
  const places = [...text.matchAll(patternOf([longest], spellingsOf))].map((match) => {
    const snippet = snippetAt(text, match.index, match[0], contextChars);
    return { snippet, near: patterns.filter((each) => snippet.text.search(each) >= 0).length };
  });
  const most = Math.max(...places.map(({ near }) => near));
  const best = places.filter(({ near }) => near === most);
  return best.slice(0, count).map(({ snippet }) => snippet);
}

/** Around places that were found in another way. */
export const snippetsAround = (text: string, places: readonly Span[], contextChars: number) =>
  places.map((place) => snippetAt(text, place.index, textOf(text, place), contextChars));

/** Books print "Cæsar’s" for what is typed "Caesar's", and "faith, hope" for "faith hope". */
function patternOf(terms: string[], spellingsOf: SpellingsOf): RegExp {
  const source = withApostrophes(terms.flatMap((term) => term.split(/\s+/)))
    .map((forms) => `(?:${forms.flatMap(spellingsOf).map(escapeRegExp).join('|')})`)
    .map((word) => word.replace(/ae|æ/g, '(?:ae|æ)').replace(/['’]/g, "['’]"))
    .join(BETWEEN_WORDS);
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
