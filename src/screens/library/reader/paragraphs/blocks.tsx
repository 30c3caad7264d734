/** The forms in which a paragraph is drawn. */

import { marks } from '@contract/marks';
import { speechText } from '@core/books/paragraphText';
import { subHeadingId } from '@core/books/readerBook';
import { memo, type ReactNode, useMemo } from 'react';
import { PageMarker } from '@/shared/library/PageMarker';
import { useReader } from '../context';
import { ParagraphPlayButton } from '../speech/ParagraphPlayButton';
import type { DrawnBlock } from './blockHtml';
import styles from './blocks.module.css';
import { citedAsPiece } from './citePosition';
import type { Block } from './layOutSection';
import { BookNotesGutter, NotesGutter } from './NotesGutter';
import { type ParagraphMarks, useSection } from './sectionContext';
import { TagGutter } from './TagGutter';
import { jumpToTableNote } from './tables';

interface BlockProps extends DrawnBlock, ParagraphMarks {
  isHit: boolean;
  isFlashed: boolean;
  showsBookNotes: boolean;
}

/**
 * Memo compares the props one by one by identity, so a caller that builds a new block or notes
 * list for an unchanged paragraph makes it draw again. A change in the section context still
 * reaches the parts that call useSection, whatever memo decides.
 */
export const BlockView = memo(function BlockView(props: BlockProps) {
  switch (props.block.form) {
    case 'h2':
    case 'h3':
    case 'caps':
      return <Heading block={props.block} />;
    case 'titleLine':
      return <TitleLine block={props.block} />;
    case 'table':
    case 'pipeTable':
      return <Table {...props} />;
    default:
      return <Paragraph {...props} />;
  }
});

function Heading({ block }: { block: Block }) {
  const { form, text, paragraph } = block;
  const { sectionIdx } = useSection().open;
  const Tag = form === 'h2' ? 'h2' : 'h3';
  // For the other forms this is false, and spreading false adds no attributes.
  const names = form === 'h2' && { id: subHeadingId(sectionIdx, text), 'data-subhead': text };
  return (
    <div className={styles[form]} data-speaker={paragraph.speakerPosition ?? undefined}>
      <Page block={block} />
      <Tag {...names}>{text}</Tag>
    </div>
  );
}

function TitleLine({ block: { text, paragraph } }: { block: Block }) {
  if (paragraph.titleMark === 'author') {
    // "By Ann Lee" is shown as "Ann Lee"; the pattern asks for a space after the word, so "Byron"
    // stays whole.
    return <p className={styles.author}>{text.replace(/^by\s+/i, '')}</p>;
  }
  if (paragraph.titleMark !== 'title') return <p className={styles.imprint}>{text}</p>;
  // Only a colon followed by a space divides: "Grace: A Study: Part 1" gives the title "Grace" and
  // the subtitle "A Study: Part 1", while "John 3:16" stays in one piece.
  const [title, ...rest] = text.split(/: +/);
  return (
    <>
      <h2 className={styles.title}>{title}</h2>
      {rest.length > 0 && <p className={styles.subtitle}>{rest.join(': ')}</p>}
    </>
  );
}

function Table(props: BlockProps) {
  const isMarkdown = props.block.form === 'pipeTable';
  // Jumping to a table's notes, by mouse or keyboard, is wired only for the 'table' form; a
  // 'pipeTable' gets a bare data attribute instead.
  const handling = isMarkdown
    ? { 'data-md-table': '' }
    : { onClick: jumpToTableNote, onKeyDown: jumpToTableNote };
  return (
    <div
      {...useBlockAttributes(props)}
      {...handling}
      {...{ [marks.sidewaysScroll]: '' }}
      className={styles.table}
    >
      <Html html={props.html} as="div" />
    </div>
  );
}

