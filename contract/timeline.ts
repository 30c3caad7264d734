/** An event of the Timeline. */
export interface TimelineEvent {
  /** Stored with the user's changes to the event: it never changes. */
  id: string;
  era: string;
  /** As it is shown: "~AD 45-48". */
  year: string;
  title: string;
  people: string[];
  /** In short: "Acts 15", "Gal 2:1-10". */
  refs: string[];
  gospelParallels: string[];
  propheticOf: string | null;
  prophecyFulfills: string | null;
  jewishFeast: string | null;
  mapCoords: { lat: number; lng: number; zoom: number };
  libraryLinks: string[];
  /** Of a book: where its writing stands in the story of Acts. */
  actsAnchor?: string;
  /** Of a book: the evidence for its date. */
  datingNote?: string;
  whyMatters: string;
  summary: string;
}
