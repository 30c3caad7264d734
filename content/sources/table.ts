import type { Dataset } from '../../contract/credits';

export interface Source {
  /** Its title, licence and attribution, as the Credits screen shows them. */
  credit: Dataset;
  /** Its file in the folder QM_SOURCES; one in sword/ is in the SWORD repository too. */
  file?: { path: string; sha256: string };
  /** Its file or folder in the Debian package, for whose checksum apt answers. */
  debian?: string;
}

const PUBLIC_DOMAIN = { licence: 'Public domain' };
const ABOUT_MODULE = 'https://www.crosswire.org/sword/modules/ModInfo.jsp?modName=';

/** Everything that the content is made of, in the order of the credits. */
export const SOURCES = {
  kjv: {
    credit: {
      name: 'King James Version with Strong’s numbers',
      what: 'The King James text, and the English words that render each Greek and Hebrew word.',
      by: 'CrossWire Bible Society',
      ...PUBLIC_DOMAIN,
      url: `${ABOUT_MODULE}KJV`,
      also: 'The translation of 1611 in the text of 1769; in the United Kingdom its rights rest with the Crown. CrossWire grants the use of its tagging for any purpose and distributes it under the GPL. Hyphens, the letter headings of Psalm 119 and the subscriptions of the epistles are left out here.',
    },
    file: {
      path: 'sword/KJV.zip',
      sha256: '873815aa4b4123025616d1f41eae75f412111275f4c3884e36f92d4f46dcba1d',
    },
    debian: 'sources/kjv.xml',
  },
  asv: {
    credit: {
      name: 'American Standard Version (1901)',
      what: 'The ASV text.',
      by: 'The American Revision Committee; electronic text by eBible.org',
      ...PUBLIC_DOMAIN,
      url: `${ABOUT_MODULE}ASV`,
      also: 'The sixteen verses that the revisers moved to the margin stand here in parentheses, after the words "Omitted from the text".',
    },
    file: {
      path: 'sword/ASV.zip',
      sha256: '8f3d708510f7122a947a1c3eaa775a03c8ef5b1d456833abf506b78e689fcf18',
    },
  },
} satisfies Record<string, Source>;

export type SourceName = keyof typeof SOURCES;