function Paragraph(props: BlockProps) {
  const { block, html, looseNotes, tags, tagField, notes, editor } = props;
  const { index, form, paragraph, joined } = block;
  const { showsTags, showsNotes } = useSection();
  // Only prose is offered hashtags and notes, but a new version may move them anywhere.
  const isProse = form === 'prose' && !paragraph.ui;
  // A joined paragraph has no block of its own, so its index is recorded here. The commas on both
  // sides let a search for ",7," pass over 17. An indent of 8 is drawn as 5, and an indent of 0
  // leaves the attribute out.
  return (
    <div
      {...useBlockAttributes(props)}
      className={styles[form]}
      data-qm-merged={joined && `,${joined.index},`}
      data-indent={isProse && paragraph.indent ? Math.min(paragraph.indent, 5) : undefined}
      data-subheader={paragraph._isSubHeader ? '' : undefined}
      data-speaker={(isProse && paragraph.speakerPosition) || undefined}
    >
      <Page block={block} />
      {isProse && <ParagraphPlayButton text={speechText(paragraph)} />}
      {block.verses && <VerseMarker verses={block.verses} />}
      <Html html={html} as="span" />
      {(isProse || tags) && showsTags && (
        <TagGutter paraIdx={index} tags={tags} tagField={tagField} />
      )}
      {looseNotes && (
        <BookNotesGutter paraIdx={index} notes={looseNotes} isOpen={props.showsBookNotes} />
      )}
      {(isProse || notes) && showsNotes && (
        <NotesGutter paraIdx={index} notes={notes} editor={editor} />
      )}
    </div>
  );
}

function useBlockAttributes({ block, isHit, isFlashed }: BlockProps) {
  const { open } = useSection();
  // An empty author differs from a missing one: the empty string still gets the citation
  // attributes, undefined gets none.
  const { author } = block.paragraph;
  // The id uses the paragraph's place in its section, not its place among the blocks drawn, so
  // paragraphs that are left out leave gaps and the other ids hold. Paragraph 14 of section 2 is
  // "qm-para-2-14".
  return {
    id: `qm-para-${open.sectionIdx}-${block.index}`,
    ...(author !== undefined && {
      'data-citation-author': author,
      ...citedAsPiece(open, block.paragraph),
    }),
    'data-pn': block.paragraph.pn,
    'data-pages': block.pages,
    'data-qm-hit-current': isHit ? '1' : undefined,
    'data-flash': isFlashed ? '' : undefined,
  };
}

function Html({ html, as: Tag }: { html: string; as: 'div' | 'span' }) {
  // React writes the HTML anew for every new object, which would drop the user's selection.
  const inner = useMemo(() => ({ __html: html }), [html]);
  // biome-ignore lint/security/noDangerouslySetInnerHtml: text is escaped, and tables are sanitised.
  return <Tag className={styles.text} dangerouslySetInnerHTML={inner} />;
}

/**
 * layOutSection sets a page just on a block where the number changes, so for other blocks this
 * returns undefined and nothing is drawn.
 */
function Page({ block: { page } }: { block: Block }): ReactNode {
  return page && <PageNumber page={page} />;
}

/** Only these are drawn anew when the colours or the text size change. */
function PageNumber({ page }: { page: NonNullable<Block['page']> }) {
  const { theme, fontSize } = useReader();
  return (
    <PageMarker pageNum={page.number} printed={page.isPrinted} theme={theme} fontSize={fontSize} />
  );
}

/** In a section called "Romans Chapter 8", it leads to the verse. */
function VerseMarker({ verses }: { verses: string }) {
  const { title } = useSection().open.section;
  // "1 Corinthians Chapter 13" gives the book "1 Corinthians" and chapter 13; with verses "4-7",
  // parseInt stops at the dash and the link is "1 Corinthians 13:4". A title that does not fit
  // leaves book undefined, and the marker is drawn as a plain span.
  const [, book, chapter] = /((?:\b[1-3]\s+)?\w+)\s+Chapter\s+(\d+)/i.exec(title) ?? [];
  const verse = Number.parseInt(verses, 10);
  const link = book && { href: '#', [marks.scriptureRef]: `${book} ${chapter}:${verse}` };
  const Tag = link ? 'a' : 'span';
  return (
    <>
      <Tag className={styles.verseMarker} {...link}>
        Verse {verses}:
      </Tag>{' '}
    </>
  );
}
