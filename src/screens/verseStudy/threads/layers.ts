/** Every result is drawn as a layer, through those before it, so that they can be compared. */
import { COLORS } from '@contract/colors';
import { books } from '@core/bible/books';
import { oneLine } from '@core/text/oneLine';
import type { CanonResult } from './engine/bibleQueries';
import type { CoOccurrenceResult } from './engine/passageQueries';
import type { DecadeResult } from './engine/wordQueries';
import {
  type Findings,
  isCounted,
  isTopicResult,
  LANGUAGES,
  type Measure,
  type Mode,
} from './query';

/** A decade, or the name of a Bible book. */
export type LayerKey = number | string;

export interface ThreadsLayer {
  id: number;
  /** A new layer takes the place of one with the same key. */
  layerKey: string;
  axis: 'canon' | 'decade';
  mode: Mode;
  label: string;
  color: string;
  visible: true;
  series: { key: LayerKey; value: number }[];
  payload: DecadeResult | CanonResult | CoOccurrenceResult;
  /** The run that it was made by. */
  findings: Findings;
}

export interface ChartRow {
  label: string;
  key: LayerKey;
  /** One for each layer. */
  values: number[];
}

const PALETTE = [
  COLORS.deepPlum,
  COLORS.teal,
  COLORS.amber,
  COLORS.blue,
  COLORS.crimson,
  COLORS.green,
  COLORS.wisteria,
  COLORS.cyan,
  COLORS.pink,
  COLORS.hashtag,
  COLORS.blueGrey,
  COLORS.orange,
  COLORS.bibleLink,
  COLORS.purple,
  COLORS.libraryLink,
  COLORS.stone,
  COLORS.red,
  COLORS.noteLink,
];

export const colorAt = (position: number): string =>
  PALETTE[position % PALETTE.length] ?? COLORS.deepPlum;

export const axisOf = (mode: Mode) => (mode === 'bible' ? 'canon' : 'decade');

type Draft = Omit<ThreadsLayer, 'id' | 'color'>;

/** What the findings count: of a comparison, the word on view. */
export function payloadOf(findings: Findings | undefined): ThreadsLayer['payload'] | undefined {
  const { bible, co, result } = findings ?? {};
  return bible ?? co ?? (isCounted(result) ? result : undefined);
}

/** One for each word of a comparison. None where nothing was counted. */
export function layersOf(findings: Findings, measure: Measure): Draft[] {
  const { query, compare, result } = findings;
  const [term, second] = [nameOf(query.term), nameOf(query.second)];
  if (compare) {
    const words = [
      { word: term, result: compare.a },
      { word: second, result: compare.b },
    ];
    return words.flatMap(({ word, result }) =>
      draftOf({ ...findings, result }, { word, label: word }, measure),
    );
  }
  // "baptisms" and "baptism" find one topic.
  const word = isTopicResult(result) ? result.topic.name.toLowerCase() : term;
  const language = LANGUAGES.find(({ id }) => id === query.lang)?.name;
  const labels: Record<Mode, string> = {
    word: term,
    topic: `${word} (topic)`,
    bible: `${term} (${language})`,
    together: `${term} + ${second}`,
  };
  return draftOf(findings, { word, label: labels[query.mode] }, measure);
}

/** What was looked for: marks around the words don't matter. */
const nameOf = (typed: string) =>
  oneLine(typed.toLowerCase().replace(/[^\p{L}\p{M}\d'’-]+/gu, ' ')) || typed;

function draftOf(
  findings: Findings,
  { word, label }: { word: string; label: string },
  measure: Measure,
): Draft[] {
  const { mode, lang, second } = findings.query;
  const payload = payloadOf(findings);
  const series = payload ? seriesOf(mode, payload, measure) : [];
  if (!payload || series.length === 0) return [];
  const language = mode === 'bible' ? lang : '';
  const other = mode === 'together' ? nameOf(second) : '';
  const axis = axisOf(mode);
  const layerKey = [axis, language, word, other].join('|');
  return [{ layerKey, axis, mode, label, visible: true, series, payload, findings }];
}

function seriesOf(mode: Mode, payload: Draft['payload'], measure: Measure): Draft['series'] {
  if (mode === 'bible')
    return (payload as CanonResult).series.map(({ name, count }) => ({ key: name, value: count }));
  if (mode === 'together')
    return (payload as CoOccurrenceResult).series.map(({ decade, count }) => {
      return { key: decade, value: count };
    });
  return (payload as DecadeResult).series.map(({ decade, count, density, perBook }) => {
    const values = { raw: count, density: density ?? 0, perBook: perBook ?? count };
    return { key: decade, value: values[measure] };
  });
}

/** The list with the layer in it, and its position there. */
export function putLayer(layers: ThreadsLayer[], draft: Draft): [ThreadsLayer[], at: number] {
  const at = layers.findIndex(({ layerKey }) => layerKey === draft.layerKey);
  const old = layers[at];
  if (old) return [layers.with(at, { ...draft, id: old.id, color: old.color }), at];
  // Two layers of one comparison are made within a millisecond.
  const id = Math.max(Date.now(), ...layers.map((layer) => layer.id + 1));
  return [[...layers, { ...draft, id, color: colorAt(layers.length) }], layers.length];
}

export function measureLayers(layers: ThreadsLayer[], measure: Measure): ThreadsLayer[] {
  return layers.map((layer) => {
    return { ...layer, series: seriesOf(layer.mode, layer.payload, measure) };
  });
}

/** Together counts paragraphs, which would not stand beside words on one scale. */
export function isDrawn(layer: ThreadsLayer, mode: Mode): boolean {
  const isTogether = layer.mode === 'together';
  return layer.axis === axisOf(mode) && layer.visible && isTogether === (mode === 'together');
}

const CANON = new Map<LayerKey, number>(books.map(({ id, name }) => [name, id]));
const FIRST_OF_NEW_TESTAMENT = 40;

export function chartRows(layers: ThreadsLayer[]): ChartRow[] {
  const keys = new Set(layers.flatMap(({ series }) => series.map(({ key }) => key)));
  const values = layers.map(({ series }) => new Map(series.map(({ key, value }) => [key, value])));
  return [...keys].sort(compareKeys).map((key) => ({
    label: typeof key === 'number' ? `${key}s` : key,
    key,
    values: values.map((ofLayer) => ofLayer.get(key) ?? 0),
  }));
}

function compareKeys(a: LayerKey, b: LayerKey): number {
  if (typeof a === 'number' && typeof b === 'number') return a - b;
  const [bookA, bookB] = [CANON.get(a), CANON.get(b)];
  return bookA && bookB ? bookA - bookB : String(a).localeCompare(String(b));
}

/** The rows of books that are in the Bible, and the one scale of both charts. */
export function splitByTestament(rows: ChartRow[]) {
  const largest = Math.max(0, ...rows.flatMap(({ values }) => values));
  const isNew = ({ key }: ChartRow) => (CANON.get(key) ?? 0) >= FIRST_OF_NEW_TESTAMENT;
  const known = rows.filter(({ key }) => CANON.has(key));
  return {
    old: known.filter((row) => !isNew(row)),
    new: known.filter(isNew),
    max: Math.ceil(largest * 1.05) || 1,
  };
}
