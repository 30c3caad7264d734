/** In a book of sources, a heading names the writer of the text below it: "(a) Celsus, The True Word". */
import { type Block, plainText, type Section } from '../book';

const WRITER = /^(?:\([a-z]\) |\d\. )?(\p{Lu}[^,.(]*?)(?:[,.]| \()/u;
const NO_WRITER =
  /^(?:[IVX]+$|(?:A|De|The) |Acta|Codex|Concil|Didache|Edict|Ep\b|Epist|Epitaph|Formula|Fragment|Lib|Surah|Synod)|\b(?:Canons?|Constitutions|Council|Creed|Martyrdom|Prayer)\b/;
/** The only text of its section has no heading: "Eusebius, Hist. Ec., II, 25. (MSG, 20:207.)" */
const CITATION = /^.{10,60}\(MS[GL], /;
/** A later historian hands it down, partly in his own words. */
const HANDED_DOWN = /[,;”] in \p{Lu}\p{L}+(?:, |'s )/u;
/** Over several texts, and the editor's words on them: "(A) The Logos Doctrine" */
const GROUP = /^\(?[A-D]\)?\.? /;

export function withSourcesNamed(section: Section): Section {
  let writer: string | undefined;
  const blocks = section.blocks.map((block): Block => {
    const text = block.type === 'table' ? '' : plainText(block.text);
    if (block.type.startsWith('h') || (block.author === undefined && CITATION.test(text))) {
      const name = WRITER.exec(text)?.[1] ?? '';
      writer = NO_WRITER.test(name) || HANDED_DOWN.test(text) ? '' : name.replace('Cæe', 'Cæ');
      if (GROUP.test(text)) writer = undefined;
    }
    const isQuoted = /^["“]/.test(text);
    return block.author === '' ? { ...block, author: isQuoted ? '' : writer } : block;
  });
  return { ...section, blocks };
}
