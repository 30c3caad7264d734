/** A hymn's name stands at its head, and its poet's below its last stanza. */
import { normalizeAuthorName } from '@core/citations/names';
import { type Block, plainText, runsOf, type Section } from '../book';

/** "81 Dundee. C.M." has the tune, and the subject in a line of its own. */
const NUMBER = /^(\d+)\.?\s*/;
const OTHER_NUMBER = /^\(\d+\)\s*/;
const AFTER_POET =
  /(?:[,.—]? ?\(?(?:d\. ?|D\. )?\d{3}.*|[,.—]? ?\(\?\).*|[,—] ?(?:alt|varied|ab|a)\b.*|\. Tr\b.*|\.? (?:Arr|Alt)\.?|,? D\. ?D\.|, (?:jr|sen)\.?|,)$/i;
const LANGUAGE = /^(?:Ger|Lat)\.,? /;
/**
 * Words of a source that would pass for a poet: "Roman Breviary" fits NAME, and is turned away by
 * this.
 */
const NO_POET =
  /\b(?:Anon|Unknown|Breviary|Hymns?|Psalm(?:ist|s)|Songs|Lyra|Register|Coll|Sel|Mag|Book|Latin|German|by|tr)\b/i;
/** The chorus, and who translated or altered the hymn. */
const BELOW_POET = /^(?:CHO\.|Tr\b|Altered by)|, tr\.,? \d{4}\.?$/i;
const NAME = /^(?:\p{Lu}[\p{L}.’-]* ?|&amp; |& |of |the |de ){1,6}$/u;

/**
 * A section whose title does not begin with a number is returned as it is. The name is the first
 * paragraph if all its words are emphasised, or else the rest of the title: "81 Dundee. C.M."
 * becomes "Hymn 81. Dundee. C.M."
 */
export function hymn(section: Section): Section {
  const number = NUMBER.exec(section.title)?.[1];
  if (!number) return section;
  const lines = section.blocks.filter(({ type }) => type === 'p');
  const name = subjectOf(lines[0]) || section.title.replace(NUMBER, '');
  // Without a stanza findIndex gives -1, and slice then leaves only the last paragraph to search.
  const fromFirstStanza = lines.slice(lines.findIndex(isStanza)).filter(isNotBelowPoet);
  return {
    ...section,
    title: `Hymn ${number}. ${name}`,
    author: fromFirstStanza.map(poetIn).findLast(Boolean),
  };
}

const isStanza = (line: Block) => line.type === 'p' && plainText(line.text).trim().includes('\n');

const isNotBelowPoet = (line: Block) =>
  line.type === 'p' && !BELOW_POET.test(plainText(line.text).trim());

function subjectOf(line?: Block): string {
  if (line?.type !== 'p') return '';
  const runs = runsOf(line.text).map((run) => ({
    ...run,
    text: run.text.replace(OTHER_NUMBER, ''),
  }));
  const isSubject = runs.every(({ em, text }) => em || !text.trim());
  return isSubject ? plainText(runs).trim().replace(/\.$/, '') : '';
}

/**
 * "Rev. John Newton, 1779." loses its date, then its "Rev. ", and what is left fits NAME. A long
 * line or one with a break in it is verse or prose.
 */
function poetIn(line?: Block): string | undefined {
  const text = line?.type === 'p' ? plainText(line.text).trim() : '';
  if (text.length > 70 || text.includes('\n')) return undefined;
  const name = text
    .replace(LANGUAGE, '')
    .replace(AFTER_POET, '')
    .replace(/^Rev\. /, '')
    .replace(', of ', ' of ');
  const isName = NAME.test(name) && !NO_POET.test(name);
  // The last full stop goes only after three letters, so that an initial or "Jr." keeps its own.
  return isName ? normalizeAuthorName(name.replace(/(?<=\p{L}{3})\.$/u, '')) : undefined;
}
