import { type Block, plainText, type Section } from '../book';

/** The names of those parts of the volumes that are called by their author. */
const AUTHORS = new Map(
  [
    ...['Clement of Rome', 'Mathetes', 'Polycarp', 'Ignatius', 'Barnabas', 'Papias'],
    ...['Justin Martyr', 'Irenæus', 'Tertullian', 'Lactantius', 'Victorinus'],
  ].map((name) => [name, name]),
)
  .set('Venantius', 'Venantius Fortunatus')
  .set('Dionysius', 'Dionysius of Rome');

/**
 * By the editors, by others about the author, or gathered from their books; and what the editors hold
 * to be by another.
 */
const NOT_HIS =
  /\bFragments\b|^A Poem|Ignatius to (?:the (?:Tarsians|Antiochians|Philippians|Virgin)|Hero|Mary|St\. John)|^(?:Introduct|Preface|Appendix|Notes?$|Reply|The (?:Passion|Martyrdom|Encyclical|Epistle of Maria|Phoenix)|Confession of)|Elucidation|General Note|: Notes?$/;
const SIGNED = /^Introductory Notice by Professor ([^,]+),/;

export function withAuthors(sections: Section[]): Section[] {
  let ofPart: string | undefined;
  let isHis = false;
  return sections.map((section) => {
    if (section.level === 1) ofPart = AUTHORS.get(section.title);
    // A long work goes on in sections of a lower level.
    if (section.level !== 3) isHis = section.level !== 1 && !NOT_HIS.test(section.title);
    const isOwn = isHis && !NOT_HIS.test(section.title);
    const signer = SIGNED.exec(section.title)?.[1];
    if (signer)
      return { ...section, author: signer, blocks: withEarlierNoticeApart(section.blocks) };
    const author = isOwn ? ofPart : undefined;
    return {
      ...section,
      author,
      blocks: author
        ? withEditorsApart({ ...section, blocks: withLongerVersionApart(section) }, author)
        : section.blocks,
    };
  });
}

/** A professor quotes the notice of the earlier edition below his own. */
function withEarlierNoticeApart(blocks: Block[]): Block[] {
  const start = blocks.findIndex(
    (block) =>
      block.type === 'p' && plainText(block.text).startsWith('The following is the Edinburgh'),
  );
  return blocks.map((block, at) => (start >= 0 && at >= start ? { ...block, author: '' } : block));
}

/** The editors' own headings among the chapters of a work. */
const BY_EDITORS = /^(?:Elucidation|Postscript)|^(?!Chapter\b).*\bNotes?\b/;

/** What they say amid his words, and how a manuscript ends. */
const NOTE_BY_EDITORS =
  /^(?:N\.B\.—|For remarks on the dubious passages|Here end the three Epistles)/;

/** The first Apology ends with what three emperors wrote of the Christians. */
const LETTER = /^(?:The )?(?:Epistle|Letter|Edict|Rescript|Decree) (?:of|from) /;

/** The shorter version of each chapter is by Ignatius, the longer one below it by somebody after him. */
const IN_TWO_VERSIONS = /Shorter and Longer Versions$/;

function withLongerVersionApart({ title, blocks }: Section): Block[] {
  if (!IN_TWO_VERSIONS.test(title)) return blocks;
  let number: string | undefined;
  let versions = 0;
  return blocks.map((block) => {
    if (block.type === 'p') return ++versions > 1 ? { ...block, author: '' } : block;
    const last = number;
    number = block.type === 'table' ? last : /^Chapter [IVX]+/.exec(block.text)?.[0];
    // Where the two differ much, the longer one has its own heading.
    versions = number && number === last ? 1 : 0;
    return block;
  });
}

/**
 * “Why do you light it?” “To see.” Where nothing beside two speeches tells who speaks, the first one
 * may be what the author was asked.
 */
function isAsked(block: Block, next?: Block): boolean {
  const [asked, answer] = [block, next].map((it) => (it?.type === 'p' ? plainText(it.text) : ''));
  return /^“[^“”]+”$/.test(asked ?? '') && /^“[^“”]+”?$/.test(answer ?? '');
}

/**
 * The editors put their argument before the first chapter of a work, where a letter has its greeting,
 * and end many works with notes of their own. In a dialogue, what the speakers say stands in quotation
 * marks, and is the author's too.
 */
function withEditorsApart({ title, blocks }: Section, author: string): Block[] {
  const isDialogue = /^Dialogue/.test(title);
  const firstHeading = blocks.find((block) => block.type === 'h2' || block.type === 'h3');
  let isEditors = firstHeading ? !/\bEpistle\b/.test(title) : isBracketed(blocks[0]);
  let isOthers = false;
  return blocks.map((block, at) => {
    if (block.type === 'p' && NOTE_BY_EDITORS.test(plainText(block.text)))
      return { ...block, author: '' };
    if (block.type === 'h2' || block.type === 'h3')
      isOthers = LETTER.test(block.text) && !block.text.includes(author);
    const isNew = block.type === 'h2' || (block.type === 'h3' && block === firstHeading);
    if (isNew) isEditors = BY_EDITORS.test(block.text);
    if (isEditors || isOthers || (isDialogue && isAsked(block, blocks[at + 1])))
      return { ...block, author: '' };
    return isDialogue ? { ...block, author } : block;
  });
}

const isBracketed = (block?: Block) => block?.type === 'p' && plainText(block.text).startsWith('[');
