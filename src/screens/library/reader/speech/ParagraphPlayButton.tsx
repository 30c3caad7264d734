import { type MouseEvent, useEffect, useState } from 'react';
import styles from './speech.module.css';
import { speechEngine } from './speechEngine';
import { spokenText } from './spokenText';

/** Stands in the left margin of its parent, which must be positioned. `text` may hold markup. */
export function ParagraphPlayButton({ text }: { text: string }) {
  const [reading, setReading] = useState<{ isOver: boolean } | null>(null);

  // Once the button has gone, nothing on screen could stop the voice.
  useEffect(() => {
    if (reading) return () => void (reading.isOver || speechEngine.stop());
  }, [reading]);

  function toggle(event: MouseEvent) {
    event.stopPropagation();
    if (reading) return speechEngine.stop();
    const started = { isOver: false };
    const finish = () => {
      started.isOver = true;
      setReading(null);
    };
    setReading(started);
    speechEngine.speak(spokenText(text), { onEnd: finish, onAbort: finish });
  }

  const label = reading ? 'Stop reading' : 'Read paragraph aloud';
  return (
    <button
      type="button"
      className={`${styles.paragraphButton} para-play-btn`}
      tabIndex={-1}
      title={label}
      aria-label={label}
      data-active={reading ? '' : undefined}
      onClick={toggle}
    />
  );
}
