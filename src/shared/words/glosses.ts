import type { BreakdownNode, BreakdownSentence, SentenceBreakdown } from '@contract/breakdown';
import type { GreekChapter, HebrewMorpheme } from '@contract/interlinear';
import { addToGroup } from '@core/groupBy';

export interface Gloss {
  /** What stands under the word. */
  short: string;
  /** All that the word means. */
  full: string;
}

/** Without a gloss of its own place, a word shows the first of its meanings. */
export function splitGloss(
  short: string | null | undefined,
  full: string | null | undefined,
): Gloss {
  const all = full?.trim() ?? '';
  const own = short?.trim() || firstMeaning(all);
  return { short: own, full: all || own };
}

function firstMeaning(gloss: string): string {
  const [first = gloss] = gloss.split(/[;,]/).filter((piece) => piece.trim() !== '');
  return first
    .trim()
    .replace(/[.:]+$/, '')
    .trim();
}

/** What the morphemes of a Hebrew word say together. */
export function joinMaculaEnglish(morphemes: readonly HebrewMorpheme[] | null | undefined): string {
  return (morphemes ?? [])
    .map(([, english]) => english.replaceAll('~', ' ').trim())
    .filter(Boolean)
    .join(' ')
    .replace(/\s+/g, ' ');
}

interface Leaf {
  text: string;
  lemma: string;
  gloss: string;
}

/**
 * The glosses of a chapter's breakdown, which fit their place, for each word of each verse. The two
 * texts may differ by a word here and there: each word takes the next leaf with its spelling, or
 * else with its lemma.
 */
export function alignBreakdownGlosses(
  verses: GreekChapter | null | undefined,
  breakdown: SentenceBreakdown | null | undefined,
): Record<number, (string | null)[]> | null {
  if (!verses || !breakdown?.sentences) return null;
  const leaves = leavesByVerse(breakdown.sentences);
  return Object.fromEntries(
    verses.map(({ v, words }) => {
      const take = leafTaker(leaves.get(v) ?? []);
      const glosses = words.map(({ t, l }) => take('text', t) ?? take('lemma', l));
      return [v, glosses.map((gloss) => (gloss === '-' ? null : gloss || null))];
    }),
  );
}

/** Finds leaves in the order of the verse, each once. */
function leafTaker(leaves: (Leaf | null)[]) {
  let next = 0;
  return (field: 'text' | 'lemma', word: string): string | null => {
    const wanted = plainLetters(word);
    const isWanted = (leaf: Leaf | null | undefined) => !!wanted && leaf?.[field] === wanted;
    const ahead = leaves.findIndex((leaf, at) => at >= next && isWanted(leaf));
    const found = ahead >= 0 ? ahead : leaves.findIndex(isWanted);
    const leaf = leaves[found];
    if (!leaf) return null;
    leaves[found] = null;
    next = found + 1;
    return leaf.gloss;
  };
}

function leavesByVerse(sentences: BreakdownSentence[]): Map<number, Leaf[]> {
  const leaves = sentences
    .flatMap(({ ref, tree = [] }) => tree.flatMap(wordsOf).map((word) => ({ ref, word })))
    .sort((a, b) => ((a.word.id ?? '') < (b.word.id ?? '') ? -1 : 1));
  const byVerse = new Map<number, Leaf[]>();
  for (const { ref, word } of leaves) {
    const verse = Number(/:(\d+)/.exec(word.v ?? ref)?.[1]);
    const { t = '', lemma = '', gloss = '' } = word;
    const leaf = { text: plainLetters(t), lemma: plainLetters(lemma), gloss: gloss.trim() };
    addToGroup(byVerse, verse, leaf);
  }
  return byVerse;
}

function wordsOf(node: BreakdownNode): BreakdownNode[] {
  if (node.g) return node.g.flatMap(wordsOf);
  return node.t && node.gloss ? [node] : [];
}

function plainLetters(text: string): string {
  return text.normalize('NFD').toLowerCase().replace(/\P{L}/gu, '').replaceAll('ς', 'σ');
}
