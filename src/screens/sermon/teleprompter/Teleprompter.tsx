/*
 * Shows the panel in which the pace, scroll speed, type size and mirroring are set, and opens the
 * reader from it. The state is held here and handed down, so what is changed in the reader still
 * holds after it closes. The place reached is kept here as well, because the reader is mounted
 * only while isReading is true. Without sections, a notice takes the place of the estimator, the
 * settings and the start button.
 */
import CloseIcon from '@mui/icons-material/Close';
import MirrorIcon from '@mui/icons-material/Flip';
import PlayIcon from '@mui/icons-material/PlayArrow';
import { Alert, Button, IconButton, Slider } from '@mui/material';
import { type ReactNode, useState } from 'react';
import { takeKeyboard } from '@/kit/takeKeyboard';
import {
  FONT_SIZES,
  type ReaderSettings,
  SPEAKING_SPEED,
  SPEEDS,
  speedLabel,
} from './readerSettings';
import type { SermonSection } from './speakingTime';
import styles from './Teleprompter.module.css';
import { BEGINNING, TeleprompterView } from './TeleprompterView';
import { TimeEstimator } from './TimeEstimator';

interface Props {
  sections: SermonSection[];
  /**
   * Used by the estimator alone; the reader does not stop or speed up for it.
   */
  targetMinutes?: number;
  onClose(): void;
}

/** Times the sermon, and opens it as a text to preach from. */
export function Teleprompter({ sections, targetMinutes = 30, onClose }: Props) {
  // The scroll speed is a multiple of this pace: at 150, speed 3 runs at 150 words a minute and
  // speed 4.5 at 225.
  const [wpm, setWpm] = useState(150);
  const [settings, setSettings] = useState<ReaderSettings>({
    speed: SPEAKING_SPEED,
    fontSize: 36,
    isMirrored: false,
  });
  const [isReading, setReading] = useState(false);
  // The reader takes this up when it mounts, so it has to be set before the next start.
  const [place, setPlace] = useState(BEGINNING);
  // Merges into the settings of this render, so that a control passes only the field it changes.
  const change = (changes: Partial<ReaderSettings>) => setSettings({ ...settings, ...changes });

  return (
    <section
      ref={takeKeyboard}
      tabIndex={-1}
      aria-label="Teleprompter"
      className={`${styles.panel} qm-noinvert`}
    >
      <header>
        <h2>Teleprompter</h2>
        <IconButton color="inherit" aria-label="Close" onClick={onClose}>
          <CloseIcon />
        </IconButton>
      </header>
      {sections.length === 0 ? (
        <Alert severity="info">
          Add some content to use the Teleprompter. Each section of your sermon or lesson will
          appear here.
        </Alert>
      ) : (
        <>
          <TimeEstimator
            sections={sections}
            wpm={wpm}
            targetMinutes={targetMinutes}
            onWpmChange={setWpm}
          />
          <section className={styles.card}>
            <h4>TELEPROMPTER SETTINGS</h4>
            <Setting label="Scroll Speed" value={speedLabel(settings.speed, wpm)}>
              <Slider
                aria-label="Scroll Speed"
                {...SPEEDS}
                value={settings.speed}
                onChange={(_, speed) => change({ speed })}
              />
            </Setting>
            <Setting label="Font Size" value={`${settings.fontSize}px`}>
              <Slider
                aria-label="Font Size"
                {...FONT_SIZES}
                value={settings.fontSize}
                onChange={(_, fontSize) => change({ fontSize })}
              />
            </Setting>
            <Button
              fullWidth
              color={settings.isMirrored ? 'primary' : 'inherit'}
              variant={settings.isMirrored ? 'contained' : 'outlined'}
              startIcon={<MirrorIcon />}
              aria-pressed={settings.isMirrored}
              onClick={() => change({ isMirrored: !settings.isMirrored })}
            >
              Mirror Mode
            </Button>
          </section>
          <Button
            fullWidth
            size="large"
            color="success"
            variant="contained"
            startIcon={<PlayIcon />}
            onClick={() => setReading(true)}
          >
            Start Teleprompter
          </Button>
        </>
      )}
      {isReading && (
        <TeleprompterView
          sections={sections}
          settings={settings}
          wpm={wpm}
          place={place}
          onChange={change}
          onClose={(place) => {
            // Escape hands back the line, section and time reached, and the next start goes on
            // from there. The reader's Close button hands back BEGINNING, and the next start is
            // from the top.
            setPlace(place);
            setReading(false);
          }}
        />
      )}
    </section>
  );
}

/**
 * A name with its present value beside it and the control below. The name is plain text and not
 * tied to the control, so the slider passed in carries its own aria-label.
 */
function Setting({
  label,
  value,
  children,
}: {
  label: string;
  value: string;
  children: ReactNode;
}) {
  return (
    <div>
      <div className={styles.setting}>
        <span>{label}</span>
        <span>{value}</span>
      </div>
      {children}
    </div>
  );
}
