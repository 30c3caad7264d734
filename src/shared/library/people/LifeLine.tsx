/*
 * Draws one event of a person's life: date, kind, number of sources and the cited words. Without
 * conflicts it shows a single cited line; otherwise it sets the event's own account beside the
 * differing ones, in the same form. The number of sources is a chip, and with more than one source
 * a click on it unfolds the further citations in `also`.
 */
import type { LifeAccount, LifeEvent } from '@contract/people';
import { formatLifeDate } from '@core/books/people/lifeDate';
import { Chip } from '@mui/material';
import { useState } from 'react';
import { CitedLine, CiteLink } from './cardParts';
import styles from './PersonCard.module.css';
import { citeLabel } from './peopleIndex';
import { counted, LIFE_KIND_LABELS, quoted } from './personText';

export function LifeLine({ event, quotation }: { event: LifeEvent; quotation?: string }) {
  // An event that gives no `sources` counts as one, which leaves the chip without a click handler.
  const { date, kind, cite, words, sources = 1, also = [], conflicts = [] } = event;
  const [isOpen, setOpen] = useState(false);
  // Words equal to the quotation on the card are pointed to, not printed twice.
  const evidence = quotation && words === quotation ? 'the sentence quoted above' : quoted(words);
  const count = counted(sources, 'source');

  return (
    <div className={styles.event} data-testid="life-line">
      <header>
        <b>{formatLifeDate(date)}</b>
        {LIFE_KIND_LABELS.get(kind) ?? kind}
        <Chip
          size="small"
          variant="outlined"
          label={count}
          aria-label={count}
          {...(sources > 1 && { 'aria-expanded': isOpen, onClick: () => setOpen(!isOpen) })}
        />
      </header>
      {conflicts.length === 0 ? (
        <CitedLine cite={cite}>{evidence}</CitedLine>
      ) : (
        <div className={styles.conflict} data-testid="life-conflict">
          <Account account={event} text={evidence} />
          {conflicts.map((other) => (
            <Account key={JSON.stringify(other)} account={other} text={quoted(other.words)} />
          ))}
        </div>
      )}
      {isOpen &&
        also.map((other) => (
          <CitedLine key={JSON.stringify(other)} lead="Also: " cite={other.cite}>
            {quoted(other.cite.snippet)}
          </CitedLine>
        ))}
    </div>
  );
}

/**
 * Takes the event itself as well as its conflicts, since it needs just `date` and `cite`.
 */
function Account({ account: { date, cite }, text }: { account: LifeAccount; text: string }) {
  return (
    <div className={styles.small}>
      <p>
        {formatLifeDate(date)} · {citeLabel(cite)}
      </p>
      <CiteLink cite={cite}>{text}</CiteLink>
    </div>
  );
}
