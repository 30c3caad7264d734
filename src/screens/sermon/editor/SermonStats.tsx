/*
 * Sums up the sermon beside the editor, worked out anew from the whole document whenever it
 * changes.
 */
import { countWords } from '@core/text/countWords';
import { plural } from '@core/text/plural';
import { sermonTypeText } from '../approaches/ownApproaches';
import { useSermonDocument } from '../document/sermonDocument';
import styles from './SermonEditor.module.css';

/** The type is told where no approach stands above the sermon. */
export function SermonStats({ showsType }: { showsType: boolean }) {
  const { sermon } = useSermonDocument();
  // Title, passage and the headings of the points are not counted as words.
  const words = [sermon.introduction, sermon.conclusion, ...sermon.mainPointDetails]
    .map(countWords)
    .reduce((sum, count) => sum + count, 0);
  // Points with a blank heading do not count, even if they have details: of "Grace", " " and ""
  // one is counted.
  const lines = [
    ['Title:', sermon.sermonTitle || 'Not set'],
    ...(showsType ? [['Type:', sermonTypeText(sermon.sermonType) || 'Not set']] : []),
    ['Main Points:', sermon.mainPoints.filter((point) => point.trim()).length],
    ['Word Count:', plural(words, 'word')],
  ];
  return (
    <dl className={styles.stats}>
      {lines.map(([name, value]) => (
        <div key={name}>
          <dt>{name}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  );
}
