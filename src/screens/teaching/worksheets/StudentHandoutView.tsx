/*
 * Lays out a student handout for one character study at one level, from the introduction to terms
 * for further study. The handout is built once on mount, and the sections are read from it. The
 * answer toggle changes the memory verse alone: either the text with blanks, or the whole verse
 * followed by the answers. Search terms are buttons that hand their text to the parent.
 */
import { useState } from 'react';
import { Emoji } from '@/kit/Emoji';
import type { CharacterStudy } from '../characters/characterStudy';
import type { DifficultyLevel } from '../characters/difficultyLevels';
import { buildCharacterHandout } from './handout';
import styles from './StudentHandoutView.module.css';
import { Worksheet } from './Worksheet';

/**
 * There is no label for regenerating, so the worksheet leaves that button out.
 */
const LABELS = { show: 'Show', hide: 'Hide', print: 'Print' };

interface Props {
  character: CharacterStudy;
  difficulty: DifficultyLevel;
  onSearchLibrary(text: string): void;
}

export function StudentHandoutView({ character, difficulty, onSearchLibrary }: Props) {
  const [showsAnswers, setShowsAnswers] = useState(false);
  // The initializer runs on mount only, so the blanks stay the same while answers are shown and
  // hidden. A parent that switches to another study or level has to remount this component, for
  // instance with a new `key`, to have the handout built again.
  const [handout] = useState(() => buildCharacterHandout(character, difficulty));
  const { memoryVerse, memoryVerseFillIn: fillIn } = handout;
  // Both kinds of term are brought to one shape, so that a single list renders them, Hebrew first.
  // The word is also the key of its row and must differ between terms.
  const terms = [
    ...handout.hebrewTerms.map((term) => ({ ...term, language: 'Hebrew', word: term.hebrew })),
    ...handout.greekTerms.map((term) => ({ ...term, language: 'Greek', word: term.greek })),
  ];

  // Key points, questions, application points and search terms use their own text as React key, so
  // a text may stand only once in its list.
  return (
    <Worksheet
      title={`Student Handout: ${character.name}`}
      caption={`${difficulty.name} (${difficulty.ages})`}
      labels={LABELS}
      showsAnswers={showsAnswers}
      onToggleAnswers={() => setShowsAnswers(!showsAnswers)}
    >
      <div className={styles.handout}>
        <section>
          <h4>{handout.title}</h4>
          <Chips
            texts={[`Week ${handout.week}`, handout.category, `${handout.testament} Testament`]}
          />
          <p>{handout.introduction}</p>
        </section>
        <blockquote>
          <b>
            <Emoji>📖</Emoji> Memory Verse: {memoryVerse.ref}
          </b>
          <p>{showsAnswers ? memoryVerse.text : fillIn.blankedText}</p>
          {showsAnswers && (
            <p>
              Answers: <Chips texts={fillIn.blanks.map(({ answer }) => answer)} />
            </p>
          )}
        </blockquote>
        <section>
          <h4>
            <Emoji>📝</Emoji> Key Points
          </h4>
          {handout.keyPoints.map((point) => (
            <p key={point}>• {point}</p>
          ))}
        </section>
        <section>
          <h4>
            <Emoji>💬</Emoji> Discussion Questions
          </h4>
          {handout.discussionQuestions.map((question, at) => (
            <div key={question}>
              <p>
                {at + 1}. {question}
              </p>
              <div data-line="" />
            </div>
          ))}
        </section>
        <section>
          <h4>
            <Emoji>🎯</Emoji> Application
          </h4>
          {handout.applicationPoints.map((point) => (
            <p key={point}>• {point}</p>
          ))}
        </section>
        {terms.length > 0 && (
          <section>
            <h4>Original Language Terms</h4>
            {terms.map(({ language, word, transliteration, meaning }) => (
              <p key={word}>
                <b>{language}:</b> {word} ({transliteration}) — "{meaning}"
              </p>
            ))}
          </section>
        )}
        <section>
          <h4>Key Scriptures</h4>
          <Chips texts={handout.keyScriptures} />
        </section>
        <section>
          <h4>Further Study</h4>
          {handout.librarySearchTerms.map((term) => (
            <button
              key={term}
              type="button"
              data-chip=""
              title="Search the library"
              onClick={() => onSearchLibrary(term)}
            >
              {term}
            </button>
          ))}
        </section>
      </div>
    </Worksheet>
  );
}

/**
 * Returns bare spans without a wrapper, so that the chips can flow within a paragraph, as they do
 * after "Answers:". The position can be the key because chips hold no state. An empty list renders
 * nothing.
 */
function Chips({ texts }: { texts: string[] }) {
  return texts.map((text, at) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a verse may have the same word twice.
    <span key={at} data-chip="">
      {text}
    </span>
  ));
}
