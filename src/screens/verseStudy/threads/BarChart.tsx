/*
 * Draws rows of figures as bars with ECharts and repeats them in a table whose buttons open the
 * same rows. The chart is made once when the component mounts and kept in a ref; a second effect
 * hands it fresh options when the data change. A click on the drawing is turned back into a row
 * position, then into that row's key, and leaves through `onOpen`. The functions after the
 * component build the options from the props alone and touch no state.
 */
import { escapeHtml } from '@core/text/escapeHtml';
import { BarChart as Bars } from 'echarts/charts';
import { GridComponent, LegendComponent, TooltipComponent } from 'echarts/components';
import { type EChartsType, init, use } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';
import { useEffect, useEffectEvent, useRef } from 'react';
import { type ChartRow, colorAt, type LayerKey, type ThreadsLayer } from './layers';
import styles from './Threads.module.css';

// The core of ECharts knows no chart type, component or renderer until it is registered, so `init`
// and the options below depend on this call having run first.
use([Bars, GridComponent, LegendComponent, TooltipComponent, SVGRenderer]);

interface Props {
  name: string;
  rows: ChartRow[];
  layers: ThreadsLayer[];
  /**
   * Compared by identity with the entries of `layers`, so it must be the same object and not a
   * copy; otherwise no bars are raised to the top.
   */
  active?: ThreadsLayer;
  /** The key of the row whose passages are on view. */
  opened: LayerKey | null;
  /** The top of the scale, when it isn't this chart's own. */
  max?: number;
  hasLegend?: boolean;
  /**
   * `layer` is given when a bar itself was hit. The table's buttons, and a click beside or above
   * the bars, give the key alone.
   */
  onOpen(key: LayerKey, layer?: ThreadsLayer): void;
}

/**
 * Sets the least width of the drawing: 40 rows ask for at least 680 px.
 */
const LEAST_ROW_PX = 17;

/** The bars, and under them their figures as a table, which opens the same passages. */
export default function BarChart(props: Props) {
  const { name, rows, layers, active, opened, onOpen } = props;
  const canvas = useRef<HTMLDivElement>(null);
  const chart = useRef<EChartsType>(null);

  // The listeners are attached once, on mount, but an effect event sees the rows, layers and
  // `onOpen` of the latest render. A row outside the list, such as -1, has no key and is ignored.
  const onClick = useEffectEvent((row: number, series?: number) => {
    const key = rows[row]?.key;
    if (key !== undefined) onOpen(key, series === undefined ? undefined : layers[series]);
  });

  // Must stay ahead of the effect that sets the options: effects run in the order they are
  // written, and that one needs `chart.current` to be filled.
  useEffect(() => {
    if (!canvas.current) return;
    // Night mode turns drawings with the page, but leaves a canvas as it is, like a photograph.
    const drawn = init(canvas.current, null, { renderer: 'svg' });
    chart.current = drawn;
    /** The bar comes first, and then the place in the whole chart. */
    let bar: number | undefined;
    drawn.on('click', ({ seriesIndex }) => {
      bar = seriesIndex;
    });
    // The listener of the drawing surface also hears clicks on empty space, so a bar too short to
    // hit can still be opened through its column. All series share one category axis, so series 0
    // is enough to find the row. A click on bar 1 of row 3 ends as `onClick(3, 1)`; one above it
    // as `onClick(3, undefined)`. Clicks outside the grid, as on the axis labels, open nothing.
    drawn.getZr().on('click', ({ offsetX, offsetY }) => {
      const place = [offsetX, offsetY];
      const [row] = drawn.convertFromPixel({ seriesIndex: 0 }, place) as number[];
      if (drawn.containPixel('grid', place)) onClick(row ?? -1, bar);
      // Without this, a later click on empty space would be credited to the bar that was hit
      // before.
      bar = undefined;
    });
    // ECharts does not follow the size of its element by itself.
    const observer = new ResizeObserver(() => drawn.resize());
    observer.observe(canvas.current);
    return () => {
      // The observer goes first, so that it can't ask a disposed chart to resize.
      observer.disconnect();
      drawn.dispose();
    };
  }, []);

  const { max, hasLegend } = props;
  useEffect(() => {
    // `true` replaces the old options instead of merging them; merged, the series of a removed
    // layer would stay in the drawing.
    chart.current?.setOption(optionsOf({ rows, layers, active, max, hasLegend }), true);
  }, [rows, layers, active, max, hasLegend]);

  return (
    <figure className={styles.figure} aria-label={name}>
      <div className={styles.scroller}>
        <div
          ref={canvas}
          className={styles.chart}
          style={{ minWidth: rows.length * LEAST_ROW_PX }}
          aria-hidden
        />
      </div>
      <details>
        <summary>The figures</summary>
        <table>
          <thead>
            <tr>
              <th>{typeof rows[0]?.key === 'number' ? 'Decade' : 'Book'}</th>
              {layers.map(({ id, label }) => (
                <th key={id}>{label}</th>
              ))}
            </tr>
          </thead>
          <tbody>
            {rows.map(({ key, label, values }) => (
              <tr key={key}>
                <th>
                  <button type="button" aria-pressed={key === opened} onClick={() => onOpen(key)}>
                    {label}
                  </button>
                </th>
                {values.map((value, at) => (
                  <td key={layers[at]?.id}>{value.toLocaleString()}</td>
                ))}
              </tr>
            ))}
          </tbody>
        </table>
      </details>
    </figure>
  );
}

