/*
 * Draws what stands in the viewer before a page is opened: a search field, the search choices, and
 * short lists of bookmarks and visited pages. Typed words and list rows all leave through onOpen,
 * and nothing here decides whether a text is an address or a search. The choices are written
 * straight to the stored preferences and read back through useStored, so the component keeps no
 * copy of them.
 */
import { domainOf } from '@contract/sitePolicy';
import Button from '@mui/material/Button';
import FormControlLabel from '@mui/material/FormControlLabel';
import Switch from '@mui/material/Switch';
import { useState } from 'react';
import { SEARCH_ENGINES } from '@/shared/web/searchEngines';
import { viewerHistory } from '@/shared/web/viewerHistory';
import { viewerPolicy } from '@/shared/web/viewerPolicy';
import { setViewerPref, viewerPrefs } from '@/shared/web/viewerPrefs';
import { useStored } from '@/store/storedValue';
import { PageRow } from './panels/PageRow';
import { useWebBookmarks } from './panels/useWebBookmarks';
import styles from './WebViewerScreen.module.css';

interface Props {
  /** Words that another screen puts into the search field. */
  query: unknown;
  /** Takes an address, or words to search for. */
  onOpen(typed: string): void;
}

/**
 * Holds for each list by itself, so bookmarks and visited pages together give at most sixteen
 * rows.
 */
const MOST_LISTED = 8;

export function StartPage({ query, onOpen }: Props) {
  // The query is of unknown type, so anything but a string counts as empty. It is read on the
  // first render alone: a query that arrives while the page stands does not replace the typed
  // words.
  const [words, setWords] = useState(typeof query === 'string' ? query : '');
  const { engine, trusted } = useStored(viewerPrefs);
  const bookmarks = useWebBookmarks().slice(0, MOST_LISTED);
  const visited = useStored(viewerHistory).slice(0, MOST_LISTED);
  // A site whose label is empty or absent is listed by its domain.
  const sites = useStored(viewerPolicy).trusted.map((site) => site.label || domainOf(site));

  return (
    <div className={styles.start}>
      <div>
        <h1>Search the web</h1>
        <form
          onSubmit={(event) => {
            // Without this the browser would submit the form itself and load the app anew.
            event.preventDefault();
            // Blank words open nothing. The trim is just for this test: the words are handed on as
            // typed.
            if (words.trim()) onOpen(words);
          }}
        >
          <input
            // biome-ignore lint/a11y/noAutofocus: it is what the page is for.
            autoFocus
            data-testid="wv-search"
            aria-label="Search the web"
            placeholder="Words to search for, or an address"
            enterKeyHint="search"
            value={words}
            onChange={({ target }) => setWords(target.value)}
          />
          <Button type="submit" variant="contained">
            Search
          </Button>
        </form>
        <div className={styles.choices}>
          <FormControlLabel
            control={<Switch size="small" checked={trusted} data-testid="wv-trusted" />}
            label="Trusted sources"
            slotProps={{ typography: { variant: 'caption' } }}
            onChange={(_, checked) => setViewerPref('trusted', checked)}
          />
          <select
            aria-label="Search engine"
            value={engine}
            onChange={({ target }) => setViewerPref('engine', target.value)}
          >
            {Object.entries(SEARCH_ENGINES).map(([key, { label }]) => (
              <option key={key} value={key}>
                {label}
              </option>
            ))}
          </select>
          <span>Safe search is always on.</span>
        </div>
        {trusted && <p>Only: {sites.join(', ')}</p>}
        <PageList title="Bookmarks" pages={bookmarks} onOpen={onOpen} />
        <PageList title="Recently visited" pages={visited} onOpen={onOpen} />
        <p>
          Pages open exactly as published, in a separate, sandboxed browser: the app cannot read
          their cookies or stored data. For banking and password-protected sites, use your normal
          browser.
        </p>
      </div>
    </div>
  );
}

interface ListProps {
  title: string;
  pages: { url: string; title: string }[];
  onOpen(url: string): void;
}

function PageList({ title, pages, onOpen }: ListProps) {
  // An empty list takes its heading with it, so a new user sees neither section.
  if (pages.length === 0) return null;
  return (
    <section>
      <h2>{title}</h2>
      {pages.map((page) => (
        <PageRow key={page.url} page={page} onOpen={onOpen} />
      ))}
    </section>
  );
}
