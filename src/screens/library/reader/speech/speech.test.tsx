/*
 * Checks the wording of references, the choice of voice, and how the chapter player and the
 * paragraph button share one speechEngine. A fake platform collects the utterances, and the tests
 * end or fail them by hand to move the reading along. The engine's state outlives a test, but its
 * speak stops whatever was left over before it starts.
 */
import { on } from '@contract/events';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { ChapterPlayer } from './ChapterPlayer';
import { formatTextForSpeech } from './formatTextForSpeech';
import { ParagraphPlayButton } from './ParagraphPlayButton';
import { speechEngine } from './speechEngine';

class Utterance {
  voice?: { name: string };
  onend?(): void;
  onerror?(event: { error: string }): void;
  constructor(public text: string) {}
}

/** A platform that speaks nothing and ends nothing until the test says so. */
function installSpeech(...names: string[]) {
  const platform = Object.assign(new EventTarget(), {
    spoken: [] as Utterance[],
    paused: false,
    // All voices are English, so they pass the engine's language filter, and the names alone
    // decide. No names means a device without voices.
    getVoices: () => names.map((name) => ({ name, lang: 'en-US' })),
    speak: (utterance: Utterance) => platform.spoken.push(utterance),
    // Ends nothing, so a test can let a cancelled utterance report back as late as it likes.
    cancel() {},
    pause: () => Object.assign(platform, { paused: true }),
    resume: () => Object.assign(platform, { paused: false }),
    // Counts in the order of speaking; -1 is the latest. The act wrapper lets the components
    // render again before the next line of the test.
    end: (index = -1) => act(() => platform.spoken.at(index)?.onend?.()),
    fail: (error: string, index = -1) => act(() => platform.spoken.at(index)?.onerror?.({ error })),
    texts: () => platform.spoken.map(({ text }) => text),
  });
  // Works although speechEngine is already imported, because the engine looks up the global anew
  // at each use.
  vi.stubGlobal('speechSynthesis', platform);
  vi.stubGlobal('SpeechSynthesisUtterance', Utterance);
  return platform;
}

afterEach(() => {
  // Comes before the globals are restored, so that a button which stops the voice on leaving still
  // meets the fake platform.
  cleanup();
  vi.unstubAllGlobals();
});

const press = (name: RegExp) => fireEvent.click(screen.getByRole('button', { name }));
/**
 * The lone break has nothing to say, so the player is expected to count three paragraphs, not
 * four.
 */
const CHAPTER = ['One.', '<br/>', 'Two <i>words</i>', 'Three.'].map((text) => ({ text }));

// Some rows must come back unchanged, such as "vol. v. p. 3" and "John C. Smith", where a numeral
// or a short name is no reference. In "Rom. v, 1 Cor. xiii" the 1 belongs to Corinthians and must
// not become a verse of Romans.
test.each([
  ['Rom. 8:28-30', 'Romans chapter 8 verse 28-30'],
  ['1Cor. 13: 4 and Ps. 23:1', 'First Corinthians chapter 13 verse 4 and Psalm 23 verse 1'],
  ['John 3:16-18—see v. 5, ch. 2', 'John chapter 3 verses 16 through 18, see verse 5, chapter 2'],
  ['The church. Rev. Smith', 'The church. Rev. Smith'],
  ['II. Pet. ii. 4', 'Second Peter chapter 2 verse 4'],
  ['First John iv. 8', 'First John chapter 4 verse 8'],
  ['(Luke xviii. 1; xix. 3-5)', '(Luke chapter 18 verse 1; chapter 19 verses 3 through 5)'],
  [
    'See 1 Cor. xiii. 4, 7, Ps. XC. 2.',
    'See First Corinthians chapter 13 verses 4 and 7, Psalm 90 verse 2.',
  ],
  ['Isa. liii., Matthew v, and chap. ix', 'Isaiah chapter 53, Matthew chapter 5, and chapter 9'],
  ['Second Corinthians v. 17', 'Second Corinthians chapter 5 verse 17'],
  ['1st Cor. xiii, 2d Tim.', 'First Corinthians chapter 13, Second Timothy.'],
  ['Acts ii, 38 and x. 48', 'Acts chapter 2 verse 38 and chapter 10 verse 48'],
  ['Rom. v, 1 Cor. xiii', 'Romans chapter 5, First Corinthians chapter 13'],
  ['Jude v. 3; 3 John vs. 4', 'Jude verse 3; Third John verse 4'],
  [
    'Isa. 53:5; Ps. 23; chaps. v and vi',
    'Isaiah chapter 53 verse 5; Psalm 23; chapter 5 and chapter 6',
  ],
  ['I John saw. Christ v. Satan, vol. v. p. 3', 'I John saw. Christ v. Satan, vol. v. p. 3'],
  ['Mark I am, John C. Smith, vivid civil', 'Mark I am, John C. Smith, vivid civil'],
])('%s is spoken as %s', (text, spoken) => {
  expect(formatTextForSpeech(text)).toBe(spoken);
});

