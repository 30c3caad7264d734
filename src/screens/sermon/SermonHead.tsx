/*
 * Draws the heading of the sermon screen. Only the editor names the approach and offers a button
 * to change it; the planner and home show a plain title.
 */
import { Button } from '@mui/material';
import { ScreenHead } from '@/kit/ScreenHead';
import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import styles from './SermonCreatorScreen.module.css';

export type SermonView = 'planner' | 'home' | 'editor';

interface Props {
  view: SermonView;
  approach?: SermonApproach;
  onChooseWorkflow(): void;
}

/** Says which approach guides the sermon that is being written. */
export function SermonHead({ view, approach, onChooseWorkflow }: Props) {
  if (view !== 'editor') {
    return <ScreenHead title={viewTitle(view)} tour="SERMON CREATOR" />;
  }
  // Without an approach all four are undefined: the title is just 'Sermon', with no icon and no
  // note.
  const { name, icon: Icon, color, description } = approach ?? {};
  const title = (
    <span className={styles.approach}>
      {Icon && <Icon style={{ color }} />}
      {name ? `${name} Sermon` : 'Sermon'}
    </span>
  );
  return (
    <ScreenHead title={title} note={description} tour="SERMON CREATOR">
      <Button
        size="small"
        variant="outlined"
        data-testid="sc-choose-workflow"
        onClick={onChooseWorkflow}
      >
        {approach ? 'Change Workflow' : 'Choose Workflow'}
      </Button>
    </ScreenHead>
  );
}

/**
 * The tab and the phone toolbar use it too, so home and an untitled sermon read alike.
 */
export function viewTitle(view: SermonView): string {
  return view === 'planner' ? 'Sermon Planner' : 'Sermon Creator';
}
