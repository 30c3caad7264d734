/** In a book of sources, a heading names the writer of the text below it: "(a) Celsus, The True Word". */
import { type Block, plainText, type Section } from '../book';

const WRITER = /^(?:\([a-z]\) |\d\. )?(\p{Lu}[^,.(]*?)(?:[,.]| \()/u;
const NO_WRITER =
  /^(?:[IVX]+$|(?:A|De|The) |Acta|Codex|Concil|Didache|Edict|Ep\b|Epist|Epitaph|Formula|Fragment|Lib|Surah|Synod)|\b(?:Canons?|Constitutions|Council|Creed|Martyrdom|Prayer)\b/;
/** The only text of its section has no heading: "Eusebius, Hist. Ec., II, 25. (MSG, 20:207.)" */
const CITATION = /^.{10,60}\(MS[GL], /;
/** A later historian hands it down, partly in his own words, unless it is a letter. */
const HANDED_DOWN = /^(?!.*\bEp\. ad ).*[,;”] in \p{Lu}\p{L}+(?:, |'s )/u;
/** Church histories hand down letters and decrees, which address somebody. */
const CHURCH_HISTORY = /^(?!.*\bEp\. ad ).*, Hist\. Ec/;
const DOCUMENT = /^In the name of our |^[^“"]*\b(?:you|your)\b/;
/** Over several texts, and the editor's words on them: "(A) The Logos Doctrine" */
const GROUP = /^\(?[A-D]\)?\.? /;

/** "Ep. 97 (Trajan to Pliny)." */
const LETTER = /^(?:Ep\. \d+ \()?(?!Preface)(\p{Lu}\p{L}+)(?: \p{Lu}\p{L}+)* to (?:the )?\p{Lu}/u;

export function withSourcesNamed(section: Section): Section {
  const texts = section.blocks.map((it) => (it.type === 'table' ? '' : plainText(it.text)));
  let writer: string | undefined;
  let isHistory = false;
  const blocks = section.blocks.map((block, at): Block => {
    const text = texts[at] ?? '';
    if (block.type.startsWith('h') || (block.author === undefined && CITATION.test(text))) {
      const name = WRITER.exec(text)?.[1] ?? '';
      writer = NO_WRITER.test(name) || HANDED_DOWN.test(text) ? '' : name.replace('Cæe', 'Cæ');
      if (GROUP.test(text)) writer = undefined;
      isHistory = CHURCH_HISTORY.test(text);
    } else if (isHistory && block.author === '' && DOCUMENT.test(text)) writer = '';
    const sender = LETTER.exec(text)?.[1] ?? '';
    const isOthers = /^["“]/.test(text) || writer?.includes(sender) === false;
    return block.author === '' ? { ...block, author: isOthers ? '' : writer } : block;
  });
  return { ...section, blocks };
}
