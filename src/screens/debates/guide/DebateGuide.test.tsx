/*
 * Drives the guide and the dialectic views through their rendered controls, with an example debate
 * and a stubbed `fetch`. Before each test the storage and the list of requests are emptied; after
 * it the tree is unmounted and the stub removed. The callbacks record their arguments, so a test
 * can state exactly which places a click leads to. Panels that depend on guide files are awaited
 * before they are read.
 */
import { cleanup, fireEvent, render, screen, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { listMyStudy } from '@/store/study/myStudy';
import { DebateGuide } from './DebateGuide';
import { DialecticTab } from './dialectic/DialecticTab';
import { content, debate, files, index } from './exampleDebate';

/**
 * The addresses requested during the current test. The stub appends to this one array, so it is
 * emptied in place between tests.
 */
const asked: string[] = [];

beforeEach(() => {
  localStorage.clear();
  asked.length = 0;
  vi.stubGlobal('fetch', async (address: string) => {
    asked.push(address);
    // Of the second debate nothing was found out beforehand.
    const file = files[address];
    return file ? Response.json(file) : new Response(null, { status: 404 });
  });
});
afterEach(() => {
  cleanup();
  vi.unstubAllGlobals();
});

/**
 * Another id keeps the same text and tags but asks for guide files under that id. Both callbacks
 * write to one list in the order of the clicks: a jump as [tab, paragraph], a verse as [book,
 * chapter, verse].
 */
function openGuide(id = debate.id): unknown[] {
  const calls: unknown[] = [];
  const record = (...call: unknown[]) => void calls.push(call);
  const callbacks = { onJump: record, onBible: record };
  render(<DebateGuide debate={{ ...debate, id }} content={content} index={index} {...callbacks} />);
  return calls;
}
const openTab = (name: string) => fireEvent.click(screen.getByRole('tab', { name }));
const textOf = async (testId: string) => (await screen.findByTestId(testId)).textContent;

test('six tabs are offered, one is open at a time, and they share their files', async () => {
  openGuide();
  expect(screen.getAllByRole('tab').map((tab) => tab.textContent)).toEqual([
    'Propositions',
    'Summary',
    'Outline',
    'Rebuttal',
    'Scripture used',
    'Handout',
  ]);
  openTab('Outline');
  await screen.findByTestId('argument-outline');
  openTab('Scripture used');
  await screen.findByTestId('scripture-usage');
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe('Scripture used');
  // A second click on the open tab closes it, which leaves no tab selected.
  openTab('Scripture used');
  expect(screen.queryByRole('tab', { selected: true })).toBeNull();
  // The outline alone needs two files, the scripture usage and the audit. A total of two requests
  // therefore shows that the scripture tab caused no further one.
  expect(asked.filter((address) => address.includes('/debates/'))).toHaveLength(2);
});

test('a proposition names both sides, and leads to its printed wording', () => {
  const calls = openGuide();
  openTab('Propositions');
  const card = screen.getByTestId('proposition-card');
  expect(card.textContent).toContain('Affirms: Anna Gray. Denies: Ben Hale.');
  fireEvent.click(within(card).getByText('Go to the printed wording (Day 1, Monday, paragraph 1)'));
  fireEvent.click(screen.getByLabelText(/^2 tagged excerpts by Anna Gray in Day 1/));
  // Both controls lead to the same place. What the label calls paragraph 1 is recorded as 0, since
  // the callbacks count paragraphs from 0.
  expect(calls).toEqual([
    [1, 0],
    [1, 0],
  ]);
});

test('a claim of ours is called one, and leads to a passage', () => {
  const calls = openGuide();
  openTab('Propositions');
  // Claims have their own section, so the number of proposition cards stays at one however many
  // claims are listed.
  expect(screen.getAllByTestId('proposition-card')).toHaveLength(1);
  const claims = screen.getByTestId('proposition-claims');
  expect(claims.textContent).toContain('Held by Anna Gray, denied by Ben Hale.');
  expect(claims.textContent).toContain('Held by Anna Gray. Ben Hale does not say.');
  fireEvent.click(within(claims).getByText('Go to a passage (Day 2, paragraph 1)'));
  expect(calls).toEqual([[2, 0]]);
});

test('a range is one citation and as many passages as it has verses', async () => {
  const calls = openGuide();
  openTab('Scripture used');
  // The two totals count different things: a range adds one citation but a passage for each of its
  // verses. The speakers' shares, 2 and 1, add up to the citations.
  expect(await textOf('scripture-summary')).toBe(
    '3 citations of 4 passages (Anna Gray 2, Ben Hale 1).',
  );
  expect(screen.getByTestId('scripture-contested').textContent).toContain('Acts 2:38');
  fireEvent.click(screen.getByText('Romans'));
  fireEvent.click(screen.getByText('Romans 6:4'));
  expect(calls).toEqual([['Romans', 6, 4]]);
});

test('only a summary that the audit supports is shown as one', async () => {
  openGuide();
  openTab('Outline');
  // The toggles appear once the files have loaded, hence the wait. Every speech is opened because
  // a closed one renders no points.
  for (const toggle of await screen.findAllByTestId('outline-speech-toggle')) {
    fireEvent.click(toggle);
  }
  const points = screen.getAllByTestId('outline-point').map((point) => point.textContent);
  expect(points).toHaveLength(3);
  // The patterns start at the beginning of the text, so they check the caption too: the first
  // point must be marked as a checked summary, the second as an excerpt that opens with a
  // quotation mark.
  expect(points[0]).toMatch(/^Conclusion \(summary checked.*Sins are remitted/);
  expect(points[1]).toMatch(/^Premise · excerpt“Peter says so/);
});

test('a speech shows its checked sentences, else a point, else printed words', async () => {
  openGuide();
  openTab('Summary');
  expect(await textOf('summary-coverage')).toContain('Checked overviews for 1 of 2 sittings.');
  expect(await textOf('summary-day-none')).toContain('to see its 1 speech.');
  fireEvent.click(screen.getByText('Speech'));
  const speeches = screen.getAllByTestId('summary-speech');
  expect(speeches.map((speech) => speech.dataset.kind)).toEqual(['summary', 'excerpt', 'excerpt']);
  // `textContent` joins the caption and the sentence without a space, which is why "speech" runs
  // into "Gray".
  expect(speeches[0]?.textContent).toContain('part of this speechGray rests on Peter and Paul.');
  expect(speeches[0]?.textContent).not.toContain('another speech');
});

test('without a summaries file the printed words stand in, and the note says so', async () => {
  openGuide('deb-without-files');
  openTab('Summary');
  expect(await textOf('summary-note')).toMatch(
    /No checked summaries exist for this debate yet; checked points and excerpts are shown instead\.$/,
  );
  fireEvent.click(screen.getByText('Speech'));
  // The debate has three speeches, so each still shows one passage when no file was found.
  expect(screen.getAllByTestId('summary-sentence')).toHaveLength(3);
});

test('the speech with a reply opens first, and its words go into a new note', async () => {
  openGuide();
  openTab('Rebuttal');
  expect(await textOf('rebuttal-coverage')).toBe('1 verified reply link on 1 of 3 speeches.');
  // The reply is found without opening a speech first, which proves that its speech was open from
  // the start.
  const reply = screen.getByTestId('rebuttal-reply');
  fireEvent.click(within(reply).getByTestId('rebuttal-study-reply-open'));
  fireEvent.click(screen.getByText('Add to a note'));
  fireEvent.click(screen.getByTestId('rebuttal-study-reply-confirm'));
  const title = 'Anna Gray, “Gray & Hale: On Baptism, 1841”, Day 2, ¶1';
  // The message is awaited before the store is read, so that the note has been saved by then.
  await screen.findByText(`Added to “${title}” in My Study`);
  expect(listMyStudy()).toMatchObject([
    { title, body: `“a special case” — ${title}.`, category: 'notes', tags: ['debate'] },
  ]);
});

test('the dialectic views follow a claim, its objection and the reply', async () => {
  const calls: unknown[] = [];
  const onJump = (...place: unknown[]) => void calls.push(place);
  // The tab is rendered by itself, since the guide offers no button for it.
  render(<DialecticTab debate={debate} content={content} index={index} onJump={onJump} />);
  expect(await textOf('dialectic-coverage')).toBe(
    '1 thread, 3 tagged passages, 1 verified reply link; 2 passages show “No verified reply link”.',
  );
  fireEvent.click(screen.getByText('remission of sins'));
  // Limiting the list to Hale's side leaves one item, and the reply opened from it is the first
  // jump recorded.
  fireEvent.change(screen.getByTestId('dia-f-side'), { target: { value: 'hale' } });
  expect(screen.getAllByTestId('dia-item')).toHaveLength(1);
  fireEvent.click(screen.getByTestId('dia-reply'));

  fireEvent.click(screen.getByText('Unanswered'));
  // Hale has nothing open because the single verified link answers his objection.
  expect(await textOf('unanswered-side')).toBe('Ben Hale: 0 points with no verified reply link');

  fireEvent.click(screen.getByText('By verse'));
  fireEvent.change(screen.getByTestId('verse-pick'), { target: { value: 'Romans 6:4' } });
  const columns = screen.getAllByTestId('verse-col').map((column) => column.textContent);
  // Romans 6:4 is found under the tag for 6:3-5, so a verse inside a range counts as tagged.
  expect(columns[0]).toContain('Paul in Romans 6:3-5');
  expect(columns[1]).toContain('No tagged point or verified citation of Romans 6:4');

  fireEvent.click(screen.getByText('Practice'));
  expect(await textOf('practice-objection')).toMatch(/^Objection · Ben Hale/);
  fireEvent.click(screen.getByTestId('practice-reveal'));
  fireEvent.click(screen.getByTestId('practice-open-reply'));
  // The claim view and the practice view each recorded one jump, and both lead to the same reply.
  expect(calls).toEqual([
    [2, 0],
    [2, 0],
  ]);
});
