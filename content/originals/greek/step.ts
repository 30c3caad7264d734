/*
 * Declares what one step of the build reads and writes: the sources it requires, those it can do
 * without, and the paths of its output.
 */
import { kjv } from '../../bibles/sources';
import { ubsGreek } from '../../lexicons/sources';
import type { Step } from '../../step';
import { abbottSmith, greekDomainNames, maculaGreek, sblgnt, statResGnt } from '../sources';

/**
 * `satisfies` checks the shape but keeps the exact type, so the names of the sources stay known to
 * the compiler.
 */
export const greek = {
  required: {
    kjv,
    sblgnt,
    trees: maculaGreek,
    domainNames: greekDomainNames,
    dictionary: ubsGreek,
  },
  optional: { statResGnt, abbottSmith },
  outputs: [
    '/data/greekNT/',
    '/data/breakdown/',
    '/data/morph/greek-nt.json',
    '/data/morph/greek-nt-syntax.json',
    '/data/morph/greek-nt-domains.json',
    '/data/morph/greek-nt-forms.json',
    '/library-data/senses-greek-nt.json',
    '/data/align/KJV/',
    '/data/kjv-word-to-strongs.json',
  ],
} satisfies Step;
