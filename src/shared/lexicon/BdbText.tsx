import { marks } from '@contract/marks';
import { splitLexiconRefs } from '@core/bible/references/lexicons/hebrewLexicons';
import { type Abbreviation, expandHebrewAbbreviations } from '@core/morphology/hebrewAbbreviations';
import { useLexiconRefContext, useLexiconRefOpener } from '@/scripture/links/lexiconRefs';
import { asLink } from '@/utils/asLink';
import { inOrder } from '@/utils/inOrder';
import styles from './BdbText.module.css';

/** The dense text of the Hebrew lexicon: abbreviations are written out, references are links. */
export function BdbText({ text }: { text: string }) {
  const openRef = useLexiconRefOpener(useLexiconRefContext());

  const link = (ref: string) => (
    <span
      data-testid="lex-text-ref"
      className={styles.ref}
      {...asLink((event) => openRef(ref, event, { bdb: true, hebrewNumbering: true }))}
    >
      {ref}
    </span>
  );
  const abbreviation = ({ abbr, full }: Abbreviation) => (
    <abbr title={abbr} className={styles.abbreviation}>
      {full}
    </abbr>
  );
  const pieces = expandHebrewAbbreviations(text).flatMap((piece) => {
    if (typeof piece !== 'string') return abbreviation(piece);
    return splitLexiconRefs(piece).map((it) => (typeof it === 'string' ? it : link(it.ref)));
  });
  // Its references count as in Hebrew, which the autolinker would not know.
  return <span {...{ [marks.scriptureLinked]: '' }}>{inOrder(pieces)}</span>;
}
