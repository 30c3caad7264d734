/*
 * Lists the threads that have at least one passage passing the filter, and unfolds one of them at
 * a time. The same predicate is used twice: first to keep or drop a thread, then to choose the
 * passages shown inside it. The heading's counts are still those of the whole thread. Reply links
 * outside the threads follow at the end, but only while no filter is set.
 */
import type { DialecticModel, DialecticThread } from '@core/debates/dialecticModel';
import { plural } from '@core/text/plural';
import { useState } from 'react';
import { dialecticItemFilter } from '@/shared/debates/guideRecords';
import guide from '../guide.module.css';
import { Toggle } from '../guideParts';
import type { GuideProps } from '../guideProps';
import type { Filter } from './DialecticFilters';
import { DialecticItem } from './DialecticItem';
import { DialecticLinkRow } from './DialecticLinkRow';
import styles from './dialectic.module.css';
import { NO_LINK } from './labels';

interface Props extends Pick<GuideProps, 'content' | 'onJump'> {
  model: DialecticModel;
  filter: Filter;
}

/** The passages by the proposition that they bear on. */
export function DialecticThreads({ model, filter, content, onJump }: Props) {
  // Null when all are closed. The id is not cleared when a filter hides its thread, so the thread
  // is open again when it returns.
  const [openId, setOpenId] = useState<string | null>(null);
  const passes = dialecticItemFilter(filter);
  // One passing item is enough: a thread of five with two matches stays, shows those two when
  // opened and still counts five in its heading.
  const threads = model.threads.filter(({ items }) => items.some(passes));
  // The other links are not put through the filter, so they are hidden while one is active instead
  // of standing among results that they may not match.
  const isFiltered = Object.values(filter).some(Boolean);
  // Passages of the second side get their own style. With fewer than two sides this is undefined.
  const secondSide = model.sides[1]?.key;
  return (
    <>
      {threads.length > 0 ? (
        <p data-testid="threads-count">
          <b>{threads.length}</b> {threads.length === 1 ? 'thread' : 'threads'} (tagged passages
          that share a proposition id, in printed order).
        </p>
      ) : (
        <p data-testid="threads-none">No tagged passage matches these filters.</p>
      )}
      {threads.map((thread) => {
        const isOpen = thread.id === openId;
        return (
          <section key={thread.id} className={guide.speech} data-testid="dia-thread">
            <Toggle
              open={isOpen}
              data-testid="dia-thread-head"
              onClick={() => setOpenId(isOpen ? null : thread.id)}
            >
              <b>{thread.label}</b>
              <small>{countsOf(thread)}</small>
            </Toggle>
            {isOpen && (
              <div className={guide.inside} data-testid="dia-thread-body">
                {thread.verified && (
                  <p data-testid="dia-thread-text">
                    <i>Checked wording of one tagged passage: {thread.verified}</i>
                  </p>
                )}
                {thread.items.filter(passes).map((item) => (
                  <div key={item.key} className={item.skey === secondSide ? styles.second : ''}>
                    <DialecticItem passage={item} content={content} onJump={onJump} />
                  </div>
                ))}
              </div>
            )}
          </section>
        );
      })}
      {!isFiltered && model.otherLinks.length > 0 && (
        <section data-testid="dia-other-links">
          <h3>Other verified reply links ({model.otherLinks.length})</h3>
          <p className={guide.caption}>
            Reply links whose paragraphs carry no tag of the kinds above.
          </p>
          {model.otherLinks.map((link) => (
            <DialecticLinkRow
              key={`${link.aTab}:${link.aPara}:${link.aQuote}:${link.rTab}:${link.rPara}`}
              link={link}
              content={content}
              onJump={onJump}
            />
          ))}
        </section>
      )}
    </>
  );
}

/** Of the whole thread, whatever the filter leaves of it. */
function countsOf({ items, counters, scripture, links, noLink }: DialecticThread): string {
  // The constant is lowered because it stands in mid-phrase here, as in “2 with no verified reply
  // link”.
  return [
    plural(items.length, 'tagged passage'),
    plural(counters, 'counter-move'),
    plural(scripture, 'Scripture citation'),
    `${links} with a verified reply link`,
    `${noLink} with ${NO_LINK.toLowerCase()}`,
  ].join(' · ');
}
