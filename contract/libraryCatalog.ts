/** One book of the library. Optional fields are absent when empty. */
export interface CatalogBook {
  id: number;
  title: string;
  shortTitle?: string;
  /** A periodical names its editor here. */
  author: string;
  /**
   * When the work was written or first came out; of a collection, its main work. The year of the
   * translation or later printing whose text the library has stands in `editionNote`.
   */
  year?: number;
  volume?: number;
  place?: string;
  publisher?: string;
  editors?: string;
  translators?: string;
  /** "Publisher, Place, 1951" */
  reprint?: string;
  /** Which edition the text follows. */
  editionNote?: string;
  categories: string[];
  modules: string[];
  description: string;
  /** "/xml-v3/<slug>.xml" */
  xmlUrl: string;
  featured: boolean;

  // Older records may have these
  category?: string;
  keywords?: string[];

  // Older records name their text in one of these ways, and leave `xmlUrl` empty
  xmlPathV3?: string;
  textFile?: string;
  jsonPath?: string;
}

/** The content file that lists a `CatalogBook` for each book that was built, by rising id. */
export const CATALOG_FILE = '/data/library-catalog.json';
