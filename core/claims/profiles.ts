/*
 * Sets out the canon profiles, each a list of counted books with rules for the kinds of evidence
 * it takes. The book lists are built once, when the module loads, from the shared list of Bible
 * books, while the Acts profile names its one book itself. Evaluation compares these names with
 * the book at the start of a reference, ignoring case, so they must be spelt as references spell
 * them.
 */
import { books } from '../bible/books';
import type { Confidence } from './confidence';

/** Which books count, and which kinds of evidence beside statements, commands and examples. */
export interface CanonProfile {
  id: ProfileId;
  name: string;
  desc: string;
  sources: readonly string[];
  rules: {
    /**
     * The least rating that can be supported; a claim that states a higher one is held to that
     * instead.
     */
    min_confidence: Confidence;
    /**
     * Also decides on items that have no references, since only silence may lack them.
     */
    silence: boolean;
    patterns: boolean;
    inference: boolean;
  };
}

export type ProfileId = 'acts_only' | 'acts_and_epistles' | 'strict_explicit' | 'ceni';

const GOSPELS = ['Matthew', 'Mark', 'Luke', 'John'];
const ACTS_TO_REVELATION = books
  .filter(({ testament, name }) => testament === 'NT' && !GOSPELS.includes(name))
  .map(({ name }) => name);
const NEW_TESTAMENT = [...ACTS_TO_REVELATION, ...GOSPELS];

export const PROFILES: readonly CanonProfile[] = [
  {
    id: 'acts_only',
    name: 'Acts Only',
    desc: 'What can we establish from Acts alone?',
    sources: ['Acts'],
    rules: { min_confidence: 'medium', silence: false, patterns: true, inference: true },
  },
  {
    id: 'acts_and_epistles',
    name: 'Full New Testament',
    desc: 'Acts narrative plus all apostolic letters',
    sources: NEW_TESTAMENT,
    rules: { min_confidence: 'low', silence: true, patterns: true, inference: true },
  },
  {
    id: 'strict_explicit',
    name: 'Explicit Only',
    desc: 'Only direct commands — no inference, patterns, or silence',
    sources: NEW_TESTAMENT,
    rules: { min_confidence: 'high', silence: false, patterns: false, inference: false },
  },
  {
    id: 'ceni',
    name: 'CENI Traditional',
    desc: 'Command, example, necessary inference: the classic hermeneutic of the Restoration Movement',
    sources: NEW_TESTAMENT,
    rules: { min_confidence: 'medium', silence: true, patterns: true, inference: true },
  },
];
