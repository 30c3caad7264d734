import type { LayerCitation } from '@contract/timeline';
import { openScreen } from '@/kit/openScreen';
import { openLink } from '@/shared/web/openLink';
import styles from './CitationLine.module.css';

interface Props {
  cite: LayerCitation;
}

/** Where the words stand that bear an entry out, with a way to them. */
export function CitationLine({ cite }: Props) {
  if (cite.kind === 'library') {
    const { bookId, title, sectionTitle, author, year, snippet, pn } = cite;
    return (
      <p data-testid="cite-library" className={styles.line}>
        Library:{' '}
        <button
          type="button"
          onClick={() =>
            // A second click leads to the place again, wherever the reader has gone since.
            openScreen('LIBRARY', { openBookId: bookId, snippet, pn, _ts: Date.now() })
          }
        >
          {title}
          {sectionTitle && ` - ${sectionTitle}`}
        </button>{' '}
        ({author}
        {year && `, ${year}`}): <i>&quot;{snippet}&quot;</i>
      </p>
    );
  }
  const { kind, label, url, snippet } = cite;
  return (
    <p data-testid={`cite-${kind}`} className={styles.line}>
      {kind === 'chart' ? 'Chart: ' : 'Public domain: '}
      <button type="button" onClick={() => openLink(url)}>
        {label}
        {kind === 'chart' && cite.where && ` - ${cite.where}`}
      </button>
      {snippet && <i> &quot;{snippet}&quot;</i>}
    </p>
  );
}
