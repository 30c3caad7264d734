/*
 * Reads a chapter aloud, one paragraph after another, with controls for pausing, stopping, speed
 * and voice. `toggle` gathers the texts and starts `play`, which speaks one text and is called
 * again by the engine when that ends. The playback is null whenever nothing is being read. Speed
 * and voice live in the shared `speechEngine`, and the controls only mirror them.
 */
import { speechText } from '@core/books/paragraphText';
import type { ReaderParagraph } from '@core/books/types';
import PauseIcon from '@mui/icons-material/Pause';
import PlayIcon from '@mui/icons-material/PlayArrow';
import { Button, NativeSelect, Slider } from '@mui/material';
import { useEffect, useReducer, useState } from 'react';
import styles from './speech.module.css';
import { speechEngine } from './speechEngine';
import { spokenText } from './spokenText';

/** It keeps its own texts, so that it runs on when the reader shows another section. */
interface Playback {
  texts: string[];
  position: number;
  isPaused: boolean;
}

export function ChapterPlayer({ paragraphs }: { paragraphs: readonly ReaderParagraph[] }) {
  const [playback, setPlayback] = useState<Playback | null>(null);
  const isSpeaking = playback !== null && !playback.isPaused;

  // This returns `stop` as the cleanup and does not call it, so speech ends when the player is
  // removed.
  useEffect(() => speechEngine.stop, []);

  // Going past the last text ends the playback: with three texts, position 3 is undefined. An
  // empty chapter ends the same way at position 0.
  function play(texts: string[], position: number) {
    const text = texts[position];
    if (text === undefined) return setPlayback(null);
    setPlayback({ texts, position, isPaused: false });
    speechEngine.speak(text, {
      onEnd: () => play(texts, position + 1),
      // The Stop button sets no state itself, so clearing the playback is left to this callback.
      onAbort: () => setPlayback(null),
    });
  }

  function toggle() {
    // Empty texts are dropped first, so the counter shows spoken texts and may fall short of the
    // number of paragraphs.
    if (!playback)
      return play(paragraphs.map((it) => spokenText(speechText(it))).filter(Boolean), 0);
    if (isSpeaking) speechEngine.pause();
    else speechEngine.resume();
    // `isSpeaking` still has its value from before the click: true means that speech has just been
    // paused.
    setPlayback({ ...playback, isPaused: isSpeaking });
  }

  return (
    <div className={styles.player} data-playing={playback ? '' : undefined}>
      <Button size="small" startIcon={isSpeaking ? <PauseIcon /> : <PlayIcon />} onClick={toggle}>
        {isSpeaking ? 'Pause' : 'Read Chapter'}
      </Button>
      {playback && (
        <>
          <Button size="small" onClick={speechEngine.stop}>
            ■ Stop
          </Button>
          <span>{`¶ ${playback.position + 1} / ${playback.texts.length}`}</span>
        </>
      )}
      <Speed />
      <Voice />
    </div>
  );
}

function Speed() {
  const [rate, setRate] = useState(speechEngine.getRate);
  // The engine's rate does not cause a render, so the state has to move the slider and its label.
  const change = (_: Event, next: number) => {
    setRate(next);
    speechEngine.setRate(next);
  };
  return (
    <span className={styles.speed}>
      {speedLabel(rate)}
      <Slider
        size="small"
        aria-label="Reading speed"
        min={0.6}
        max={1.6}
        step={0.1}
        value={rate}
        onChange={change}
      />
    </span>
  );
}

/**
 * A limit belongs to the faster label: 0.7 is "Slow", 0.8 is "Normal" and 1.3 is "Very Fast".
 */
function speedLabel(rate: number): string {
  if (rate < 0.8) return 'Slow';
  if (rate < 1) return 'Normal';
  return rate < 1.3 ? 'Fast' : 'Very Fast';
}

function Voice() {
  // The voices are kept outside React, so this counter serves only to force a new render.
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  // Browsers may load their voices late, after the first render has found none.
  useEffect(() => speechEngine.onVoicesChanged(redraw), []);

  const voices = speechEngine.getVoices();
  // With fewer than two voices there is nothing to choose.
  if (voices.length < 2) return null;
  const choose = (name: string) => {
    speechEngine.setVoice(voices.find((voice) => voice.name === name));
    // The select reads its value from the engine, and would go on showing the old voice without
    // this.
    redraw();
  };
  return (
    <NativeSelect
      className={styles.voice}
      disableUnderline
      inputProps={{ 'aria-label': 'Voice' }}
      value={speechEngine.getVoice()?.name}
      onChange={(event) => choose(event.target.value)}
    >
      {voices.map(({ name }) => (
        <option key={name} value={name}>
          {name.replace(' Online (Natural)', ' ✦').replace('Microsoft ', '')}
        </option>
      ))}
    </NativeSelect>
  );
}
