/**
 * `npm run place-words -- <slug> "<first words>" ["<last words>"]`: prints where words stand in a
 * built book, as the marks of the debates and the entries of the Timeline's layers name them.
 */
import { readFileSync } from 'node:fs';
import { openQuotableBook } from './quotedWords';

const [slug = '', first = '', last] = process.argv.slice(2);
const text = (path: string) => readFileSync(`build/content${path}`, 'utf8');
const place = openQuotableBook({ text }, slug)?.find(first, last);
console.log(place ? JSON.stringify(place) : `No paragraph of “${slug}” has these words.`);
