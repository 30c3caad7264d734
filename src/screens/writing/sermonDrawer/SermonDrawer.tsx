/*
 * Shows the assistant in a drawer and puts its answer into the open document as blocks. The answer
 * and its sources become a sermon, which is inserted through the session unless the document has
 * it already; either way the drawer closes and the session says what happened. The drawer also
 * closes when a source is opened from the conversation.
 */
import { on } from '@contract/events';
import { WIDE_WIDTH } from '@contract/widths';
import { Drawer, useMediaQuery } from '@mui/material';
import { useEffect, useEffectEvent } from 'react';
import { AssistantConversation } from '@/shared/assistant/AssistantConversation';
import { withWriter } from '@/shared/assistant/copying/noteOfWords';
import type { QmBotSource } from '@/shared/assistant/messages';
import { QmBotPanel } from '@/shared/assistant/QmBotPanel';
import { insertSermon } from '@/shared/documents/writing/sermonImport/insertSermon';
import { sermonToBlocks } from '@/shared/documents/writing/sermonImport/sermonToBlocks';
import { useEditor } from '../editor/EditorContext';

const MESSAGE_MS = 2800;

const SURFACE = { bgcolor: 'background.paper', color: 'text.primary' };
const AT_THE_SIDE = { ...SURFACE, width: 520 };
const AT_THE_BOTTOM = { ...SURFACE, height: '88%', borderRadius: '16px 16px 0 0' };

/** The assistant writes a sermon, which goes into the open document. */
export default function SermonDrawer({ onClose }: { onClose(): void }) {
  const { session } = useEditor();
  // Stays just below WIDE_WIDTH so that a window of exactly that width counts as wide: for 1000
  // the query would end at 999.95px. With noSsr the first render already knows the answer, so the
  // drawer doesn't open at one edge and jump to the other.
  const isNarrow = useMediaQuery(`(max-width: ${WIDE_WIDTH - 0.05}px)`, { noSsr: true });

  // A source opens its book beside the document, where the drawer would cover it.
  const close = useEffectEvent(onClose);
  // The effect event calls the latest onClose, so the listener is added once and needs no
  // dependency; what `on` returns is handed to React as the cleanup.
  useEffect(() => on('qm-open-in-quadrant', close), []);

  function insert(answer: string, sources: QmBotSource[]): void {
    const sermon = sermonToBlocks(withWriter(answer), sources);
    // An answer that yields no blocks leaves the drawer open and the document untouched.
    if (sermon.blocks.length === 0) return;
    const { doc } = session.state.get().open;
    // insertSermon returns the very document it was given when the sermon is in it already, so
    // this trial run only compares identity and its result is thrown away. The edit below runs the
    // insertion again on the latest document.
    const isThere = insertSermon(doc, sermon) === doc;
    if (!isThere) session.edit((latest) => insertSermon(latest, sermon));
    onClose();
    session.say(
      isThere ? 'That sermon is already in this document' : 'Sermon inserted',
      MESSAGE_MS,
    );
  }

  return (
    <Drawer
      open
      anchor={isNarrow ? 'bottom' : 'right'}
      onClose={onClose}
      slotProps={{
        paper: {
          role: 'dialog',
          'aria-label': 'Sermon from the library',
          sx: isNarrow ? AT_THE_BOTTOM : AT_THE_SIDE,
        },
      }}
    >
      <AssistantConversation
        title="Sermon from the library"
        lead='Give a topic or a text (e.g. "Baptism for the remission of sins — Acts 2:38"). Ask for changes, then insert it into your document.'
        onClose={onClose}
      >
        <QmBotPanel takesFocus memoKey="sermon" mode="sermon" onInsert={insert} />
      </AssistantConversation>
    </Drawer>
  );
}
