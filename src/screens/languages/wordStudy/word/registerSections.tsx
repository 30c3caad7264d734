/*
 * Adds the sections on lexicons and commentators to the registry as a side effect of being
 * imported, so it must be imported before the registry is read for them. What `load` resolves to
 * is what `render` receives as its second argument.
 */
import type { CommentatorsFile } from '@contract/wordStudy';
import { LEXICON_INDEXES } from '@/shared/lexicon/lexiconBooks';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { loadStudyFile } from '../loadStudyFile';
import { registerSection } from '../sections/registry';
import { CommentatorsSection } from './CommentatorsSection';
import { LexiconsSection, lexiconBooksOf, loadLexicons } from './LexiconsSection';

const COMMENTATORS = '/data/wordstudy/commentators.json';

registerSection({
  id: 'lexicons',
  order: 15,
  title: () => 'What do the lexicons say?',
  needs: LEXICON_INDEXES,
  sources: ({ hebrew }) => lexiconBooksOf(hebrew),
  load: ({ row, hebrew }) => loadLexicons(row, hebrew),
  render: (_context, books) => <LexiconsSection books={books} />,
});

registerSection({
  id: 'commentators',
  order: 105,
  title: () => 'What do the commentators say?',
  needs: { path: COMMENTATORS, name: 'The index of the commentators' },
  // The catalogue is awaited for its effect alone: its result is dropped, but it is loaded before
  // the section has its file.
  async load() {
    await loadLibraryCatalog();
    return loadStudyFile<CommentatorsFile>(COMMENTATORS);
  },
  render: (_context, file) => <CommentatorsSection file={file} />,
});
