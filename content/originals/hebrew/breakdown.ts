/*
 * Arranges the Hebrew clauses as trees for display, one file per chapter. Clauses are first
 * grouped into sentences and these into chapters; each sentence then becomes nested nodes of
 * clauses, phrases and morphemes. The nodes follow the order of the clause data, while a number on
 * every leaf tells its place in the running text. Chapters are yielded one at a time, so their
 * trees are built only as the caller asks for them.
 */
import type { BreakdownNode, BreakdownSentence, SentenceBreakdown } from '@contract/breakdown';
import { bookCode } from '@core/bible/books';
import { groupBy } from '@core/groupBy';
import type { Clause, Part, Phrase } from './clauses';
import { clauseRoleOf, phraseLabel, roleOf, ruleOf, suffixRoleOf } from './roles';
import type { HebrewWord } from './words';

/**
 * The first match wins, so the narrower patterns come first: "Ac" is a numeral and must be tried
 * before the general "A" for adjectives.
 */
const CLASSES: [code: RegExp, wordClass: string][] = [
  [/^To/, 'om'],
  [/^Td/, 'det'],
  [/^Tj/, 'intj'],
  [/^A[co]/, 'num'],
  [/^Sp/, 'suffix'],
  [/^R/, 'prep'],
  [/^N/, 'noun'],
  [/^V/, 'verb'],
  [/^A/, 'adj'],
  [/^P/, 'pron'],
  [/^C/, 'conj'],
  [/^D/, 'adv'],
];

/** The sentences of each chapter, under the name of its file: "gen-1.json". */
export function* breakdowns(
  words: HebrewWord[],
  clauses: Clause[],
  attribution: string,
): Generator<[name: string, chapter: SentenceBreakdown]> {
  // A clause stands where the first part of its first phrase stands.
  const placeOf = (clause: Clause) =>
    (words[clause.phrases[0]?.parts[0]?.word ?? 0] as HebrewWord).at;

  function sentence(parts: Clause[]): BreakdownSentence {
    const { book, chapter, verse } = placeOf(parts[0] as Clause);
    const order = parts
      .flatMap(({ phrases }) => phrases.flatMap((phrase) => phrase.parts))
      .sort((a, b) => a.word - b.word || a.morpheme - b.morpheme);
    // Counts from 1 in the order of the text. The keys are the part objects themselves, so a leaf
    // finds its number only if it is given the same object, not a copy.
    const places = new Map(order.map((part, index) => [part, index + 1]));

    const leaf = (part: Part, role: string): BreakdownNode => ({
      ...describe(words[part.word] as HebrewWord, part.morpheme),
      i: places.get(part),
      ...(role && { r: role }),
    });
    const phraseNode = (phrase: Phrase): BreakdownNode => {
      const role = roleOf(phrase);
      const [only, ...others] = phrase.parts;
      // A phrase of a single part needs no node of its own; the leaf takes over its role.
      if (only && others.length === 0) return leaf(only, role);
      const suffixRole = suffixRoleOf(phrase);
      // What follows the stem is a suffix. With the stem at 1, morpheme 2 is one, while 0 and 1
      // are not.
      const isSuffix = ({ word, morpheme }: Part) => morpheme > (words[word]?.stem ?? 0);
      return {
        ...(role && { r: role }),
        rule: phraseLabel(phrase),
        g: phrase.parts.map((part) => leaf(part, isSuffix(part) ? suffixRole : '')),
      };
    };
    const clauseNode = (clause: Clause): BreakdownNode => {
      const [role, rule] = [clauseRoleOf(clause), ruleOf(clause)];
      return {
        c: 'cl',
        ...(role && { r: role }),
        ...(rule && { rule }),
        g: clause.phrases.map(phraseNode),
      };
    };
    return { ref: `${book.name} ${chapter}:${verse}`, tree: parts.map(clauseNode) };
  }

  const sentences = [...groupBy(clauses, (clause) => clause.sentence).values()];
  // A sentence that runs on into the next chapter belongs to the one in which it begins.
  const chapters = groupBy(sentences, ([first]) => {
    const { book, chapter } = placeOf(first as Clause);
    return `${bookCode(book)}-${chapter}`;
  });
  for (const [name, found] of chapters) {
    // "gen-1" gives 1. This relies on book codes that contain no hyphen.
    const chapter = Number(name.split('-')[1]);
    yield [`${name}.json`, { chapter, sentences: found.map(sentence), attribution }];
  }
}

function describe({ morphemes, gloss }: HebrewWord, index: number): BreakdownNode {
  const { id, text, code, meaning } = morphemes[index] as HebrewWord['morphemes'][number];
  // Gathers the pieces of the gloss that belong to this morpheme. If there are none, its general
  // meaning stands in, and failing that a dash.
  const english = gloss.flatMap((part) => (part.morpheme === index ? part.text : []));
  // Only the last morpheme tells what follows the word: a maqaf, which is taken off the text and
  // kept apart, or else a space.
  const isLast = index === morphemes.length - 1;
  return {
    id,
    t: text.replace(/־$/, ''),
    ...(isLast && { a: text.endsWith('־') ? '־' : ' ' }),
    c: CLASSES.find(([pattern]) => pattern.test(code))?.[1] ?? 'ptcl',
    gloss: english.join(' ') || meaning || '-',
  };
}
