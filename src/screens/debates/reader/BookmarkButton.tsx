/*
 * A button that saves the open tab of a debate to the user's study and then words its own label by
 * what came of it. The outcome is kept by the parent: `save` reports it upward and it returns as a
 * prop.
 */
import type { LoadedDebate } from '@contract/debates';
import { Button } from '@mui/material';
import { saveDebateSession } from '@/store/study/myStudySavers';
import { tryTo } from '@/utils/errorReports';

/** What came of the last bookmark. */
export type BookmarkOutcome = { debateId: string; tabIndex: number } | 'failed';

interface Props {
  debate: LoadedDebate;
  tabIndex: number;
  /** Empty when the debate has but one tab. */
  tabTitle: string;
  outcome?: BookmarkOutcome;
  onOutcome(outcome: BookmarkOutcome): void;
}

export function BookmarkButton(props: Props) {
  const { debate, tabIndex, tabTitle, outcome, onOutcome } = props;
  const hasFailed = outcome === 'failed';
  // The outcome must name both this debate and this tab, so after a save on tab 1 the label is
  // plain again on tab 2. A failure names no tab and shows on whichever is open.
  const isSaved = !hasFailed && outcome?.debateId === debate.id && outcome.tabIndex === tabIndex;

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
    // A falsy result from `tryTo` is reported as a failure, so the button never claims a bookmark
    // that was not made.
    onOutcome(saved ? { debateId: debate.id, tabIndex } : 'failed');
  }

  return (
    <Button size="small" data-testid="debate-bookmark" onClick={save}>
      {hasFailed
        ? 'Could not bookmark'
        : isSaved
          ? 'Bookmarked in My Study ✓'
          : 'Bookmark in My Study'}
    </Button>
  );
}
