/*
 * Draws the layers that fit the current mode and offers a chip for each layer of the same axis.
 * Both components read the same list and the same active index from the shared state, so a chip
 * that is chosen or removed changes the chart as well. Layers become rows first; the rows then go
 * into one chart by decade, or are split into a chart for each testament. Clicks are passed on to
 * `threads`, and nothing is kept here.
 */
import { Button, Chip } from '@mui/material';
import { useMemo } from 'react';
import { onDemand } from '@/kit/onDemand';
import { axisOf, chartRows, isDrawn, splitByTestament } from './layers';
import styles from './Threads.module.css';
import { useThreads, useThreadsState } from './useThreads';

/**
 * The chart's code, and ECharts with it, is imported separately; the empty box has the chart's own
 * class.
 */
const BarChart = onDemand(() => import('./BarChart'), <div className={styles.chart} />);
// Called as this module loads, and not when the first chart is rendered.
BarChart.preload();

/**
 * The delete icon has a colour of its own in MUI, and another on hover, so both are set along with
 * the label's.
 */
const WHITE = {
  color: 'white',
  '& .MuiChip-deleteIcon, & .MuiChip-deleteIcon:hover': { color: 'white' },
};

export function ChartPanel() {
  const { threads } = useThreads();
  const mode = useThreadsState((state) => state.mode);
  const layers = useThreadsState((state) => state.layers);
  const activeLayer = useThreadsState((state) => state.activeLayer);
  const opened = useThreadsState((state) => state.active);
  // Filtering makes a new array, and `BarChart` sets its options again when `layers` or `rows` is
  // another array. The memo keeps both the same through unrelated renders.
  const drawn = useMemo(() => layers.filter((layer) => isDrawn(layer, mode)), [layers, mode]);
  const rows = useMemo(() => chartRows(drawn), [drawn]);
  // This also assures `BarChart` of at least one series, which it needs to place a click.
  if (drawn.length === 0) return null;

  // `activeLayer` is an index into all layers, not into the drawn ones. With layers A, B and C, B
  // not drawn and an index of 2, `layers[2]` is C, while `drawn[2]` is nothing.
  const common = { layers: drawn, active: layers[activeLayer], opened, onOpen: threads.clickBar };
  // Both testaments get the same `max`, so that bars of equal height mean equal counts in the two
  // charts. The chart by decade gets none and scales itself.
  const { old, new: later, max } = splitByTestament(rows);
  return (
    <section className={styles.charts} aria-label="Chart">
      <p className={styles.hint}>
        {drawn.length === 1 ? 'One layer.' : `${drawn.length} layers, drawn through one another.`}{' '}
        The active layer sits on top and its passages are the ones listed.
      </p>
      {axisOf(mode) === 'decade' ? (
        <BarChart {...common} rows={rows} name="By decade" hasLegend />
      ) : (
        [
          { name: 'Old Testament', rows: old },
          { name: 'New Testament', rows: later },
        ]
          .filter((testament) => testament.rows.length > 0)
          .map((testament) => (
            <div key={testament.name}>
              <h2>{testament.name}</h2>
              <BarChart {...common} {...testament} max={max} />
            </div>
          ))
      )}
    </section>
  );
}

export function LayerRow() {
  const { threads } = useThreads();
  const mode = useThreadsState((state) => state.mode);
  const layers = useThreadsState((state) => state.layers);
  const activeLayer = useThreadsState((state) => state.activeLayer);
  const hasFindings = useThreadsState((state) => state.findings !== undefined);
  if (!hasFindings) return null;
  const ofAxis = layers.filter(({ axis }) => axis === axisOf(mode));
  // A layer can share the axis and still not be drawn in this mode. It keeps its chip, but is left
  // out of the number in the hint.
  const drawn = ofAxis.filter((layer) => isDrawn(layer, mode)).length;
  if (ofAxis.length === 0) return null;
  return (
    <section className={styles.chips} aria-label="Layers">
      <Button size="small" onClick={threads.clearLayers}>
        Clear layers
      </Button>
      {ofAxis.map((layer) => {
        // Looked up in the full list, as in the chart, because the index doesn't count within
        // `ofAxis`.
        const isActive = layer === layers[activeLayer];
        return (
          <Chip
            key={layer.id}
            size="small"
            label={layer.label}
            className={isActive ? styles.activeLayer : undefined}
            sx={{ ...WHITE, '&, &:hover, &:focus-visible': { bgcolor: layer.color } }}
            slotProps={{ root: { 'aria-pressed': isActive } }}
            onClick={() => threads.chooseLayer(layer)}
            onDelete={() => threads.removeLayer(layer)}
          />
        );
      })}
      {drawn > 1 && (
        <span className={styles.hint}>{drawn} layers — click one to make it active</span>
      )}
    </section>
  );
}
