import type { Advocate } from '@contract/verseStudy';
import type { StudiedVerse } from './loadVerse';
import styles from './Stages.module.css';

const VIEWS = [
  { position: 'view-a', label: 'View A', side: styles.viewA },
  { position: 'view-b', label: 'View B', side: styles.viewB },
];

export function LineageStage({ verse: { topic } }: { verse: StudiedVerse }) {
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
        {VIEWS.map(({ position, label, side }) => (
          <section key={position} className={side}>
            <h3>{label}</h3>
            <Advocates advocates={primaryAdvocates.filter((it) => it.position === position)} />
          </section>
        ))}
      </div>
    </div>
  );
}

function Advocates({ advocates }: { advocates: readonly Advocate[] }) {
  if (advocates.length === 0) return <p>No advocates listed.</p>;
  return advocates.map(({ author, year, keyWork, summary }) => (
    <article key={`${author} ${keyWork}`} className={styles.card}>
      <header>
        <b>{author}</b>
        <span>{year}</span>
      </header>
      {keyWork && <em>{keyWork}</em>}
      {summary && <span>{summary}</span>}
    </article>
  ));
}
