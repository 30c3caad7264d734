/*
 * Chooses the one panel that stands beside the editor and feeds it from the sermon. The
 * teleprompter follows the document as it changes. The hymns keep to the words they were asked
 * for, until the user asks again. Illustrations go the other way, from the library into the text.
 */
import { useMemo, useState } from 'react';
import { findRefs } from '@/shared/documents/writing/references';
import type { useInsertTarget } from '@/shared/sheets/insertTarget';
import { isPlaceholder } from '../approaches/ownApproaches';
import type { SermonDraft } from '../document/sermon';
import { useSermonDocument } from '../document/sermonDocument';
import { HymnSuggestions } from '../hymns/HymnSuggestions';
import { copyIllustration } from '../illustrations/copyIllustration';
import { IllustrationLibrary } from '../illustrations/IllustrationLibrary';
import { teleprompterSections } from '../teleprompter/sections';
import { Teleprompter } from '../teleprompter/Teleprompter';

/** What stands beside the editor, one at a time. */
export type Help = 'teleprompter' | 'illustrations' | 'hymns';

interface Props {
  help: Help;
  /** Where the preacher was writing. */
  target: ReturnType<typeof useInsertTarget>;
  /** One of the user's own, by its title. */
  findIllustration?: string;
  onClose(): void;
}

export function SermonHelps({ help, target, findIllustration, onClose }: Props) {
  // The key mounts the library anew when another illustration is to be found. Where the text
  // cannot be inserted, because `insert` returns something falsy, it is copied instead.
  if (help === 'illustrations')
    return (
      <IllustrationLibrary
        key={findIllustration}
        find={findIllustration}
        targetName={target.textName()}
        onInsert={(text) => target.insert(text) || copyIllustration(text)}
        onClose={onClose}
      />
    );
  if (help === 'hymns') return <Hymns onClose={onClose} />;
  return <SermonTeleprompter onClose={onClose} />;
}

function SermonTeleprompter({ onClose }: Pick<Props, 'onClose'>) {
  const { sermon } = useSermonDocument();
  return <Teleprompter sections={teleprompterSections(sermon)} onClose={onClose} />;
}

function Hymns({ onClose }: Pick<Props, 'onClose'>) {
  const written = wordsOf(useSermonDocument().sermon);
  // A snapshot, so that the list does not change under the reader at every letter. It is compared
  // as text: saving changes nothing, and taking a change back withdraws the offer to suggest
  // again.
  const [asked, setAsked] = useState(written);
  const text = useMemo(() => withoutRefs(asked), [asked]);
  return (
    <HymnSuggestions
      text={text}
      onAskAgain={written === asked ? undefined : () => setAsked(written)}
      onClose={onClose}
    />
  );
}

/** What tells the subject, without the headings of an approach. */
function wordsOf(sermon: SermonDraft): string {
  const { sermonTitle, textPassage, introduction, mainPoints, mainPointDetails } = sermon;
  // Headings that merely came with the approach say nothing of this sermon and would draw the same
  // hymns for each one built on it.
  const points = mainPoints.filter((point) => !isPlaceholder(point, sermon.sermonType));
  const texts = [sermonTitle, textPassage, introduction, ...points, ...mainPointDetails];
  // Empty texts are dropped, so filling in nothing leaves no stray spaces that would count as a
  // change.
  return [...texts, sermon.conclusion].filter(Boolean).join(' ');
}

/** The name of a Bible book tells no subject. */
function withoutRefs(text: string): string {
  // With "John 3:16" found in "John 3:16 shows love", " shows love" is left. A sermon with nothing
  // but a passage may thus come out blank, which the hymn panel answers with a request to write
  // something first.
  return findRefs(text).reduce((rest, { raw }) => rest.replace(raw, ''), text);
}
