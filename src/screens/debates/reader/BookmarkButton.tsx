import type { LoadedDebate } from '@contract/debates';
import { Button } from '@mui/material';
import { useState } from 'react';
import { saveDebateSession } from '@/store/study/myStudySavers';
import { tryTo } from '@/utils/errorReports';

interface Props {
  debate: LoadedDebate;
  tabIndex: number;
  /** Empty when the debate has but one tab. */
  tabTitle: string;
}

export function BookmarkButton({ debate, tabIndex, tabTitle }: Props) {
  const [outcome, setOutcome] = useState<{ savedTab: number } | 'failed'>();

  function save(): void {
    const saved = tryTo('save the bookmark', () =>
      saveDebateSession({
        debateId: debate.id,
        debateTitle: debate.title,
        sessionIndex: tabIndex,
        sessionTitle: tabTitle,
        snippet: debate.subtitle ?? '',
      }),
    );
    setOutcome(saved ? { savedTab: tabIndex } : 'failed');
  }

  return (
    <Button size="small" data-testid="debate-bookmark" onClick={save}>
      {outcome === 'failed'
        ? 'Could not bookmark'
        : outcome?.savedTab === tabIndex
          ? 'Bookmarked in My Study ✓'
          : 'Bookmark in My Study'}
    </Button>
  );
}
