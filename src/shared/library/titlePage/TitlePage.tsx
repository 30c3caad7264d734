// biome-ignore-all lint/suspicious/noArrayIndexKey: a page's blocks and lines never move, and may repeat.
import { COLORS } from '@contract/colors';
import CloseIcon from '@mui/icons-material/Close';
import { Dialog, IconButton } from '@mui/material';
import { type CSSProperties, Fragment, useRef, useState } from 'react';
import { useTextAlign } from '@/kit/useTextAlign';
import { contentUrl } from '@/store/content';
import { ContentImage } from '../ContentImage';
import styles from './TitlePage.module.css';
import type { TitlePageData } from './titlePageData';
import {
  longestWord,
  splitTitleLine,
  type TitleBlock,
  tieShortWords,
  withAuthorLine,
} from './typesetting';

/**
 * Used twice: as the style of the page and as the font that `Epigraph` hands to `useTextAlign`.
 * The two must stay the same, or the alignment would be worked out for another font than the one
 * shown.
 */
const fontFamily = '"Source Serif 4", "Source Serif Pro", Georgia, "Times New Roman", serif';

interface Props {
  data: TitlePageData | null;
  title: string;
  author?: string;
  color?: string;
  muted?: string;
}

/**
 * Draws nothing while the data is null or has no blocks, so a caller can render it before
 * `useTitlePage` has settled. From top to bottom come the mastheads, the blocks, the notes and the
 * button for the scan, each only if the data has it.
 */
export function TitlePage(props: Props) {
  const { data, title, author, color = COLORS.textPrimary, muted = COLORS.textSecondary } = props;
  if (!data?.blocks.length) return null;
  // A debate keeps its blocks as they are. For other books `withAuthorLine` puts the author before
  // the imprint, unless a block names one already.
  const blocks = data.debate ? data.blocks : withAuthorLine(data.blocks, author);

  return (
    <section
      className={styles.page}
      style={{ fontFamily, color, '--muted': muted } as CSSProperties}
      data-testid="title-page"
      aria-label="Title page"
    >
      {data.mastheads?.map(({ file, width, height, label }) => (
        <figure key={file} className={styles.masthead}>
          <img
            src={contentUrl(file)}
            alt={label ? `Masthead, ${label}` : 'Masthead'}
            width={width}
            height={height}
            loading="lazy"
          />
          {label && <figcaption>{label}</figcaption>}
        </figure>
      ))}
      <div className={styles.blocks}>
        {blocks.map((block, index) => (
          <Block key={index} {...block} />
        ))}
      </div>
      {data.typeset && (
        <p data-testid="typeset-note">
          <i>Typeset from catalog data: no scan of the original title page is in the library.</i>
        </p>
      )}
      {data.no_title_page && <p>{data.no_title_page}</p>}
      {data.edition_note && <p>{data.edition_note}</p>}
      {data.scan && <OriginalPage scan={data.scan} title={title} />}
    </section>
  );
}

/**
 * A reprint notice stays running text. The kinds not named here fall through to the end, where
 * each line of the text gets its own element.
 */
function Block({ t, text = '', source }: TitleBlock) {
  if (t === 'rule') return <div data-kind={t} aria-hidden />;
  if (t === 'epigraph') return <Epigraph text={text} source={source} />;
  if (t === 'reprint') return <div data-kind={t}>{text}</div>;
  // Hands the length of the longest unbreakable word to the style sheet: "The
  // Anti-Christian\nlibrary" gives 9, for "Christian". The cast is needed because `CSSProperties`
  // knows no custom properties.
  const letters = { '--letters': longestWord(text) } as CSSProperties;
  return (
    <div data-kind={t} style={letters}>
      {text.split(/\r?\n/).map((line, index) => (
        <div key={index} data-testid="tp-line">
          <Phrases line={line} />
        </div>
      ))}
    </div>
  );
}

/**
 * Wraps each phrase in a span, so that the styles can treat it as one piece. A line with a single
 * phrase needs no span and is returned as text.
 */
function Phrases({ line }: { line: string }) {
  const phrases = splitTitleLine(line);
  if (phrases.length < 2) return tieShortWords(line);
  // The blank after a phrase is trimmed off and put back outside the span, where the line may
  // break. A phrase that ends in a dash had no blank, so `<wbr>` allows the break there without
  // showing a gap: "Old—New" can part after the dash.
  return phrases.map((phrase, index) => (
    <Fragment key={index}>
      <span className={styles.phrase} data-testid="tp-piece">
        {tieShortWords(phrase.trim())}
      </span>
      {/\s$/.test(phrase) ? ' ' : <wbr />}
    </Fragment>
  ));
}

/**
 * The ref must sit on the quotation itself, since `useTextAlign` gets the element through it and
 * the result is set on that same element.
 */
function Epigraph({ text, source }: Omit<TitleBlock, 't'>) {
  const ref = useRef<HTMLQuoteElement>(null);
  const { align } = useTextAlign(ref, { fontFamily });
  return (
    <blockquote ref={ref} data-kind="epigraph" style={{ textAlign: align }}>
      {text}
      {source && <cite>{source}</cite>}
    </blockquote>
  );
}

/**
 * The dialog does not mount its content until it is opened, so the scan is not loaded with the
 * page. Caption and source are filtered before they are joined, which leaves no stray dot when one
 * is missing.
 */
function OriginalPage(props: { scan: NonNullable<TitlePageData['scan']>; title: string }) {
  const { scan, title } = props;
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <button type="button" className={styles.viewScan} onClick={() => setOpen(true)}>
        View original page
      </button>
      <Dialog
        open={isOpen}
        onClose={close}
        maxWidth="md"
        fullWidth
        slotProps={{ paper: { 'aria-label': `Original page: ${title}` } }}
      >
        <IconButton
          aria-label="Close"
          sx={{ position: 'absolute', top: 4, right: 4 }}
          onClick={close}
        >
          <CloseIcon />
        </IconButton>
        <div className={styles.scan}>
          <ContentImage
            image={scan}
            alt={`Scan of the original page: ${title}`}
            failureText="The original page could not be loaded."
          />
          {[scan.caption, scan.source].filter(Boolean).join(' · ')}
        </div>
      </Dialog>
    </>
  );
}
