// biome-ignore-all lint/suspicious/noArrayIndexKey: what a text holds never moves, and may repeat.
import type { DebateParticipant, DebateProposition, LoadedDebate } from '@contract/debates';
import { DebateSourceNote, DebateTopicChips } from '../catalog/cardBlocks';
import styles from './ReaderHead.module.css';

/** A longer list of propositions would push the debate out of sight, and opens on a click. */
const SHORT_LIST = 4;

/**
 * Parts that a debate may lack are treated in two ways: subtitle, format and both kinds of
 * proposition vanish with their labels, while a missing location is spelled out as not stated.
 */
export function ReaderHead({ debate }: { debate: LoadedDebate }) {
  // `proposition` and `propositions` are independent: a debate with both shows the single one
  // under Details and the list below. A list of 4 starts open, one of 5 starts closed.
  const { title, subtitle, participants, date, location, proposition, propositions, format } =
    debate;
  // Anything but an array counts as no participants, so that `map` cannot throw; the heading then
  // stays over an empty column.
  const people = Array.isArray(participants) ? participants : [];
  return (
    <header className={styles.head} data-testid="debate-reader-head">
      <h1>{title}</h1>
      {subtitle && <p className={styles.subtitle}>{subtitle}</p>}
      <div className={styles.columns}>
        <section>
          <h2>Participants</h2>
          {people.map((person, index) => (
            <Participant key={index} person={person} />
          ))}
        </section>
        <section>
          <h2>Details</h2>
          <p>
            <b>Date:</b> {date}
          </p>
          <p>
            <b>Location:</b> {location || 'Not stated in source'}
          </p>
          {typeof proposition === 'string' && (
            <p>
              <b>Proposition:</b> {proposition}
            </p>
          )}
          {format && (
            <p>
              <b>Format:</b> {format}
            </p>
          )}
          <DebateSourceNote debate={debate} />
        </section>
      </div>
      {Array.isArray(propositions) && propositions.length > 0 && (
        <details open={propositions.length <= SHORT_LIST} className={styles.propositions}>
          <summary>Propositions: {propositions.length}</summary>
          <ol>
            {propositions.map((it, index) => (
              <Proposition key={index} proposition={it} />
            ))}
          </ol>
        </details>
      )}
      <h2>Topics Discussed</h2>
      <div className={styles.topics} data-testid="debate-reader-topics">
        <DebateTopicChips topics={debate.topics} emptyText="Not stated in source" />
      </div>
    </header>
  );
}

function Participant({ person }: { person: DebateParticipant | string }) {
  // A bare string is wrapped as an object so that both shapes take one path; `position` is then
  // undefined.
  const { name, position } = typeof person === 'string' ? { name: person } : person;
  // `charAt` below needs a string. An empty name passes this check and gets "?" as its initial.
  if (typeof name !== 'string') return null;
  return (
    <p className={styles.participant}>
      <span aria-hidden>{name.charAt(0) || '?'}</span>
      <b>{name}</b>
      <small>{position}</small>
    </p>
  );
}

/**
 * The second span depends on the first: beside an affirmative it shows the negative or, failing
 * that, `answer`. Without an affirmative neither is drawn.
 */
function Proposition({ proposition }: { proposition: DebateProposition | string }) {
  if (typeof proposition === 'string') return <li>{proposition}</li>;
  const { text, affirmative, negative, answer } = proposition;
  // An object without a text still yields a list item, so the numbering agrees with the count in
  // the summary.
  return (
    <li>
      {typeof text === 'string' && text}
      {affirmative && (
        <small>
          <span>✓ Affirmative: {affirmative}</span>{' '}
          <span>{negative ? `✗ Negative: ${negative}` : answer}</span>
        </small>
      )}
    </li>
  );
}
