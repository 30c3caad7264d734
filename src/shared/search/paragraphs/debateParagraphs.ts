import { findOldPrintRefs } from '@core/bible/references/oldPrints/findOldPrintRefs';
import { verseExists } from '@/scripture/verseCounts';
import { asVerseReference } from '../asVerseReference';
import { correctQuery } from '../bible/readQuestion';
import { indexDebates } from '../warmUp/indexDebates';
import { type ParagraphHit, type ParagraphSearchOptions, SearchIndex } from './searchIndex';

/** Paragraphs that may cite a verse. */
const MOST_TO_READ = 2000;

/** A query in the words that the debates have. */
export async function correctDebateQuery(query: string): Promise<string> {
  await indexDebates();
  return (await correctQuery(query, SearchIndex.countOf)).text;
}

/** The paragraphs of the debates that fit a text best; of a verse, those that cite it. */
export async function findDebateParagraphs(
  query: string,
  options: ParagraphSearchOptions & { maxResults: number },
): Promise<ParagraphHit[]> {
  await indexDebates();
  const reference = asVerseReference(query);
  if (!reference) return SearchIndex.search(query, options);
  // Of "Jn 3:16" the index knows only "jn", and of "John 3:16" only "john".
  return SearchIndex.search(`${query} ${reference}`, { ...options, maxResults: MOST_TO_READ })
    .filter(({ passage }) => cites(passage, reference))
    .slice(0, options.maxResults);
}

function cites(passage: string, reference: string): boolean {
  const [place, wanted] = reference.split(':');
  return findOldPrintRefs(passage, { verseExists }).some((ref) => {
    if (`${ref.book} ${ref.chapter}` !== place || !ref.verse) return false;
    const first = Number(ref.commaVerse ?? ref.verse);
    const isInRange = Number(wanted) >= first && Number(wanted) <= Number(ref.rangeEnd ?? first);
    return ref.verse === wanted || isInRange;
  });
}
