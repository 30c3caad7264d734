import type { CeniCategory } from './analyzeCeni';

interface Category {
  key: CeniCategory;
  letter: string;
  name: string;
  /** What the badge at the verse says. */
  finding: string;
  heading: string;
  /** A rule in our own words: no book of the library has it, so it names no author. */
  note: string;
}

/** In the order in which they are shown. */
export const CENI_CATEGORIES: readonly Category[] = [
  {
    key: 'commands',
    letter: 'C',
    name: 'Command',
    finding: 'Command detected',
    heading: 'COMMAND DETECTED',
    note: 'Commands are explicit divine instructions; when clear and direct, they must be obeyed.',
  },
  {
    key: 'examples',
    letter: 'E',
    name: 'Approved Example',
    finding: 'Approved example',
    heading: 'APPROVED EXAMPLE',
    note: 'An approved example of the apostles binds when it is uniform and was meant as a pattern for the church.',
  },
  {
    key: 'inferences',
    letter: 'I',
    name: 'Necessary Inference',
    finding: 'Necessary inference',
    heading: 'NECESSARY INFERENCE',
    note: 'Necessary inferences are required when text logically demands a conclusion; silence excludes rather than permits.',
  },
];
