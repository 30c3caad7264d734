import { groupBy } from '../../groupBy';
import type { MorphCorpus } from '../corpus/indexCorpus';
import type { WordOption } from '../words/wordOptions';
import { keyness, LEAST_KEYNESS } from './keyness';
import { bookOf, isProperNoun, oncePerCorpus, wordOccurrences } from './occurrences';
import { groupsOf } from './writerGroups';

/** Whether a word is rare, or belongs to one writer or part. */
export interface WordStatus {
  count: number;
  occ: number[];
  hapax: boolean;
  /** Every use is a proper noun. */
  name: boolean;
  /** The only group that uses it, if it does so more than once. */
  only: string | null;
  /** The most frequent user first. */
  usedBy: GroupUse[];
  /** More than half of the groups use it. */
  widespread: boolean;
  /** The groups that use it more than chance has it. */
  distinctive: (GroupUse & {
    /** The words of the group, and those of the whole corpus. */
    size: number;
    N: number;
    score: number;
  })[];
}

interface GroupUse {
  writer: string;
  count: number;
  occ: number[];
}

const FEWEST_USES = 3;

export function statusOf(
  corpus: MorphCorpus,
  option: WordOption,
  occ = wordOccurrences(corpus, option),
): WordStatus {
  const { groupOfBook, sizes, total } = groupSizes(corpus);
  const groups = groupsOf(corpus);
  const uses = groupBy(occ, (word) => groupOfBook[bookOf(corpus, word)] ?? -1);
  const usedBy = [...uses]
    .map(([group, words]) => ({
      writer: groups[group]?.name ?? '',
      count: words.length,
      occ: words,
    }))
    .sort((a, b) => b.count - a.count);

  const count = occ.length;
  const distinctive = groups.flatMap(({ name }, group) => {
    const [own = [], size = 0] = [uses.get(group), sizes[group]];
    const others = count - own.length;
    const score = keyness(own.length, size - own.length, others, total - size - others);
    if (own.length < FEWEST_USES || score < LEAST_KEYNESS) return [];
    return { writer: name, count: own.length, occ: own, size, N: total, score };
  });
  return {
    count,
    occ,
    hapax: count === 1,
    name: count > 0 && occ.every((word) => isProperNoun(corpus, corpus.parsingOf[word] ?? -1)),
    only: usedBy.length === 1 && count > 1 ? (usedBy[0]?.writer ?? null) : null,
    usedBy,
    widespread: 2 * usedBy.length > groups.length,
    distinctive: distinctive.sort((a, b) => b.score - a.score),
  };
}

/** Written forms that a reading replaces don't count. */
const groupSizes = oncePerCorpus((corpus) => {
  const groups = groupsOf(corpus);
  const groupOfBook = corpus.books.map((_, book) =>
    groups.findIndex(({ books }) => books.includes(book)),
  );
  const sizes = groups.map(() => 0);
  let total = 0;
  for (const [book, , , first, count] of corpus.verses) {
    const group = groupOfBook[book] ?? -1;
    let read = count;
    for (let word = first; word < first + count; word++) read -= corpus.isKetiv[word] ?? 0;
    sizes[group] = (sizes[group] ?? 0) + read;
    total += read;
  }
  return { groupOfBook, sizes, total };
});
