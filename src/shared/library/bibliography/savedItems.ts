/*
 * Presents the reading bibliography to My Study as a single saved item. The entries are formatted
 * in the style from the citation settings, and the item's title, snippet and full text are derived
 * from that result. Its time is that of the entry changed last.
 */
import type { SavedItem } from '@contract/savedItem';
import { plural } from '@core/text/plural';
import { clip } from '@/store/study/plainText';
import { type BibliographyEntry, listBibliographyEntries } from './entries';
import { formatBibliography } from './format';
import { bibliographyStyle, getCitationSettings } from './settings';

const ENTRIES_QUOTED = 3;
const SNIPPET_LENGTH = 160;

/** The whole bibliography as one item of My Study. The catalogue must have been loaded. */
export function bibliographySavedItems(
  entries: BibliographyEntry[] = listBibliographyEntries(),
): SavedItem[] {
  // Without entries there is no item; `Math.max` below would also give -Infinity for an empty
  // list.
  if (entries.length === 0) return [];
  const { id, label } = bibliographyStyle(getCitationSettings().style);
  const texts = formatBibliography(entries, id).map(({ text }) => text);
  // A date that cannot be parsed counts as 0, since one NaN would make the maximum NaN.
  const times = entries.map(
    ({ updatedAt, lastOpened }) => Date.parse(updatedAt || lastOpened) || 0,
  );
  return [
    {
      id: 'bib:all',
      module: 'bibliography',
      kind: 'Bibliography',
      title: `Bibliography (${plural(entries.length, 'work')}, ${label})`,
      snippet: clip(texts.slice(0, ENTRIES_QUOTED).join(' '), SNIPPET_LENGTH),
      text: texts.join(' '),
      updatedAt: Math.max(...times),
      open: { module: 'ACCOUNT', data: { section: 'preferences', citations: true } },
    },
  ];
}
