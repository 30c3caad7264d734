/*
 * Searches within one debate and lets the user step through the hits. The query text belongs to
 * the parent, while the chosen hit is kept here; the step buttons and the rows of the list all go
 * through the same function, which marks the hit as chosen and hands its place to the parent. Each
 * row shows who speaks, in which sitting, and an excerpt with the found words marked.
 */
import type { Debate, LoadedDebate } from '@contract/debates';
import { marks } from '@contract/marks';
import { plural } from '@core/text/plural';
import { IconButton } from '@mui/material';
import { useCallback, useState } from 'react';
import { LongList } from '@/kit/LongList';
import { debateTabs } from '@/shared/debates/loadDebate';
import { debateExcerpt } from '@/shared/debates/ranking';
import { signatureOf } from '@/shared/debates/records';
import { type DebateHit, searchInDebate } from '@/shared/debates/searchDebates';
import { inOrder } from '@/utils/inOrder';
import { SearchField } from '../../SearchField';
import { useSearch } from '../../useSearch';
import { type Place, placeOfHit } from '../places/places';
import styles from './SearchInDebate.module.css';

const ROW_HEIGHT = 76;

interface Props {
  debate: LoadedDebate;
  text: string;
  onText(text: string): void;
  onShow(place: Place): void;
}

export function SearchInDebate({ debate, text, onText, onShow }: Props) {
  // Keeps its identity until the debate changes, so that a mere redraw doesn't pass a new search
  // function on.
  const search = useCallback((query: string) => searchInDebate(debate, query), [debate]);
  const { results: hits, foundFor, foundNothing, searchNow } = useSearch(text, search);
  const [chosen, setChosen] = useState<DebateHit>();
  // The hit itself is remembered, not its number. When new results no longer hold that very
  // object, this becomes -1 and the bar goes back to the bare count.
  const active = chosen ? hits.indexOf(chosen) : -1;

  function show(index: number): void {
    // An index of -1 gives the last hit, so "previous" wraps round from the first hit, and also
    // starts at the end when none is chosen. "Next" wraps by the remainder: with 5 hits, (4 + 1) %
    // 5 is 0, and from -1 it also starts at 0.
    const hit = hits.at(index);
    if (!hit) return;
    setChosen(hit);
    // Builds a new place on each call, so choosing the same hit again counts as a new place where
    // places are compared by identity.
    onShow(placeOfHit(hit, debateTabs(debate)));
  }

  return (
    <search className={styles.search} data-testid="debate-reader-search">
      <SearchField
        placeholder="Search this debate — a phrase, a reference, a name..."
        text={text}
        onChange={onText}
        onSearch={searchNow}
      />
      <div role="status">
        {foundNothing && (
          <p>
            Nothing in this debate matched. Try a phrase from the transcript, a speaker's name, or a
            scripture reference.
          </p>
        )}
        {hits.length > 0 && (
          <p>
            <b>{hits.length}</b> {hits.length === 1 ? 'match' : 'matches'} in this debate
          </p>
        )}
      </div>
      {hits.length > 0 && (
        <>
          <div
            className={styles.bar}
            data-testid="debate-hit-bar"
            {...{ [marks.passageSteps]: '' }}
          >
            <IconButton
              aria-label="Previous hit"
              data-testid="debate-hit-prev"
              onClick={() => show(active < 0 ? -1 : active - 1)}
            >
              ‹
            </IconButton>
            <span data-testid="debate-hit-count">
              {active < 0 ? plural(hits.length, 'hit') : `Hit ${active + 1} of ${hits.length}`}
            </span>
            <IconButton
              aria-label="Next hit"
              data-testid="debate-hit-next"
              onClick={() => show((active + 1) % hits.length)}
            >
              ›
            </IconButton>
          </div>
          <div className={styles.hits}>
            <LongList key={foundFor} items={hits} rowHeight={ROW_HEIGHT}>
              {(hit, index) => (
                <button
                  key={hit.itemIndex}
                  type="button"
                  data-testid="debate-hit"
                  data-active={index === active ? '1' : '0'}
                  onClick={() => show(index)}
                >
                  <Excerpt debate={debate} hit={hit} query={foundFor} />
                </button>
              )}
            </LongList>
          </div>
        </>
      )}
    </search>
  );
}

function Excerpt({ debate, hit, query }: { debate: Debate; hit: DebateHit; query: string }) {
  const { words, segments } = debateExcerpt(hit, query);
  // The hit's own type is left out of the item here; the sitting's label still reads it from the
  // hit.
  const speaker = signatureOf({ debate, item: { ...hit, type: undefined }, words });
  const mark = (found: string) => <mark>{found}</mark>;
  return (
    <>
      <b>{[speaker, sittingOf(hit)].filter(Boolean).join(' · ')}</b>
      <span>{inOrder(segments.map((it) => (it.hit ? mark(it.text) : it.text)))}</span>
    </>
  );
}

/** "Day 2" */
function sittingOf({ ref, type }: DebateHit): string {
  // Only a reference made wholly of digits gets "Day" or "Letter" before it; other text stands as
  // it is. A missing one gives an empty string, which the caller filters out together with its
  // dot.
  const isNumber = /^\d+$/.test(String(ref ?? ''));
  return isNumber ? `${type === 'letter' ? 'Letter' : 'Day'} ${ref}` : String(ref ?? '');
}
