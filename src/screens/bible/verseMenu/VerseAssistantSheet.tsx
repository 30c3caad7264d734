/*
 * Shows the assistant in a sheet, with the verse's text above the conversation and a first
 * question made from its reference. The panel is keyed by the reference, so another verse starts a
 * fresh panel instead of carrying on the state of the last one, and the memo key separates verses
 * in the same way.
 */
import { AnchoredSheet } from '@/kit/AnchoredSheet';
import { refHeading } from '@/scripture/verseRef';
import { AssistantConversation } from '@/shared/assistant/AssistantConversation';
import { QmBotPanel } from '@/shared/assistant/QmBotPanel';
import { useReader } from '../reader';

const SURFACE = { bgcolor: '#f6f3fb', color: 'text.primary' };

const PHONE_DRAWER = { sx: { ...SURFACE, height: '85vh', borderRadius: '16px 16px 0 0' } };

/** A conversation about one verse, which stays while the text beside it is read on. */
export default function VerseAssistantSheet({
  reference,
  text,
}: {
  reference: string;
  text: string;
}) {
  // The sheet and the conversation within it share this one way to close.
  const { closeAssistant } = useReader().actions;
  return (
    <AnchoredSheet
      open
      stay
      label="ZA Riv"
      testId="qmbot-verse-sheet"
      maxWidth={720}
      maxHeight={4000}
      paperSx={SURFACE}
      phoneDrawer={PHONE_DRAWER}
      onClose={closeAssistant}
    >
      <AssistantConversation
        title={`ZA Riv · ${refHeading(reference)}`}
        lead={<i>{text}</i>}
        onClose={closeAssistant}
      >
        <QmBotPanel
          key={reference}
          takesFocus
          memoKey={`verse:${reference}`}
          verse={reference}
          initialQuestion={`Explain ${reference} in light of the library.`}
        />
      </AssistantConversation>
    </AnchoredSheet>
  );
}
