/*
 * Draws what the pop-up has to read, in English or as clickable Greek words, from data that its
 * parent has loaded. Both views tell loading from failure by the value they are given: undefined
 * means that it is still on the way, while an error or an absent verse gets a notice. A click on a
 * Greek word goes back to the parent with the button that was clicked.
 */
import type { InterlinearVerse, InterlinearWord } from '@contract/interlinear';
import styles from './PopupBody.module.css';
import { numberShown, type PopupVerseText } from './verseText';

/** The passage is undefined while it loads. */
export function EnglishText({ passage }: { passage: PopupVerseText | undefined }) {
  if (!passage) return <Loading icon="📖" text="Loading verse..." />;
  // The error is tested before the verses, so a passage that carries one shows the notice and none
  // of its text.
  if (passage.error) {
    return (
      <div role="alert" className={styles.notice}>
        <p>{passage.error}</p>
        {passage.reason && <p>{passage.reason}</p>}
      </div>
    );
  }
  // A passage without separate verses falls back to its whole text. Otherwise numberShown also
  // gets the verse before, which is undefined for the first one, and the key includes the chapter
  // so that equal verse numbers in two chapters do not clash.
  return (
    <div className={styles.english}>
      {passage.verses.length === 0 && <p>{passage.text || 'No text available'}</p>}
      {passage.verses.map((verse, at) => (
        <p key={`${verse.chapter}:${verse.verse}`}>
          <sup>{numberShown(verse, passage.verses[at - 1])}</sup> {verse.text.trim()}
        </p>
      ))}
    </div>
  );
}

/**
 * The word together with its button on the page, by which the word card is placed.
 */
export interface ClickedWord {
  word: InterlinearWord;
  element: Element;
}

interface GreekWordsProps {
  /** Undefined while it loads, null when there is none. */
  verse: InterlinearVerse | null | undefined;
  onWordClick: (clicked: ClickedWord) => void;
}

export function GreekWords({ verse, onWordClick }: GreekWordsProps) {
  if (verse === undefined) return <Loading icon="Ελληνικά" text="Loading Greek text..." />;
  // Covers both null and a verse with an empty word list. The undefined case must be handled
  // above, or loading would read as missing text.
  if (!verse?.words.length) return <p className={styles.notice}>Greek text not available</p>;
  return (
    <>
      <p className={styles.hint}>Click any word for morphology + cross-references</p>
      <div className={styles.words}>
        {verse.words.map((word, index) => (
          <button
            // biome-ignore lint/suspicious/noArrayIndexKey: the words of a verse have only their order
            key={index}
            type="button"
            onClick={({ currentTarget: element }) => onWordClick({ word, element })}
          >
            <span lang="grc">{word.t}</span>
            <span className={styles.gloss}>{word.g}</span>
            <span className={styles.code}>{word.m}</span>
          </button>
        ))}
      </div>
    </>
  );
}

function Loading({ icon, text }: { icon: string; text: string }) {
  return (
    <div role="status" className={styles.notice}>
      <p aria-hidden>{icon}</p>
      <p>{text}</p>
    </div>
  );
}
