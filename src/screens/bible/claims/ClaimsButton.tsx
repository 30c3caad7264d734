import type { ChapterRef } from '@core/bible/chapters';
import { CHAPTER_AND_VERSE_REFS } from '@core/claims/assertions';
import { oneLine } from '@core/text/oneLine';
import { openScreen } from '@/kit/openScreen';
import type { VerseText } from '@/scripture/bibleService';
import { refLabel } from '@/scripture/verseRef';
import { useReader } from '../reader';
import { shownText } from '../verses/tokens';
import styles from '../verses/VerseRow.module.css';

/** "Acts 2" where a single verse of it can be studied: a range stands at no verse. */
const CITED_CHAPTERS = new Set(
  [...CHAPTER_AND_VERSE_REFS].flatMap((ref) => /^(.+ \d+):\d+$/.exec(ref)?.[1] ?? []),
);

export function hasClaims({ book, chapter }: ChapterRef): boolean {
  return CITED_CHAPTERS.has(refLabel({ book, chapter }));
}

/** Leads from a verse to its study in stages, with the claims that cite it. */
export function ClaimsButton({ verse: { num, text } }: { verse: VerseText }) {
  const { reference } = useReader();
  const verseRef = refLabel({ ...reference, verse: num });
  if (!CHAPTER_AND_VERSE_REFS.has(verseRef)) return null;
  return (
    <button
      type="button"
      className={styles.claims}
      title="Open in Darezov & Uvure: structured study of this passage"
      onClick={() =>
        openScreen('CHAPTER_AND_VERSE', { verseRef, verseText: oneLine(shownText(text)) })
      }
    >
      QM
    </button>
  );
}
