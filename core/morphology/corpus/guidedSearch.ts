import type { MorphCorpusId, MorphFeats, MorphField } from '@contract/morphology';
import type {
  GuidedSearch,
  GuidedWord,
  MorphQuery,
  MorphResult,
  MorphToken,
} from '@contract/morphologySearch';
import type { MorphCorpus } from './indexCorpus';
import { runMorphQuery } from './runQuery';
import { restrictToBooks, scopeBooks } from './scopes';

export function newGuidedSearch(
  start: GuidedSearch['start'],
  lang: MorphCorpusId = 'greek-nt',
): GuidedSearch {
  return { start, lang, words: [guidedWord()], gap: 0, agree: [], scope: 'all', narrow: false };
}

export function guidedWord(parts: Partial<GuidedWord> = {}): GuidedWord {
  return { lemma: null, feats: {}, use: null, role: null, ...parts };
}

/** Without the words' roles and the scope: `queryWithRoles` and `runGuidedSearch` add those. */
export function guidedToQuery({ words, gap, agree }: GuidedSearch): MorphQuery {
  const tokens = words.map(
    ({ lemma, feats, use }): MorphToken => ({
      feats: { ...feats },
      ...(lemma && { [lemma.kind]: lemma.value }),
      ...(use && { participle: use }),
    }),
  );
  if (words.length < 2) return { tokens, gaps: [], agree: [] };
  // "The house of David" is a construct chain, and "his house" before a noun is none.
  if (tokens[0]?.feats?.state === 'construct') tokens[0].withoutPronoun = true;
  return {
    tokens,
    gaps: [{ min: 0, max: Number(gap) || 0 }],
    agree: agree.length > 0 ? [{ a: 0, b: 1, fields: agree }] : [],
  };
}

/** A word with nothing but a role asks for nothing either. */
export function isEmptySearch(search: GuidedSearch | null | undefined): boolean {
  const asks = ({ lemma, use, feats }: GuidedWord) =>
    lemma || use || Object.values(feats).some(Boolean);
  return !search?.words.some(asks);
}

/** All that the search asks of the words; the scope is left. */
export function queryWithRoles(search: GuidedSearch): MorphQuery {
  const query = guidedToQuery(search);
  const tokens = query.tokens.map((token, position) => {
    const role = search.words[position]?.role;
    return role ? { ...token, role } : token;
  });
  return { ...query, tokens };
}

export function runGuidedSearch(corpus: MorphCorpus, search: GuidedSearch): MorphResult {
  const result = runMorphQuery(corpus, queryWithRoles(search));
  return restrictToBooks(result, scopeBooks(search.lang, search.scope));
}

/** The same search with something else asked of one of its words. */
export function changeWord(
  search: GuidedSearch,
  position: number,
  changes: Partial<GuidedWord>,
): GuidedSearch {
  const words = search.words.map((word, at) => (at === position ? { ...word, ...changes } : word));
  return { ...search, words };
}

export function withoutFeature(feats: MorphFeats, field: MorphField): MorphFeats {
  const { [field]: _removed, ...rest } = feats;
  return rest;
}

/** The hits of a search; null for one that asks for nothing. */
export function countQuery(
  corpus: MorphCorpus | null | undefined,
  search: GuidedSearch,
): number | null {
  return corpus && !isEmptySearch(search) ? runGuidedSearch(corpus, search).total : null;
}
