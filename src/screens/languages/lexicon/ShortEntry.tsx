/*
 * Draws a short entry from the word's own lemma and number, adding a Greek name and gloss where
 * the lookup has them, with the caller's children as the reason.
 */
import { type WordKey, withFourDigits } from '@core/text/wordLanguage';
import type { ReactNode } from 'react';
import { useWordNames } from '@/shared/lexicon/wordNames';
import styles from './LexiconPane.module.css';

/** All that is known of a word that the lexicon lacks, and why there is no more. */
export function ShortEntry({ word, children }: { word: WordKey; children: ReactNode }) {
  const { lang, strongs, lemma } = word;
  // Asked for whatever the language, since a hook may not be called conditionally.
  const names = useWordNames('greek');
  const named = lang === 'greek' ? names?.[withFourDigits(strongs ?? '')] : undefined;
  // An empty lemma falls through as well; with no name at all the heading shows the number.
  const name = named?.lemma || lemma;
  return (
    <article
      data-testid="lexicon-entry-none"
      data-lex-lang={lang ?? 'unknown'}
      className={styles.short}
    >
      <h2 dir="auto">{name || strongs}</h2>
      {name && strongs && <span className="qm-strongs">{strongs}</span>}
      {named?.gloss && <p>{named.gloss}</p>}
      <p className={styles.reason}>{children}</p>
    </article>
  );
}
