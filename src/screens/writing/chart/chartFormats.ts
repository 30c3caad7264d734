import { recordsWith } from '@/store/fields';
import { storedValue } from '@/store/storedValue';
import type { ChartLayout } from './readyMadeCharts';

interface ChartFormat extends ChartLayout {
  name: string;
}

/** The layouts that the user has saved. They stay on this device. */
export const chartFormats = storedValue('qm.chartFormats', {
  fallback: [],
  normalize: (all: ChartFormat[]) => recordsWith(all, { name: '', items: [], strokes: [] }),
});

/** In place of an earlier one of the same name. */
export function saveChartFormat(name: string, layout: ChartLayout): void {
  chartFormats.update((formats) => [...without(formats, name), { name, ...layout }]);
}

export function deleteChartFormat(name: string): void {
  chartFormats.update((formats) => without(formats, name));
}

function without(formats: ChartFormat[], name: string): ChartFormat[] {
  return formats.filter((format) => format.name !== name);
}
