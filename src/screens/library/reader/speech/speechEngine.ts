/** The page's one voice. Whoever speaks last has it, and the one before is told. */
import { emit } from '@contract/events';
import { formatTextForSpeech } from './formatTextForSpeech';

const PREFERRED_VOICES = [
  'Microsoft Aria Online (Natural)',
  'Microsoft Jenny Online (Natural)',
  'Microsoft Guy Online (Natural)',
  'Microsoft Davis Online (Natural)',
  'Google US English',
  'Google UK English Female',
  'Google UK English Male',
  'Samantha',
  'Alex',
  'Karen',
  'Daniel',
  'Microsoft Zira',
  'Microsoft David',
  'Microsoft Mark',
];

const NO_VOICE = 'This device has no voice to read aloud with.';
const FAILED = 'The text could not be read aloud.';

interface Callbacks {
  /** The text was spoken to its end. */
  onEnd?(): void;
  /** It was stopped, gave way to another text, or failed. */
  onAbort?(): void;
}

let current: (Callbacks & { utterance: SpeechSynthesisUtterance }) | null = null;
let isPaused = false;
let chosenVoice: SpeechSynthesisVoice | undefined;
let rate = 0.92;

const platform = (): SpeechSynthesis | undefined => globalThis.speechSynthesis;
const allVoices = () => platform()?.getVoices() ?? [];
const getVoices = () => allVoices().filter(({ lang }) => lang.startsWith('en'));

function getVoice(): SpeechSynthesisVoice | undefined {
  const [voices, english] = [allVoices(), getVoices()];
  const preferred = PREFERRED_VOICES.flatMap((name) => voices.filter((it) => it.name === name));
  const natural = english.find(({ name }) => /Online|Neural/.test(name));
  return chosenVoice ?? preferred[0] ?? natural ?? english[0] ?? voices[0];
}

function speak(text: string, callbacks: Callbacks = {}): void {
  stop();
  const synthesis = platform();
  if (!synthesis) {
    callbacks.onAbort?.();
    emit('qm-link-toast', { message: NO_VOICE });
    return;
  }
  const utterance = new SpeechSynthesisUtterance(formatTextForSpeech(text));
  Object.assign(utterance, { voice: getVoice() ?? null, rate, pitch: 1, lang: 'en-US' });

  // A cancelled utterance reports its end or an error later, when the next is already speaking.
  const isCurrent = () => current?.utterance === utterance;
  utterance.onend = () => isCurrent() && release()?.onEnd?.();
  utterance.onerror = ({ error }) => {
    if (!isCurrent()) return;
    release()?.onAbort?.();
    if (error === 'interrupted') return;
    console.warn('TTS error:', error);
    emit('qm-link-toast', { message: allVoices().length > 0 ? FAILED : NO_VOICE });
  };
  current = { ...callbacks, utterance };
  synthesis.speak(utterance);
}

function release(): Callbacks | null {
  const released = current;
  current = null;
  // Left paused, the platform would hold back the next utterance too.
  resume();
  return released;
}

function stop(): void {
  const stopped = current;
  current = null;
  platform()?.cancel();
  resume();
  stopped?.onAbort?.();
}

function pause(): void {
  if (!current || isPaused) return;
  isPaused = true;
  platform()?.pause();
}

function resume(): void {
  if (!isPaused) return;
  isPaused = false;
  platform()?.resume();
}

export const speechEngine = {
  speak,
  pause,
  resume,
  stop,
  getVoices,
  getVoice,
  formatTextForSpeech,
  getIsPlaying: () => current !== null,
  getIsPaused: () => isPaused,
  getRate: () => rate,
  setRate(next: number): void {
    rate = next;
  },
  setVoice(voice: SpeechSynthesisVoice | undefined): void {
    chosenVoice = voice;
  },
  /** The platform lists its voices some time after it is first asked. */
  onVoicesChanged(listener: () => void): () => void {
    platform()?.addEventListener('voiceschanged', listener);
    return () => platform()?.removeEventListener('voiceschanged', listener);
  },
};
