/*
 * Shows the original-language words of the verse as cards, narrowed by the search words. A click
 * on a card hands the whole word to the study's actions, and the button in the header opens the
 * reader for this book at the chapter.
 */
import Button from '@mui/material/Button';
import { openScreen } from '@/kit/openScreen';
import { originalReader } from '@/scripture/navigation';
import { useStudy } from '../studyContext';
import type { VerseWords } from '../verseWords';
import { Panel } from './Panel';
import styles from './Panels.module.css';

export function WordsPanel({ words, isReceived }: VerseWords) {
  const { verse, matches, actions } = useStudy();
  // Looks at all the words, not at the narrowed ones, so a search that matches none still leaves
  // the heading and its button.
  if (words.length === 0) return null;
  const { book, chapter } = verse;
  const reader = originalReader(book);
  // One match in any of the three fields is enough. `some` also passes an index and the array, so
  // `matches` must heed its first argument only.
  const shown = words.filter(({ lemma, gloss, strongs }) => [lemma, gloss, strongs].some(matches));
  return (
    <Panel
      title={`Original-language words${isReceived ? ' of the Textus Receptus' : ''}`}
      action={
        <Button size="small" onClick={() => openScreen(reader, { book, chapter })}>
          Interlinear ›
        </Button>
      }
    >
      <div className={styles.words}>
        {shown.map((word, position) => {
          // A word without a Strong's number has a disabled card.
          const { strongs, lemma, gloss, lang, debateCount } = word;
          // Where the lemma is lacking, the number takes its place, and then no language is set,
          // since it is neither Greek nor Hebrew.
          const name = lemma || strongs;
          return (
            <button
              // biome-ignore lint/suspicious/noArrayIndexKey: a verse repeats its words.
              key={position}
              type="button"
              title={strongs}
              disabled={!strongs}
              onClick={() => actions.openWord(word)}
            >
              <b
                lang={lemma ? (lang === 'greek' ? 'grc' : 'hbo') : undefined}
                style={{ fontSize: wordSize(name) }}
              >
                {name}
              </b>
              <span>{gloss}</span>
              {debateCount > 0 && <small>⚖ contested in {debateCount}</small>}
            </button>
          );
        })}
      </div>
    </Panel>
  );
}

/** A long word must fit its card. */
function wordSize({ length }: string): string {
  // 14 characters or more get the smallest size, 11 to 13 the middle one, 10 or fewer the largest.
  // Combining marks, such as Hebrew vowel points, count towards the length.
  if (length > 13) return '0.82rem';
  return length > 10 ? '0.95rem' : '1.15rem';
}