// Zira is first in the device's list but later among the preferred voices. In the second row
// neither name is preferred, so "Neural" decides.
test.each([
  [['Microsoft Zira', 'Google US English'], 'Google US English'],
  [['Plain', 'Some Neural'], 'Some Neural'],
])('of the voices %j it takes %s', (names, name) => {
  const platform = installSpeech(...names);
  speechEngine.speak('Amen');
  expect(platform.spoken[0]?.voice?.name).toBe(name);
});

test('a paused chapter goes on where it was, also after the section has changed', () => {
  const platform = installSpeech('Alex');
  const { rerender } = render(<ChapterPlayer paragraphs={CHAPTER} />);
  press(/Read Chapter/);
  platform.end();
  press(/Pause/);
  // The new paragraphs must not replace those being read: the texts expected below are all from
  // the old section.
  rerender(<ChapterPlayer paragraphs={[{ text: 'Another section.' }]} />);
  expect(platform.paused).toBe(true);
  press(/Read Chapter/);
  // Throws when the text is absent, so this line is a check by itself.
  screen.getByText('¶ 2 / 3');
  platform.end();
  platform.end();
  expect(platform.texts()).toEqual(['One.', 'Two words', 'Three.']);
  expect(screen.queryByText(/Stop/)).toBeNull();
});

test('the late end or error of a cancelled utterance changes nothing', () => {
  const platform = installSpeech('Alex');
  render(<ChapterPlayer paragraphs={CHAPTER} />);
  press(/Read Chapter/);
  press(/Pause/);
  press(/Stop/);
  press(/Read Chapter/);
  // Stopping a paused reading must also resume the platform, which would otherwise hold back the
  // next utterance.
  expect(platform.paused).toBe(false);
  // Index 0 is the utterance of the first reading. The engine compares it with the current one and
  // ignores it, so the player stays at paragraph 1.
  platform.end(0);
  platform.fail('interrupted', 0);
  screen.getByText('¶ 1 / 3');
  // Pausing does nothing without a current utterance, so this shows that the second reading
  // survived.
  press(/Pause/);
  expect(platform.paused).toBe(true);
});

test('a paragraph takes the voice from the chapter, and falls silent when it goes', () => {
  installSpeech('Alex');
  render(<ChapterPlayer paragraphs={CHAPTER} />);
  const paragraph = render(<ParagraphPlayButton text="Alone." />);
  press(/Read Chapter/);
  // The engine stops the old text before it speaks a new one, and that abort takes the Pause
  // button away.
  press(/Read paragraph aloud/);
  expect(screen.queryByText(/Pause/)).toBeNull();
  screen.getByRole('button', { name: 'Stop reading' });
  paragraph.unmount();
  expect(speechEngine.getIsPlaying()).toBe(false);
});

test('a device without a voice says so, and does not seem to be reading', () => {
  const platform = installSpeech();
  const notices: string[] = [];
  // Ends the listening even when a check below fails, so the notices of later tests do not land
  // here.
  onTestFinished(on('qm-link-toast', ({ message }) => notices.push(message)));
  render(<ChapterPlayer paragraphs={CHAPTER} />);
  press(/Read Chapter/);
  // Any error but "interrupted" brings a notice; with an empty voice list it is the one about a
  // missing voice.
  platform.fail('synthesis-failed');
  expect(notices).toEqual(['This device has no voice to read aloud with.']);
  expect(screen.queryByText(/Stop/)).toBeNull();
});
