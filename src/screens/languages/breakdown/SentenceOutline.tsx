/*
 * Draws a sentence as indented rows, one for each clause with words of its own and one for each
 * word outside all clauses. `outlineRows` works out the rows and their depth, while the heading,
 * the original text and the links come from the same parts that the tree view uses.
 */
import type { BreakdownNode } from '@contract/breakdown';
import type { Language } from '@core/text/wordLanguage';
import styles from './SentenceOutline.module.css';
import { NodeHeading, OriginalText, WordLinks } from './SentenceTree';
import { glossOf, outlineRows, textOf } from './sentences';

interface Props {
  nodes: readonly BreakdownNode[] | undefined;
  lang: Language;
}

/** A row for each clause, moved in below the one that holds it. */
export function SentenceOutline({ nodes, lang }: Props) {
  // Depth 2 gives a margin of 2.5rem; depth 0 gives none and leaves out `data-depth`. A word
  // without a gloss stands in the gloss line as itself.
  return outlineRows(nodes).map(({ depth, clause, words }, index) => (
    <div
      // biome-ignore lint/suspicious/noArrayIndexKey: the clauses of a sentence never move.
      key={index}
      data-testid="outline-clause"
      data-depth={depth || undefined}
      className={styles.clause}
      style={{ marginInlineStart: `${depth * 1.25}rem` }}
    >
      {clause && <NodeHeading node={clause} kind=" clause" />}
      <p>{words.map((word) => glossOf(word) || word.t).join(' ')}</p>
      <p className={styles.original}>
        <OriginalText lang={lang} text={textOf(words, lang === 'hebrew')} />
      </p>
      {words.map((word, at) => (
        <WordLinks key={word.id ?? at} word={word} />
      ))}
    </div>
  ));
}
