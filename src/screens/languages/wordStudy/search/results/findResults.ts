/*
 * Runs a guided search and cuts its results down to the books in scope, keeping the uncut result
 * beside them. For a Greek search of one word given only by a verb form, it also looks for words
 * with the same form under another part of speech, and counts how many results they would add.
 * Those further results are included only when the search has withTagged set. The search can be
 * put into words too, with glosses added to its lemmas.
 */
import type { MorphFeats, MorphField } from '@contract/morphology';
import type { GuidedSearch, MorphResult } from '@contract/morphologySearch';
import { describeSearch } from '@core/morphology/corpus/describeSearch';
import { changeWord, runGuidedSearch, withoutFeature } from '@core/morphology/corpus/guidedSearch';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { restrictToBooks, scopeBooks } from '@core/morphology/corpus/scopes';

/** Words with the parsing that was sought, under another part of speech. */
interface TaggedOtherwise {
  lemmas: string[];
  /** "adverbs" */
  tags: string[];
  /** The further results with them. */
  extra: number;
}

export interface GuidedResult {
  result: MorphResult;
  /** The same search in the whole corpus. */
  whole: MorphResult;
  tagged: TaggedOtherwise | null;
}

const PLURALS: Record<string, string> = {
  ptcl: 'particles',
  adv: 'adverbs',
  intj: 'interjections',
  noun: 'nouns',
  adj: 'adjectives',
};

export function findResults(corpus: MorphCorpus, search: GuidedSearch): GuidedResult {
  const books = scopeBooks(search.lang, search.scope);
  // Searches the whole corpus once and takes the chosen books out of that, so one run gives both
  // results.
  const run = (changed: GuidedSearch) => {
    const whole = runGuidedSearch(corpus, { ...changed, scope: 'all' });
    return { whole, result: restrictToBooks(whole, books) };
  };
  const found = run(search);
  const feats = search.words[0]?.feats ?? {};
  const tagged = isVerbForm(search) ? findTaggedOtherwise(corpus, feats) : null;
  if (!tagged) return { ...found, tagged: null };

  // The same search without its part of speech, which lets in the words tagged otherwise.
  const wider = run(changeWord(search, 0, { feats: withoutFeature(feats, 'pos') }));
  // The difference within the chosen books: 130 wider results against 120 found give 10. With
  // nothing to add, the note is dropped.
  const extra = wider.result.total - found.result.total;
  if (extra <= 0) return { ...found, tagged: null };
  // The extra count goes along in both cases, since the button shows it whether or not the words
  // are included.
  return { ...(search.withTagged ? wider : found), tagged: { ...tagged, extra } };
}

/**
 * A lemma, use or role would narrow the search by more than its form, so such searches are turned
 * away, as are those without a mood.
 */
function isVerbForm({ lang, words }: GuidedSearch): boolean {
  const [word] = words;
  if (lang !== 'greek-nt' || words.length !== 1 || !word) return false;
  const { lemma, use, role, feats } = word;
  return !lemma && !use && !role && feats.pos === 'verb' && !!feats.mood;
}

function findTaggedOtherwise(corpus: MorphCorpus, { pos, ...form }: MorphFeats) {
  // Never empty here, because isVerbForm has required a mood. A parsing without a record therefore
  // fails the test below.
  const wanted = Object.entries(form).filter(([, value]) => value);
  // Decides once for each parsing, by its first record, so that the loop over all words only has
  // to look the answer up.
  const fits = corpus.parsings.map(([index = -1]) => {
    const record = corpus.feats[index];
    const hasForm = wanted.every(([field, value]) => record?.[field as MorphField] === value);
    return record?.pos !== pos && hasForm;
  });
  // For each lemma, how often its fitting words stand under each part of speech.
  const byLemma = new Map<number, Map<string, number>>();
  for (const [word, parsing] of corpus.parsingOf.entries()) {
    if (!fits[parsing]) continue;
    const lemma = corpus.lemmaOf[word] ?? -1;
    const kinds = byLemma.get(lemma) ?? new Map<string, number>();
    const kind = corpus.feats[corpus.parsings[parsing]?.[0] ?? -1]?.pos ?? '';
    byLemma.set(lemma, kinds.set(kind, (kinds.get(kind) ?? 0) + 1));
  }
  if (byLemma.size === 0) return null;

  const sum = (kinds: Map<string, number>) => [...kinds.values()].reduce((a, b) => a + b, 0);
  const lemmas = [...byLemma].sort(([, a], [, b]) => sum(b) - sum(a));
  const tags = lemmas.map(([, kinds]) => {
    // The commonest tag speaks for the lemma: with 5 adv and 2 ptcl it is listed under adverbs.
    const [[kind] = ['']] = [...kinds].sort(([, a], [, b]) => b - a);
    return PLURALS[kind] ?? `${kind}s`;
  });
  return {
    lemmas: lemmas.map(([lemma]) => corpus.lemmas[lemma] ?? ''),
    tags: [...new Set(tags)],
  };
}

/** The search in words, its lemmas with their meanings. */
export function searchSentence(search: GuidedSearch, corpus: MorphCorpus): string {
  const words = search.words.map((word) => {
    const { lemma } = word;
    if (!lemma?.lemma || !lemma.gloss || !lemma.num) return word;
    return { ...word, lemma: { ...lemma, lemma: `${lemma.lemma} (${lemma.gloss})` } };
  });
  return describeSearch({ ...search, words }, corpus);
}
