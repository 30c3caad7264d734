import createPurifier, { type Config } from 'dompurify';

export type SanitizeSchema = Config;

const purifier = createPurifier(window);

/** Of a style, only what colours and sets text may stay. */
const TEXT_STYLES = /^(color|background-color|font(-.+)?|text-.+|line-height|letter-spacing)$/;

const ANY_DOCUMENT: Config = {
  USE_PROFILES: { html: true },
  ADD_ATTR: ['target'],
  FORBID_TAGS: ['style', 'form'],
};

/**
 * What Markdown makes, with the note editor's colours and its scanned pages. A note can take none
 * of the page's own classes, marks or ids, and a scan is named by a bare file name.
 */
export const NOTE_SANITIZE_SCHEMA: Config = {
  ALLOWED_TAGS: `a b blockquote br code dd del details div dl dt em h1 h2 h3 h4 h5 h6 hr i img input
    ins kbd li mark ol p pre q s section span strike strong sub summary sup table tbody td tfoot th
    thead tr u ul`.split(/\s+/),
  ALLOWED_ATTR: `align alt checked colspan dir disabled height href id lang open rowspan src start
    style title type width`.split(/\s+/),
  ALLOW_DATA_ATTR: false,
  SANITIZE_NAMED_PROPS: true,
  ALLOWED_URI_REGEXP: /^(?:(?:https?|mailto|tel):|qm-scan:\w[\w.-]*$|[^:]*(?:[/?#]|$))/i,
};

/**
 * Notes beside verses hold Markdown too, or what the small rich-text editor writes. They arrive by
 * sync and import, and lead nowhere but to the web.
 */
export const MARGIN_NOTE_SCHEMA: Config = {
  ...NOTE_SANITIZE_SCHEMA,
  ALLOWED_TAGS: [...(NOTE_SANITIZE_SCHEMA.ALLOWED_TAGS as string[]), 'font'],
  ALLOWED_ATTR: [...(NOTE_SANITIZE_SCHEMA.ALLOWED_ATTR as string[]), 'color'],
  ADD_URI_SAFE_ATTR: ['color', ...(NOTE_SANITIZE_SCHEMA.ALLOWED_ATTR as string[])].filter(
    (name) => name !== 'href' && name !== 'src',
  ),
  ALLOWED_URI_REGEXP: /^(?:https?|mailto):/i,
};

/** What the small rich-text editor writes, and the little more that is worth keeping of a paste. */
const RICH_TEXT: Config = {
  ALLOWED_TAGS: 'a b br div em font i li mark ol p s span strike strong sub sup u ul'.split(' '),
  ALLOWED_ATTR: ['color', 'href', 'style'],
  ADD_URI_SAFE_ATTR: ['color'],
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
  ALLOWED_URI_REGEXP: /^(?:https?|mailto):/i,
};
const RICH_TEXT_STYLES = /^(color|background-color|font-(weight|style)|text-decoration(-line)?)$/;

const richTextPurifier = createPurifier(window);

richTextPurifier.addHook('afterSanitizeAttributes', (element) => {
  if (element instanceof HTMLElement && element.hasAttribute('style'))
    keepTextStyles(element, RICH_TEXT_STYLES);
  if (element instanceof HTMLAnchorElement)
    Object.assign(element, { target: '_blank', rel: 'noopener noreferrer' });
});

/** Documents have tables too, pictures whose data they hold, and links to the sources in the library. */
const DOCUMENT: Config = {
  ...RICH_TEXT,
  ALLOWED_TAGS: [...(RICH_TEXT.ALLOWED_TAGS as string[]), ...'img table tbody td th tr'.split(' ')],
  ALLOWED_ATTR:
    `align alt color colspan data-qm-book data-qm-sec data-qm-snip data-qm-verse face height href
    rowspan size src start style type width`.split(/\s+/),
  ADD_URI_SAFE_ATTR:
    `align color colspan data-qm-book data-qm-sec data-qm-snip data-qm-verse face height rowspan size
    start type width`.split(/\s+/),
  ALLOWED_URI_REGEXP: /^(?:(?:https?|mailto):|#)/i,
};

const PICTURE_STYLES = /^(max-)?width$/;

const documentPurifier = createPurifier(window);

documentPurifier.addHook('uponSanitizeAttribute', (_, attribute) => {
  const isLink = /^(?:https?|mailto):/i.test(attribute.attrValue.trim());
  if (attribute.attrName === 'href' && !isLink) attribute.attrValue = '#';
});

documentPurifier.addHook('afterSanitizeAttributes', (element) => {
  const allowed = element instanceof HTMLImageElement ? PICTURE_STYLES : TEXT_STYLES;
  if (element instanceof HTMLElement && element.hasAttribute('style'))
    keepTextStyles(element, allowed);
  // A picture from the web would tell its site who reads the document, and when.
  if (element instanceof HTMLImageElement && !/^data:image\//i.test(element.src)) element.remove();
});

purifier.addHook('uponSanitizeAttribute', (element, attribute) => {
  const isImageSource = element.localName === 'img' && attribute.attrName === 'src';
  if (!isImageSource && /^qm-scan:/i.test(attribute.attrValue)) attribute.keepAttr = false;
});

purifier.addHook('afterSanitizeAttributes', (element, _, schema) => {
  if (element instanceof HTMLElement && element.hasAttribute('style')) keepTextStyles(element);
  if (element instanceof HTMLAnchorElement) element.rel = 'noopener noreferrer';
  if (element instanceof HTMLInputElement && !schema.USE_PROFILES) {
    // The box of a task list is the only control that a note has.
    Object.assign(element, { type: 'checkbox', disabled: true });
  }
});

/** Makes HTML from notes, books and web pages safe to show. */
export function sanitizeHtml(html: string, schema = ANY_DOCUMENT): string {
  return purifier.sanitize(html, schema);
}

/** For the short notes kept as HTML, on verses and on paragraphs. */
export function sanitizeRichText(html: string): string {
  return richTextPurifier.sanitize(html, RICH_TEXT);
}

/** Most of what is typed has nothing else in it, and hundreds of blocks are opened at once. */
const HARMLESS =
  /<\/?(?:b|br|div|em|i|li|ol|p|s|span|strong|sub|sup|u|ul)>|&(?:amp|gt|lt|nbsp|quot);/g;

/**
 * For what is written in Start Writing and on study sheets. It is applied on every way in, and
 * before it is shown.
 */
export function sanitizeDocumentHtml(html: string): string {
  const isHarmless = !/[<&]/.test(html.replace(HARMLESS, ''));
  return isHarmless ? html : sanitizeAroundPictures(html);
}

/** Megabytes of letters, of which none means anything in HTML. */
const PICTURE_DATA = /data:image\/[\w.+-]+;base64,[\w+/=]{1000,}/gi;
const PICTURE_NAME = `data:image/${crypto.randomUUID()},`;
const NAMED_PICTURE = new RegExp(`${PICTURE_NAME}(\\d+)`, 'g');

function sanitizeAroundPictures(html: string): string {
  const pictures: string[] = [];
  const short = html.replace(PICTURE_DATA, (data) => PICTURE_NAME + (pictures.push(data) - 1));
  const safe = documentPurifier.sanitize(short, DOCUMENT);
  return safe === short ? html : safe.replace(NAMED_PICTURE, (_, at) => pictures[at] ?? '');
}

function keepTextStyles(element: HTMLElement, allowed = TEXT_STYLES): void {
  const { style } = element;
  for (const name of Array.from(style)) {
    const isSafe = allowed.test(name) && !/url\(/i.test(style.getPropertyValue(name));
    if (!isSafe) style.removeProperty(name);
  }
  // What this engine could not read is not in the list, but would stay in the attribute.
  if (style.length > 0) element.setAttribute('style', style.cssText);
  else element.removeAttribute('style');
}
