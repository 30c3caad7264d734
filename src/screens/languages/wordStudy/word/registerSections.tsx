import type { CommentatorsFile } from '@contract/wordStudy';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { loadStudyFile } from '../loadStudyFile';
import { registerSection } from '../sections/registry';
import { CommentatorsSection } from './CommentatorsSection';
import { LexiconsSection, lexiconBooksOf, loadLexiconEntries } from './LexiconsSection';

registerSection({
  id: 'lexicons',
  order: 15,
  title: () => 'What do the lexicons say?',
  sources: ({ hebrew }) => lexiconBooksOf(hebrew),
  load: ({ row, hebrew }) => loadLexiconEntries(row, hebrew),
  render: (_context, books) => <LexiconsSection books={books} />,
});

registerSection({
  id: 'commentators',
  order: 105,
  title: () => 'What do the commentators say?',
  async load() {
    await loadLibraryCatalog();
    return loadStudyFile<CommentatorsFile>('/data/wordstudy/commentators.json');
  },
  render: (_context, file) => <CommentatorsSection file={file} />,
});
