/*
 * Lists the sources of a view in the order given, so that the numbers of the list match those
 * SourceTag takes from the same order. Each entry shows its formatted source, followed by those of
 * its details that are set.
 */
import styles from './Bibliography.module.css';
import { formatSourceEntry, SOURCES } from './sources';

/** The sources of a view, numbered as its tags are. */
export function Bibliography({ order }: { order: readonly string[] }) {
  return (
    <footer data-testid="ws-bibliography" className={styles.bibliography}>
      <h3>Sources</h3>
      <ol>
        {order.map((id) => (
          <Entry key={id} id={id} />
        ))}
      </ol>
      <p>The full credits, with each licence, are on the Credits screen.</p>
    </footer>
  );
}

/**
 * The test id and data-source on the item are what flashBibliographyEntry looks for when a tag is
 * pressed, so they must change together with its selector.
 */
function Entry({ id }: { id: string }) {
  const record = SOURCES[id];
  if (!record) return null;
  const { digital, url, licence, credit, internal } = record;
  return (
    <li data-testid="ws-bib-entry" data-source={id}>
      {formatSourceEntry(record)}
      <small>
        {digital && ` Digital edition: ${digital}.`}{' '}
        {url && (
          <a href={url} target="_blank" rel="noopener noreferrer">
            {url}
          </a>
        )}
        {licence && ` · ${licence}.`}
        {internal && ' The app’s own data.'}
        {credit && <i>{credit}</i>}
      </small>
    </li>
  );
}
