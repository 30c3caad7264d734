/*
 * Lists the people of the index, narrowed by a filter and a search text, and opens the card of one
 * of them. A click in the list and a request in the navigation data both set the same `personId`,
 * which alone decides whether the card is open. An undefined index means that it is still loading
 * and brings the spinner; another empty value brings a message instead.
 */
import { marks } from '@contract/marks';
import { PEOPLE_INDEX_FILE, type PersonRecord } from '@contract/people';
import SearchIcon from '@mui/icons-material/Search';
import { CircularProgress, InputAdornment, TextField } from '@mui/material';
import { useEffect, useMemo, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { ModuleShell, PAGE_GROUND } from '@/kit/ModuleShell';
import { ScreenHead } from '@/kit/ScreenHead';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabTitle } from '@/kit/useTabTitle';
import { PersonCard } from '@/shared/library/people/PersonCard';
import { usePeopleIndex } from '@/shared/library/people/peopleIndex';
import {
  PEOPLE_FILTERS,
  type PeopleFilterKey,
  personListLine,
  shownPeople,
} from '@/shared/library/people/personText';
import styles from './PeopleIndex.module.css';

/**
 * Names the index for the content status, whose answer goes before the general message when the
 * index could not be loaded.
 */
const INDEX = { path: PEOPLE_INDEX_FILE, name: 'The people index' };

/** A screen that is mounted again is handed its last request again. */
const handledPersonRequests = new Set<string>();

const searchIcon = (
  <InputAdornment position="start">
    <SearchIcon />
  </InputAdornment>
);

export default function PeopleIndex({ navigationData, panelTabId }: ScreenProps<'PEOPLE'>) {
  const index = usePeopleIndex();
  const missing = useContentStatus()(INDEX);
  const [search, setSearch] = useState('');
  const [filter, setFilter] = useState<PeopleFilterKey>('all');
  const [personId, setPersonId] = useState<string | null>(null);
  // An index that has not arrived counts as an empty list, so the hook can run on every render,
  // whatever the state of loading.
  const shown = useMemo(
    () => shownPeople(index?.people ?? [], filter, search),
    [index, filter, search],
  );

  // The "all" filter yields no name, so without a search the tab gets no title of its own from
  // here.
  const filterName = PEOPLE_FILTERS.find(({ key }) => key === filter && key !== 'all')?.label;
  // Typed words go before the filter's label. A search of spaces only is trimmed to nothing and
  // falls through to the label.
  useTabTitle(panelTabId, search.trim() || filterName);

  const { openPersonId, _ts = '' } = navigationData ?? {};
  useEffect(() => {
    // The time stamp is part of the key, so a person closed earlier opens again when asked for
    // with a new `_ts`. Without one, the key is the id and a colon, and the same person is opened
    // by request only once while the module stays loaded.
    const request = `${openPersonId}:${_ts}`;
    // The set lives outside the component and so outlasts an unmount; local state would forget the
    // request and open a closed card again.
    if (typeof openPersonId !== 'string' || handledPersonRequests.has(request)) return;
    handledPersonRequests.add(request);
    setPersonId(openPersonId);
  }, [openPersonId, _ts]);

  return (
    <ModuleShell head={<ScreenHead title="People" />} contentSx={PAGE_GROUND}>
      <div className={styles.screen}>
        <search className={styles.panel}>
          <TextField
            size="small"
            placeholder="Find a person"
            value={search}
            onChange={(event) => setSearch(event.target.value)}
            slotProps={{
              input: { startAdornment: searchIcon },
              htmlInput: { 'aria-label': 'Find a person' },
            }}
          />
          <div className="qm-choices">
            {PEOPLE_FILTERS.map(({ key, label }) => (
              <button
                key={key}
                type="button"
                className="qm-choice"
                aria-pressed={key === filter}
                onClick={() => setFilter(key)}
              >
                {label}
              </button>
            ))}
          </div>
          <small>
            Everything on a person's card is taken from the books in the library and cited. Names in
            the reader are linked when they are written in full or with a middle initial.
          </small>
        </search>
        {index ? (
          <PeopleList shown={shown} total={index.people.length} onOpen={setPersonId} />
        ) : (
          <p role="status">
            {index === undefined ? (
              <CircularProgress />
            ) : (
              (missing ?? 'The people index could not be loaded.')
            )}
          </p>
        )}
      </div>
      <PersonCard personId={personId} open={personId !== null} onClose={() => setPersonId(null)} />
    </ModuleShell>
  );
}

/**
 * `total` counts the whole index and `shown` only what passes filter and search, so the status
 * line can read "0 of 40 people" above the notice that no one matches. The wrapper of the buttons
 * carries a mark but has no box of its own, so they are laid out as if it were not there.
 */
function PeopleList(props: { shown: PersonRecord[]; total: number; onOpen(id: string): void }) {
  const { shown, total, onOpen } = props;
  return (
    <>
      <small role="status">{`${shown.length} of ${total} people`}</small>
      {shown.length === 0 && <p className="qm-notice">No one matches.</p>}
      <div style={{ display: 'contents' }} {...{ [marks.matches]: '' }}>
        {shown.map((person) => (
          <button
            key={person.id}
            type="button"
            className={styles.person}
            onClick={() => onOpen(person.id)}
          >
            <span data-testid="person-name">{person.name}</span>
            <small>{personListLine(person)}</small>
          </button>
        ))}
      </div>
    </>
  );
}
