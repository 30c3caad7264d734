import type { CatalogRow } from '../../book';

export interface GutenbergRow extends CatalogRow {
  /** The number of its source file. */
  file: number;
}
