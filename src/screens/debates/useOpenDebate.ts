import type { Debate, LoadedDebate } from '@contract/debates';
import { emit } from '@contract/events';
import type { ReceivedNavData } from '@contract/navigation';
import { startTransition, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { debateCatalog, loadDebateData } from '@/shared/debates/debateData';
import { debateTabs, loadDebate } from '@/shared/debates/loadDebate';
import { failedTo } from '@/utils/errorReports';
import { type Place, placeOfLink } from './reader/places/places';

/** What the reader shows. */
export interface OpenedDebate {
  debate: LoadedDebate;
  tabIndex: number;
  /** The paragraph that the user was last brought to. */
  place: Place | null;
  /** The paragraph at the top of the view, once the user has scrolled into the text. */
  topPara: number | null;
  /** How much of it is above the view, from 0 to 1. */
  partAbove: number;
  /** The tag that a link has led to, to be brought out until another tab is shown. */
  focusTagId?: string;
  isTitlePageOpen: boolean;
  /** The link's excerpt has no place in the text yet. */
  isAnchorPending: boolean;
}

/** What is kept over a restart. */
export interface ReadingPlace {
  debateId: string;
  tab: number;
  para: number | null;
  partAbove: number;
}

type Link = ReceivedNavData<'DEBATES'> | null | undefined;

/** The open debate: the user's choice, or what the screen was last asked to show. */
export function useOpenDebate(
  link: Link,
  /** Given what to search for in the debate. */
  onOpened: (searchText: string) => void,
  before?: ReadingPlace,
) {
  const [opened, setOpened] = useState<OpenedDebate | null>(null);
  const [isLoading, setLoading] = useState(false);
  /** An answer counts only while nothing newer was asked for. */
  const newest = useRef(0);

  async function open(
    debate: Debate,
    to: Link = null,
    { partAbove, searchText = '' }: { partAbove?: number; searchText?: string } = {},
  ): Promise<void> {
    newest.current += 1;
    const request = newest.current;
    setLoading(true);
    const isOpen = opened?.debate.id === debate.id;
    const loaded = isOpen ? opened.debate : await loadForReader(debate);
    if (request !== newest.current) return;
    if (!loaded) {
      emit('qm-link-toast', { message: `“${debate.title}” could not be loaded.` });
      return setLoading(false);
    }
    const place = placeOfLink(to ?? {}, debateTabs(loaded));
    startTransition(() => {
      setLoading(false);
      onOpened(searchText);
      setOpened({
        debate: loaded,
        tabIndex: place.tab,
        // A debate that opens is shown from its head.
        place: place.para === null && place.tab === 0 && !isOpen ? null : { ...place, partAbove },
        topPara: place.para,
        partAbove: partAbove ?? 0,
        focusTagId: typeof to?.tagId === 'string' ? to.tagId : undefined,
        isTitlePageOpen: true,
        isAnchorPending: to?.anchorPending === true,
      });
    });
  }

  const follow = useEffectEvent((to: Link) => {
    const debate = debateCatalog().find(({ id }) => id === to?.debateId);
    if (!debate) return;
    console.info('[DebatesModule] deep-link fields:', to);
    open(debate, to);
  });
  useEffect(() => follow(link), [link]);

  const resume = useEffectEvent(() => {
    const debate = debateCatalog().find(({ id }) => id === before?.debateId);
    if (!debate || !before) return;
    const { tab, para, partAbove } = before;
    open(debate, { sessionIndex: tab, paragraphIndex: para }, { partAbove });
  });
  // After the link, and so in its place.
  useEffect(() => resume(), []);

  const change = useCallback((fields: Partial<OpenedDebate>) => {
    setOpened((current) => {
      if (!current) return null;
      const { tabIndex, focusTagId, topPara } = current;
      const isElsewhere = (fields.tabIndex ?? tabIndex) !== tabIndex;
      return {
        ...current,
        focusTagId: isElsewhere ? undefined : focusTagId,
        topPara: isElsewhere ? null : topPara,
        ...fields,
      };
    });
  }, []);

  function close(): void {
    newest.current += 1;
    setLoading(false);
    setOpened(null);
  }

  return {
    opened,
    isLoading,
    open: (debate: Debate, searchText?: string) => void open(debate, null, { searchText }),
    change,
    close,
  };
}

/** The reader shows the tags of the text, which the list does without. */
async function loadForReader(debate: Debate): Promise<LoadedDebate | null> {
  const loads = Promise.all([loadDebate(debate), loadDebateData()]);
  const [loaded] = await loads.catch(failedTo('load the debates', [null]));
  return loaded;
}
