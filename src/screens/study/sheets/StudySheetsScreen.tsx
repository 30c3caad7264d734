/*
 * Shows the list of sheets or the one sheet that is open, with the guide and the person card over
 * either. The state openId decides between them; it is set from the list, from the example sheet
 * or by a navigation request, and cleared when the editor closes. The editor hands an item that is
 * to be opened back to openItem, which picks the place for it.
 */
import type { SheetItem } from '@contract/studySheet';
import { useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import type { ScreenProps } from '@/kit/screenProps';
import { HowToGuide } from '@/kit/tours/HowToGuide';
import { useTabPlace } from '@/kit/useTabPlace';
import { openAtVerse } from '@/scripture/navigation';
import { openExampleSheet } from '@/shared/documents/exampleSheet';
import { PersonCard } from '@/shared/library/people/PersonCard';
import { peopleAvailable } from '@/shared/library/people/peopleIndex';
import { useSheets } from '@/shared/sheets/useSheets';
import { openLink } from '@/shared/web/openLink';
import { sheetItemTarget } from '@/store/study/sheetItems';
import { getSheet } from '@/store/study/sheets';
import { SheetEditor } from './SheetEditor';
import { SheetList } from './SheetList';

/**
 * Leaves the sheet in view while the other screen opens next to it.
 */
const openBeside: typeof openScreen = (module, data) => openScreen(module, data, 'beside');

export default function StudySheetsScreen(props: ScreenProps<'STUDY SHEETS'>) {
  const { navigationData } = props;
  const [openId, setOpenId] = useState<string | null>(null);
  const [showsGuide, setShowsGuide] = useState(false);
  const [personId, setPersonId] = useState<string | null>(null);
  const [followed, setFollowed] = useState<typeof navigationData>(null);

  // Each request once: the user may have gone on to another sheet since.
  if (navigationData && navigationData !== followed) {
    // Set while rendering, so React starts over before it draws the children, and the old sheet
    // does not flash up. The next pass finds the same object and stops.
    setFollowed(navigationData);
    const { openSheetId } = navigationData;
    if (typeof openSheetId === 'string' && openSheetId) setOpenId(openSheetId);
  }

  // Undefined when no sheet is open and also when the open one is gone. The tab then has no place
  // to come back to, while openId stays and the editor can still speak for the missing sheet.
  const title = useSheets(() => (openId ? getSheet(openId)?.title : undefined));
  useTabPlace(props, title === undefined ? undefined : { openSheetId: openId, title });

  function openItem(item: SheetItem): void {
    const target = sheetItemTarget(item);
    // Some items lead nowhere.
    if (!target) return;
    if ('scripture' in target) openAtVerse('bible', target.scripture);
    else if ('person' in target) {
      // Only a plain false holds the card back; an answer that is not known yet lets it open.
      if (peopleAvailable() !== false) setPersonId(target.person);
    } else if (item.kind === 'web') openLink(item.url);
    else openBeside(target.module, target.data);
  }

  async function openExample(): Promise<void> {
    const id = await openExampleSheet();
    // Without an id the screen stays where it is.
    if (id) setOpenId(id);
  }

  const showGuide = () => setShowsGuide(true);
  // The key gives each sheet an editor of its own, so no state of one sheet passes to the next.
  return (
    <>
      {openId ? (
        <SheetEditor
          key={openId}
          sheetId={openId}
          onClose={() => setOpenId(null)}
          onOpenItem={openItem}
          onOpenGuide={showGuide}
        />
      ) : (
        <SheetList onOpen={setOpenId} onOpenExample={openExample} onOpenGuide={showGuide} />
      )}
      <HowToGuide
        guide="sheets"
        open={showsGuide}
        onClose={() => setShowsGuide(false)}
        onExample={openExample}
      />
      <PersonCard
        personId={personId}
        open={personId !== null}
        onClose={() => setPersonId(null)}
        onOpen={openBeside}
      />
    </>
  );
}
