/*
 * Shows a debate's propositions, the claims argued over and a table of excerpt counts, all but the
 * claims coming from one map that propositionMap works out. Places in the text are a pair of
 * zero-based numbers, the sitting and the paragraph within it. Each button hands such a pair to
 * onJump, which the parent may leave out, in which case a press does nothing. The three parts are
 * independent: a debate without propositions can still have claims and a table.
 */
import type { DebateClaim } from '@contract/debates';
import { plainTabTitle, stopAfter } from '@core/debates/catalogText';
import { type MappedProposition, propositionMap } from '@core/debates/propositionMap';
import { useMemo } from 'react';
import { debateTagsRaw } from '@/shared/debates/debateData';
import styles from './guide.module.css';
import { LinkButton } from './guideParts';
import type { GuideProps } from './guideProps';

/** What the debate is about, who affirms and denies it, and who argues how much in each sitting. */
export function PropositionMapTab(props: GuideProps) {
  const { debate, content, onJump, index = debateTagsRaw() } = props;
  // When the parent passes no index, debateTagsRaw() is called on every render, so the map is kept
  // between renders only while that call returns the same object.
  const map = useMemo(() => propositionMap(debate, content, index), [debate, content, index]);
  // The note is printed only when there are no propositions, and total decides between the table
  // and the line that replaces it.
  const { propositions, sittings, speakers, cells, total, note } = map;

  return (
    <div data-testid="proposition-map">
      {propositions.length === 0 && (
        <p data-testid="proposition-map-none">
          <i>{note} The proposition is not shown rather than guessed.</i>
        </p>
      )}
      {propositions.map((proposition) => (
        <PropositionCard
          key={proposition.number}
          proposition={proposition}
          isOnly={propositions.length === 1}
          content={content}
          onJump={onJump}
        />
      ))}
      {debate.claims && debate.claims.length > 0 && (
        <ClaimList claims={debate.claims} content={content} onJump={onJump} />
      )}
      <h3>Tagged excerpts by sitting and speaker</h3>
      {total === 0 ? (
        <p data-testid="proposition-matrix-none">
          This debate has no located dialectical tags to count.
        </p>
      ) : (
        <>
          <p className={styles.caption}>
            Counts of machine-extracted dialectical excerpts located in the text ({total} in all);
            interjections count for their own speaker; notes, moderators and editors are left out. A
            blank cell is no excerpt, not a silence. Tap a count to open the first one.
          </p>
          <div className={styles.wide}>
            <table className={styles.matrix} data-testid="proposition-matrix">
              <thead>
                <tr>
                  <th>Sitting</th>
                  {speakers.map(({ key, name }) => (
                    <th key={key}>{name}</th>
                  ))}
                </tr>
              </thead>
              <tbody>
                {sittings.map(({ si, title }) => (
                  <tr key={si}>
                    <th scope="row">{title}</th>
                    {speakers.map(({ key, name }) => {
                      // Looked up by sitting first and speaker key second. Either step may find
                      // nothing, and then the table cell is left empty rather than showing 0. A
                      // found cell holds the count n and first, the paragraph its button opens.
                      const cell = cells[si]?.[key];
                      return (
                        <td key={key}>
                          {cell && (
                            <LinkButton
                              aria-label={`${cell.n} tagged excerpts by ${name} in ${title}; open the first`}
                              data-testid="proposition-cell"
                              onClick={() => onJump?.(si, cell.first)}
                            >
                              {cell.n}
                            </LinkButton>
                          )}
                        </td>
                      );
                    })}
                  </tr>
                ))}
              </tbody>
            </table>
          </div>
        </>
      )}
    </div>
  );
}

type PlaceProps = Pick<GuideProps, 'content' | 'onJump'>;

/**
 * isOnly drops the number from the caption, so a single proposition reads "Proposition" and one of
 * several reads "Proposition 2".
 */
interface CardProps extends PlaceProps {
  proposition: MappedProposition;
  isOnly: boolean;
}

/**
 * Treats the two sides differently when a name is missing: no affirmative is said in words, while
 * no negative just leaves its sentence out. The place may be missing too, and then a line saying
 * so stands where the button would be.
 */
function PropositionCard({ proposition, isOnly, content, onJump }: CardProps) {
  const { number, text, affirmative, negative, answer, source, at } = proposition;
  // A text taken from a section heading is marked as such in the caption, and its button offers
  // the section instead of the printed wording. Both have to follow the same test, or the card
  // would contradict itself about where the words come from.
  const isHeading = source === 'heading';
  return (
    <article className={styles.box} data-testid="proposition-card">
      <p className={styles.caption}>
        Proposition {!isOnly && number}
        {isHeading && ' (from the section heading)'}
      </p>
      <p className={styles.words}>{text}</p>
      <p>
        {affirmative ? (
          <>
            Affirms: <b>{affirmative}</b>
            {stopAfter(affirmative)}{' '}
          </>
        ) : (
          'Who affirms: not stated in the catalog. '
        )}
        {negative && (
          <>
            Denies: <b>{negative}</b>
            {stopAfter(negative)}{' '}
          </>
        )}
        {answer}
      </p>
      {at ? (
        <LinkButton data-testid="proposition-jump" onClick={() => onJump?.(at.si, at.idx)}>
          {isHeading ? 'Go to this section' : 'Go to the printed wording'} {placeLabel(at, content)}
        </LinkButton>
      ) : (
        <p className={styles.caption} data-testid="proposition-unlocated">
          The printed wording was not found as one paragraph in the text.
        </p>
      )}
    </article>
  );
}

/** What nobody put to the debate, but much of it turns on. */
function ClaimList({ claims, content, onJump }: PlaceProps & { claims: readonly DebateClaim[] }) {
  // The text of a claim serves as its React key, so no two claims of a debate may have the same
  // text. The closing stop is chosen by the last name printed: the denier if there is one,
  // otherwise the holder.
  return (
    <section data-testid="proposition-claims">
      <h3>Claims that they argue over</h3>
      <p className={styles.caption}>
        Written by a program in its own words; nobody put them to the debate like this.
      </p>
      <ul>
        {claims.map(({ text, affirmative = '', negative, answer, at }) => (
          <li key={text}>
            {text}{' '}
            <small>
              Held by {affirmative}
              {negative && `, denied by ${negative}`}
              {stopAfter(negative ?? affirmative)} {answer}
            </small>{' '}
            {at && (
              <LinkButton data-testid="claim-jump" onClick={() => onJump?.(at.si, at.idx)}>
                Go to a passage {placeLabel(at, content)}
              </LinkButton>
            )}
          </li>
        ))}
      </ul>
    </section>
  );
}

/**
 * Turns a zero-based place into words for a reader: idx 11 becomes "paragraph 12". The sitting's
 * own number goes along with its content to plainTabTitle.
 */
function placeLabel({ si, idx }: { si: number; idx: number }, content: GuideProps['content']) {
  return `(${plainTabTitle(content[si], si)}, paragraph ${idx + 1})`;
}
