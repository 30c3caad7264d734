/*
 * Lists what the sides of one debate said on a verse, with their printed words where there are
 * some. Below them one button leads into the debate, provided that its screen can be opened.
 */
import type { DebateVerseCitation } from '@contract/debates';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { Quotation } from '@/kit/Quotation';
import styles from './CitationOfVerse.module.css';

/** What each side of a debate made of a verse, and the way into the debate. */
export function CitationOfVerse({ citation }: { citation: DebateVerseCitation }) {
  const { debateId, sides } = citation;
  // The link follows the first side alone. The defaults keep an empty list from throwing:
  // sessionIndex is then undefined, and snippet and speaker are empty.
  const [{ sessionIndex, searchSnippet = '', name: speaker = '' } = {}] = sides;
  const link = { debateId: String(debateId), sessionIndex, searchSnippet, speaker };
  return (
    <>
      {sides.map(({ name, position, printed, wordsBy, refScheme }) => (
        <div key={name + position} className={styles.side}>
          <b>
            {name} ({position})
          </b>
          <p>{printed && <Quotation words={printed} by={wordsBy} refScheme={refScheme} />}</p>
        </div>
      ))}
      {canOpenScreen('DEBATES') && (
        <button type="button" className={styles.follow} onClick={() => openScreen('DEBATES', link)}>
          GO TO THIS PASSAGE IN DEBATE
        </button>
      )}
    </>
  );
}
