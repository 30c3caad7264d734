/*
 * Gives the guide the debate's tabs and turns its callbacks into moves. A jump stays in this
 * reader and sets tab and place in one `change`; Bible, debate and book targets go through
 * `openScreen`, with the time of the click in `_ts`.
 */
import type { LoadedDebate } from '@contract/debates';
import { memo } from 'react';
import { openScreen } from '@/kit/openScreen';
import { debateTabs } from '@/shared/debates/loadDebate';
import { DebateGuide } from '../guide/DebateGuide';
import type { OpenedDebate } from '../useOpenDebate';

interface Props {
  debate: LoadedDebate;
  /**
   * Must keep its identity between renders, or the memo below redraws the guide each time.
   */
  change(fields: Partial<OpenedDebate>): void;
}

/** The guide, and where it leads. An open outline may list thousands of speeches. */
export const ReaderGuide = memo(({ debate, change }: Props) => {
  // The jump looks its tab up in this same list, so an index outside it changes nothing.
  const tabs = debateTabs(debate);
  if (tabs.length === 0) return null;
  return (
    <DebateGuide
      debate={debate}
      content={tabs}
      onJump={(tab, para) => tabs[tab] && change({ tabIndex: tab, place: { tab, para } })}
      onBible={(book, chapter, verse) =>
        openScreen('BIBLE TEXTS', { book, chapter, verse, _ts: Date.now() })
      }
      onOpenDebate={(debateId, sessionIndex, paragraphIndex) =>
        openScreen('DEBATES', { debateId, sessionIndex, paragraphIndex, _ts: Date.now() })
      }
      onOpenBook={(openBookId, pn, quote) =>
        openScreen('LIBRARY', { openBookId, pn, quote, _ts: Date.now() })
      }
    />
  );
});
