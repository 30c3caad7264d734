/*
 * Asks the search service for up to ten passages on a topic and turns each into an illustration
 * for the library. A reply with a list gives illustrations, even if there are none; everything
 * else gives null.
 */
import { askSearchService } from '@/shared/search/backend/searchService';
import type { Illustration } from '@/store/illustrations';

/** What the search service says of a passage. Older services have other names for it. */
interface FoundPassage {
  title?: string;
  content?: string;
  text?: string;
  source?: string;
  book?: string;
  book_title?: string;
  author?: string;
  section_title?: string;
  book_id?: string;
  section_idx?: number;
  pn?: number;
}

/** Null when the search failed: what was found before stays. */
export async function searchLibraryIllustrations(topic: string): Promise<Illustration[] | null> {
  try {
    const query = `illustration example story about ${topic}`;
    const reply = await askSearchService('POST /quick-search', { query, limit: 10 });
    // An error reply is read as an empty object, so it ends in null just like a reply without a
    // list.
    const { results } = reply.ok ? await reply.json() : {};
    return Array.isArray(results) ? results.map(toIllustration) : null;
  } catch (error) {
    console.error('Library search failed:', error);
    return null;
  }
}

function toIllustration(found: FoundPassage, index: number): Illustration {
  const { title, section_title, book_title, content, text, source, book, author } = found;
  const { book_id, section_idx, pn } = found;
  // Leaves out what is missing: 'Ames' and 'Sermons' give 'Ames, Sermons', the author alone gives
  // 'Ames'.
  const attribution = [author, book_title].filter(Boolean).join(', ');
  // The id is the position in the reply, so it is unique within one search only.
  return {
    id: `lib-${index}`,
    category: 'quote',
    title: title || section_title || book_title || 'Library Result',
    content: content || text || '',
    source: source || book || attribution,
    tags: [],
    favorite: false,
    library: true,
    place: book_id
      ? { openBookId: book_id, sectionIdx: section_idx, pn, snippet: text }
      : undefined,
  };
}
