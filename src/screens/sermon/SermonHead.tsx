import { Button } from '@mui/material';
import { ScreenHead } from '@/kit/ScreenHead';
import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import styles from './SermonCreatorScreen.module.css';

interface Props {
  view: 'planner' | 'home' | 'editor';
  approach?: SermonApproach;
  onChooseWorkflow(): void;
}

/** Says which approach guides the sermon that is being written. */
export function SermonHead({ view, approach, onChooseWorkflow }: Props) {
  if (view !== 'editor') {
    const title = view === 'planner' ? 'Sermon Planner' : 'Sermon Creator';
    return <ScreenHead title={title} tour="SERMON CREATOR" />;
  }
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
