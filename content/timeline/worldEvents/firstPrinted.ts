/*
 * Replaces the year of a few listed works, found by their item id, and passes every other event
 * through untouched.
 */
import { yearLabel } from '@core/yearLabel';
import type { FoundEvent } from './foundEvent';

/** The lists have these by a later edition, or by a slip. */
const FIRST_PRINTED: [qid: string, title: string, year: number][] = [
  ['Q506505', 'The Comedy of Errors', 1623],
  ['Q1194031', 'Wilhelm Meister’s Apprenticeship', 1795],
  ['Q1129589', 'Rip Van Winkle', 1819],
  ['Q1245187', 'Don Juan, by Byron', 1819],
  ['Q465395', 'The Black Cat', 1843],
  ['Q208094', 'Peer Gynt', 1867],
  ['Q1213902', 'In Search of the Castaways', 1867],
  ['Q471005', 'The Mysterious Island', 1874],
  ['Q199774', 'Thus Spoke Zarathustra', 1883],
  ['Q1196792', 'The Black Arrow', 1888],
  ['Q265546', 'A Scandal in Bohemia', 1891],
  ['Q1192541', 'The Boscombe Valley Mystery', 1891],
  ['Q1060471', 'The Adventure of the Speckled Band', 1892],
  ['Q1192517', 'The Adventure of the Greek Interpreter', 1893],
  ['Q718268', 'The Island of Dr Moreau', 1896],
  ['Q2042919', 'The Adventure of the Dancing Men', 1903],
  ['Q465360', 'A Portrait of the Artist as a Young Man', 1916],
  ['Q1195668', 'The Man Without Qualities', 1930],
];

/**
 * Only the id and the year are used. The title tells a reader which work a row is about; it is
 * neither compared with the event nor published.
 */
const years = new Map(FIRST_PRINTED.map(([qid, , year]) => [qid, year]));

export function asFirstPrinted(event: FoundEvent): FoundEvent {
  const year = years.get(event.qid ?? '');
  // The label is made anew along with the year, since the event may carry one for a decade or a
  // century that no longer fits: Q471005 comes out as 1874 and "AD 1874".
  return year ? { ...event, year, yearLabel: yearLabel(year) } : event;
}
