import { Button, ToggleButton, ToggleButtonGroup } from '@mui/material';
import styles from './SermonCreatorScreen.module.css';

interface Props {
  isPlanning: boolean;
  onPlan(isPlanning: boolean): void;
  /** Absent on the home view itself. */
  onHome?: () => void;
}

export function SermonTopBar({ isPlanning, onPlan, onHome }: Props) {
  return (
    <div className={styles.topBar} data-testid="sc-topbar">
      {onHome && (
        <Button data-testid="sc-home" onClick={onHome}>
          ← Sermon Creator Home
        </Button>
      )}
      <ToggleButtonGroup
        exclusive
        size="small"
        value={isPlanning}
        onChange={(_, value) => value !== null && onPlan(value)}
      >
        <ToggleButton value={false}>Sermon Creator</ToggleButton>
        <ToggleButton value={true} data-testid="sc-planner-tab">
          Sermon Planner
        </ToggleButton>
      </ToggleButtonGroup>
    </div>
  );
}
