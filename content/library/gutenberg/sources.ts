import { githubFile, PUBLIC_DOMAIN, type Source } from '../../sources/source';
import { FILES } from './files';

const credit: Source['credit'] = {
  name: 'Books of the library',
  what: 'Sermons, doctrine, history, biography, expositions, hymnals and periodicals, printed between 1707 and 1929.',
  by: 'The authors named in each book; transcribed by volunteers',
  ...PUBLIC_DOMAIN,
  url: 'https://github.com/GITenberg',
  also: 'In the public domain in the United States. Pictures and the transcribers’ own notes are left out, and footnotes are numbered anew in each chapter.',
};

const copy = {
  path: 'library/gutenberg-books.zip',
  sha256: '4e8a0eb27881300bdf9a4a178c537b231af7fd97686565d35274ec617746b1f0',
};

/** By file number. Each book is a source of its own, so that one can be missed without the rest. */
export const SOURCES: Record<string, Source> = Object.fromEntries(
  FILES.map(({ number, path, commit, sha256 }) => [
    number,
    { credit, copy, downloads: [{ file: githubFile(commit, path), path, sha256 }] },
  ]),
);
