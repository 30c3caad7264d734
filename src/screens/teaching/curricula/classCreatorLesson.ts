/*
 * Converts a loosely shaped lesson into the StandardLesson of the studio, mostly as plain text.
 * Raw values pass through two helpers, one for lists and one for texts, so missing or mistyped
 * fields become empty and are mostly filtered out. convertLesson assembles the result, with
 * outlineText laying out the body and lessonBooks gathering the sources. Book ids are resolved
 * against libraryCatalog as it stands at the time of the call, so the caller loads the catalog
 * first.
 */
import type { BookId } from '@core/books/types';
import { bookIdForSlug, libraryCatalog } from '@/shared/library/catalog';
import type { Audience, LessonBook, StandardLesson } from '../lessons/lesson';

/** A lesson of the builder that came before the studio. Any field may be missing. */
export interface ClassCreatorLesson {
  id: string | number;
  title?: string;
  topic?: string;
  ageGroup?: string;
  /** In minutes. */
  length?: string | number;
  lesson?: LessonPlan;
}

export interface LessonPlan {
  memoryVerse?: Verse;
  sections?: { number?: string | number; title?: string; teachingBlocks?: TeachingBlock[] }[];
  /** The older form of the sections. */
  outline?: { section?: string; points?: string[]; scriptures?: string[] }[];
  discussionQuestions?: string[];
  closingChallenge?: string;
  application?: string;
  additionalResources?: (Source & { relevance?: string })[];
}

interface Verse {
  reference?: string;
  text?: string;
}

interface TeachingBlock {
  type?: string;
  content?: string;
  scripture?: Verse;
  source?: Source;
  references?: string[];
}

interface Source {
  bookId?: BookId;
  title?: string;
  author?: string;
}

/** Lists and texts of a record that nobody has checked. */
function list<Item>(value: Item[] | undefined): Item[] {
  // Anything but an array becomes an empty list, and null or undefined entries are dropped, so
  // callers can destructure the items.
  return Array.isArray(value) ? value.filter((item) => item != null) : [];
}

function clean(value: unknown): string {
  // Numbers become text, so a section number 0 gives "0" and survives the filters for empty
  // strings.
  return typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';
}

export function convertLesson(source: ClassCreatorLesson): StandardLesson {
  const plan = source.lesson ?? {};
  const blocks = blocksOf(plan);
  const { memoryVerse } = plan;
  // The memory verse leads. The Set further down drops repeats and keeps the first place, so a
  // verse that is also used in a block is listed once.
  const references = [memoryVerse, ...blocks.map(({ scripture }) => scripture)]
    .map((verse) => clean(verse?.reference))
    .filter(Boolean);
  const [topic, length] = [clean(source.topic), clean(source.length)];
  const verseText = clean(memoryVerse?.text);
  // Empty topics and lengths leave an empty string here, which is filtered out before the lines
  // are joined.
  const objectives = [
    topic && `Topic: ${topic}`,
    memoryVerse && `Memory verse: ${clean(memoryVerse.reference)} "${verseText}"`,
    length && `Class length: ${length} minutes`,
  ];
  // Questions inside the sections come before the separate list. Empty ones go before numbering,
  // so the numbers have no gaps.
  const questions = [
    ...blocks.filter(({ type }) => type === 'discussion').map(({ content }) => clean(content)),
    ...list(plan.discussionQuestions).map(clean),
  ].filter(Boolean);
  return {
    title: clean(source.title) || topic || 'Bible class',
    scripture: [...new Set(references)].join('; '),
    audience: audienceOf(clean(source.ageGroup).toLowerCase()),
    objectives: objectives.filter(Boolean).join('\n'),
    outline: outlineText(plan),
    questions: questions.map((question, at) => `${at + 1}. ${question}`).join('\n'),
    application: [clean(plan.closingChallenge), clean(plan.application)]
      .filter(Boolean)
      .join('\n\n'),
    books: lessonBooks(plan),
  };
}

function blocksOf({ sections }: LessonPlan): TeachingBlock[] {
  // Blocks of all sections in one list, in reading order.
  return list(sections).flatMap(({ teachingBlocks }) => list(teachingBlocks));
}

/**
 * Expects lower case. Teens are tested first, so "children and teens" gives teens; a group that
 * matches neither pattern, or none at all, gives adults.
 */
