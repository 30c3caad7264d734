import type { Block, Section } from '../book';

/** The names of those parts of the volumes that are called by their author. */
const AUTHORS = new Map(
  [
    ...['Clement of Rome', 'Mathetes', 'Polycarp', 'Ignatius', 'Barnabas', 'Papias'],
    ...['Justin Martyr', 'Irenæus', 'Tertullian', 'Lactantius', 'Asterius Urbanus', 'Victorinus'],
  ].map((name) => [name, name]),
)
  .set('Venantius', 'Venantius Fortunatus')
  .set('Dionysius', 'Dionysius of Rome');

/** By the editors, or by others about the author. */
const NOT_HIS =
  /^(?:Introduct|Preface|Appendix|Notes?$|Reply|The (?:Passion|Martyrdom|Encyclical|Epistle of Maria|Phoenix)|Confession of)|Elucidation|General Note|: Notes?$/;
const SIGNED = /^Introductory Notice by Professor ([^,]+),/;

export function withAuthors(sections: Section[]): Section[] {
  let ofPart: string | undefined;
  let isHis = false;
  return sections.map((section) => {
    if (section.level === 1) ofPart = AUTHORS.get(section.title);
    // A long work goes on in sections of a lower level.
    if (section.level !== 3) isHis = section.level !== 1 && !NOT_HIS.test(section.title);
    const isOwn = isHis && !NOT_HIS.test(section.title);
    const author = SIGNED.exec(section.title)?.[1] ?? (isOwn ? ofPart : undefined);
    return {
      ...section,
      author,
      blocks: author ? withEditorsApart(section, author) : section.blocks,
    };
  });
}

/**
 * The American editor ends many works with notes of his own. In a dialogue, what the speakers say
 * stands in quotation marks, and is the author's too.
 */
function withEditorsApart({ title, blocks }: Section, author: string): Block[] {
  const isDialogue = /^Dialogue/.test(title);
  let isEditors = false;
  return blocks.map((block) => {
    if (block.type === 'h2') isEditors = /^Elucidation/.test(block.text);
    if (isEditors) return { ...block, author: '' };
    return isDialogue ? { ...block, author } : block;
  });
}
