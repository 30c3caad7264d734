/*
 * Searches the debate texts for one verse with a fake worker, and runs only where those texts are
 * present.
 */
import { hasContent } from '@content/checks/hasContent';
import { expect, test, vi } from 'vitest';
import { FakeDebateWorker } from '../warmUp/fakeDebateWorker';
import { findDebateParagraphs } from './debateParagraphs';

test.runIf(hasContent('/data/debates/text/'))(
  'of a verse only the paragraphs are found that cite it, also as old prints do',
  async () => {
    vi.stubGlobal('Worker', FakeDebateWorker);
    vi.spyOn(console, 'info').mockImplementation(() => {});
    const found = await findDebateParagraphs('Acts 2:38', { maxResults: 60 });
    expect(found.length).toBeGreaterThan(1);
    // Old prints may write "Act ii. 38" for "Acts 2:38"; the pattern takes both.
    for (const { passage } of found) expect(passage).toMatch(/Acts?\b\W*(?:2|ii)\b.*38/is);
  },
);
