/*
 * Lists the debates that cite one verse, each under a button that unfolds it in place. Both the
 * citations and what is open come from the reader by verse number, so the card keeps no state of
 * its own.
 */
import CloseIcon from '@mui/icons-material/ExpandLess';
import OpenIcon from '@mui/icons-material/ExpandMore';
import LawIcon from '@mui/icons-material/Gavel';
import type { VerseText } from '@/scripture/bibleService';
import { CitationOfVerse } from '@/shared/debates/ofVerse/CitationOfVerse';
import { useReader } from '../reader';
import styles from './DebateRefsCard.module.css';

/** The debates that cite a verse. One of them opens, to show how each side used it. */
export function DebateRefsCard({ verse: { num } }: { verse: VerseText }) {
  const { ofChapter, open, setOpen } = useReader().debates;
  const citations = ofChapter[num];
  if (!citations?.length) return null;
  return (
    <div className={styles.card} data-testid="debate-refs">
      {citations.map((citation, place) => {
        // The place in the list tells which citation is open, so two from the same debate open
        // separately. One place is held per verse: opening another closes the first, and a verse
        // without an entry has all of them closed.
        const isOpen = open[num] === place;
        const Arrow = isOpen ? CloseIcon : OpenIcon;
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: a debate may cite a verse twice.
          <section key={place}>
            <button
              type="button"
              className={styles.title}
              aria-expanded={isOpen}
              onClick={() => setOpen(num, isOpen ? undefined : place)}
            >
              <LawIcon fontSize="inherit" />
              <span>{citation.debateTitle}</span>
              <Arrow fontSize="small" />
            </button>
            {isOpen && <CitationOfVerse citation={citation} />}
          </section>
        );
      })}
    </div>
  );
}
