/*
 * Draws a table with a row for each given claim and a column for each profile, whose cells show
 * how the claim is rated there. The ratings are worked out beforehand for the whole list and
 * looked up by id, so filtering the rows evaluates nothing again. Headings and cells fit together
 * only because both follow the order of `PROFILES`.
 */
import { marks } from '@contract/marks';
import type { Assertion } from '@core/claims/assertion';
import { ASSERTIONS } from '@core/claims/assertions';
import { evaluate } from '@core/claims/evaluate';
import { PROFILES } from '@core/claims/profiles';
import { useMemo } from 'react';
import styles from './ClaimsPage.module.css';
import { DOMAINS, RATINGS, toneOf } from './labels';
import { References } from './References';

/** What each rule of evidence makes of every claim. */
export function CompareTable({ claims }: { claims: readonly Assertion[] }) {
  // Maps the id of a claim to its labels, one per profile: with three profiles, the second label
  // belongs under the second heading. It is built from the full list and not from `claims`, so it
  // needs no dependencies and stays valid for whatever domain is shown. A claim that isn't in that
  // list would get a row without cells.
  const ratings = useMemo(
    () =>
      new Map(
        ASSERTIONS.map((claim) => [
          claim.id,
          PROFILES.map((profile) => RATINGS[evaluate(claim, profile).evalConf]),
        ]),
      ),
    [],
  );
  // Several pieces of evidence may cite the same passage. The set leaves one of each, in the order
  // of first mention, which `References` also needs, as it uses them for keys.
  return (
    <div className={styles.compare} {...{ [marks.sidewaysScroll]: '' }}>
      <table>
        <thead>
          <tr>
            <th scope="col">Claim</th>
            {PROFILES.map(({ id, name }) => (
              <th key={id} scope="col">
                {name}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {claims.map((claim) => (
            <tr key={claim.id}>
              <th scope="row">
                {claim.claim}
                <p>
                  <References refs={[...new Set(claim.evidence.flatMap((item) => item.refs))]} />
                </p>
                <span className={styles.tag} style={toneOf(DOMAINS[claim.domain].color)}>
                  {DOMAINS[claim.domain].label}
                </span>
              </th>
              {ratings.get(claim.id)?.map(({ label, color }, column) => (
                <td key={PROFILES[column]?.id}>
                  <span className={styles.tag} style={toneOf(color)}>
                    {label}
                  </span>
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}
