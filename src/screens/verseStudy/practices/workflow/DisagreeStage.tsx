/*
 * Shows where readers of a verse part ways: first the claims that cite it as evidence, then the
 * curated debate with one card per view. Both come ready in the verse, so nothing is loaded here.
 * A click on a claim in a view card passes that claim up to the stage, which keeps it with the
 * label of its view and opens one drawer for whichever claim was picked. The two lists are
 * independent, and a heading appears only when its own list has entries.
 */
import type { DebateClaim, DebateView } from '@contract/verseStudy';
import type { VerseClaim } from '@core/claims/claimsForVerse';
import { wordsOfId } from '@core/text/capitalize';
import { plural } from '@core/text/plural';
import ArrowIcon from '@mui/icons-material/ArrowForward';
import { useState } from 'react';
import { ClaimDrawer } from './ClaimDrawer';
import type { StudiedVerse } from './loadVerse';
import styles from './Stages.module.css';
import { ConfidenceTag, EVIDENCE, RATINGS, Tag } from './tags';

export function DisagreeStage({ verse }: { verse: StudiedVerse }) {
  const { verseRef, claims, debate } = verse;
  // Undefined means that the drawer is closed. The two fields are spread into the drawer as props,
  // so their names must match what it takes.
  const [open, setOpen] = useState<{ claim: DebateClaim; view: string }>();
  // The default covers both a verse without a debate and a debate without views, so the length
  // checks below need no further guard.
  const { stakes, views = [] } = debate ?? {};
  // One filled list is enough to go on. With 2 claims and no views, the claims get their heading
  // and "Curated debate" is left out.
  if (claims.length === 0 && views.length === 0)
    return <p className={styles.none}>No debate or assertion data yet for {verseRef}.</p>;
  return (
    <div className={styles.body}>
      {claims.length > 0 && <h3>Claims using this verse as evidence</h3>}
      {claims.map((claim) => (
        <VerseClaimCard key={`${claim.assertionId} ${claim.evidenceNote}`} claim={claim} />
      ))}
      {claims.length > 0 && views.length > 0 && <h3>Curated debate</h3>}
      {views.length > 0 && stakes && (
        <p className={styles.amber}>
          <b>What's at stake:</b> {stakes}
        </p>
      )}
      <div className={styles.sides}>
        {views.map((view, position) => (
          <ViewCard
            key={view.id}
            view={view}
            side={position === 0 ? styles.viewA : styles.viewB}
            onOpen={(claim) => setOpen({ claim, view: view.label })}
          />
        ))}
      </div>
      {open && <ClaimDrawer {...open} verseRef={verseRef} onClose={() => setOpen(undefined)} />}
    </div>
  );
}

/**
 * The counter flag picks both the style and the small label, so the two can't disagree. Domain and
 * subdomain are filtered before they are joined, so a missing one leaves no stray dot.
 */
function VerseClaimCard({ claim }: { claim: VerseClaim }) {
  const { isCounter, evidenceNote, rating, evidenceType, domain, subdomain } = claim;
  return (
    <article className={isCounter ? styles.counterClaim : styles.verseClaim}>
      {isCounter && <small>Counter-evidence</small>}
      <b>{claim.claim}</b>
      {evidenceNote && <em>{evidenceNote}</em>}
      <footer>
        <Tag {...RATINGS[rating]} testId="vt-assertion-rating" />
        <Tag {...EVIDENCE[evidenceType]} />
        <code>{[domain, subdomain].filter(Boolean).map(wordsOfId).join(' · ')}</code>
      </footer>
    </article>
  );
}

interface ViewProps {
  view: DebateView;
  /**
   * The first view gets one style and every later one the other, so with three views the second
   * and third look alike.
   */
  side?: string;
  onOpen(claim: DebateClaim): void;
}

/**
 * Numbers the claims from 1 within each view, so the count starts again in the next card. A claim
 * without a list of voices shows no voice count, as undefined is not greater than 0.
 */
function ViewCard({ view, side, onOpen }: ViewProps) {
  const { label, tag, shortSummary, claims } = view;
  return (
    <section className={side}>
      <header>
        <h3>{label}</h3>
        {tag && <small>{tag}</small>}
        <p>{shortSummary}</p>
      </header>
      {claims.map((claim, position) => (
        <button key={claim.id} type="button" onClick={() => onOpen(claim)}>
          <i>{position + 1}</i>
          <b>{claim.headline}</b>
          <ArrowIcon />
          <footer>
            <ConfidenceTag confidence={claim.confidence} />
            {claim.greek && <span lang="grc">{claim.greek.word}</span>}
            {claim.voices?.length > 0 && <small>{plural(claim.voices.length, 'voice')}</small>}
          </footer>
        </button>
      ))}
    </section>
  );
}
