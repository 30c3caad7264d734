/*
 * Shows each debater's passages without a verified reply link, in columns side by side. The model
 * already holds them by side; here the side criterion chooses the columns and the full filter then
 * thins each list. Every column reveals its passages in steps of its own.
 */
import type { DialecticModel, DialecticItem as Item } from '@core/debates/dialecticModel';
import { plural } from '@core/text/plural';
import { useState } from 'react';
import { dialecticItemFilter } from '@/shared/debates/guideRecords';
import guide from '../guide.module.css';
import { LinkButton } from '../guideParts';
import type { GuideProps } from '../guideProps';
import type { Filter } from './DialecticFilters';
import { DialecticItem } from './DialecticItem';
import styles from './dialectic.module.css';
import { NO_LINK } from './labels';

const SHOWN_AT_FIRST = 12;
/**
 * The button's text has this number written out, so both must be changed together.
 */
const SHOWN_MORE = 20;

interface Props extends Pick<GuideProps, 'content' | 'onJump'> {
  model: DialecticModel;
  filter: Filter;
}

/** Each debater's points to which the data has no reply. */
export function DialecticUnanswered({ model, filter, content, onJump }: Props) {
  const passes = dialecticItemFilter(filter);
  // An empty side keeps all columns. Choosing one removes the other column altogether, where
  // filtering the items alone would leave it standing with zero points.
  const sides = model.sides.filter(({ key }) => !filter.side || key === filter.side);
  return (
    <div data-testid="dia-unanswered">
      <p className={guide.caption} data-testid="unanswered-note">
        “Unanswered” here means one thing: this data set has no verified reply link starting at that
        paragraph. Many replies are not linked; the debate itself may answer these points. Read the
        full text.
      </p>
      <div className={styles.columns}>
        {sides.map(({ key, name }) => (
          <UnansweredSide
            key={key}
            name={name}
            items={(model.unanswered[key] ?? []).filter(passes)}
            threads={model.threads}
            content={content}
            onJump={onJump}
          />
        ))}
      </div>
    </div>
  );
}

interface SideProps extends Pick<GuideProps, 'content' | 'onJump'> {
  name: string;
  /**
   * Already filtered, so the heading counts what matches and not all that is unanswered.
   */
  items: readonly Item[];
  /**
   * Used only to find the label of the thread whose id is the item's group. Without a match no tag
   * group is shown.
   */
  threads: DialecticModel['threads'];
}

function UnansweredSide({ name, items, threads, content, onJump }: SideProps) {
  // Kept for each side and not reset when the filter changes.
  const [limit, setLimit] = useState(SHOWN_AT_FIRST);
  // With 40 items, 12 are shown and 28 are left; one click shows 32 and leaves 8. The next raises
  // the limit to 52, and as the rest is then negative the button goes.
  const left = items.length - limit;
  return (
    <section data-testid="unanswered-side">
      <h3>
        {name}: {plural(items.length, 'point')} with {NO_LINK.toLowerCase()}
      </h3>
      {items.slice(0, limit).map((item) => (
        <DialecticItem
          key={item.key}
          passage={item}
          content={content}
          onJump={onJump}
          thread={threads.find(({ id }) => id === item.group)?.label}
        />
      ))}
      {left > 0 && (
        <LinkButton data-testid="unanswered-more" onClick={() => setLimit(limit + SHOWN_MORE)}>
          Show 20 more ({left} left)
        </LinkButton>
      )}
    </section>
  );
}
