import { type RefObject, useMemo, useState } from 'react';
import { usePaneWidth } from '@/kit/paneWidth';
import type { ScreenProps } from '@/kit/screenProps';
import { useSettled } from '@/kit/useSettled';
import { loadCrossRefs } from '@/scripture/crossRefs';
import { bibleScope } from '@/store/chapterRecords';
import type { Reader, ReaderActions, View } from '../reader';
import { storedTextSize, storeTextSize } from './settings';
import { loadStudiedWords } from './studiedWords';
import { useChapter } from './useChapter';
import { useLayers } from './useLayers';
import { usePosition } from './usePosition';
import { usePresentation } from './usePresentation';
import { useReadingPlace } from './useReadingPlace';

export function useReaderModel(screen: ScreenProps, root: RefObject<HTMLElement | null>): Reader {
  const { position, keepPlace, moves } = usePosition(screen.navigationData, root);
  const { place, version, target, studied } = position;
  const { book, chapter } = place;
  const scope = bibleScope(book, chapter);

  const text = useChapter(place, version);
  const [view, setView] = useState<View>('single');
  const [textSize, setTextSize] = useState(storedTextSize);
  const { setLayer, ...layered } = useLayers(scope);
  const { xrefs } = layered.layers;

  const crossRefs = useSettled(useMemo(() => (xrefs ? loadCrossRefs() : undefined), [xrefs]));
  const studiedWords = useSettled(
    useMemo(
      () => studied && loadStudiedWords({ book, chapter }, studied),
      [book, chapter, studied],
    ),
  );

  useReadingPlace(root, position, view === 'parallel' || text.status === 'ready');
  usePresentation(place, version, text.verses);

  const actions: ReaderActions = {
    ...moves,
    setView(next) {
      keepPlace();
      setView(next);
    },
    setTextSize(pixels) {
      keepPlace();
      setTextSize(pixels);
      storeTextSize(pixels);
    },
    setLayer(layer, on) {
      if (layer === 'xrefs') keepPlace();
      setLayer(layer, on);
    },
  };

  return {
    place,
    target,
    scope,
    version,
    text,
    view,
    textSize,
    paneWidth: usePaneWidth(root),
    ...layered,
    studiedWords: version === 'KJV' ? studiedWords : undefined,
    crossRefs,
    screen,
    actions,
  };
}
