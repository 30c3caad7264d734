/*
 * Shows the words of a sentence as a row of buttons, a card for the selected one, and the tree
 * below. `wordsInOrder` flattens the tree, and `describeWord` brings each leaf to one shape for
 * both languages, so the drawing need not know whether a lemma came from the node or from the
 * Hebrew details. The selection is only an index into that list, so an open card fills in by
 * itself when the details arrive.
 */
import type { BreakdownNode } from '@contract/breakdown';
import { parseGreekCode } from '@core/morphology/corpus/parsingCodes';
import { parsingWords, partOfSpeechName } from '@core/morphology/corpus/plainTerms';
import type { Language } from '@core/text/wordLanguage';
import { useLayoutEffect, useRef, useState } from 'react';
import { WordSearchCard } from '@/shared/words/WordSearchCard';
import type { HebrewDetails } from './hebrewWords';
import { OriginalText, SentenceTree } from './SentenceTree';
import styles from './SentenceWords.module.css';
import { glossOf, wordsInOrder } from './sentences';

interface Props {
  nodes: readonly BreakdownNode[] | undefined;
  lang: Language;
  /** Of a Hebrew chapter, once they are there. */
  details?: HebrewDetails;
}

/** The words of a sentence in a row, each with searches for it, over the sentence's tree. */
export function SentenceWords({ nodes, lang, details }: Props) {
  // An index into `words`, or null for none. A press on the selected word, or the end of a search
  // from its card, sets it back to null.
  const [selected, setSelected] = useState<number | null>(null);
  const words = wordsInOrder(nodes).map((node) => describeWord(node, lang, details));
  // With nothing selected the index is -1, which finds no word and so draws no card. The first
  // word has index 0, so the test must be for null and not for a falsy value.
  const word = words[selected ?? -1];
  const card = useRef<HTMLElement>(null);
  // Below a long sentence it would open out of view.
  // biome-ignore lint/correctness/useExhaustiveDependencies: for each word that is selected.
  useLayoutEffect(() => {
    // With `nearest` the page moves only as far as needed, and not at all when the card is already
    // in view. Without a selection there is no card and nothing happens.
    card.current?.scrollIntoView({ block: 'nearest' });
  }, [selected]);

  return (
    <div data-testid="sentence-view">
      <div className={styles.words} dir={lang === 'hebrew' ? 'rtl' : undefined}>
        {words.map(({ text, wordClass, parsing, lemma, gloss }, index) => (
          <button
            // biome-ignore lint/suspicious/noArrayIndexKey: the words of a sentence never move.
            key={index}
            type="button"
            data-testid="sentence-word"
            aria-pressed={index === selected}
            onClick={() => setSelected(index === selected ? null : index)}
          >
            <OriginalText lang={lang} text={text} />
            <small>{wordClass}</small>
            {parsing && parsing !== wordClass && <small>{parsing}</small>}
            {lemma && <OriginalText lang={lang} text={lemma} />}
            {gloss && <i>{gloss}</i>}
          </button>
        ))}
      </div>
      {word && (
        <section ref={card} data-testid="sentence-card" className={styles.card}>
          <h4>
            <OriginalText lang={lang} text={word.text} />
            {word.lemma && ' — '}
            <OriginalText lang={lang} text={word.lemma} />
            {word.gloss && ` · ${word.gloss}`}
          </h4>
          {word.strong ? (
            <WordSearchCard
              lang={lang}
              strongs={word.strong}
              lemma={word.lemma || word.text}
              morph={word.morph}
              onDone={() => setSelected(null)}
            />
          ) : (
            <p>
              {word.isAffix
                ? 'A prefix or suffix of its word: the searches are on the word itself.'
                : 'No parsing is recorded for this word.'}
            </p>
          )}
        </section>
      )}
      <h4 className={styles.built}>How it is built</h4>
      <SentenceTree nodes={nodes} lang={lang} />
    </div>
  );
}

/**
 * Greek nodes carry their lemma, number and code themselves; for Hebrew these come from the
 * details, found by the node's id. Until those are there, a Hebrew word is described from its node
 * alone and has no parsing.
 */
function describeWord(node: BreakdownNode, lang: Language, details: HebrewDetails | undefined) {
  const { id = '', t: text = '', c = '' } = node;
  const morpheme = details?.get(id);
  // Only a morpheme that was found and has no word counts as an affix. One that is not in the
  // details does not, so the card then gives the other message.
  const isAffix = morpheme !== undefined && !morpheme.word;
  // A morpheme that was found is the only source, even if it has no word. An affix therefore ends
  // up with an empty `strong`, and the card shows a note in place of the searches.
  const { lemma = '', strong = '', morph = '' } = morpheme ? (morpheme.word ?? {}) : node;
  // Hebrew features were parsed for each morpheme beforehand; the Greek code is parsed here.
  const feats = lang === 'hebrew' ? morpheme?.feats : parseGreekCode(morph);
  return {
    text,
    wordClass: partOfSpeechName(c),
    parsing: feats ? parsingWords(feats, lang === 'hebrew', morph) : '',
    lemma,
    gloss: glossOf(node),
    strong,
    morph,
    isAffix,
  };
}
