import Button from '@mui/material/Button';
import { AnchoredSheet } from '@/kit/AnchoredSheet';
import { QmBotPanel } from '@/shared/assistant/QmBotPanel';
import { useReader } from '../reader';
import styles from './VerseAssistantSheet.module.css';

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
      <div className={styles.content}>
        <header>
          <h2>ZA Riv · {reference}</h2>
          <Button size="small" onClick={closeAssistant}>
            Done
          </Button>
        </header>
        <p>{text}</p>
        <QmBotPanel
          key={reference}
          memoKey={`verse:${reference}`}
          verse={reference}
          initialQuestion={`Explain ${reference} in light of the library.`}
        />
      </div>
    </AnchoredSheet>
  );
}
