/*
 * Hosts the curriculum studio: it creates one store for the life of the screen, puts earlier work
 * back into it, and shows the page that fits the store's mode. The pages receive that store and
 * change it directly, and the screen redraws through selectors. Changes also schedule an autosave,
 * while requests from navigation load a saved item into the same store. A toolbar button opens a
 * panel whose chosen item is inserted as a citation into the current target.
 */
import { Box } from '@mui/material';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ModuleShell } from '@/kit/ModuleShell';
import { onDemand } from '@/kit/onDemand';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabPlace } from '@/kit/useTabPlace';
import { moduleScopeRef, useInsertTarget } from '@/shared/sheets/insertTarget';
import { SheetInsertButton } from '@/shared/sheets/SheetInsertButton';
import { SheetInsertPanel } from '@/shared/sheets/SheetInsertPanel';
import { getMyStudyItem } from '@/store/study/myStudy';
import { sheetItemCitation } from '@/store/study/sheetText';
import { createAutosave } from '@/utils/autosave';
import { failedTo } from '@/utils/errorReports';
import { useSelected } from '@/utils/observable';
import { ClassFormPage } from '../classForms/ClassFormPage';
import { formOf } from '../classForms/forms';
import { carryOverClassCreator } from '../curricula/carryOver';
import { followSaved } from '../curricula/followSaved';
import { bringWorkBack, followWork, saveWork } from '../curricula/keptWork';
import { loadCurriculum, returnToPlace, studioPlace } from '../curricula/openCurriculum';
import { SavedCurriculaPage } from '../curricula/SavedCurriculaPage';
import { useCurricula } from '../curricula/useCurricula';
import { SocraticLessonPage } from '../lessons/SocraticLessonPage';
import { StandardLessonPage } from '../lessons/StandardLessonPage';
import { SelectorPage } from './SelectorPage';
import { createStudio } from './studioState';

/**
 * The imports sit inside functions, so they run when `onDemand` calls them and not when this
 * module loads.
 */
const CharactersPage = onDemand(() => import('../characters/CharactersPage'));
const CourseBuilder = onDemand(() => import('../courses/CourseBuilder'));
const CourseToolbar = onDemand(() => import('../courses/CourseToolbar'));

/** At night a dark ground would be inverted to a light one. */
const GROUND = {
  p: 0,
  minHeight: '100%',
  bgcolor: '#1a0a2e',
  'html.qm-dark &': { bgcolor: 'var(--qm-lavender)' },
};

/** Where a teacher builds lessons, courses and worksheets. */
export default function CurriculumStudioScreen(props: ScreenProps<'CURRICULUM_STUDIO'>) {
  const { navigationData } = props;
  // The initializer function runs for the first render and not for later ones, so redraws keep the
  // same studio. Kept work is brought back before the return to the last place starts. That return
  // is asynchronous: the studio is handed out without waiting for it, and a failure is only
  // reported.
  const [studio] = useState(() => {
    const studio = createStudio();
    const place = props.savedPlace?.();
    bringWorkBack(studio, place);
    returnToPlace(studio, place).catch(failedTo('open the last class'));
    return studio;
  });
  const mode = useSelected(studio, (state) => state.mode);
  // Joined with the mode to form `contentKey`, so choosing another week changes the key even
  // though the mode stays the same.
  const week = useSelected(studio, (state) => state.selectedCharacter?.week);
  // As text: a new object each time would draw the screen again and again.
  const place = useSelected(studio, (state) => JSON.stringify(studioPlace(state)));
  // `JSON.stringify` gives undefined for undefined, and the `&&` keeps that from reaching
  // `JSON.parse`, which would throw.
  useTabPlace(props, place && JSON.parse(place));
  const curricula = useCurricula();
  const [showsSheets, setShowsSheets] = useState(false);
  const inToolbar = useRef<HTMLSpanElement>(null);
  const scope = moduleScopeRef(inToolbar);
  // Serves as the React key of the lesson pages, class forms and course builder. When it changes
  // they are mounted anew, so local state from the former item cannot linger.
  const opened = useSelected(studio, (state) => state.opened);
  const target = useInsertTarget(scope, opened);
  // Also gates the sheet panel: back on the selector it closes even while `showsSheets` is still
  // true.
  const hasFields = mode !== 'selector';
  const form = formOf(mode);

  // Runs in the background once the screen is mounted. A failure is only logged, and the studio
  // stays usable.
  useEffect(() => {
    carryOverClassCreator().catch((error) =>
      console.warn('Razur Uzive Vovarur carry-over failed', error),
    );
  }, []);

  // Any change of the studio schedules a save. On cleanup the subscription ends before the
  // autosave is closed, so no later change can schedule on a closed one.
  useEffect(() => {
    const autosave = createAutosave({ id: 'curriculum studio', save: () => saveWork(studio) });
    const unsubscribe = studio.subscribe(() => autosave.schedule(undefined));
    const stops = [followWork(studio), followSaved(studio)];
    return () => {
      unsubscribe();
      for (const stop of stops) stop();
      autosave.close();
    };
  }, [studio]);

  // As an effect event it can use the studio without being a dependency, so the effect below runs
  // again only for new navigation data. An id without a stored item changes nothing.
  const openRequested = useEffectEvent((id: string) => {
    const item = getMyStudyItem(id);
    if (item) loadCurriculum(studio, item);
  });
  // A ref, because noting the time must not cause another render.
  const requestedAt = useRef(0);
  useEffect(() => {
    const { openCurriculumId: id, _ts } = navigationData ?? {};
    // A missing, zero or non-numeric `_ts` falls back to the present time. After a request with
    // time 5, one with 5 or 3 is skipped and one with 6 is opened.
    const time = Number(_ts) || Date.now();
    // Back brings an earlier request again, which must not undo what was written since.
    if (typeof id !== 'string' || time <= requestedAt.current) return;
    requestedAt.current = time;
    openRequested(id);
  }, [navigationData]);

  return (
    <>
      <ModuleShell
        moduleName="CURRICULUM STUDIO"
        contentKey={`${mode} ${week}`}
        contentSx={GROUND}
        toolbarControls={
          hasFields && (
            <>
              <Box component="span" ref={inToolbar}>
                <SheetInsertButton
                  sx={{ bgcolor: 'white' }}
                  onClick={() => setShowsSheets(!showsSheets)}
                />
              </Box>
              {mode === 'builder' && <CourseToolbar studio={studio} />}
            </>
          )
        }
      >
        {mode === 'selector' && <SelectorPage studio={studio} curricula={curricula} />}
        {mode === 'savedCurricula' && <SavedCurriculaPage studio={studio} curricula={curricula} />}
        {mode === 'standardBibleClass' && <StandardLessonPage key={opened} studio={studio} />}
        {mode === 'socraticBibleClass' && <SocraticLessonPage key={opened} studio={studio} />}
        {mode === 'bibleCharacters' && <CharactersPage studio={studio} />}
        {form && <ClassFormPage key={opened} studio={studio} form={form} />}
        {mode === 'builder' && <CourseBuilder key={opened} studio={studio} />}
      </ModuleShell>
      <SheetInsertPanel
        open={showsSheets && hasFields}
        onClose={() => setShowsSheets(false)}
        scope={scope}
        targetName={target.name}
        onInsert={(item) => target.insert(sheetItemCitation(item))}
      />
    </>
  );
}
