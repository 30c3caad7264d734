import type { PageMeta } from '@contract/webViewer';
import { isWebAddress } from '@core/text/addressToUrl';
import type { View } from '../desktop/views/view';
import type { ReadMetadata } from './pageMetadata';

type Fields = Partial<Record<keyof ReadMetadata, unknown>>;

const TEXTS = ['title', 'site', 'publisher', 'published', 'description', 'doi'] as const;
const LONGEST_TEXT = 400;

/**
 * What the page says of itself; its address and title when it can't be asked, and null when it did
 * not load: a browser's or a site's error is nobody's source. Nor is the login to which another site, or
 * the network of a hotel, has led from the address that was `asked` for.
 */
export async function readMetadata(
  view: View,
  script: string,
  asked?: string,
): Promise<PageMeta | null> {
  const { url, title } = await view.state();
  if (!view.hasPage(url)) return null;
  const read = await view.runApart(`${script}\npageMetadata()`).catch(() => null);
  const fields = read as Fields | null;
  if (fields?.isLogin && asked && siteOf(asked) !== siteOf(url)) return null;
  return fields ? checkMetadata(fields, url) : { url, title };
}

/** An outside page chose every word of this: links must be web addresses, and the rest plain text. */
export function checkMetadata(fields: Fields, pageUrl: string): PageMeta {
  const text = (value: unknown) => (typeof value === 'string' ? value.slice(0, LONGEST_TEXT) : '');
  const authors = Array.isArray(fields.authors) ? fields.authors : [];
  return {
    ...Object.fromEntries(TEXTS.map((field) => [field, text(fields[field])])),
    authors: authors.map(text).filter(Boolean).slice(0, 12),
    image: webAddress(fields.image),
    url: webAddress(fields.url) || pageUrl,
    pageUrl,
  };
}

function siteOf(url: string): string {
  return new URL(url).hostname.replace(/^www\./, '');
}

function webAddress(value: unknown): string {
  const isAddress = typeof value === 'string' && value.length <= 2000 && URL.canParse(value);
  return isAddress && isWebAddress(value) ? value : '';
}
