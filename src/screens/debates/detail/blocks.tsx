/*
 * Building blocks shared by the detail views: titled sections, quotations, speaker lines, and
 * buttons that lead to a debate or a verse. They take a tag or references as props and draw them
 * without state of their own. Only the link to the source debate reads DetailContext, so it must
 * be rendered within the detail page.
 */
import type { DebateTag } from '@contract/debates';
import OpenIcon from '@mui/icons-material/OpenInNew';
import type { ReactNode } from 'react';
import { openScreen } from '@/kit/openScreen';
import { Quotation } from '@/kit/Quotation';
import { displaySpeaker } from '@/shared/debates/speakerNames';
import cards from '../cards.module.css';
import { openSource } from '../corpus';
import { toneStyle } from '../tones';
import { useDetail } from './detailContext';
import styles from './PassageDetail.module.css';

export function DetailSection({ title, children }: { title: string; children?: ReactNode }) {
  return (
    <section className={styles.section}>
      <h2>{title}</h2>
      {children}
    </section>
  );
}

/** The tag's words, and who said them where. */
export function VerbatimQuote({ tag }: { tag: DebateTag }) {
  const { verbatimText, wordsBy, denomination, debateTitle } = tag;
  // Only the quotation is left out; a DetailSection around it keeps its title.
  if (!verbatimText) return null;
  return (
    <blockquote className={styles.quote}>
      <Quotation words={verbatimText} />
      <footer>
        — {wordsBy || displaySpeaker(tag) || 'Unknown'}
        {denomination && ` (${denomination})`}
        {debateTitle && ` · ${debateTitle}`}
      </footer>
    </blockquote>
  );
}

/** Leads to the tag's words in the debate, from where Back returns to the item on view. */
export function SourceDebateLink({ tag, from }: { tag: DebateTag; from: DebateTag }) {
  const { nav } = useDetail();
  // The id is replaced by that of the item on view, while type and verse stay. If o1 is on view
  // and the link leads to o2, the way back still names o1.
  const back = { ...nav, detailId: from.id };
  return (
    <button
      type="button"
      className={cards.link}
      onClick={() => openSource(tag, { moduleKey: 'PASSAGE DETAIL', navigationData: back })}
    >
      {tag.debateTitle || tag.debateId}
      <OpenIcon fontSize="inherit" />
    </button>
  );
}

/**
 * The references serve as React keys, so callers must pass them without duplicates.
 */
export function VerseChips({ refs }: { refs: readonly string[] }) {
  return (
    <div className={cards.pills} style={toneStyle('purple')}>
      {refs.map((ref) => (
        <VerseChip key={ref} verseRef={ref} />
      ))}
    </div>
  );
}

function VerseChip({ verseRef }: { verseRef: string }) {
  // The const assertion keeps the type as the literal 'verse'; as a plain string it would not fit
  // a filter that allows only certain types.
  const filter = { type: 'verse', value: verseRef } as const;
  return (
    <button
      type="button"
      className={cards.pill}
      onClick={() => openScreen('DIALECTICAL VIEW', { dialecticalFilter: filter })}
    >
      {verseRef}
    </button>
  );
}

/**
 * An empty name falls back to the caller's wording, by default to nothing, while the denomination
 * is shown either way.
 */
export function SpeakerLine({ tag, unnamed = '' }: { tag: DebateTag; unnamed?: string }) {
  return (
    <div>
      {displaySpeaker(tag) || unnamed}
      {tag.denomination && <span className={cards.muted}> · {tag.denomination}</span>}
    </div>
  );
}
