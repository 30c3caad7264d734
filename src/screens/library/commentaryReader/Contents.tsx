/*
 * Lists the pages of a book as buttons and narrows the list by a search. The typed text is
 * trimmed, put in lower case and deferred, then looked for as one string in the title and
 * paragraphs of the pages, so several words must stand side by side in that order. The choice goes
 * back to the parent as an index into the full list, and the parent's current index decides which
 * entry is marked and scrolled into view.
 */
import { marks } from '@contract/marks';
import type { CommentaryPage } from '@contract/screens/library';
import JumpIcon from '@mui/icons-material/MyLocation';
import Divider from '@mui/material/Divider';
import TextField from '@mui/material/TextField';
import { type KeyboardEvent, useDeferredValue, useMemo, useState } from 'react';
import styles from './CommentaryReader.module.css';
import { paragraphsOf } from './pageText';

interface Props {
  title: string;
  byline: string;
  pages: CommentaryPage[];
  current: number;
  jumped?: number;
  onChoose(index: number): void;
}

export function titleOfPage(page: CommentaryPage | undefined, index: number): string {
  return page?.title || `Section ${index + 1}`;
}

/** In the list the arrows scroll, and turn no page. */
function keepArrows(event: KeyboardEvent): void {
  if (event.key.startsWith('Arrow')) event.stopPropagation();
}

/**
 * Serves as the ref of the current entry, so it runs when an entry becomes current. It moves the
 * list alone, which scrollIntoView would not promise.
 */
function bringIntoView(entry: HTMLElement | null): void {
  const list = entry?.parentElement;
  if (!entry || !list) return;
  // The entry's place within the list, provided that both have the same offset parent.
  const top = entry.offsetTop - list.offsetTop;
  // With a list 400 high, scrolled to 100, an entry 30 high is left alone from 100 to 470. One at
  // 600 sets the scroll to 400, which puts its top in the middle.
  if (top < list.scrollTop || top > list.scrollTop + list.clientHeight - entry.offsetHeight) {
    list.scrollTop = top - list.clientHeight / 2;
  }
}

/** The search field keeps the pages that have its words, in their title or their text. */
export function Contents({ title, byline, pages, current, jumped, onChoose }: Props) {
  const [search, setSearch] = useState('');
  const words = useDeferredValue(search.trim().toLowerCase());
  const isSearching = words !== '';
  // Depends on whether a search is on, not on its words, so further letters reuse the texts.
  // Without a search none are built.
  const texts = useMemo(
    () =>
      isSearching
        ? pages.map((page) =>
            [page.title, ...paragraphsOf(page)]
              .join(' ')
              .replace(/<[^>]*>/g, '')
              .toLowerCase(),
          )
        : [],
    [pages, isSearching],
  );
  // The index is paired with its page before filtering, so an entry keeps its number and its
  // fallback title in a narrowed list.
  const shown = useMemo(
    () => [...pages.entries()].filter(([index]) => !words || texts[index]?.includes(words)),
    [pages, texts, words],
  );

  return (
    <nav className={styles.contents} aria-label="Contents" onKeyDown={keepArrows}>
      <TextField
        size="small"
        type="search"
        placeholder="Search this book..."
        value={search}
        onChange={(event) => setSearch(event.target.value)}
      />
      <div className={styles.about}>
        <div className={styles.label}>COMMENTARY</div>
        <b>{title}</b>
        <div>{byline}</div>
      </div>
      <Divider />
      <div className={styles.label}>TABLE OF CONTENTS</div>
      <div className={styles.entries} {...{ [marks.matches]: '' }}>
        {shown.map(([index, page]) => (
          <button
            key={index}
            type="button"
            data-level={page.level}
            ref={index === current ? bringIntoView : undefined}
            aria-current={index === current}
            onClick={() => onChoose(index)}
          >
            <span>{titleOfPage(page, index)}</span>
            {index === jumped && <JumpIcon fontSize="small" />}
          </button>
        ))}
        {isSearching && shown.length === 0 && <p>No section has these words.</p>}
      </div>
    </nav>
  );
}
