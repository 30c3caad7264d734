/*
 * Shows corpus tags as cards that open their detail on a click, up to a fixed number. Dropping
 * repeats is a separate step that the list does not take itself: whoever passes the tags decides
 * whether a sentence counts once.
 */
import type { DebateTag } from '@contract/debates';
import { groupBy } from '@core/groupBy';
import { plural } from '@core/text/plural';
import { categoryName } from '@/shared/debates/categories';
import { VerifierNote } from '@/shared/debates/marks/VerifierNote';
import cards from '../../cards.module.css';
import { TagQuotation } from '../../TagWords';
import { categoryTone } from '../../tones';
import styles from './Analysis.module.css';
import { useAnalysis } from './analysisContext';
import { Card } from './Card';

/**
 * Limits the cards, not the count in the heading: 45 tags give 30 cards, a heading that counts 45,
 * and a line below saying 30 of 45.
 */
const MOST_SHOWN = 30;

/** A sentence that holds two premises has two tags, and is shown and counted once. */
export function withoutRepeats(tags: readonly DebateTag[]): DebateTag[] {
  // A tag without words is known by its id, or all such tags of one category would merge into one.
  // The same words under two categories remain two entries.
  const wordsOf = ({ category, verbatimText, id }: DebateTag) => category + (verbatimText || id);
  // The first tag of each group stands for the rest, so the order of the input decides whose id
  // and marks are shown.
  return [...groupBy(tags, wordsOf).values()].flatMap((alike) => alike.slice(0, 1));
}

export function CorpusTags({ tags }: { tags: readonly DebateTag[] }) {
  const { verseRef, openPassageDetail } = useAnalysis();
  if (tags.length === 0) return null;
  return (
    <section>
      <h3>
        Corpus tags <small>· {plural(tags.length, 'tag')}</small>
      </h3>
      <div className={styles.tags}>
        {tags.slice(0, MOST_SHOWN).map((tag) => (
          <Card
            key={tag.id}
            tone={categoryTone(tag.category)}
            title={
              <span className={`${cards.badge} ${cards.capitals}`}>
                {categoryName(tag.category)}
              </span>
            }
            onOpen={() => openPassageDetail('corpus-tag', tag.id, verseRef)}
            testId="corpus-tag"
          >
            <TagQuotation tag={tag} />
            <VerifierNote tag={tag} />
          </Card>
        ))}
      </div>
      {tags.length > MOST_SHOWN && (
        <p className={cards.none}>
          Showing {MOST_SHOWN} of {tags.length} — open Corpus for the full set
        </p>
      )}
    </section>
  );
}
