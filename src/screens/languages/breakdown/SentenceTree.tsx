import type { BreakdownLink, BreakdownNode } from '@contract/breakdown';
import {
  describeClauseRule,
  describeRole,
  describeSemanticRole,
} from '@core/morphology/corpus/clauseWords';
import type { Language } from '@core/text/wordLanguage';
import styles from './SentenceTree.module.css';
import { describeLinks, glossOf } from './sentences';

interface Props {
  nodes: readonly BreakdownNode[] | undefined;
  lang: Language;
}

/** Each clause and phrase over its parts, down to the single words. */
export function SentenceTree({ nodes = [], lang }: Props) {
  return (
    <ul className={styles.tree}>
      {nodes.map((node, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the parts of a sentence never move.
        <li key={index}>
          {node.g ? (
            <>
              <NodeHeading node={node} />
              <SentenceTree nodes={node.g} lang={lang} />
            </>
          ) : (
            <>
              <p className={styles.word}>
                <RoleLabel node={node} />
                <span>{glossOf(node) || '—'}</span>
                <OriginalText lang={lang} text={node.t ?? ''} />
              </p>
              <WordLinks word={node} />
            </>
          )}
        </li>
      ))}
    </ul>
  );
}

/** "SUBJECT CLAUSE verb then object": nothing where a group has neither role nor rule. */
export function NodeHeading({ node, kind = '' }: { node: BreakdownNode; kind?: string }) {
  const rule = describeClauseRule(node.rule);
  if (!describeRole(node.r) && !rule) return null;
  return (
    <h4 className={styles.heading}>
      <RoleLabel node={node} kind={kind} />
      {rule}
    </h4>
  );
}

function RoleLabel({ node, kind = '' }: { node: BreakdownNode; kind?: string }) {
  const role = describeRole(node.r);
  return role ? (
    <b data-role={node.r}>
      {role}
      {kind}
    </b>
  ) : null;
}

export function OriginalText({ lang, text }: { lang: Language; text: string }) {
  return lang === 'hebrew' ? (
    <span lang="he" dir="rtl">
      {text}
    </span>
  ) : (
    <span lang="grc">{text}</span>
  );
}

/** Whom a word means, and who takes part in what a verb says. */
export function WordLinks({ word: { rf, sr, fr = [] } }: { word: BreakdownNode }) {
  const lines: [label: string, links: BreakdownLink[]][] = [
    ...(rf ? [['refers to', rf] as [string, BreakdownLink[]]] : []),
    ...(sr ? [['subject', sr] as [string, BreakdownLink[]]] : []),
    ...fr.map(([role, links]) => [describeSemanticRole(role), links] as [string, BreakdownLink[]]),
  ];
  if (lines.length === 0) return null;
  return (
    <div data-testid="word-links" className={styles.links}>
      {lines.map(([label, links], index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two may have the same role.
        <p key={index}>
          <b>{label}</b> {describeLinks(links)}
        </p>
      ))}
    </div>
  );
}
