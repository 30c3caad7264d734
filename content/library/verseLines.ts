/** Which paragraphs are verse, also where each of its lines is a paragraph of its own. */
import { isLine, isVerse, NUMBERED } from './paragraphKinds';

const BEGINS_LINE = /^[^\p{L}\p{N}]*\p{Lu}\P{N}*$/u;
const SENTENCE_END = /[.:?!]\P{L}*$/u;
/** "Home" and "Rome", "thee" and "see". */
const RHYME = /[aeiouy]+[^aeiouy\P{L}]*e?(?=\P{L}*$)/iu;

export function findVerse(texts: string[]): boolean[] {
  const areVerse = texts.map(isVerse);
  let start = 0;
  for (let at = 0; at <= texts.length; at += 1) {
    if (couldBeLine(texts[at] ?? '')) continue;
    if (readAsVerse(texts.slice(start, at))) areVerse.fill(true, start, at);
    start = at + 1;
  }
  return areVerse;
}

function couldBeLine(text: string): boolean {
  const hasWords = text.split(' ').length > 2;
  return hasWords && isLine(text) && BEGINS_LINE.test(text) && !NUMBERED.test(text);
}

/** Short paragraphs of prose end their sentences. */
function readAsVerse(lines: string[]): boolean {
  const runOn = lines.slice(0, -1).filter((line) => !SENTENCE_END.test(line));
  const ends = lines.map((line) => RHYME.exec(line)?.[0].toLowerCase());
  const areRhymed = ends.some((end, at) => end && ends.slice(at + 1, at + 3).includes(end));
  return runOn.length > 0 && (areRhymed || runOn.length * 2 >= lines.length - 1);
}
