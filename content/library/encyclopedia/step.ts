/*
 * Declares the encyclopedia step as plain data: one optional source with its credit, a packed copy
 * and a download, each of these two with its own SHA-256.
 */
import { githubArchive, PUBLIC_DOMAIN, type Source } from '../../sources/source';
import type { Step } from '../../step';

/**
 * The archive is pinned to a commit, so its checksum can hold. `include` takes `data/isbe/a.json`,
 * but neither `index.json` nor a file in a deeper folder.
 */
const isbe: Source = {
  credit: {
    name: 'The International Standard Bible Encyclopaedia (1915)',
    what: 'The encyclopedia of the library.',
    by: 'Edited by James Orr; electronic text by the CrossWire Bible Society',
    ...PUBLIC_DOMAIN,
    url: 'https://github.com/seriousd6/Seriousd6.github.io',
    also: 'Greek and Hebrew are transliterated in this text, and it has no pictures.',
  },
  copy: {
    path: 'reference/isbe-1915.tar.gz',
    sha256: '9689abc38439e4b15341b5265144d6526a509de15cffa90a9f506191cc0c9b22',
  },
  downloads: [
    {
      archive: githubArchive(
        'seriousd6/Seriousd6.github.io/1f15b2c943ac3642dde9e4ed7a9626c7352e7830',
      ),
      include: /^data\/isbe\/(?!index\.json)[^/]+\.json$/,
      sha256: '2400fd20a9240c67646b91edbe4c6469e9ddd7889d2c9c035969eff3913736eb',
    },
  ],
};

export const encyclopedia = { optional: { isbe }, reads: ['bibles'], outputs: [] } satisfies Step;
