import { OMITTED_VERSE, type VerseData } from '@core/bible/text';
import { type Bible, mapVerses, verseAt } from '../formats/bible';
import { attribute, enclosing, type Run, readRuns } from '../formats/osis';
import { toAscii } from './spelling';

/** Two verses are in the margin only as "identical with" this one of their chapter, Mark 9. */
const REFRAIN = 48;
/** In Psalm 119 a verse ends with the heading of the next stanza. */
const STANZA_LETTER = /[א-ת] [A-Z]+\./;

export function asvVerses(source: Bible<string>): Bible<VerseData> {
  return mapVerses(source, (osis, ref) => {
    const text = asvText(osis);
    if (text) return { num: ref.verse, text };
    const reading = /<rdg[^>]*>(.*?)<\/rdg>/.exec(osis)?.[1];
    const margin = asvText(reading ?? verseAt(source, { ...ref, verse: REFRAIN }) ?? '');
    return { num: ref.verse, text: `${OMITTED_VERSE} some authorities add: ${margin})` };
  });
}

function asvText(osis: string): string {
  const runs = readRuns(osis).filter(isVerseText);
  // What Habakkuk says to the musician stands behind his last verse.
  const start = runs.findIndex((run) => run.text.trim() && !enclosing(run, 'title'));
  const title = wording(runs.slice(0, start));
  const verse = wording(runs.slice(start));
  return title ? `[${title}] ${verse}` : verse;
}

function wording(runs: Run[]): string {
  const marked = runs
    .map((run) => (enclosing(run, 'transChange') ? `{${run.text}}` : run.text || ' '))
    .join('')
    .replace(/\}(\s*)\{/g, '$1')
    .replace(/\}(-\w+)/g, '$1}')
    .replace(/(\w+-)\{/g, '{$1')
    .replace(/\{(.*?)\}/g, (_, words) => markSupplied(words));
  const text = toAscii(marked)
    .replace(STANZA_LETTER, '')
    .replace(/\bSelah(?!\.| [a-z])/, 'Selah.')
    .replace(/[[\]]/g, '')
    .replace(/-[A-Z]/g, (joint) => joint.toLowerCase());
  return tidy(plainDashes(tidy(text)));
}

/** A dash is one hyphen after a word; after another mark it has no form. */
function plainDashes(text: string): string {
  return text.replace(/(?<=[A-Za-z]) ?—/g, '- ').replaceAll('—', ' ');
}

function tidy(text: string): string {
  return text
    .replace(/\s+/g, ' ')
    .replace(/ (?=[,.:;?!)])|(?<=\() /g, '')
    .trim();
}

function isVerseText(run: Run): boolean {
  const title = enclosing(run, 'title');
  return title ? attribute(title, 'type') === 'psalm' : !enclosing(run, 'note');
}

/**
 * A mark holds letters and blanks alone, so it closes before punctuation, and a word with a hyphen
 * or an apostrophe stays outside. The source often lacks the blanks around supplied words.
 */
function markSupplied(words: string): string {
  const plainWords = /(?<![\w’-])[A-Za-z]+(?: [A-Za-z]+)*(?![\w’-])/g;
  return ` ${words.replace(plainWords, "`$&'")} `;
}
