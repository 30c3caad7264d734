/** The illustrations that the user keeps. The Sermon Creator changes them; My Study lists them. */
import type { LibraryTarget } from '@contract/screens/library';
import { recordsWith } from './fields';
import { storedValue } from './storedValue';

export interface Illustration {
  id: string;
  category: string;
  title: string;
  content: string;
  source: string;
  tags: string[];
  favorite: boolean;
  /** True in the built-in set, and false on the user's copy of one. */
  prebuilt?: boolean;
  createdAt?: string;
  updatedAt?: string;
  /** Found in the library, and never stored. */
  library?: boolean;
  /** Where it stands in the library. */
  place?: LibraryTarget;
}

export const EMPTY_ILLUSTRATION: Illustration = {
  id: '',
  category: '',
  title: '',
  content: '',
  source: '',
  tags: [],
  favorite: false,
};

/** The user's own, and their copies of built-in ones. The newest addition comes first. */
export const ownIllustrations = storedValue('quillmeridian_illustrations', {
  fallback: [],
  normalize: (all: Illustration[]) => recordsWith(all, EMPTY_ILLUSTRATION),
});
