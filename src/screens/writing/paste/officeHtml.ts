/** What word processors put into the HTML of a paste, as other programs would write it. */

import { parseRomanNumeral } from '@core/bible/references/romanNumerals';

/** Comments on the text and deletions that are only tracked are no part of what it says. */
const NOT_TEXT = `script, style, title, template, noscript, object, del[datetime], del[cite], .msoDel,
  .MsoCommentReference, .msocomanchor, [style*="mso-element:comment"], [style*="mso-hide:all"],
  [style*="display:none"], [style*="display: none"]`;

const MARKER = '[style*="mso-list:Ignore"], [style*="mso-list: Ignore"]';

export function readOfficeHtml(html: string): HTMLElement {
  // A document that is only parsed neither runs nor loads anything.
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  for (const element of body.querySelectorAll(NOT_TEXT)) element.remove();
  makeLists(body);
  return body;
}

/** Items come as paragraphs, each with its level in a style and its mark as text. */
function makeLists(body: HTMLElement): void {
  const made = new Map<Element | null, string>();
  for (const item of body.querySelectorAll<HTMLElement>('p[style*="mso-list"]')) {
    const [, id = '', level] =
      /mso-list:\s*(\w+) level(\d+)/.exec(item.getAttribute('style') ?? '') ?? [];
    const marker = item.querySelector(MARKER);
    if (!level || !marker) continue;
    const mark = marker.textContent.trim();
    marker.remove();
    const before = item.previousElementSibling;
    let list = before && made.get(before) === id ? before : newList(mark);
    made.set(list, id);
    if (list !== before) item.before(list);
    for (let depth = 1; depth < Number(level); depth += 1) {
      const parent = list.lastElementChild ?? list.appendChild(document.createElement('li'));
      const inner = parent.lastElementChild;
      list = inner?.matches('ul, ol') ? inner : parent.appendChild(newList(mark));
    }
    const entry = document.createElement('li');
    entry.append(...item.childNodes);
    list.append(entry);
    item.remove();
  }
}

function newList(mark: string): Element {
  // A letter alone is a bullet, in a font of signs.
  const [, count] = /^\(?(\d+|[a-z]+(?=[.):]))[.):]*$/i.exec(mark) ?? [];
  const list = document.createElement(count ? 'ol' : 'ul');
  if (!count) return list;
  const isNumber = /\d/.test(count);
  const type = isNumber ? '1' : /^[ivx]/i.test(count) ? 'i' : 'a';
  if (!isNumber) list.setAttribute('type', count < 'a' ? type.toUpperCase() : type);
  const start = { 1: Number, i: parseRomanNumeral, a: letterNumber }[type](count);
  if (start && start > 1) list.setAttribute('start', String(start));
  return list;
}

/** 3 for "c" */
const letterNumber = (letter: string) => letter.toLowerCase().charCodeAt(0) - 96;

/** In its HTML a word processor only names the files of its pictures; the same text as RTF has them. */
export function picturesInRtf(rtf: string): string[] {
  // Beside each there is one for old programs, in a format that no browser reads.
  return [...rtf.matchAll(/\\(png|jpeg)blip\b([^{}]*(?:\{[^{}]*\}[^{}]*)*)\}/g)].map(
    ([, type, group = '']) => {
      const [digits = ''] =
        /[\da-f\s]+$/i.exec(group.replace(/\{[^{}]*\}|\\[a-z]+-?\d* ?/gi, '')) ?? [];
      const bytes = digits.match(/[\da-f]{2}/gi) ?? [];
      const data = bytes.map((byte) => String.fromCharCode(Number.parseInt(byte, 16))).join('');
      return `data:image/${type};base64,${btoa(data)}`;
    },
  );
}
