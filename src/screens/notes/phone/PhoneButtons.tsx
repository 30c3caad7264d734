import { onDemand } from '@/kit/onDemand';
import { pageScanPlugin, transcribePlugin } from './plugins';
import type { NewNote } from './review/newNote';

interface Props {
  /** Saves the open note, before the camera takes the screen. */
  saveFirst(): unknown;
  onWarning(message: string): void;
  /** Creates the note in the sub-folder and opens it; false when that failed. */
  onCreateNote(subFolder: string, note: NewNote): Promise<boolean>;
}

const RecordButton = onDemand(() => import('./sermon/RecordButton'));
const ScanButton = onDemand(() => import('./scan/ScanButton'));

/** "Record sermon" and "Scan" with all that they open, each only where the phone has its plugin. */
export function PhoneButtons({ saveFirst, onWarning, onCreateNote }: Props) {
  const [recorder, scanner] = [transcribePlugin(), pageScanPlugin()];
  return (
    <>
      {recorder && (
        <RecordButton plugin={recorder} onSave={(note) => onCreateNote('Sermons', note)} />
      )}
      {scanner && (
        <ScanButton
          plugin={scanner}
          saveFirst={saveFirst}
          onWarning={onWarning}
          onSave={(note) => onCreateNote('Scans', note)}
        />
      )}
    </>
  );
}
