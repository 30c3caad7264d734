/*
 * Turns the JSON lists of dated entries into one published file per layer and an index of the
 * layers. The citations are resolved first, for the entries of all layers together, and each layer
 * then looks up its own by entry id. An entry without a citation is dropped, and a layer left with
 * no entries gets neither a file nor a place in the index.
 */
import {
  type LayerCitation,
  TIMELINE_FOLDER,
  TIMELINE_LAYERS_FILE,
  type TimelineLayer,
  type TimelineLayerEntry,
  type TimelineLayerFile,
} from '@contract/timeline';
import { groupBy } from '@core/groupBy';
import { yearLabel } from '@core/yearLabel';
import { openQuotableBook, type PlaceInBook } from '../../library/quotedWords';
import type { Folder, StepContext } from '../../step';
import bibleChronology from './entries/bible-chronology.json';
import bibleText from './entries/bible-text.json';
import churchHistory from './entries/church-history.json';
import type { timelineLayers } from './step';

type EntryFields = Omit<TimelineLayerEntry, 'layer' | 'category' | 'yearLabel' | 'cites'>;

/** As it is written, with the place of the words that bear it out. */
interface WrittenEntry extends EntryFields {
  /** Where it is not that of the layer. */
  category?: string;
  /** When the year alone would say too much. */
  yearLabel?: string;
  /** The year is not certain. */
  about?: boolean;
  cite: PlaceInBook;
}

interface WrittenLayer {
  id: string;
  label: string;
  category: string;
  entries: WrittenEntry[];
}

const layers: WrittenLayer[] = [
  {
    id: 'bible-chronology',
    label: 'Biblical chronology',
    category: 'bible',
    entries: bibleChronology,
  },
  { id: 'church-history', label: 'Church history', category: 'church', entries: churchHistory },
  { id: 'bible-text', label: 'Text and translations', category: 'bible', entries: bibleText },
];

export function build({ outputOf, output }: StepContext<typeof timelineLayers>): void {
  // The citations of all layers share one map, so an id must be unique across the layers and not
  // just within its own: of two entries with the same id, both would show the citation that was
  // set last.
  const cites = citeEntries(
    outputOf('library'),
    layers.flatMap(({ entries }) => entries),
  );
  const list: TimelineLayer[] = [];
  for (const layer of layers) {
    const { id, label } = layer;
    const entries = layer.entries.flatMap((entry) => {
      const cite = cites.get(entry.id);
      return cite ? [publish(entry, layer, cite)] : [];
    });
    if (entries.length === 0) continue;
    const file = `${TIMELINE_FOLDER}${id}.json`;
    output.json(file, { layer: id, label, entries } satisfies TimelineLayerFile);
    // The count is of the entries published, which can be fewer than those written.
    list.push({ id, label, file, count: entries.length });
  }
  output.json(TIMELINE_LAYERS_FILE, { layers: list });
}

/** By the id of the entry. Those whose book was not built are left out. */
function citeEntries(library: Folder, entries: WrittenEntry[]): Map<string, LayerCitation> {
  const cites = new Map<string, LayerCitation>();
  // Grouped by book, so that each book is opened once however many entries quote it.
  for (const [slug, own] of groupBy(entries, ({ cite }) => cite.book)) {
    const book = openQuotableBook(library, slug);
    if (!book) continue;
    const { id: bookId, title, year } = book.record;
    for (const entry of own) {
      const { words: snippet, sectionTitle, author } = book.quote(entry.cite, entry.title);
      const { pn } = entry.cite;
      const printed = { title, sectionTitle, author, year, snippet };
      cites.set(entry.id, { kind: 'library', bookId, ...printed, pn });
    }
  }
  return cites;
}

function publish(written: WrittenEntry, layer: WrittenLayer, cite: LayerCitation) {
  // Both are taken out here so that the spread below does not publish them.
  const { about, cite: _, ...entry } = written;
  // The order matters: the entry is spread after the defaults, so its own category or yearLabel
  // wins. With about set, -721 is labelled "c. 721 BC", but a label written by hand stands as it
  // is, without the "c.".
  return {
    layer: layer.id,
    category: layer.category,
    yearLabel: `${about ? 'c. ' : ''}${yearLabel(entry.year)}`,
    ...entry,
    cites: [cite],
  };
}
