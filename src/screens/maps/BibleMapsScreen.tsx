/*
 * Shows the Bible maps as a screen with a row of category buttons, the cards of the chosen
 * category and a full-screen viewer. The state comes from useMaps: a button calls setCategoryId, a
 * card calls openMap, and viewer is spread into MapViewer as its props.
 */
import { marks } from '@contract/marks';
import { ScreenHead } from '@/kit/ScreenHead';
import styles from './BibleMapsScreen.module.css';
import { BIBLE_MAP_CATEGORIES } from './bibleMaps';
import { CategoryBar, MapCards } from './MapCards';
import { MapViewer } from './MapViewer';
import { useMaps } from './useMaps';

export default function BibleMapsScreen() {
  const { category, setCategoryId, openMap, viewer } = useMaps(BIBLE_MAP_CATEGORIES);
  return (
    <div className={`qm-page ${styles.screen}`} {...{ [marks.headerFixed]: '' }}>
      <ScreenHead title="Bible Maps">
        <CategoryBar categories={BIBLE_MAP_CATEGORIES} chosen={category} onChoose={setCategoryId} />
      </ScreenHead>
      <div className={styles.cards}>
        <MapCards category={category} separator=" —" onOpen={openMap} />
      </div>
      <MapViewer {...viewer} />
    </div>
  );
}
