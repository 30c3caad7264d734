/*
 * Lists key quotes as figures, with the words run through ScriptureText and a caption of whichever
 * of speaker and context is known.
 */
import type { KeyQuote } from '@contract/debates';
import { quotation } from '@core/printed';
import { ScriptureText } from '@/scripture/links/ScriptureText';
import styles from './DebateReader.module.css';

export function KeyQuotes({ quotes }: { quotes?: KeyQuote[] }) {
  // Also turns away a value that is no array, whatever its declared type; no heading is left
  // standing alone.
  if (!Array.isArray(quotes) || !quotes.length) return null;
  return (
    <section className={styles.quotes}>
      <h2>Key Quotes</h2>
      {quotes.map(({ quote, speaker, context }) => (
        <figure key={quote}>
          <blockquote>
            <ScriptureText text={quotation(quote)} style={{ fontFamily: 'inherit' }} />
          </blockquote>
          <figcaption>— {[speaker, context].filter(Boolean).join(', ')}</figcaption>
        </figure>
      ))}
    </section>
  );
}