/**
 * `opened` is left out because it changes the table's pressed button and nothing in the drawing.
 */
type Drawing = Pick<Props, 'rows' | 'layers' | 'active' | 'max' | 'hasLegend'>;

/**
 * The position counts within this chart, so two charts side by side both begin with the first
 * colour.
 */
const colorOfRow = ({ dataIndex }: { dataIndex: number }) => colorAt(dataIndex);

/**
 * The series keep the order of `layers`, and `values` of a row is read by that same position. The
 * click listener relies on this when it takes a series index as an index into `layers`.
 */
function optionsOf({ rows, layers, active, max, hasLegend }: Drawing) {
  return {
    animation: false,
    textStyle: { fontFamily: 'Verdana, Geneva, sans-serif' },
    grid: { left: 8, right: 12, top: hasLegend ? 34 : 12, bottom: 4, containLabel: true },
    legend: {
      show: Boolean(hasLegend),
      selectedMode: false,
      top: 0,
      formatter: (id: string) => layers.find((layer) => String(layer.id) === id)?.label ?? '',
    },
    tooltip: {
      trigger: 'axis',
      axisPointer: { type: 'shadow' },
      confine: true,
      extraCssText: 'max-width: 280px; white-space: normal;',
      // The tooltip is triggered by the axis, so there is an entry for each series at the same
      // row, and the first one tells which row it is.
      formatter: (hovered: { dataIndex: number }[]) =>
        tooltip(rows[hovered[0]?.dataIndex ?? -1], layers),
    },
    xAxis: {
      type: 'category',
      data: rows.map(({ label }) => label),
      axisTick: { alignWithLabel: true },
      axisLabel: { interval: 0, rotate: 45, fontSize: 11 },
    },
    yAxis: { type: 'value', max, splitLine: { lineStyle: { type: 'dashed' } } },
    series: layers.map((layer, at) => ({
      type: 'bar',
      // Not what was typed: the library keeps its series in plain objects, which "__proto__" breaks.
      name: String(layer.id),
      cursor: 'pointer',
      // Through one another, with the active one on top.
      barGap: '-100%',
      z: layer === active ? 3 : 2,
      itemStyle: {
        color: layers.length > 1 ? layer.color : colorOfRow,
        opacity: layer === active ? 0.95 : 0.62,
      },
      data: rows.map(({ values }) => values[at]),
    })),
  };
}

/**
 * ECharts inserts the returned string as HTML, which is why the labels are escaped. A layer
 * without a figure in this row is shown as 0.
 */
function tooltip(row: ChartRow | undefined, layers: ThreadsLayer[]): string {
  if (!row) return '';
  const lines = layers.map(({ color, label }, at) => {
    const square = `<span style="display: inline-block; width: 10px; height: 10px; background: ${color}"></span>`;
    return `<div>${square} ${escapeHtml(label)} <b>${(row.values[at] ?? 0).toLocaleString()}</b></div>`;
  });
  return `<b>${escapeHtml(row.label)}</b>${lines.join('')}`;
}
