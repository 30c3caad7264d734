import type { PageMeta } from '@contract/webViewer';
import { countWords } from '@core/text/countWords';

interface Item {
  '@type'?: unknown;
  [key: string]: unknown;
}

const BYLINES = [
  '.authors .author',
  '[rel~="author"]',
  '.byline .author',
  '.author-name',
  '[itemprop="author"] [itemprop="name"]',
  '[itemprop="author"]',
  '.byline',
].join();

/** An account that posted the page, and not the name of its writer. */
const ACCOUNT = /^[a-z0-9_.-]+$/;

const LOGIN = /\b(log|sign)[ -]?(in|on)\b|\bwi-?fi\b|\bhotspot\b/i;
/** An article beside which one can log in has more. */
const MOST_WORDS_OF_LOGIN = 150;

export interface ReadMetadata extends PageMeta {
  /** There is little to read before one has logged in. */
  isLogin: boolean;
}

// A page's own forms and pictures can take the place of what `document` holds, by their names.
const findAll = (selector: string): Element[] => [
  ...Document.prototype.querySelectorAll.call(document, selector),
];

/**
 * Reads what a page says of itself for a citation, and changes nothing. It runs inside the outside
 * page, in a script world of its own.
 */
export default function readPageMetadata(): ReadMetadata {
  const article = findArticle();
  const publisher = nameOf(article.publisher);
  const pageUrl = cut(location.href, 2000);
  const [canonical] = findAll('link[rel~="canonical" i]') as HTMLLinkElement[];
  return {
    title: cut(
      first('citation_title') ||
        textOf(article.headline) ||
        textOf(article.name) ||
        first('og:title') ||
        findAll('title')[0]?.textContent,
      400,
    ),
    authors: authors(article)
      .map((author) => cut(author, 120))
      .slice(0, 12),
    site: cut(first('og:site_name') || first('citation_journal_title') || publisher, 160),
    publisher: cut(first('citation_publisher') || first('dc.publisher') || publisher, 160),
    published: published(article),
    description: cut(first('description') || first('og:description'), 400),
    image: cut(first('og:image'), 600),
    doi: cut(first('citation_doi'), 120),
    url: cut(canonical?.href, 2000) || pageUrl,
    pageUrl,
    isLogin: isLogin(),
  };
}

function isLogin(): boolean {
  const [title, body] = ['title', 'body'].map((tag) => textIn(findAll(tag)[0]));
  const asks = findAll('form[method="post" i], input[type="password" i]').length > 0;
  return (asks || LOGIN.test(title ?? '')) && countWords(body ?? '') < MOST_WORDS_OF_LOGIN;
}

function authors(article: Item): string[] {
  let named = metaValues('citation_author');
  if (named.length === 0) named = [article.author].flat().map(nameOf).filter(Boolean);
  if (named.length === 0) {
    const profiles = metaValues('article:author').filter((author) => !/^https?:/.test(author));
    named = [...metaValues('author'), ...profiles];
  }
  const isAccount = (author: string) => ACCOUNT.test(author.trim());
  if (!named.every(isAccount)) return named;
  const seen = [...new Set(findAll(BYLINES).map(byline).filter(Boolean))];
  return seen.slice(0, 4);
}

/** Empty when the element holds no name. */
function byline(element: Element): string {
  const line =
    textIn(element)
      .split('\n')
      .find((it) => it.trim()) ?? '';
  const name = line.trim().replace(/^by\s+/i, '');
  const isName = name.length > 2 && name.length < 60 && /\s/.test(name);
  return isName && !/^(posted|updated|share)/i.test(name) ? name : '';
}

function textIn(element: Element | undefined): string {
  // biome-ignore lint/performance/useDomNodeTextContent: only this has the lines that readers see.
  return element instanceof HTMLElement ? element.innerText : (element?.textContent ?? '');
}

function published(article: Item): string {
  const date =
    first('citation_publication_date') ||
    first('citation_date') ||
    textOf(article.datePublished) ||
    first('article:published_time') ||
    first('date') ||
    first('dc.date') ||
    findAll('time[datetime]')[0]?.getAttribute('datetime') ||
    '';
  const [, year, month, day] = /^(\d{4})(?:[-/](\d{1,2})(?:[-/](\d{1,2}))?)?/.exec(date) ?? [];
  return [year, month?.padStart(2, '0'), day?.padStart(2, '0')].filter(Boolean).join('-');
}

/** The page's structured data about its text. */
function findArticle(): Item {
  const items = findAll('script[type="application/ld+json"]').flatMap(readItems);
  const ofType = (type: RegExp) =>
    items.find((item) => type.test([item?.['@type']].flat().join(' ')));
  return ofType(/Article|BlogPosting|Report|ScholarlyArticle/) ?? ofType(/WebPage/) ?? {};
}

function readItems({ textContent }: Element): Item[] {
  try {
    const data = JSON.parse(textContent ?? '');
    if (Array.isArray(data)) return data;
    return Array.isArray(data?.['@graph']) ? data['@graph'] : [data];
  } catch {
    return [];
  }
}

function metaValues(name: string): string[] {
  return findAll('meta')
    .filter((meta) => meta.getAttribute('name') === name || meta.getAttribute('property') === name)
    .map((meta) => meta.getAttribute('content')?.trim() ?? '')
    .filter(Boolean);
}

const first = (name: string): string => metaValues(name)[0] ?? '';

const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

function nameOf(value: unknown): string {
  return textOf(value) || textOf((value as { name?: unknown } | null)?.name);
}

function cut(text: string | null | undefined, length: number): string {
  return (text ?? '').replace(/\s+/g, ' ').trim().slice(0, length);
}
