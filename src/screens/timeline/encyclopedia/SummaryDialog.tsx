/*
 * Shows what Wikipedia says about a timeline item, together with what the item itself brings
 * along. `useSummary` starts the lookup and returns nothing until it is answered, which is when
 * the loading text shows. A found article takes the main place, and the item's own text then
 * follows only if it adds something. Without an article the item's own text stands in, with an
 * excuse if the lookup failed for a passing reason.
 */
import type { LayerCitation } from '@contract/timeline';
import { capitalize } from '@core/text/capitalize';
import CloseIcon from '@mui/icons-material/Close';
import { Button, Dialog, IconButton } from '@mui/material';
import { useEffect, useState } from 'react';
import { openLink } from '@/shared/web/openLink';
import { CitationLine } from '../layers/CitationLine';
import {
  type ArticleOwner,
  type ArticleSummary,
  articleUrl,
  findArticleSummary,
  type SummaryResult,
} from './articleSummary';
import styles from './SummaryDialog.module.css';

/**
 * The inherited fields serve to find the article; those added here are shown when there is no
 * article, or around it.
 */
export interface SummaryItem extends ArticleOwner {
  id: string;
  title: string;
  yearLabel?: string;
  summary?: string;
  /** Of an entry that may have more to say than the encyclopedia. */
  layer?: string;
  cites?: LayerCitation[];
}

interface Props {
  item: SummaryItem;
  onClose(): void;
}

/**
 * One line for each state other than `ok`. For `nomatch` it is undefined on purpose: trying again
 * would not help, so the dialog shows the item's own text without an excuse.
 */
const EXCUSES = {
  offline: 'The Wikipedia summary needs a connection.',
  limited: 'Wikipedia is busy; try again in a moment.',
  nomatch: undefined,
};

export function SummaryDialog({ item, onClose }: Props) {
  const { yearLabel, summary, layer, cites = [] } = item;
  const result = useSummary(item);
  const article = result?.state === 'ok' ? result.data : undefined;
  // The item's own text is repeated below the article only for an item of a layer, and only if it
  // differs: a summary equal to the extract would appear twice.
  const hasMore = article && layer && summary && summary !== article.extract;
  // False or undefined when there is nothing to excuse, and React renders neither.
  const excuse = result && result.state !== 'ok' && EXCUSES[result.state];

  // The title of the article replaces that of the item once it is found. The years and citations
  // do not wait for the lookup.
  return (
    <Dialog
      open
      fullWidth
      onClose={onClose}
      aria-labelledby="tl-summary"
      data-testid="wiki-dialog"
      slotProps={{ paper: { sx: { maxWidth: 560 } } }}
    >
      <div className={styles.summary}>
        <header>
          <h2 id="tl-summary">{article?.title ?? item.title}</h2>
          <IconButton aria-label="Close" data-testid="wiki-close" onClick={onClose}>
            <CloseIcon />
          </IconButton>
        </header>
        {yearLabel && <b>{yearLabel}</b>}
        {!result && <p>Loading...</p>}
        {article && <Article article={article} />}
        {result && !article && (
          <div data-testid="wiki-own">
            {summary && <p>{capitalize(summary)}</p>}
            {excuse && <p className={styles.muted}>{excuse}</p>}
          </div>
        )}
        {hasMore && (
          <section>
            <h3>From the source of this entry</h3>
            <p>{summary}</p>
          </section>
        )}
        {cites.length > 0 && (
          <section>
            <h3>Cited to</h3>
            {cites.map((cite, at) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the sources never change places.
              <CitationLine key={at} cite={cite} />
            ))}
          </section>
        )}
        <Button onClick={onClose}>Close</Button>
      </div>
    </Dialog>
  );
}

/** Undefined until the answer to this very item has come. */
function useSummary(item: SummaryItem): SummaryResult | undefined {
  // The answer is stored with the item it belongs to, so that it can be recognised as outdated
  // when the item changes.
  const [answer, setAnswer] = useState<{ item: SummaryItem; result: SummaryResult }>();
  useEffect(() => {
    // Each run of the effect has its own flag. When the item changes or the dialog goes away, the
    // cleanup clears it, and a slow answer to the earlier item cannot overwrite a newer one.
    let isCurrent = true;
    findArticleSummary(item).then((result) => {
      if (isCurrent) setAnswer({ item, result });
    });
    return () => {
      isCurrent = false;
    };
  }, [item]);
  // On the first render with a new item the state still holds the previous answer; this comparison
  // hides it. It compares objects, not ids, so the owner must pass the same object on each render:
  // an equal copy counts as new, shows the loading text and starts another lookup.
  return answer?.item === item ? answer.result : undefined;
}

function Article({ article }: { article: ArticleSummary }) {
  // An empty or missing `url` is replaced by an address built from the title.
  const { title, description, extract, thumbnail, url } = article;
  return (
    <div data-testid="wiki-summary">
      {thumbnail && <img src={thumbnail} alt="" />}
      {description && <p className={styles.muted}>{description}</p>}
      <p>{extract}</p>
      <p className={styles.muted} data-testid="wiki-attribution">
        From Wikipedia, CC BY-SA -{' '}
        <button
          type="button"
          className={styles.link}
          data-testid="wiki-open-article"
          onClick={() => openLink(url || articleUrl(title))}
        >
          Read the full article
        </button>
      </p>
    </div>
  );
}
