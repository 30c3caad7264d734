/*
 * Draws who a person was, from tier and dates to portrait, quotation, life and achievements,
 * leaving out parts that the record does not fill. Only the portraits are fetched here; the rest
 * comes from the record passed in. Citations go through `CiteLink` and `CitedLine`, which open the
 * source in the library. The text of the main quotation is also handed to the life events, so that
 * they need not repeat it.
 */
import type { PersonRecord } from '@contract/people';
import { Button } from '@mui/material';
import { useMemo, useState } from 'react';
import { useSettled } from '@/kit/useSettled';
import { ContentImage } from '../ContentImage';
import { CardSection, CitedLine, CiteLink } from './cardParts';
import { LifeLine } from './LifeLine';
import styles from './PersonCard.module.css';
import { citeLabel, loadPortraits } from './peopleIndex';
import { isWebAddress, linkingNotes, quoted } from './personText';

/** Who he was: the upper half of the card. */
export function PersonFacts({ person }: { person: PersonRecord }) {
  const { dunra, dates, note, quote, achievements } = person;
  // Events without a citation are dropped, and the section goes with them when none is left. A
  // cited birth and an uncited death give one line.
  const life = person.life?.filter(({ cite }) => cite) ?? [];
  return (
    <>
      <TierLine person={person} />
      {dunra && <p className={styles.heading}>Sketch heading: {dunra.heading_as_printed}</p>}
      {dates && <Dates dates={dates} />}
      <PortraitToggle person={person} />
      {note && <p>{note}</p>}
      {quote && <Quotation quote={quote} />}
      {life.length > 0 && (
        <CardSection title="Life">
          {life.map((event) => (
            <LifeLine key={JSON.stringify(event)} event={event} quotation={quote?.text} />
          ))}
        </CardSection>
      )}
      {achievements?.text && <Achievements {...achievements} />}
      {linkingNotes(person).map((line) => (
        <p key={line} className={styles.small}>
          {line}
        </p>
      ))}
    </>
  );
}

/**
 * Tier 2 gets a fixed sentence and tier 3 a sentence with the first byline, if there is one; other
 * tiers show nothing.
 */
function TierLine({ person: { tier, contributor } }: { person: PersonRecord }) {
  if (tier === 2)
    return <p className={styles.small}>Named in the titles of debates in the library</p>;
  if (tier !== 3) return null;
  const byline = contributor?.bylines?.[0];
  return (
    <>
      <p className={styles.small}>Periodical contributor, named as his byline prints it</p>
      {byline && (
        <CitedLine lead="Byline: " cite={byline}>
          {quoted(byline.snippet)}
        </CitedLine>
      )}
    </>
  );
}

function Dates({ dates }: { dates: NonNullable<PersonRecord['dates']> }) {
  // With `not_printed` the years are left out and only the source is named. Otherwise a missing
  // year leaves its side of the dash empty, as in "1850–". `text_born` is a further birth year
  // with a citation of its own.
  const { born, died, cite, not_printed, text_born } = dates;
  return (
    <>
      <p>
        {!not_printed && `${born ?? ''}–${died ?? ''} `}
        <span className={styles.small}>
          {not_printed ? 'Dates not printed in the sketch · ' : 'as printed in the sketch · '}
          <CiteLink cite={cite} />
        </span>
      </p>
      {text_born && (
        <p className={styles.small}>
          The sketch itself gives the birth year as {text_born.value} ·{' '}
          <CiteLink cite={text_born.cite} />
        </p>
      )}
    </>
  );
}

function PortraitToggle({ person }: { person: PersonRecord }) {
  // Undefined until the portraits are loaded, so the button appears late or, for a person without
  // one, not at all.
  const portrait = useSettled(useMemo(() => loadPortraits(), []))?.[person.id];
  const [isShown, setShown] = useState(false);
  // Must stay below the hooks, which React needs in the same order on each render.
  if (!portrait) return null;
  return (
    <div>
      <Button size="small" onClick={() => setShown(!isShown)}>
        {isShown ? 'Hide portrait' : 'View portrait'}
      </Button>
      {isShown && (
        <div data-testid="portrait" className={styles.small}>
          <ContentImage
            image={portrait}
            maxWidth={260}
            alt={`Portrait of ${person.name}`}
            failureText="The portrait could not be loaded."
          />
          {portrait.caption}
        </div>
      )}
    </div>
  );
}

/**
 * Filtering the parts keeps a missing author from leaving a comma at the front of the caption.
 */
function Quotation({ quote: { text, cite } }: { quote: NonNullable<PersonRecord['quote']> }) {
  return (
    <figure>
      <blockquote>{quoted(text)}</blockquote>
      <figcaption className={styles.small}>
        <CiteLink cite={cite}>
          — {[cite?.author, citeLabel(cite)].filter(Boolean).join(', ')}
        </CiteLink>
      </figcaption>
    </figure>
  );
}

/**
 * Only a web address becomes a link; any other `url`, such as one that starts with `file:`, is
 * printed as plain text.
 */
function Achievements({ text, source, url }: NonNullable<PersonRecord['achievements']>) {
  return (
    <CardSection title="Achievements">
      <p>{text}</p>
      <p className={styles.small}>
        {source}{' '}
        {url && isWebAddress(url) ? (
          <a className={styles.link} href={url} target="_blank" rel="noopener noreferrer">
            His page on the site
          </a>
        ) : (
          url
        )}
      </p>
    </CardSection>
  );
}
