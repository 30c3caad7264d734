/*
 * Fills the card of a single word. With a parse, the part of speech, the explained features and a
 * possible second reading come from it; without one, the card falls back on the parsing code that
 * the word itself carries, or says that there is none. The dictionary article depends on a lemma
 * and a translation that draws articles, not on the parse.
 */
import LanguagesIcon from '@mui/icons-material/Translate';
import { WordCardHeader } from '@/shared/words/frame/WordCardHeader';
import { MorphBreakdown } from '@/shared/words/MorphBreakdown';
import { Pronunciation } from '@/shared/words/pronunciation';
import { categoryColor } from './explainForm';
import styles from './TranslationWordCard.module.css';
import type { Translation, TranslationWord } from './translation';

/** What is known of one word: its form explained, and its article where there is a dictionary. */
export function TranslationWordCard(props: { translation: Translation; word: TranslationWord }) {
  const { translation, word } = props;
  const parse = translation.parse(word);
  // An empty lemma in the parse also gives way to the word's own, which ?? would not do.
  const lemma = parse?.lemma || word.l;

  // The part of speech is shown as the parse names it, with its first underscore made a space:
  // "proper_noun" reads "proper noun".
  return (
    <article className={styles.card}>
      <WordCardHeader className={styles.header}>
        <h2>{word.t}</h2>
        <Pronunciation lang={translation.lang} word={word.t} />
        <p>
          {lemma} {parse && <span className={styles.pos}>{parse.pos.replace('_', ' ')}</span>}
        </p>
      </WordCardHeader>
      {word.g && <p className={styles.gloss}>"{word.g}"</p>}
      {parse?.ambiguous && parse.altParse && (
        <p className={styles.ambiguous}>
          <LanguagesIcon fontSize="inherit" /> Ambiguous form — also possible: {parse.altParse}
        </p>
      )}
      {parse ? (
        <>
          <MorphBreakdown features={translation.explain(parse)} colorOf={categoryColor} />
          <p className={styles.source}>
            A program worked out this form and its meaning here; check what matters.
          </p>
        </>
      ) : (
        <p className={styles.unknown}>
          {word.m ? `Parsing: ${word.m}` : 'No morphology available for this word.'}
        </p>
      )}
      {lemma && translation.drawArticle?.(lemma)}
    </article>
  );
}
