import MapIcon from '@mui/icons-material/Map';
import { ModuleShell, PAGE_GROUND } from '@/kit/ModuleShell';
import type { ScreenProps } from '@/kit/screenProps';
import styles from './BibleMapsScreen.module.css';
import { BIBLE_MAP_CATEGORIES } from './bibleMaps';
import { CategoryBar, MapCards } from './MapCards';
import { MapViewer } from './MapViewer';
import { useMaps } from './useMaps';

export default function BibleMapsScreen(props: Partial<ScreenProps<'BIBLE MAPS'>>) {
  const { category, setCategoryId, openMap, viewer } = useMaps(BIBLE_MAP_CATEGORIES);
  return (
    <div className={styles.screen}>
      <ModuleShell
        moduleName="BIBLE MAPS"
        moduleLabel="Bible Maps"
        moduleIcon={<MapIcon />}
        onBack={props.onBack}
        inSplitScreen={props.inSplitScreen}
        contentSx={PAGE_GROUND}
        toolbarControls={
          <CategoryBar
            categories={BIBLE_MAP_CATEGORIES}
            chosen={category}
            onChoose={setCategoryId}
          />
        }
      >
        <MapCards category={category} separator=" —" onOpen={openMap} />
      </ModuleShell>
      <MapViewer {...viewer} />
    </div>
  );
}
