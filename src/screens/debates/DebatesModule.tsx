/*
 * Shows either the catalogue of debates or a reader for the one that is open, inside a gate that
 * is given the catalogue's loader. `useOpenDebate` tells which debate is open, and the list's
 * search and the reader's search are two separate states, joined only on the way back to the list.
 * The reading place is handed to the tab as a plain record, and a saved one is checked field by
 * field when the screen mounts. A window event leads from here to the Dialectical View.
 */
import type { DialecticalAction } from '@contract/screens/debates';
import { isPlainObject } from '@core/isPlainObject';
import { LinearProgress } from '@mui/material';
import { Activity, useEffect, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabVisible } from '@/kit/tabVisible';
import { useTabPlace } from '@/kit/useTabPlace';
import { useTabTitle } from '@/kit/useTabTitle';
import { DebateGate } from '@/shared/debates/DebateGate';
import { loadDebateCatalog } from '@/shared/debates/debateData';
import { DebateList } from './catalog/DebateList';
import type { BookmarkOutcome } from './reader/BookmarkButton';
import { DebateReader } from './reader/DebateReader';
import { type OpenedDebate, type ReadingPlace, useOpenDebate } from './useOpenDebate';

/**
 * `Debates` is a component of its own so that its hooks and state start only when the gate renders
 * its children.
 */
export default function DebatesModule(props: ScreenProps<'DEBATES'>) {
  return (
    <DebateGate load={loadDebateCatalog}>
      <Debates {...props} />
    </DebateGate>
  );
}

function Debates(props: ScreenProps<'DEBATES'>) {
  const { navigationData, onBack, panelTabId } = props;
  // Read once, on the first render: the initializer keeps `before` the same while the tab's place
  // changes further down.
  const [before] = useState(() => savedReading(props.savedPlace?.()));
  const [listSearch, setListSearch] = useState('');
  const [searchText, setSearchText] = useState('');
  const [bookmark, setBookmark] = useState<BookmarkOutcome>();
  const { opened, isLoading, open, change, close } = useOpenDebate(
    navigationData,
    setSearchText,
    before,
  );
  // While a debate is still loading, the place from last time stays the tab's place, so it isn't
  // lost before there is an open debate to take a new one from. With the list alone there is no
  // place.
  useTabPlace(props, opened ? readingPlace(opened) : isLoading ? before : undefined);
  useTabTitle(panelTabId, opened?.debate.title);
  const showsTags = useTagsShown(navigationData);
  useDialecticalActions();

  /** The list still has its search, unless the debate was searched for something. */
  function backToList(): void {
    if (searchText.trim()) setListSearch(searchText);
    close();
  }

  return (
    <>
      {isLoading && (
        <LinearProgress
          aria-label="Opening the debate"
          sx={{ position: 'absolute', top: 0, right: 0, left: 0, zIndex: 1 }}
        />
      )}
      {/* The list stays where it was scrolled to. */}
      <Activity mode={opened ? 'hidden' : 'visible'}>
        <DebateList searchText={listSearch} onSearchText={setListSearch} onOpen={open} />
      </Activity>
      {opened && (
        <DebateReader
          key={opened.debate.id}
          opened={opened}
          change={change}
          searchText={searchText}
          showsTags={showsTags}
          bookmark={bookmark}
          onBookmark={setBookmark}
          onSearchText={setSearchText}
          onBack={backToList}
          onReturn={navigationData?.fromDialectical ? onBack : undefined}
        />
      )}
    </>
  );
}

/**
 * The keys have to match those that `savedReading` asks for, as a record made here is what it
 * reads later.
 */
function readingPlace({ debate, tabIndex, topPara, partAbove }: OpenedDebate): ReadingPlace {
  return { debateId: debate.id, tab: tabIndex, para: topPara, partAbove };
}

/**
 * Without a string `debateId` there is no place at all. The other fields fall back one by one: a
 * `tab` of '2' gives 2, one of 'x' is NaN and gives 0, but a `para` of '5' gives null, since only
 * a number is taken there.
 */
function savedReading(place: unknown): ReadingPlace | undefined {
  const { debateId, tab, para, partAbove } = isPlainObject(place) ? place : {};
  if (typeof debateId !== 'string') return undefined;
  return {
    debateId,
    tab: Number(tab) || 0,
    para: typeof para === 'number' ? para : null,
    partAbove: Number(partAbove) || 0,
  };
}

/** Once a tag or the Dialectical View has led here, the text shows its tags. */
function useTagsShown(link: ScreenProps<'DEBATES'>['navigationData']): boolean {
  const [isShown, setShown] = useState(false);
  const asksForTags = !!(link?.tagId || link?.fromDialectical || link?.dialecticalFilter);
  // Setting state while rendering makes React render again at once, and the test of `isShown` ends
  // this after one round. From then on the tags stay, even when a later link doesn't ask for them.
  if (asksForTags && !isShown) setShown(true);
  return isShown || asksForTags;
}

/** A choice on the card of a tag leads to the Dialectical View, and Back returns to its paragraph. */
function useDialecticalActions(): void {
  const isVisible = useTabVisible();
  useEffect(() => {
    // A tab out of sight doesn't listen, so it can't answer a choice made in another one. The
    // effect runs anew whenever the visibility changes.
    if (!isVisible) return;
    const follow = (event: Event) => {
      const { detail: action } = event as CustomEvent<DialecticalAction | null>;
      if (!action) return;
      // Of two debates side by side one answers, or Back would take two steps.
      event.stopImmediatePropagation();
      const { type, tagId, debateId, sessionIndex, paragraphIndex } = action;
      const place = { debateId, sessionIndex, paragraphIndex };
      // Spreading `false` or an empty id adds nothing, so the tag and its place go along only for
      // the type 'tag', and without a `debateId` there is no return context.
      openScreen('DIALECTICAL VIEW', {
        dialecticalFilter: action,
        ...(type === 'tag' && { tagId, ...place }),
        ...(debateId && { _returnContext: { moduleKey: 'DEBATES', navigationData: place } }),
      });
    };
    window.addEventListener('dialectical-action', follow);
    return () => window.removeEventListener('dialectical-action', follow);
  }, [isVisible]);
}
