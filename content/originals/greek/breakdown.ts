/*
 * Turns the syntax trees of the sentences into nested nodes for display, gathered into one file
 * per chapter. The trees hold indexes into the list of words, and each leaf looks up its word
 * there, so both arguments must come from the same list. A node keeps the order of the tree, while
 * its leaves carry their place in the running text, so a reader of the file can restore the
 * printed order.
 */
import type {
  BreakdownLink,
  BreakdownNode,
  BreakdownSentence,
  SentenceBreakdown,
} from '@contract/breakdown';
import type { BookInfo } from '@core/bible/books';
import { groupBy } from '@core/groupBy';
import type { PlacedWord } from './places';
import { ruleOf } from './rules';
import { isClause, isGroup, type SyntaxGroup, type SyntaxPart } from './sentences';
import { indexesByTreeId, participantsOf } from './syntax';

/** The sentences of each chapter, under the name of its file: "1corinthians-13.json". */
export function breakdowns(
  words: PlacedWord[],
  sentences: SyntaxGroup[],
  attribution: string,
): [name: string, chapter: SentenceBreakdown][] {
  const indexes = indexesByTreeId(words);
  // An id that no word of this text has gets the index -1, finds nothing and is left out, so the
  // links lead only to words that exist.
  const linksTo = (ids: string[]) =>
    ids.flatMap((id): BreakdownLink[] => {
      const target = words[indexes.get(id) ?? -1];
      if (!target) return [];
      return [[target.id, target.word.g, bare(target.word.t), target.ref]];
    });

  function leaf(index: number, role: string, place: number): BreakdownNode {
    const { word, id, ref } = words[index] as PlacedWord;
    const { tree } = word;
    const [rf, sr] = [linksTo(tree?.referents ?? []), linksTo(tree?.subjects ?? [])];
    const fr = participantsOf(tree?.frame ?? '').map(([kind, ids]): [string, BreakdownLink[]] => [
      kind,
      linksTo(ids),
    ]);
    // Roles and links that are empty are left out altogether, so a reader must take a missing
    // field as none.
    return {
      id,
      i: place,
      t: word.t,
      gloss: word.inContext || '-',
      lemma: word.l,
      strong: word.s,
      morph: word.m,
      c: tree?.isNumeral ? 'num' : word.feats.pos,
      v: ref,
      ...(role && { r: role }),
      ...(rf.length > 0 && { rf }),
      ...(sr.length > 0 && { sr }),
      ...(fr.length > 0 && { fr }),
    };
  }

  function sentence(group: SyntaxGroup): BreakdownSentence {
    // The tree can hold its words in another order than the text. The comparison is needed because
    // a plain sort would put 10 before 9.
    const order = wordsOf(group).sort((a, b) => a - b);
    // Places count from 1 within the sentence: for the word indexes 7, 8 and 9 they are 1, 2 and
    // 3.
    const places = new Map(order.map((word, index) => [word, index + 1]));
    const node = (part: SyntaxPart): BreakdownNode => {
      if (!isGroup(part)) return leaf(part.word, part.role, places.get(part.word) ?? 0);
      const rule = ruleOf(part, words);
      return {
        ...(isClause(part) && { c: 'cl' }),
        ...(part.role && { r: part.role }),
        ...(rule && { rule }),
        g: part.parts.map(node),
      };
    };
    const [first, last] = [words[order[0] ?? 0]?.at, words[order.at(-1) ?? 0]?.at];
    // A sentence from verse 1 to verse 3 of John 8 gets "John 8:1–3", and one within a single
    // verse gets no range.
    const verses = first?.verse === last?.verse ? '' : `–${last?.verse}`;
    return { ref: `${words[order[0] ?? 0]?.ref}${verses}`, tree: [node(group)] };
  }

  const chapters = groupBy(sentences, (group) => {
    const { book, chapter } = (words[wordsOf(group)[0] ?? 0] as PlacedWord).at;
    return `${fileName(book)}-${chapter}.json`;
  });
  // The chapter is read from the end of the name, so "1corinthians-13.json" gives 13 and not the 1
  // of the book.
  return [...chapters].map(([name, groups]) => [
    name,
    {
      chapter: Number(/(\d+)\.json$/.exec(name)?.[1]),
      sentences: groups.map(sentence),
      attribution,
    },
  ]);
}

function fileName({ name }: BookInfo): string {
  return name.toLowerCase().replace(/\s/g, '');
}

function wordsOf(part: SyntaxPart): number[] {
  return isGroup(part) ? part.parts.flatMap(wordsOf) : [part.word];
}

function bare(text: string): string {
  return text.replace(/[^\p{L}\p{M}’]/gu, '');
}
