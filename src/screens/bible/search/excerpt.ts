const WINDOW = 200;
/** An end moves to a blank that is no further away. */
const NEAR = 25;
const SHORTEST_WORD = 3;

/** In nearly every verse, or only about the search. */
const COMMON_WORDS = new Set(
  (
    'the and for are was were have has had this that they them their there what when where why how ' +
    'who which did does will would could should about from with into than then your said saying ' +
    'bible verse verses scripture'
  ).split(' '),
);

/** The part of a long text around the first word of the queries; a short text whole. */
export function excerptAround(text: string, queries: (string | null | undefined)[]): string {
  if (text.length <= WINDOW) return text;
  const words = queries
    .flatMap((query) => query?.toLowerCase().split(/[^a-z]+/) ?? [])
    .filter((word) => word.length >= SHORTEST_WORD && !COMMON_WORDS.has(word));
  const lowerCase = text.toLowerCase();
  const places = words.map((word) => lowerCase.indexOf(word)).filter((place) => place >= 0);
  if (places.length === 0) return `${text.slice(0, WINDOW)}…`;

  let start = Math.max(0, Math.min(...places) - WINDOW / 2);
  let end = Math.min(text.length, start + WINDOW);
  if (end - start < WINDOW) start = Math.max(0, end - WINDOW);
  const blankAfter = text.indexOf(' ', start);
  if (start > 0 && blankAfter >= 0 && blankAfter < start + NEAR) start = blankAfter + 1;
  const blankBefore = text.lastIndexOf(' ', end);
  if (end < text.length && blankBefore > Math.max(start, end - NEAR)) end = blankBefore;
  return `${start > 0 ? '…' : ''}${text.slice(start, end)}${end < text.length ? '…' : ''}`;
}