function audienceOf(ageGroup: string): Audience {
  if (/teen|youth/.test(ageGroup)) return 'teens';
  return /child|kid/.test(ageGroup) ? 'children' : 'adults';
}

function outlineText({ sections, outline, additionalResources }: LessonPlan): string {
  // Why a book is worth reading is no quotation from it.
  const further = list(additionalResources).flatMap(({ title, relevance }) =>
    clean(title) && clean(relevance) ? `  - ${clean(title)}: ${clean(relevance)}` : [],
  );
  // An array of sections takes precedence over the older outline, even when it is empty. Each
  // section ends with an empty line, which sets it apart from the next one or from the further
  // reading.
  const lines = Array.isArray(sections)
    ? list(sections).flatMap(({ number, title, teachingBlocks }) => [
        [clean(number), clean(title)].filter(Boolean).join('. '),
        ...list(teachingBlocks).flatMap(blockLines),
        '',
      ])
    : list(outline).flatMap(({ section, points, scriptures }) => [
        clean(section),
        ...list(points).map((point) => `  - ${clean(point)}`),
        ...referenceLine(scriptures),
        '',
      ]);
  if (further.length > 0) lines.push('Further reading', ...further);
  // Trimming removes the empty line left by the last section.
  return lines.join('\n').trim();
}

function blockLines({ type, content, scripture, source, references }: TeachingBlock): string[] {
  const text = clean(content);
  // Each kind of block has its own layout, and a block of another kind adds no line.
  switch (type) {
    case 'point': {
      const verse = scripture && `${clean(scripture.reference)}: ${clean(scripture.text)}`;
      return [`  - ${text}`, ...(verse ? [`      ${verse}`] : [])];
    }
    case 'quote': {
      // With author and title the line ends in "(author, title)"; with one of them, just that;
      // with neither, the brackets are left out.
      const names = [clean(source?.author), clean(source?.title)].filter(Boolean).join(', ');
      return [`  Quote: "${text}"${names && ` (${names})`}`];
    }
    case 'discussion':
      return [`  Discuss: ${text}`];
    case 'scriptures':
      return referenceLine(references);
    default:
      return [];
  }
}

function referenceLine(references: string[] | undefined): string[] {
  const joined = list(references).map(clean).filter(Boolean).join(', ');
  // An empty list gives no line at all, not an empty one.
  return joined ? [`      ${joined}`] : [];
}

/**
 * Quoted books come first, then the additional resources with an empty quote. carryOver also calls
 * this to fill in books for items that were edited.
 */
export function lessonBooks(plan: LessonPlan): LessonBook[] {
  const quoted = blocksOf(plan)
    .filter(({ type }) => type === 'quote')
    .map(({ source, content }) => ({ source, quote: content }));
  const further = list(plan.additionalResources).map((source) => ({ source, quote: '' }));
  const books = new Map<string, LessonBook>();
  for (const { source, quote } of [...quoted, ...further]) {
    const title = clean(source?.title);
    // A source without a title cannot be listed.
    if (!title) continue;
    const book = {
      bookId: catalogId(clean(source?.bookId), title),
      title,
      author: clean(source?.author),
      quote: clean(quote),
    };
    // The quote is part of the key: two different quotes from one book give two entries, the same
    // quote twice gives one. The author is not compared.
    const key = JSON.stringify([book.bookId, book.title, book.quote]);
    if (!books.has(key)) books.set(key, book);
  }
  return [...books.values()];
}

function catalogId(bookId: string, title: string): string {
  // An id the catalog knows is kept. Otherwise it is tried as a slug, then the title is looked up,
  // and failing that the given id stays, even if empty.
  if (libraryCatalog.some(({ id }) => String(id) === bookId)) return bookId;
  const plain = plainTitle(title);
  const byTitle = () => libraryCatalog.find((book) => plainTitle(book.title) === plain)?.id;
  return bookIdForSlug(bookId) ?? byTitle()?.toString() ?? bookId;
}

/**
 * Makes titles comparable despite case and punctuation: "Faith & Works, Vol. 2" becomes "faith
 * works vol 2".
 */
function plainTitle(title: string): string {
  return title
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, ' ')
    .trim();
}
