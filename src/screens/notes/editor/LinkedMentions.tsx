/*
 * Lists the places in other notes that link to the open one, as buttons that open the note they
 * come from, or explains how to make such a link if there are none.
 */
import { markdownExcerpt } from '@core/text/markdownExcerpt';
import { useNotebook } from '../model/notebook';
import type { Mention } from '../model/noteIndex';
import styles from './NoteView.module.css';

/**
 * Counted in the raw markdown, before it is made into an excerpt: a context of 200 characters is
 * shown whole, one of 201 is cut and gets the dots.
 */
const LONGEST_CONTEXT = 200;

export function LinkedMentions({ title, mentions }: { title: string; mentions: Mention[] }) {
  const { open } = useNotebook();
  return (
    <section className={styles.mentions} data-no-autolink>
      <header>
        <h2>Linked mentions ({mentions.length})</h2>
        Notes that link to this one with [[{title}]]
      </header>
      {mentions.length === 0 && (
        <>
          <p>No other notes link here yet.</p>
          <p>To create a link from another note, type [[{title}]] there.</p>
        </>
      )}
      {mentions.map(({ source, line, context }) => (
        <button
          key={`${source.fullPath}:${line}`}
          type="button"
          onClick={() => open(source.fullPath)}
        >
          <strong>{source.title}</strong>
          Line {line}: {markdownExcerpt(context.slice(0, LONGEST_CONTEXT))}
          {context.length > LONGEST_CONTEXT && '...'}
        </button>
      ))}
    </section>
  );
}
