/*
 * Lets the reader weigh a fixed list of claims by a profile he chooses, filter them by domain and
 * see them as cards or as a comparison. The state is held here and handed down. A change of
 * profile evaluates all claims again, which feeds the counts and the cards; the comparison gets
 * the raw claims instead, since it evaluates them under all profiles by itself.
 */
import { marks } from '@contract/marks';
import type { Domain } from '@core/claims/assertion';
import { ASSERTIONS } from '@core/claims/assertions';
import { evaluate } from '@core/claims/evaluate';
import { type CanonProfile, PROFILES } from '@core/claims/profiles';
import CompareIcon from '@mui/icons-material/CompareArrows';
import TableIcon from '@mui/icons-material/TableRows';
import Button from '@mui/material/Button';
import { useMemo, useState } from 'react';
import { ModuleShell } from '@/kit/ModuleShell';
import { TourLink } from '@/kit/tours/TourLink';
import styles from './ClaimsPage.module.css';
import { ClaimTable } from './ClaimTable';
import { CompareTable } from './CompareTable';
import { DOMAINS, STATUSES, toneOf } from './labels';

const VIEWS = {
  table: { label: 'Table', icon: <TableIcon /> },
  compare: { label: 'Compare', icon: <CompareIcon /> },
};
/**
 * A new entry in `VIEWS` gets its button without more ado, but the page shows the comparison for
 * any view other than "table".
 */
type View = keyof typeof VIEWS;

/**
 * `find` may come back with nothing, and the cast hides that from the type check. The id must
 * therefore remain in `PROFILES`, or the page starts without a profile to evaluate by.
 */
const FIRST_PROFILE = PROFILES.find(({ id }) => id === 'acts_and_epistles') as CanonProfile;

/** Claims about the practice of the New Testament church, weighed by one rule of evidence. */
export function ClaimsPage() {
  // Holds the object from `PROFILES` itself, since the pressed button is found by identity.
  const [profile, setProfile] = useState(FIRST_PROFILE);
  const [domain, setDomain] = useState<Domain | 'all'>('all');
  const [view, setView] = useState<View>('compare');
  // Kept here and not in the table, which is unmounted in the other view: a card that was open is
  // open again on the way back.
  const [openId, setOpenId] = useState('');
  // Evaluates the claims of all domains. The filter is applied only where they are drawn, so the
  // counts by status stay the same when a domain is chosen.
  const claims = useMemo(() => ASSERTIONS.map((claim) => evaluate(claim, profile)), [profile]);
  // Asks for nothing but a domain, and so fits evaluated claims as well as raw ones.
  const isShown = (claim: { domain: Domain }) => domain === 'all' || claim.domain === domain;
  const domains = Object.keys(DOMAINS) as Domain[];

  // A click on the pressed chip goes back to all: "worship" twice ends with "all".
  const domainChips = (
    <div className={styles.domains} data-testid="cv-domains">
      <button type="button" aria-pressed={domain === 'all'} onClick={() => setDomain('all')}>
        All
      </button>
      {domains.map((key) => (
        <button
          key={key}
          type="button"
          style={toneOf(DOMAINS[key].color)}
          aria-pressed={domain === key}
          onClick={() => setDomain(domain === key ? 'all' : key)}
        >
          {DOMAINS[key].label}
        </button>
      ))}
    </div>
  );

  const viewButtons = (Object.keys(VIEWS) as View[]).map((key) => (
    <Button
      key={key}
      size="small"
      variant={view === key ? 'contained' : 'outlined'}
      startIcon={VIEWS[key].icon}
      aria-pressed={view === key}
      data-testid={`cv-view-${key}`}
      onClick={() => setView(key)}
    >
      {VIEWS[key].label}
    </Button>
  ));

  return (
    <ModuleShell
      subToolbar={[
        domainChips,
        <TourLink key="tour" module="CHAPTER_AND_VERSE" sx={{ ml: 'auto' }} />,
      ]}
      toolbarControls={viewButtons}
      contentSx={{ p: 0 }}
    >
      <div className={styles.page} {...{ [marks.noAutolink]: '1' }}>
        <header className={styles.band}>
          <h1>Vororid adu Dadoz</h1>
          <p>
            Structured theological reasoning engine for {ASSERTIONS.length} claims evaluated across{' '}
            {PROFILES.length} profiles and {domains.length} domains
          </p>
        </header>
        <section className={styles.profiles} data-testid="cv-profiles">
          <h2>RECONSTRUCTION PROFILE</h2>
          {PROFILES.map((option) => (
            <button
              key={option.id}
              type="button"
              aria-pressed={option === profile}
              onClick={() => setProfile(option)}
            >
              <b>{option.name}</b>
              <span>{option.desc}</span>
            </button>
          ))}
        </section>
        <p className={styles.counts}>
          <b>{ASSERTIONS.length} claims</b>
          {(Object.keys(STATUSES) as (keyof typeof STATUSES)[]).map((status) => (
            <span key={status} style={toneOf(STATUSES[status].color)}>
              <i>●</i> {STATUSES[status].label}:{' '}
              {claims.filter((claim) => claim.status === status).length}
            </span>
          ))}
        </p>
        {view === 'table' ? (
          <ClaimTable claims={claims.filter(isShown)} openId={openId} onOpen={setOpenId} />
        ) : (
          <CompareTable claims={ASSERTIONS.filter(isShown)} />
        )}
      </div>
    </ModuleShell>
  );
}
