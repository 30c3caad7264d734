/*
 * Declares where the text of the book comes from and the step that reads it. `satisfies` checks
 * the step but keeps its exact type, which the build passes on to `StepContext`.
 */
import { githubArchive, PUBLIC_DOMAIN, type Source } from '../../sources/source';
import type { Step } from '../../step';

/**
 * `include` takes files in folders `part-0` to `part-9`, and those right under `docs/en/` only if
 * their names begin with a digit. A `docs/en/readme.md` is left out.
 */
const campbell: Source = {
  credit: {
    name: 'The Christian System (1839)',
    what: 'A book of the library.',
    by: 'Alexander Campbell; electronic text from the repository leandrokanis/christian-system',
    ...PUBLIC_DOMAIN,
    url: 'https://github.com/leandrokanis/christian-system',
    also: 'The repository is under the MIT licence.',
  },
  copy: {
    path: 'library/campbell-christian-system.zip',
    sha256: '7553a973f4d370e9d36834ab8e346f11555c3882393859d7864de7fb69c74e1f',
  },
  downloads: [
    {
      archive: githubArchive(
        'leandrokanis/christian-system/49d0ef290ca857cb9d2b9490afba8d4d88f251ef',
      ),
      include: /^docs\/en\/(?:part-\d\/.+|\d[^/]+)\.md$/,
      sha256: 'c218a258e92d2e9790feece8fce812d5064bdad3572cf269061afe8b8013aa4a',
    },
  ],
};

export const christianSystem = {
  optional: { campbell },
  reads: ['bibles'],
  outputs: [],
} satisfies Step;
