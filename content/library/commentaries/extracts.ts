/** What Spurgeon took from others for his Treasury of David. Each extract is signed at its end. */
import { normalizeAuthorName } from '@core/citations/names';
import { type Block, plainText, type Section } from '../book';

const SPURGEON = 'C. H. Spurgeon';
const EXTRACTS = /^Explanatory Notes/;
const OPENING = /^(?:Ver(?:ses?|\.) |Whole Psalm|Title\b)/;
const FIRST_WORD = '(?:\\p{Lu}[\\p{L}’]*\\p{Ll}(?:-\\p{Lu}\\p{Ll}+)?|\\p{Lu}\\.)';
const WORD = `(?:${FIRST_WORD}|de|von|of)`;
const LEAD = '(?:[Cc]ondensed from |[Ff]rom |[Qq]uoted by )?';
const AFTER_NAME = '(?:,? ?(?:[A-Z]{1,3}\\.|in |from |on |translated |\\(?\\d{4}|[“(]).*)?[.,;]?$';
const SIGNATURE = new RegExp(
  `(?:[.?!:;,”’)\\]—]|^) ?—?${LEAD}(${FIRST_WORD}(?: ?${WORD}){1,4})${AFTER_NAME}`,
  'u',
);
const LONGEST_SIGNATURE = 170;

export function withExtractsSigned(section: Section): Section {
  const blocks: Block[] = section.blocks.map((block) => ({ ...block }));
  let areExtracts = false;
  let extract: Block[] = [];
  for (const block of blocks) {
    if (block.type === 'h2') areExtracts = EXTRACTS.test(block.text);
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
  if (!name?.includes(' ')) return undefined;
  return /^C\. ?H\. ?S\.$/.test(name) ? SPURGEON : normalizeAuthorName(name);
}
