/*
 * Shows how an outcome was judged and, on request, the exchanges it rests on. The badge is worked
 * out from the full list of tags, while the list comes from outcomeSources, which turns tags into
 * display records and keeps at most six. Where there are no sources, the badge stands alone,
 * without a toggle. Each source with a debate id can open the debate text at its paragraph, with
 * the verse of the host sent along for the way back.
 */
import type { DebateTag } from '@contract/debates';
import { Button } from '@mui/material';
import { useId, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { Quotation } from '@/kit/Quotation';
import { allOutcomesReviewed, type OutcomeSource, outcomeSources } from '../outcomes';
import styles from './marks.module.css';
import { MachineAssessedBadge } from './VerifierNote';

const VIOLET = '#534AB7';

interface Props {
  tags: readonly DebateTag[];
  /** The verse that the host shows, to which Back returns. */
  verseRef?: string;
  /**
   * Colours the text buttons only; the badge takes its look from the stylesheet.
   */
  color?: string;
}

/** How far the outcome of a counter-move can be trusted, and the exchanges that it rests on. */
export function OutcomeBlock({ tags, verseRef, color = VIOLET }: Props) {
  const [isOpen, setOpen] = useState(false);
  // Unique to each block, so that with several on a page aria-controls names the section of its
  // own block.
  const regionId = useId();
  // Since the list is capped, the toggle counts sources shown and not tags: eight tags give "Show
  // the exchange (6)".
  const sources = outcomeSources(tags);
  const badge = (
    <MachineAssessedBadge
      reviewed={allOutcomesReviewed(tags)}
      unverified={tags.some((tag) => tag._outcomeUnverified)}
    />
  );
  // Must stay below the hooks, which React needs in the same order at every render.
  if (!sources.length) return badge;

  // Passes on the raw verbatimText, not the cleaned excerpt that is displayed, together with the
  // span that belongs to it.
  function openText(source: OutcomeSource): void {
    const { tagId, debateId, sessionIndex, paragraphIndex } = source;
    const { spanStart, spanEnd, verbatimText } = source;
    openScreen('DEBATES', {
      debateId,
      sessionIndex,
      paragraphIndex,
      spanStart,
      spanEnd,
      verbatimText,
      tagId,
      fromDialectical: true,
      _returnContext: { moduleKey: 'DIALECTICAL VIEW', navigationData: { verseRef } },
    });
  }

  return (
    // The host is a card that opens at a click.
    // biome-ignore lint/a11y/noStaticElementInteractions: it only keeps events in.
    <div
      className={styles.outcome}
      onClick={(event) => event.stopPropagation()}
      onKeyDown={(event) => event.stopPropagation()}
    >
      <span className={styles.row}>
        {badge}
        <Button
          variant="text"
          sx={{ color }}
          aria-expanded={isOpen}
          aria-controls={regionId}
          data-testid="outcome-sources-toggle"
          onClick={() => setOpen(!isOpen)}
        >
          {isOpen ? 'Hide the exchange' : `Show the exchange (${sources.length})`}
        </Button>
      </span>
      {isOpen && (
        <section
          id={regionId}
          className={styles.sources}
          aria-label="Exchange this outcome rests on"
        >
          {sources.map((source) => (
            <div key={source.tagId}>
              <p className={styles.source}>
                {[source.speaker, source.debateTitle].filter(Boolean).join(' · ')}
              </p>
              {source.excerpt && (
                <p>
                  <Quotation words={source.excerpt} />
                </p>
              )}
              {source.evidenceQuote && (
                <p>
                  Outcome cites: <Quotation words={source.evidenceQuote} by={source.evidenceBy} />
                </p>
              )}
              {source.debateId && (
                <Button
                  variant="text"
                  sx={{ color }}
                  data-testid="outcome-open-text"
                  onClick={() => openText(source)}
                >
                  Open in the debate text
                </Button>
              )}
            </div>
          ))}
        </section>
      )}
    </div>
  );
}
