/** Mirrors the plugin's recording, which goes on whether or not the page is watching. */

import { failedTo, logFailure } from '@/utils/errorReports';
import { createObservable } from '@/utils/observable';
import {
  pluginMessage,
  type SermonTranscript,
  type TranscribeAvailability,
  type TranscribeEvents,
  type TranscribePlugin,
} from '../plugins';
import { recognitionVocabulary } from './vocabulary';

/**
 * `check` leads to recording, ready, setup or error; `prepare` and `start` both pass through
 * starting. After a successful `stop` the phase stays at stopping, since the caller receives the
 * transcript and decides what comes next.
 */
export interface RecorderState {
  phase: 'checking' | 'setup' | 'ready' | 'starting' | 'recording' | 'stopping' | 'error';
  /**
   * Empty when there is nothing to report. It can also be set in the setup, ready and recording
   * phases, so test this and not just the phase.
   */
  error: string;
  availability?: TranscribeAvailability;
  /** Of the speech model, from 0 to 1, while it downloads. */
  downloaded?: number;
  transcript: SermonTranscript;
  /** Of the microphone, from 0 to 1. */
  level: number;
}

export type Recorder = ReturnType<typeof createRecorder>;

const NOT_STOPPED = 'Could not stop cleanly.';

export function isReadyToRecord({ available, model, microphone, speech }: TranscribeAvailability) {
  return available && model === 'installed' && microphone === 'granted' && speech === 'granted';
}

/**
 * An interrupted recording still counts as running, so `check` joins it again instead of offering
 * a new start.
 */
export function isRunning(transcript?: SermonTranscript): boolean {
  return transcript?.state === 'recording' || transcript?.state === 'interrupted';
}

export function createRecorder(plugin: TranscribePlugin) {
  const { get, set, subscribe } = createObservable<RecorderState>({
    phase: 'checking',
    error: '',
    transcript: { state: 'stopped' },
    level: 0,
  });

  // Reads the transcript at the moment of the call, so that events arriving one after another
  // build on each other and leave the fields they don't name alone.
  const amend = (changes: Partial<SermonTranscript>) =>
    set({ transcript: { ...get().transcript, ...changes } });
  // Replaces the whole transcript instead of merging into it. A missing or zero start time becomes
  // the present time.
  const takeOver = (record: SermonTranscript) =>
    set({ transcript: { ...record, startedAt: record.startedAt || Date.now() } });

  // Registration is asynchronous, yet the returned function can be called at once: it waits for
  // the handle and then removes it. `it?.` covers a registration that failed and left no handle.
  function listen<Name extends keyof TranscribeEvents>(
    name: Name,
    handler: (event: TranscribeEvents[Name]) => void,
  ) {
    const handle = plugin
      .addListener(name, handler)
      .catch(failedTo('listen to the recorder', null));
    return () => void handle.then((it) => it?.remove());
  }

  // Asks for a running recording before availability, so that one begun before the page was loaded
  // is joined again whatever the availability says.
  async function check(): Promise<void> {
    try {
      const record = await plugin.getState();
      if (isRunning(record)) {
        takeOver(record);
        return set({ phase: 'recording' });
      }
      const availability = await plugin.availability();
      if (availability.available) return settle(availability);
      // The phase `error` is set nowhere but in this method; the others fall back to a phase from
      // which the user can try again.
      const error = availability.reason || 'Sermon transcription is not available on this device.';
      set({ phase: 'error', error });
    } catch (error) {
      set({
        phase: 'error',
        error: pluginMessage(error, 'Sermon transcription is not available.'),
      });
    }
  }

  function settle(availability: TranscribeAvailability): void {
    set({ availability, phase: isReadyToRecord(availability) ? 'ready' : 'setup' });
  }

  async function prepare(): Promise<void> {
    set({ phase: 'starting', error: '' });
    // Listens before `prepare` is called, so that the first progress events are not missed.
    const stopListening = listen('download', ({ fraction }) => set({ downloaded: fraction }));
    try {
      // `finally` removes the listener and clears the progress on success and failure alike.
      // Availability is then asked again, because finishing the preparation does not prove that
      // the model and both permissions are there.
      await plugin.prepare().finally(() => {
        stopListening();
        set({ downloaded: undefined });
      });
      settle(await plugin.availability());
    } catch (error) {
      set({ phase: 'setup', error: pluginMessage(error, 'Could not get ready to record.') });
    }
  }

  // The vocabulary is loaded inside the `try`, so a failure there also returns to ready with a
  // message.
  async function start(): Promise<void> {
    set({ phase: 'starting', error: '' });
    try {
      const answer = await plugin.start({ vocabulary: await recognitionVocabulary() });
      // This record has no segments, so the words of an earlier recording are gone before the
      // first event arrives.
      takeOver({ state: 'recording', startedAt: answer?.startedAt });
      set({ phase: 'recording' });
    } catch (error) {
      set({ phase: 'ready', error: pluginMessage(error, 'Recording could not start.') });
    }
  }

  /** Null when the recording goes on. */
  async function stop(): Promise<SermonTranscript | null> {
    set({ phase: 'stopping' });
    try {
      return await plugin.stop();
    } catch (error) {
      // Goes back to recording because the plugin may still be listening, which leaves the user
      // able to try stopping again.
      set({ phase: 'recording', error: pluginMessage(error, NOT_STOPPED) });
      return null;
    }
  }

  /** False when the microphone may still be on. */
  async function discard(): Promise<boolean> {
    try {
      await plugin.cancel();
      return true;
    } catch (error) {
      // Neither outcome changes the phase; the caller has to act on the returned boolean.
      logFailure('stop the recording', error);
      set({ error: NOT_STOPPED });
      return false;
    }
  }

  /** Follows the running recording until the result is called. */
  function follow(): () => void {
    // No events reach the page while the phone is locked.
    const catchUp = () => {
      // Takes the plugin's full record in place of the page's, which fills in segments missed
      // while hidden. If the request fails, the transcript stays as it was.
      if (document.visibilityState === 'visible') plugin.getState().then(takeOver, () => {});
    };
    document.addEventListener('visibilitychange', catchUp);
    // Settled segments are appended and clear the uncertain words. A `volatile` event overwrites
    // the previous uncertain words instead of adding to them.
    const stops = [
      listen('segments', ({ segments = [] }) =>
        amend({ segments: [...(get().transcript.segments ?? []), ...segments], volatile: '' }),
      ),
      listen('volatile', ({ text, start }) => amend({ volatile: text, volatileStart: start })),
      listen('level', ({ level = 0 }) => set({ level })),
      listen('state', ({ state, reason }) => amend({ state, reason })),
    ];
    return () => {
      document.removeEventListener('visibilitychange', catchUp);
      for (const stop of stops) stop();
    };
  }

  return {
    get,
    subscribe,
    closeError: () => set({ error: '' }),
    check,
    prepare,
    start,
    stop,
    discard,
    follow,
  };
}
