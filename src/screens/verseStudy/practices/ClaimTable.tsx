/*
 * Shows evaluated claims as cards, sorted by strength, of which the open one also lists its
 * evidence. Which card is open is held by the parent: a click on a head travels up through
 * `onToggle` and `onOpen`, and the new `openId` comes back down. Colors and labels come from the
 * shared tables, looked up by the keys that a claim or its evidence carries.
 */
import type { Evidence } from '@core/claims/assertion';
import type { EvaluatedAssertion } from '@core/claims/evaluate';
import { plural } from '@core/text/plural';
import CounterIcon from '@mui/icons-material/Balance';
import ArrowIcon from '@mui/icons-material/ExpandMore';
import Collapse from '@mui/material/Collapse';
import type { ReactNode } from 'react';
import styles from './ClaimsPage.module.css';
import { DOMAINS, EVIDENCE_TYPES, RATINGS, STATUSES, toneOf } from './labels';
import { References } from './References';

interface TableProps {
  claims: readonly EvaluatedAssertion[];
  /** Empty while all are closed. */
  openId: string;
  /**
   * Called with the id of the card to open, or with an empty text when the open one is clicked
   * again.
   */
  onOpen(id: string): void;
}

/** The best supported first; a claim whose confidence is stated in percent stands by that. */
export function ClaimTable({ claims, openId, onOpen }: TableProps) {
  // A claim with a confidence of 90 and a score of 40 ranks as 90, and one without a number as its
  // score. The two are compared directly, so they must be on one scale. Claims of equal rank keep
  // the order in which they were given.
  const rank = ({ confidence, score }: EvaluatedAssertion) =>
    typeof confidence === 'number' ? confidence : score;
  return (
    <div className={styles.cards}>
      {claims
        .toSorted((a, b) => rank(b) - rank(a))
        .map((claim) => (
          <ClaimCard
            key={claim.id}
            claim={claim}
            isOpen={claim.id === openId}
            onToggle={() => onOpen(claim.id === openId ? '' : claim.id)}
          />
        ))}
    </div>
  );
}

interface Props {
  claim: EvaluatedAssertion;
  isOpen: boolean;
  /**
   * Serves for opening and closing alike; the card doesn't know which id the parent stores.
   */
  onToggle(): void;
}

/**
 * The evidence is mounted when the card opens and removed after it has closed, so closed cards
 * hold none of it in the page. The mark for counterevidence borrows the color of an evidence type,
 * as it has no entry of its own in the tables.
 */
function ClaimCard({ claim, isOpen, onToggle }: Props) {
  const { confidence, counter, refCount, evalConf, status, domain } = claim;
  return (
    <article className={styles.card} data-testid="cv-claim" data-open={isOpen || undefined}>
      <button
        type="button"
        className={styles.head}
        data-testid="cv-claim-head"
        aria-expanded={isOpen}
        onClick={onToggle}
      >
        <i role="img" aria-label={STATUSES[status].label} style={toneOf(STATUSES[status].color)}>
          ●
        </i>
        <span className={styles.claim}>
          <b>{claim.claim}</b>
          <Tag {...DOMAINS[domain]} />
          {counter.length > 0 && (
            <span className={styles.tag} style={toneOf(EVIDENCE_TYPES.necessary_inference.color)}>
              <CounterIcon />
              {counter.length} counter
            </span>
          )}
        </span>
        <Tag {...RATINGS[evalConf]} />
        {typeof confidence === 'number' && <small>{confidence}</small>}
        <small>{plural(refCount, 'ref')}</small>
        <ArrowIcon />
      </button>
      <Collapse in={isOpen} mountOnEnter unmountOnExit>
        <ClaimEvidence claim={claim} />
      </Collapse>
    </article>
  );
}

/**
 * Takes the shape of an entry in the label tables, so that one can be spread into it.
 */
function Tag({ label, color }: { label: string; color: string }) {
  return (
    <span className={styles.tag} style={toneOf(color)}>
      {label}
    </span>
  );
}

/**
 * The admitted evidence keeps its heading even at zero, while the other two groups vanish when
 * they are empty. Notes serve as keys, so within one group they must differ.
 */
function ClaimEvidence({ claim }: { claim: EvaluatedAssertion }) {
  const { admitted, excluded, counter } = claim;
  return (
    <div className={styles.evidence} data-testid="cv-evidence">
      <h3>ADMISSIBLE EVIDENCE ({admitted.length})</h3>
      {admitted.map((item) => (
        <Item key={item.notes} item={item} isLoud className={styles.admitted}>
          <p>{item.notes}</p>
        </Item>
      ))}
      {excluded.length > 0 && <h3>⚠ EXCLUDED BY PROFILE ({excluded.length})</h3>}
      {excluded.map((item) => (
        <Item key={item.notes} item={item} className={styles.excluded} />
      ))}
      {counter.length > 0 && <h3>COUNTEREVIDENCE ({counter.length})</h3>}
      {counter.map((item) => (
        <Item key={item.notes} item={item} className={styles.counter}>
          <p>{item.notes}</p>
        </Item>
      ))}
    </div>
  );
}

interface ItemProps {
  item: Evidence;
  /** The type in capitals. */
  isLoud?: boolean;
  className?: string;
  /**
   * The notes, below the references. Excluded evidence passes none, and so shows only its type and
   * where it stands.
   */
  children?: ReactNode;
}

/**
 * The tone is set on the box as well as on the tag, so the style of a group can draw with the
 * color of the evidence type too.
 */
function Item({ item, isLoud, className, children }: ItemProps) {
  const { label, color } = EVIDENCE_TYPES[item.type];
  return (
    <div className={className} style={toneOf(color)}>
      <Tag label={isLoud ? label.toUpperCase() : label} color={color} />{' '}
      <References refs={item.refs} />
      {children}
    </div>
  );
}
