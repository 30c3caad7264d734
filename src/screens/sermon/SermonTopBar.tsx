/*
 * Draws the bar above the sermon: a button home, a switch between creator and planner, and a
 * button for a new sermon. It holds no state: the mode comes in as isPlanning and a choice goes
 * back through onPlan. The two outer buttons are drawn only where their handlers are passed.
 */
import AddIcon from '@mui/icons-material/Add';
import { Button, ToggleButton, ToggleButtonGroup } from '@mui/material';
import styles from './SermonCreatorScreen.module.css';

interface Props {
  isPlanning: boolean;
  /**
   * A click on the mode already chosen makes the exclusive group report null, which is dropped
   * here, so the mode can't be unset.
   */
  onPlan(isPlanning: boolean): void;
  /** Absent on the home view itself. */
  onHome?: () => void;
  /** Absent where the home view has it. */
  onNew?: () => void;
}

export function SermonTopBar({ isPlanning, onPlan, onHome, onNew }: Props) {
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
      {onNew && (
        <Button startIcon={<AddIcon />} data-testid="sc-new-sermon" onClick={onNew}>
          New sermon
        </Button>
      )}
    </div>
  );
}
