/*
 * Shows one dated statement of a proposition with the earlier and later ones on either side. The
 * chain is built afresh at each render from the tags of category 'proposition-genealogy' that
 * share the tag's propositionId, put in order by byFormulation. The tag's place in that chain
 * splits it into predecessors and successors, which the same list component draws.
 */
import type { DebateTag } from '@contract/debates';
import { debateTags } from '@/shared/debates/verifier';
import cards from '../cards.module.css';
import { byFormulation, tagsUnder } from '../corpus';
import { TagNote, TagQuotation } from '../TagWords';
import { toneStyle } from '../tones';
import { DetailSection, VerbatimQuote } from './blocks';
import type { DetailProps } from './detailContext';
import styles from './PassageDetail.module.css';

/** A statement of a proposition, between those before and after it. */
export function GenealogyView({ tag }: DetailProps) {
  const chain = chainOf(tag);
  // The place is -1 when the tag has no propositionId or is of another category, since the chain
  // then lacks it.
  const place = chain.findIndex(({ id }) => id === tag.id);
  // Without the check, a place of -1 would make slice(0, -1) and slice(0) show nearly the whole
  // chain on both sides. In a chain of eight with the tag at place 4, four come before and three
  // after.
  const [before, after] = place < 0 ? [[], []] : [chain.slice(0, place), chain.slice(place + 1)];
  const figure = tag.formulator || tag.speaker;
  return (
    <>
      <div className={cards.card} style={toneStyle('purple')}>
        <div className={styles.dated}>
          <span className={styles.large}>{tag.formulationDate || '—'}</span>
          {figure && <span>· {figure}</span>}
          <span className={`${cards.badge} ${styles.atEnd}`}>
            {tag.genealogyMove || 'formulation'}
          </span>
        </div>
        <TagNote tag={tag} />
        {tag.sourceCitation && <i>Source: {tag.sourceCitation}</i>}
      </div>
      <div className={styles.halves}>
        <DetailSection title={`Predecessors (${before.length})`}>
          <Steps tags={before} none="First in this genealogy chain." />
        </DetailSection>
        <DetailSection title={`Successors (${after.length})`}>
          <Steps tags={after} none="Most recent in this chain." />
        </DetailSection>
      </div>
      <DetailSection title="Source quote">
        <VerbatimQuote tag={tag} />
      </DetailSection>
    </>
  );
}

function chainOf({ propositionId }: DebateTag): DebateTag[] {
  // Two missing ids are equal, so without this line a tag with no proposition would be chained to
  // all other steps that have none.
  if (!propositionId) return [];
  const steps = tagsUnder(debateTags(), 'byCategory', 'proposition-genealogy');
  return byFormulation(steps.filter((step) => step.propositionId === propositionId));
}

function Steps({ tags, none }: { tags: readonly DebateTag[]; none: string }) {
  if (tags.length === 0) return <p className={cards.none}>{none}</p>;
  return tags.map((tag) => <GenealogyStep key={tag.id} tag={tag} />);
}

function GenealogyStep({ tag }: DetailProps) {
  // The dash holds the place of a missing date, while a missing name is filtered out together with
  // its separator: '— · Undated', or the date alone.
  const { formulationDate, formulator, speaker } = tag;
  return (
    <div className={styles.step} style={toneStyle('purple')}>
      <b>{[formulationDate || '—', formulator || speaker].filter(Boolean).join(' · ')}</b>
      <div>
        <TagQuotation tag={tag} />
      </div>
    </div>
  );
}
