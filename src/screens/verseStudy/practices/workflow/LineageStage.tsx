/*
 * Sets out who has held each view of a verse, below a summary of the position. The views come from
 * the debate and the advocates from the topic's lineage, and the two are joined here by the id of
 * the view.
 */
import { Quotation } from '@/kit/Quotation';
import type { StudiedVerse } from './loadVerse';
import styles from './Stages.module.css';

export function LineageStage({ verse: { topic, debate } }: { verse: StudiedVerse }) {
  // A topic is required even when the verse has a debate, since both the summary and the advocates
  // hang on it.
  if (!topic) return <p className={styles.none}>No lineage data yet for this verse.</p>;
  const { summary, primaryAdvocates = [] } = topic.lineage ?? {};
  return (
    <div className={styles.body}>
      {summary && (
        <section className={styles.striped}>
          <h3>Position Summary</h3>
          <p>{summary}</p>
        </section>
      )}
      <div className={styles.sides}>
        {debate?.views.map(({ id, label }, at) => {
          // An advocate's position holds the id of a view, not its label or index. One whose
          // position matches no view appears in no column, and a view without a match says so.
          const advocates = primaryAdvocates.filter(({ position }) => position === id);
          return (
            <section key={id} className={at === 0 ? styles.viewA : styles.viewB}>
              <h3>
                View {'ABCD'[at]}: {label}
              </h3>
              {advocates.length === 0 && <p>No advocates listed.</p>}
              {advocates.map(({ author, year, keyWork, words }) => (
                <article key={words} className={styles.card}>
                  <header>
                    <b>{author}</b>
                    <span>{year}</span>
                  </header>
                  {keyWork && <em>{keyWork}</em>}
                  <span>
                    <Quotation words={words} />
                  </span>
                </article>
              ))}
            </section>
          );
        })}
      </div>
    </div>
  );
}
