import type { NamedVerse } from '@contract/editions';
import type { InterlinearWord } from '@contract/interlinear';
import { allVerses, type Bible, mapVerses, type VerseRef, verseAt } from '../formats/bible';
import { readVerseRef } from '../formats/osis';
import type { Folder } from '../step';

const [ROMANS, PHILEMON] = [45, 57];
const FEWEST_VOTES = 3;
const LEAST_WEIGHT = 4.5;
/** So much of both verses must be in the words that they share, or they only touch on one thing. */
const LEAST_SHARE = 0.3;
/** "What saith the scripture?" stands before quite different words. */
const FORMULA = 'γραφή';
const MOST = 6;

/**
 * The cross references between Paul's letters, or between chapters of one, whose verses share words
 * in Greek. A shared word weighs the more, the rarer it is with Paul; those that stand in every
 * seventh verse weigh nothing.
 */
export function paulineParallels(
  references: Folder,
  greek: Bible<InterlinearWord[]>,
): Record<string, NamedVerse[]> {
  const paul = new Map([...greek].filter(([book]) => isPauls({ book })));
  const lemmas = mapVerses(paul, (words) => new Set(words.map(({ l }) => l)));
  const verses = allVerses(lemmas);
  const uses = new Map<string, number>();
  for (const lemma of verses.flatMap((words) => [...words])) {
    uses.set(lemma, (uses.get(lemma) ?? 0) + 1);
  }
  const weightOf = (words: string[]) =>
    words.reduce((sum, lemma) => {
      const weight = Math.log(verses.length / (uses.get(lemma) ?? 1)) - 2;
      return lemma === FORMULA ? sum : sum + Math.max(0, weight);
    }, 0);
  function weigh(a: VerseRef, b: VerseRef): number {
    const [ours, theirs] = [a, b].map((ref) => [...(verseAt(lemmas, ref) ?? [])]);
    if (!ours || !theirs) return 0;
    const weight = weightOf(ours.filter((lemma) => theirs.includes(lemma)));
    const isAlike = weight >= LEAST_SHARE * Math.sqrt(weightOf(ours) * weightOf(theirs));
    return isAlike ? weight : 0;
  }

  const weights = new Map<string, Map<string, { to: VerseRef; weight: number }>>();
  const add = (from: VerseRef, to: VerseRef, weight: number) => {
    const found = weights.get(labelOf(from)) ?? new Map();
    weights.set(labelOf(from), found.set(labelOf(to), { to, weight }));
  };
  for (const [from, to] of readReferences(references)) {
    const weight = weigh(from, to);
    if (weight < LEAST_WEIGHT) continue;
    add(from, to, weight);
    add(to, from, weight);
  }
  const labels = allVerses(mapVerses(paul, (_, ref) => labelOf(ref)));
  return Object.fromEntries(
    labels.flatMap((label) => {
      const found = [...(weights.get(label)?.values() ?? [])].sort((a, b) => b.weight - a.weight);
      const closest = found
        .slice(0, MOST)
        .map(({ to }): NamedVerse => [to.book.name, to.chapter, to.verse]);
      return closest.length > 0 ? [[label, closest]] : [];
    }),
  );
}

/** The well-liked references within Paul, with each verse of a passage. */
function readReferences(source: Folder): [from: VerseRef, to: VerseRef][] {
  return source
    .text('cross_references.txt')
    .split('\n')
    .flatMap((line) => {
      const [verse = '', passage = '', votes] = line.split('\t');
      if (!(Number(votes) >= FEWEST_VOTES)) return [];
      const from = readVerseRef(verse);
      const [first, last] = passage.split('-').map(readVerseRef);
      if (!from || !first || !isPauls(from) || !isPauls(first)) return [];
      if (from.book === first.book && from.chapter === first.chapter) return [];
      const end = last?.chapter === first.chapter ? last.verse : first.verse;
      return Array.from({ length: end - first.verse + 1 }, (_, index): [VerseRef, VerseRef] => [
        from,
        { ...first, verse: first.verse + index },
      ]);
    });
}

function isPauls({ book }: Pick<VerseRef, 'book'>): boolean {
  return book.id >= ROMANS && book.id <= PHILEMON;
}

function labelOf({ book, chapter, verse }: VerseRef): string {
  return `${book.name} ${chapter}:${verse}`;
}
