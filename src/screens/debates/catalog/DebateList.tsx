/*
 * Shows the whole catalogue as cards, with a search above it. The search text belongs to the
 * caller and goes through `useSearch` with `searchDebates`; what that finds is listed over the
 * cards, which stay complete whatever the search gives. A result opens its debate together with
 * the search words, a card opens it without them.
 */
import type { Debate } from '@contract/debates';
import { marks } from '@contract/marks';
import { participantList } from '@core/debates/catalogText';
import { plural } from '@core/text/plural';
import { Button } from '@mui/material';
import { useRef } from 'react';
import { MissingSources } from '@/kit/MissingSources';
import { ModuleShell, PAGE_GROUND } from '@/kit/ModuleShell';
import { ScreenHead } from '@/kit/ScreenHead';
import { debateCatalog } from '@/shared/debates/debateData';
import { searchDebates } from '@/shared/debates/searchDebates';
import { SearchField } from '../SearchField';
import { useSearch } from '../useSearch';
import { DebateCard } from './DebateCard';
import styles from './DebateList.module.css';

interface Props {
  /**
   * Held by the caller, which can put the words of the reader's search here when the user comes
   * back to the list.
   */
  searchText: string;
  onSearchText(text: string): void;
  /** One that was found is searched for the same words. */
  onOpen(debate: Debate, searchText?: string): void;
}

export function DebateList({ searchText, onSearchText, onOpen }: Props) {
  // The Contents button in `head` scrolls to this element. The ref is read on the click, so it
  // doesn't matter that `head` is built before the element is mounted.
  const list = useRef<HTMLDivElement>(null);
  // An empty `results` alone doesn't bring up the notice; that depends on `foundNothing`.
  // Submitting the form calls `searchNow`.
  const { results, foundNothing, searchNow } = useSearch(searchText, searchDebates);
  const head = (
    <div data-testid="debates-title">
      <ScreenHead
        title="Historic Debates"
        note="Explore landmark debates of four centuries, speech by speech, as they were printed."
        tour="DEBATES"
      >
        <Button
          size="small"
          aria-current="page"
          data-testid="debates-contents"
          onClick={() => list.current?.scrollIntoView({ behavior: 'smooth' })}
        >
          Contents
        </Button>
      </ScreenHead>
    </div>
  );
  // The catalogue is read synchronously while rendering, so the list belongs inside the gate that
  // is given its loader. The status element is there even when it is empty, because screen readers
  // announce a change within a live region more reliably than a region that arrives together with
  // its text.
  return (
    <ModuleShell moduleName="DEBATES" moduleLabel="Debates" head={head} contentSx={PAGE_GROUND}>
      <div ref={list} className={styles.list}>
        <search data-testid="debates-search">
          <SearchField
            placeholder="Search debates by topic, participant, or keyword..."
            text={searchText}
            onChange={onSearchText}
            onSearch={searchNow}
          />
        </search>
        <div role="status">
          {foundNothing && (
            <p className="qm-notice">
              <b>No debates matched that search</b> Try a participant's name, a proposition, or a
              phrase from the transcript.
            </p>
          )}
          {results.length > 0 && <h2>Found {plural(results.length, 'result')}</h2>}
        </div>
        {results.length > 0 && (
          <ul className={styles.results} {...{ [marks.matches]: '' }}>
            {results.map((debate) => (
              <li key={debate.id}>
                <button
                  type="button"
                  className="qm-card"
                  data-testid="debate-result"
                  onClick={() => onOpen(debate, searchText)}
                >
                  <b>{debate.title}</b>
                  <span>{participantList(debate.participants).join(' vs. ')}</span>
                </button>
              </li>
            ))}
          </ul>
        )}
        <div className={styles.grid}>
          {debateCatalog().map((debate) => (
            <DebateCard key={debate.id} debate={debate} onOpen={onOpen} />
          ))}
        </div>
        <MissingSources what="Some debates" steps="debates/" />
      </div>
    </ModuleShell>
  );
}
