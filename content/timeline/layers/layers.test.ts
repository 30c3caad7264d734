/*
 * Checks the built timeline layers against their index: the layers and their order, the true
 * number of entries in each, ids that do not repeat, and a quoted snippet for every entry.
 */
import {
  TIMELINE_FOLDER,
  TIMELINE_LAYERS_FILE,
  type TimelineLayer,
  type TimelineLayerFile,
} from '@contract/timeline';
import { expect, test } from 'vitest';
import { readBuilt } from '../../checks/built';
import { hasContent, hasWholeLibrary } from '../../checks/hasContent';

/**
 * The build leaves out entries whose book is absent, so the numbers below can be expected only of
 * a whole library.
 */
const whenBuilt = test.runIf(hasContent(TIMELINE_FOLDER) && hasWholeLibrary);

whenBuilt('every entry of the layers rests on words of a book', () => {
  const { layers } = readBuilt<{ layers: TimelineLayer[] }>(TIMELINE_LAYERS_FILE);
  const entries = layers.flatMap(({ id, file, count }) => {
    const layer = readBuilt<TimelineLayerFile>(file);
    expect(layer.entries, id).toHaveLength(count);
    expect(count, id).toBeGreaterThanOrEqual(50);
    return layer.entries;
  });
  expect(layers.map(({ id }) => id)).toEqual(['bible-chronology', 'church-history', 'bible-text']);
  // Compared across all layers, because the build finds citations by id alone.
  expect(new Set(entries.map(({ id }) => id)).size).toBe(entries.length);
  expect(entries.filter(({ cites }) => !cites[0]?.snippet)).toEqual([]);
  expect(entries.find(({ title }) => title === 'Fall of Samaria')).toMatchObject({
    year: -721,
    yearLabel: '721 BC',
    cites: [{ snippet: expect.stringContaining('the fall of Samaria in 721') }],
  });
});
