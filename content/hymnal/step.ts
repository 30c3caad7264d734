/*
 * Declares the step that requires one printed hymn book and names the hymnal file as its only
 * output.
 */
import { HYMNAL_FILE } from '@contract/hymnal';
import { SOURCES } from '../library/gutenberg/sources';
import { PUBLIC_DOMAIN, type Source } from '../sources/source';
import type { Step } from '../step';

export const HYMN_BOOK = 46041;

/**
 * The credit comes after the spread, so it replaces one that the shared entry may have.
 */
const hymnBook: Source = {
  ...SOURCES[HYMN_BOOK],
  credit: {
    name: 'The Christian Hymn Book (1865)',
    what: 'The hymns that the Sermon Creator suggests.',
    by: 'Alexander Campbell and others; transcribed by volunteers',
    ...PUBLIC_DOMAIN,
    url: 'https://github.com/GITenberg',
    also: 'A selection of 450 of its 1,324 hymns. Their themes were added.',
  },
};

export const hymnal = { required: { hymnBook }, outputs: [HYMNAL_FILE] } satisfies Step;
