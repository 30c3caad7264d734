/** Book files are read by their tags, without an XML parser: one could not work in slices. */

const NAMED_ENTITIES: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'" };
const ENTITY = /&(?:#x([\da-fA-F]+)|#(\d+)|(amp|lt|gt|quot|apos));/g;
const LAST_CODE_POINT = 0x10ffff;

/** One level deep: "&amp;lt;" becomes "&lt;". */
export function decodeXmlEntities(text: string): string {
  if (!text?.includes('&')) return text;
  return text.replace(ENTITY, (_, hex, decimal, name) => {
    if (name) return NAMED_ENTITIES[name] ?? '';
    const code = hex ? Number.parseInt(hex, 16) : Number(decimal);
    return code <= LAST_CODE_POINT ? String.fromCodePoint(code) : '\uFFFD';
  });
}

const SCAN_DEBRIS = /\(cid:\d+\)|Digitized\s+by\s+Google/gi;

export function cleanBlockText(text?: string | null): string {
  if (!text) return '';
  return decodeXmlEntities(text).replace(SCAN_DEBRIS, '').replace(/\s\s+/g, ' ').trim();
}

export type Attributes = Record<string, string | undefined>;

export function parseXmlAttributes(text: string): Attributes {
  const attributes: Attributes = {};
  const pair = /(\w+)="([^"]*)"/g;
  for (let match = pair.exec(text); match; match = pair.exec(text)) {
    attributes[match[1] ?? ''] = decodeXmlEntities(match[2] ?? '');
  }
  return attributes;
}

/** Null when the text does not begin with a number. */
export function leadingInteger(text?: string | null): number | null {
  const number = Number.parseInt(text ?? '', 10);
  return Number.isNaN(number) ? null : number;
}

export interface XmlElement {
  name: string;
  /** The text of its attributes. */
  attributes: string;
  inner: string;
  start: number;
  innerStart: number;
  end: number;
}

// Each start tag captures the name and the attributes.
export const SECTION_TAG = /<(section)\s([^>]+)>/;
export const CHAPTER_TAG = /<(chapter)\s([^>]+)>/;
export const PARAGRAPH_TAG = /<(p)\b([^>]*)>/;
export const BLOCK_TAG = /<(p|h[1-6]|verse)\b([^>]*)>/;

/** Each element runs to the first end tag of its name; one without an end tag is passed over. */
export function* elementsOf(text: string, startTag: RegExp): Generator<XmlElement> {
  const pattern = new RegExp(startTag, 'g');
  for (let tag = pattern.exec(text); tag; tag = pattern.exec(text)) {
    const name = tag[1] ?? '';
    const innerStart = pattern.lastIndex;
    const innerEnd = text.indexOf(`</${name}>`, innerStart);
    if (innerEnd < 0) continue;
    const inner = text.slice(innerStart, innerEnd);
    const end = innerEnd + name.length + '</>'.length;
    pattern.lastIndex = end;
    yield { name, attributes: tag[2] ?? '', inner, start: tag.index, innerStart, end };
  }
}

/** The trimmed text of the first element whose start tag has no attributes. */
export function elementText(text: string, name: string): string | undefined {
  const start = text.indexOf(`<${name}>`);
  const end = start < 0 ? -1 : text.indexOf(`</${name}>`, start);
  return end < 0 ? undefined : text.slice(start + name.length + '<>'.length, end).trim();
}
