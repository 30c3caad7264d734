import * as v from 'valibot';
import type {
  ChartSheetItem as Box,
  ChartStroke as Mark,
} from '@/shared/documents/writing/document';
import { listOfRecords, objectWith } from '@/store/schemas';
import { storedValue } from '@/store/storedValue';
import type { ChartLayout } from './readyMadeCharts';

interface ChartFormat extends ChartLayout {
  name: string;
}

/** The layouts that the user has saved. They stay on this device. */
export const chartFormats = storedValue<ChartFormat[]>({
  key: 'qm.chartFormats',
  schema: v.array(
    objectWith({ name: v.string(), items: listOfRecords<Box>(), strokes: listOfRecords<Mark>() }),
  ),
  fallback: [],
  label: 'saved chart formats',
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
