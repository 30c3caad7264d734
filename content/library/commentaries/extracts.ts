/** What Spurgeon took from others for his Treasury of David. Each extract is signed at its end. */
import { normalizeAuthorName } from '@core/citations/names';
import { type Block, plainText, type Section } from '../book';

const SPURGEON = 'C. H. Spurgeon';
const EXTRACTS = /^Explanatory Notes/;
/** Others, such as “Title”, stand among the extracts. */
const OWN_PART = /^(?:Overview|Exposition|Division|Hints|Works? upon)\b/;
const OPENING = /^(?:Ver(?:ses?|\.) |Whole Psalm|Title\b)/;
const FIRST_WORD = '(?:\\p{Lu}[\\p{L}’]*\\p{Ll}(?:-\\p{Lu}\\p{Ll}+)?|\\p{Lu}\\.)';
const WORD = `(?:${FIRST_WORD}|de|von|of)`;
const LEAD = '(?:[Cc]ondensed from |[Ff]rom |[Qq]uoted by )?';
const AFTER_NAME = '(?:,? ?(?:[A-Z]{1,3}\\.|in |from |on |translated |\\(?\\d{4}|[“(]).*)?[.,;]?$';
const SIGNATURE = new RegExp(
  `(?:[.?!:;,”’)\\]—]|^) ?—?${LEAD}(${FIRST_WORD}(?: ?${WORD}){1,4})(?!\\p{L})${AFTER_NAME}`,
  'u',
);
/** Capitalised words at the end of a sentence. */
const NO_NAME =
  /^(?:As|For|In|Our|See|Thy|To|Whole)\b|^The (?:Lord|Obedience|Psalmist)\b|\b(?:God|Jesus|Christ|Domino|Song|Psalms?|Scriptures?)\b/;
const LONGEST_SIGNATURE = 170;

export function withExtractsSigned(section: Section): Section {
  const blocks: Block[] = section.blocks.map((block) => ({ ...block }));
  let areExtracts = false;
  let extract: Block[] = [];
  for (const block of blocks) {
    if (block.type === 'h2')
      areExtracts = EXTRACTS.test(block.text) || (areExtracts && !OWN_PART.test(block.text));
    if (!areExtracts) continue;
    const text = block.type === 'table' ? '' : plainText(block.text).trim();
    if (block.type !== 'p' || OPENING.test(text)) extract = [];
    extract.push(block);
    const author = signatureIn(text);
    for (const part of extract) part.author = author ?? '';
    if (author) extract = [];
  }
  return { ...section, blocks };
}

function signatureIn(text: string): string | undefined {
  const name = SIGNATURE.exec(text.slice(-LONGEST_SIGNATURE))?.[1]?.replace(/’s\b.*/, '');
  if (!name?.includes(' ') || NO_NAME.test(name)) return undefined;
  return /^C\. ?H\. ?S\.$/.test(name) ? SPURGEON : normalizeAuthorName(name);
}
