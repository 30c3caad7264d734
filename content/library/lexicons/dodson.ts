/*
 * Makes one article of each entry in Dodson's XML: a first paragraph with headword, forms, number
 * and brief definition, and a second with the full one.
 */
import { oneLine } from '@core/text/oneLine';
import { getElementsByTagName, textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import { type Article, paragraphOf } from './articles';

export function readDodson(xml: string): Article[] {
  const entries = getElementsByTagName('entry', parseDocument(xml, { xmlMode: true }));
  return entries.map((entry) => {
    const text = (name: string) => oneLine(textContent(getElementsByTagName(name, entry)));
    const [brief = '', full = ''] = getElementsByTagName('def', entry).map((def) =>
      oneLine(textContent(def)),
    );
    // "λόγος | 3056" gives the lemma and the number.
    const [lemma = '', number = ''] = (entry.attribs.n ?? '').split(' | ');
    // The headword ends before the first comma, which stays with the forms: "λόγος, ου, ὁ" gives
    // "λόγος" and ", ου, ὁ".
    const [, headword = '', forms = ''] = /^([^,]+)(.*)$/.exec(text('orth')) ?? [];
    // Number() drops leading zeros, so "0026" becomes "G26".
    const strongs = `G${Number(number)}`;
    return {
      headword,
      strongs: Number(number) ? [strongs] : [],
      lemmas: [lemma.normalize()],
      paragraphs: [
        paragraphOf([
          { text: headword, strong: true },
          { text: `${forms} (${strongs}): ` },
          { text: brief, em: true },
        ]),
        paragraphOf([{ text: full }]),
      ],
    };
  });
}
