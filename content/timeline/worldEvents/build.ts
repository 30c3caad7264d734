/** Puts the lists together. An event that several of them hold is taken from the first. */
import { WORLD_EVENTS_FILE, type WorldEvent, type WorldEventsFile } from '@contract/timeline';
import { yearLabel } from '@core/yearLabel';
import type { StepContext } from '../../step';
import bibleLands from './bibleLands.json';
import { asFirstPrinted } from './firstPrinted';
import type { FoundEvent } from './foundEvent';
import { booksAndMusicOf, readBattles, readItems } from './longLists';
import type { worldEvents } from './step';
import treaties from './treaties.json';
import { readArticles, readWellKnown } from './wellKnown';

const FIRST_YEAR = -1457;
const LAST_YEAR = 1950;
/** Later wars have battles by the thousand, and their list does not say which of them are known. */
const LAST_ANCIENT_YEAR = 500;

/** The list of wars gives only the century of this one. */
const MEXICAN_INDEPENDENCE: FoundEvent = {
  category: 'wars',
  qid: 'Q68750',
  year: 1810,
  title: 'Mexican War of Independence',
};

export function build({ sources, output }: StepContext<typeof worldEvents>): void {
  const { wellKnown, ancientBooksAndMusic, battles } = sources;
  const items = ancientBooksAndMusic ? readItems(ancientBooksAndMusic) : [];
  const allBattles = battles ? readBattles(battles) : [];
  const found = [
    MEXICAN_INDEPENDENCE,
    ...readWellKnown(wellKnown).map(asFirstPrinted),
    ...booksAndMusicOf(items),
    ...allBattles.filter(({ year }) => year <= LAST_ANCIENT_YEAR),
    ...treaties.map((treaty) => withArticle({ ...treaty, category: 'treaties' })),
    // Sieges and revolts, of which the lists have few.
    ...(bibleLands as FoundEvent[]).map(withArticle),
  ];
  const articles = new Map([
    ...allBattles.map(({ qid = '', article = '' }) => [qid, article] as const),
    ...items.map(({ id, wikipedia_title }) => [id, wikipedia_title] as const),
    ...readArticles(wellKnown),
  ]);
  // "War" says no more than the title.
  const described = items.filter(({ description }) => description.includes(' '));
  const descriptions = new Map(described.map(({ id, description }) => [id, description]));
  const events = chooseEvents(found, articles, descriptions);
  output.json(WORLD_EVENTS_FILE, { events } satisfies WorldEventsFile);
  console.log(`World events: ${events.length}`);
}

function withArticle(event: FoundEvent): FoundEvent {
  return { article: event.title, ...event };
}

/** By year, and within a year the best known first. */
function chooseEvents(
  found: FoundEvent[],
  articles: ReadonlyMap<string, string>,
  descriptions: ReadonlyMap<string, string>,
): WorldEvent[] {
  const events = new Map<string, FoundEvent>();
  for (const event of found) {
    const id = `${event.category}-${event.qid ?? idFrom(event.title)}`;
    const isInSpan = event.year >= FIRST_YEAR && event.year <= LAST_YEAR;
    if (isInSpan && !events.has(id)) events.set(id, event);
  }
  return [...events]
    .sort(([, a], [, b]) => a.year - b.year || (b.sitelinks ?? 0) - (a.sitelinks ?? 0))
    .map(([id, { category, qid = '', year, title, ...event }]) => {
      const article = event.article ?? articles.get(qid);
      const summary = event.summary ?? descriptions.get(qid);
      return {
        id,
        category,
        year,
        yearLabel: event.yearLabel ?? yearLabel(year),
        title: withoutQualifier(title),
        ...(summary && { summary }),
        wikipedia: { ...(article && { title: article }), ...(qid && { qid }) },
      };
    });
}

function idFrom(title: string): string {
  return title
    .normalize('NFKD')
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');
}

/** "Treaty of Paris" for "Treaty of Paris (1783)": the year stands beside it. */
function withoutQualifier(title: string): string {
  return title.replace(/ \([^)]*\)$/, '');
}
