/*
 * Draws the bar above the graph: the label filter, a switch for each node type, and the buttons
 * for layout, fit, colors and closing. It keeps no state of its own. Every change to the filter
 * goes up through `onFilter` as a whole new object, and comes back down as the `filter` prop that
 * the field and the switches show.
 */
import { COLORS } from '@contract/colors';
import Close from '@mui/icons-material/Close';
import PaletteOutlined from '@mui/icons-material/PaletteOutlined';
import Search from '@mui/icons-material/Search';
import {
  Button,
  Chip,
  IconButton,
  InputAdornment,
  TextField,
  Tooltip,
  Typography,
} from '@mui/material';
import { type GraphNode, NODE_TYPES, type NodeType } from './buildNotesGraph';
import type { GraphFilter } from './drawing';
import styles from './NotesGraphView.module.css';

interface Props {
  nodes: readonly GraphNode[];
  filter: GraphFilter;
  onFilter(filter: GraphFilter): void;
  /**
   * False while the graph is loading or being arranged. The button then sits disabled inside a
   * span, since a disabled button sends no pointer events for its tooltip.
   */
  canRelayout: boolean;
  onRelayout(): void;
  onFit(): void;
  isCustomizing: boolean;
  onCustomize(): void;
  onClose(): void;
}

/**
 * The colors must be six-digit hex values, because `typeSwitch` appends two more digits for the
 * opacity.
 */
const SWITCHES = {
  note: { label: 'Notes', color: '#6b21a8' },
  bible: { label: 'Bible', color: '#047857' },
  library: { label: 'Library', color: COLORS.libraryLink },
};

export function GraphHeader({ nodes, filter, onFilter, ...props }: Props) {
  function typeSwitch(type: NodeType) {
    const { label, color } = SWITCHES[type];
    // The type is taken out first and put back only when it is being switched off, so it can't be
    // listed twice. With "bible" hidden, a click on Notes gives bible and note; a click on Bible
    // gives an empty list.
    const others = filter.hiddenTypes.filter((it) => it !== type);
    const isOn = !filter.hiddenTypes.includes(type);
    // The suffix 22 is an alpha of 34 out of 255, about 13 percent, so a switched-off chip keeps a
    // pale tint of its color.
    const bgcolor = isOn ? color : `${color}22`;
    // The number in the label counts all nodes of the type, whatever the filter hides. The
    // background is repeated for hover and focus, where the chip's own styles would otherwise
    // replace it.
    return (
      <Chip
        key={type}
        className={isOn ? 'qm-noinvert' : undefined}
        label={`${label} (${nodes.filter((node) => node.type === type).length})`}
        aria-pressed={isOn}
        onClick={() => onFilter({ ...filter, hiddenTypes: isOn ? [...others, type] : others })}
        sx={{
          bgcolor,
          color: isOn ? COLORS.white : color,
          '&:hover': { bgcolor },
          '&.Mui-focusVisible': { bgcolor, outline: `2px solid ${color}`, outlineOffset: 2 },
        }}
      />
    );
  }

  const searchIcon = (
    <InputAdornment position="start">
      <Search fontSize="small" />
    </InputAdornment>
  );

  return (
    <header className={styles.header}>
      <Typography variant="h6" component="h2">
        Graph View
      </Typography>
      <TextField
        size="small"
        placeholder="Filter by label…"
        value={filter.text}
        onChange={(event) => onFilter({ ...filter, text: event.target.value })}
        slotProps={{ input: { startAdornment: searchIcon } }}
        sx={{ flex: '1 1 150px', maxWidth: 280 }}
      />
      <div className={styles.group}>{NODE_TYPES.map(typeSwitch)}</div>
      <div className={`${styles.group} ${styles.actions}`}>
        <Tooltip title="Re-run layout" describeChild>
          <span>
            <Button size="small" disabled={!props.canRelayout} onClick={props.onRelayout}>
              Relayout
            </Button>
          </span>
        </Tooltip>
        <Tooltip title="Fit to screen" describeChild>
          <Button size="small" onClick={props.onFit}>
            Fit
          </Button>
        </Tooltip>
        <Tooltip title="Customize colors">
          <IconButton
            color={props.isCustomizing ? 'primary' : 'default'}
            aria-pressed={props.isCustomizing}
            onClick={props.onCustomize}
          >
            <PaletteOutlined fontSize="small" />
          </IconButton>
        </Tooltip>
        <Button size="small" variant="outlined" startIcon={<Close />} onClick={props.onClose}>
          Back to notes
        </Button>
      </div>
    </header>
  );
}
