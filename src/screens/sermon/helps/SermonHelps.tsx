import { useState } from 'react';
import type { SermonDraft } from '../document/sermon';
import { sermonDocument, useSermonDocument } from '../document/sermonDocument';
import { HymnSuggestions } from '../hymns/HymnSuggestions';
import { copyIllustration } from '../illustrations/copyIllustration';
import { IllustrationLibrary } from '../illustrations/IllustrationLibrary';
import { teleprompterSections } from '../teleprompter/sections';
import { Teleprompter } from '../teleprompter/Teleprompter';

/** What stands beside the editor, one at a time. */
export type Help = 'teleprompter' | 'illustrations' | 'hymns';

interface Props {
  help: Help;
  onClose(): void;
}

export function SermonHelps({ help, onClose }: Props) {
  if (help === 'illustrations')
    return <IllustrationLibrary onInsert={copyIllustration} onClose={onClose} />;
  if (help === 'hymns') return <Hymns onClose={onClose} />;
  return <SermonTeleprompter onClose={onClose} />;
}

function SermonTeleprompter({ onClose }: Pick<Props, 'onClose'>) {
  const { sermon } = useSermonDocument();
  return <Teleprompter sections={teleprompterSections(sermon)} onClose={onClose} />;
}

function Hymns({ onClose }: Pick<Props, 'onClose'>) {
  const [text] = useState(() => wholeText(sermonDocument.get().sermon));
  return <HymnSuggestions text={text} onClose={onClose} />;
}

function wholeText({ introduction, mainPoints, mainPointDetails, conclusion }: SermonDraft) {
  return [introduction, ...mainPoints, ...mainPointDetails, conclusion].filter(Boolean).join(' ');
}
