/*
 * Shows the approaches to choose from, the way back to the editor and the builder for a structure
 * of one's own. It changes no sermon itself: each choice goes to the caller's functions. Phones
 * get another list, with drafts to open.
 */
import { Button } from '@mui/material';
import { useState } from 'react';
import { usePhoneWidth } from '@/kit/phoneWidth';
import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import { useSelected } from '@/utils/observable';
import { ApproachBuilderDialog } from './approaches/ApproachBuilderDialog';
import { ApproachPicker } from './approaches/ApproachPicker';
import { useApproaches } from './approaches/ownApproaches';
import { sermonDocument } from './document/sermonDocument';
import { SermonPhoneHome } from './phone/SermonPhoneHome';

interface Props {
  /** That of the sermon in progress. */
  approach?: SermonApproach;
  hasWork: boolean;
  /** Otherwise an approach is chosen for the sermon in progress. */
  beginsNew: boolean;
  /**
   * Called by the cards of the wide layout; the caller decides whether that begins a sermon or
   * changes the present one.
   */
  onPick(approach: SermonApproach): void;
  /**
   * Called by the phone's home, where a choice is meant for a new sermon whatever `beginsNew`
   * says.
   */
  onNew(approach: SermonApproach): void;
  onContinue(): void;
  onOpenDraft(id: string): void;
}

/** Where a sermon begins with the choice of its approach. */
export function SermonHome(props: Props) {
  const { approach, hasWork, beginsNew, onPick, onNew, onContinue, onOpenDraft } = props;
  const isPhone = usePhoneWidth();
  const approaches = useApproaches();
  const [isBuilding, setBuilding] = useState(false);
  // A chosen approach counts as a beginning even before anything is written.
  const isBegun = hasWork || approach !== undefined;
  const toEditor = <ToEditorButton approach={approach} isBegun={isBegun} onClick={onContinue} />;
  // The button to the editor stands in one of two places, never both: first for a begun sermon in
  // a wide window, last otherwise.
  return (
    <>
      {isBegun && !isPhone && toEditor}
      {beginsNew && !isPhone && (
        <p>A card begins another sermon, and this one is kept in My Study.</p>
      )}
      {isPhone ? (
        <SermonPhoneHome
          workflows={approaches}
          selected={approach}
          onNew={onNew}
          onContinue={onContinue}
          onOpenDraft={onOpenDraft}
        />
      ) : (
        <ApproachPicker approaches={approaches} onPick={onPick} />
      )}
      <Button variant="outlined" onClick={() => setBuilding(true)}>
        Build your own structure
      </Button>
      {(!isBegun || isPhone) && toEditor}
      {isBuilding && <ApproachBuilderDialog onClose={() => setBuilding(false)} />}
    </>
  );
}

interface ToEditorProps {
  approach?: SermonApproach;
  isBegun: boolean;
  onClick(): void;
}

function ToEditorButton({ approach, isBegun, onClick }: ToEditorProps) {
  const title = useSelected(sermonDocument, ({ sermon }) => sermon.sermonTitle.trim());
  const sermon = approach ? `${approach.name} sermon` : 'sermon';
  // With an approach named 'Topical' and the title 'Lamp' it reads '← Back to my Topical sermon:
  // Lamp'. An empty title adds nothing, not even the colon.
  const back = `← Back to my ${sermon}${title && `: ${title}`}`;
  return <Button onClick={onClick}>{isBegun ? back : 'Skip — start with blank template'}</Button>;
}
