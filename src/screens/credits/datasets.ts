import type { Dataset } from '@contract/credits';

/**
 * Spread into the seven typeface entries, so that their licence is named and linked in one place.
 * A `licence` or `licenceUrl` written after the spread would replace the shared one for that
 * entry, and one written before it would be overwritten. An entry under other terms, as the last
 * three are, leaves the spread out and names its own.
 */
const OPEN_FONT_LICENCE = {
  licence: 'SIL Open Font License 1.1',
  licenceUrl: 'https://openfontlicense.org',
};

/** What others made and the page itself carries, in the order shown after the texts. */
export const DATASETS: readonly Dataset[] = [
  {
    name: 'Source Serif 4',
    what: 'The typeface of reading text on every screen.',
    by: 'Adobe',
    ...OPEN_FONT_LICENCE,
    exact:
      '© 2014 - 2021 Adobe Systems Incorporated (http://www.adobe.com/), with Reserved Font Name ‘Source’.',
    url: 'https://github.com/adobe-fonts/source-serif',
  },
  {
    name: 'Libre Baskerville',
    what: 'The typeface of the verses in the Bible screen.',
    by: 'The Libre Baskerville Project Authors',
    ...OPEN_FONT_LICENCE,
    exact:
      'Copyright 2012 The Libre Baskerville Project Authors (https://github.com/impallari/Libre-Baskerville)',
    url: 'https://github.com/impallari/Libre-Baskerville',
  },
  {
    name: 'Merriweather',
    what: 'The typeface of headings and of the Quillmeridian logo.',
    by: 'The Merriweather Project Authors',
    ...OPEN_FONT_LICENCE,
    exact:
      'Copyright 2024 The Merriweather Project Authors (https://github.com/EbenSorkin/Merriweather4) with Reserved Font Name "Merriweather".',
    url: 'https://github.com/EbenSorkin/Merriweather4',
  },
  {
    name: 'Inter',
    what: 'The typeface of buttons, labels and captions.',
    by: 'The Inter Project Authors',
    ...OPEN_FONT_LICENCE,
    exact: 'Copyright 2016 The Inter Project Authors (https://github.com/rsms/inter)',
    url: 'https://github.com/rsms/inter',
  },
  {
    name: 'Gentium Plus',
    what: 'The typeface of Greek text.',
    by: 'SIL International',
    ...OPEN_FONT_LICENCE,
    exact: 'Copyright (c) 2003-2022 SIL International',
    url: 'https://software.sil.org/gentium/',
  },
  {
    name: 'Noto Serif Hebrew',
    what: 'The typeface of Hebrew text.',
    by: 'The Noto Project Authors',
    ...OPEN_FONT_LICENCE,
    exact: 'Copyright 2022 The Noto Project Authors (https://github.com/notofonts/hebrew)',
    url: 'https://github.com/notofonts/hebrew',
  },
  {
    name: 'Noto Emoji',
    what: 'The small pictures among the text.',
    by: 'Google',
    ...OPEN_FONT_LICENCE,
    exact: 'Copyright 2013 Google LLC',
    url: 'https://github.com/googlefonts/noto-emoji',
  },
  {
    name: 'Wikipedia',
    what: 'The summaries that the Timeline fetches when an event is opened.',
    by: 'The contributors of each article',
    licence: 'CC BY-SA 4.0',
    licenceUrl: 'https://creativecommons.org/licenses/by-sa/4.0/',
    url: 'https://en.wikipedia.org',
  },
  {
    name: 'Tesseract: trained data for English',
    what: 'The letter shapes by which scanned margin notes are read.',
    by: 'The Tesseract contributors',
    licence: 'Apache License 2.0',
    licenceUrl: 'https://www.apache.org/licenses/LICENSE-2.0',
    url: 'https://github.com/tesseract-ocr/tessdata_best',
  },
  {
    name: 'Material Icons',
    what: 'The icons on buttons and in menus.',
    by: 'Google',
    licence: 'Apache License 2.0',
    licenceUrl: 'https://www.apache.org/licenses/LICENSE-2.0',
    url: 'https://github.com/google/material-design-icons',
    also: 'Drawn through the icon components of Material UI, which are given under the MIT License.',
  },
];
