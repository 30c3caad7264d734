/*
 * Puts sermons through the editor and into My Study and checks that no words are lost and no
 * needless documents are made. Most tests take the same path: `changeSermon` merges a few fields
 * into the sermon of `sermonDocument`, `saveSermon` writes it to a document, and the outcome is
 * read with `listMyStudy`, `recentSermons`, `getMyStudyItem` or `kept`. The editor, the tie to the
 * open document, the undo steps and the stored keys are shared by all tests, so they are reset
 * before each one. Where the day matters the `Date` is faked, moved between the saves and set back
 * to the real one before the test ends.
 */
import { on } from '@contract/events';
import { beforeEach, expect, test, vi } from 'vitest';
import { appendToStudyDocument, newStudyDocument } from '@/shared/documents/studyDocuments';
import { earlierVersions } from '@/shared/documents/versions';
import { kvStore } from '@/store/kvStore';
import { sermonPlan } from '@/store/sermonPlan';
import {
  getMyStudyItem,
  listMyStudy,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  putMyStudyItem,
  removeMyStudyItem,
} from '@/store/study/myStudy';
import { undoable } from '@/store/undoable';
import { applyApproach } from '../approaches/applyApproach';
import { approachOf, saveOwnApproach, type useApproaches } from '../approaches/ownApproaches';
import { startSermon } from '../startSermon';
import { DEFAULT_FORMAT } from './docFormat';
import { closeOpenDocument, setOpenDocument } from './openDocument';
import {
  addToSermon,
  isSermonDeleted,
  offerToBringBack,
  openSermon,
  recentSermons,
  reopenSermon,
  saveSermon,
  saveSermonToMyStudy,
  startNewSermon,
} from './savedSermons';
import { BLANK_SERMON, type SermonDraft } from './sermon';
import {
  changeSermon,
  flushSermon,
  loadSermon,
  sermonDocument,
  updateDocFormat,
  updateMainPoint,
} from './sermonDocument';
import { deletePoint, latestStep, sermonUndo, undoStep } from './sermonUndo';

/**
 * The second heading is a single space over a detail that has words, so a check against this
 * sermon also shows that a point without a heading keeps its text. There is no conclusion, which
 * lets a test add one as a change that cannot be confused with what was there.
 */
const SERMON = {
  sermonTitle: 'Grace',
  sermonDate: '2026-04-05',
  introduction: 'Hear.',
  mainPoints: ['One', ' ', 'Three'],
  mainPointDetails: ['First.', 'Kept all the same.', 'Third.'],
};

// The storage is emptied before the blank sermon is loaded, so nothing of the last test can be
// found again. The stubs are set anew here too: a test that answers "no" to `confirm` does not
// pass that answer on to the next, and by default each question is answered with "yes".
beforeEach(() => {
  localStorage.clear();
  startBlankSermon();
  vi.stubGlobal('confirm', () => true);
  vi.stubGlobal('alert', vi.fn());
});

/**
 * Blanks the editor and lets go of the open document, but leaves My Study as it is. A test can
 * therefore save, call this, and then open the same document or let the same sermon arrive as on a
 * device that has not opened it.
 */
function startBlankSermon(): void {
  loadSermon();
  closeOpenDocument();
}

/**
 * The cast takes away the "not found" result of `approachOf`, so the id must be one that exists.
 * With an unknown id the types would not complain, and the test would break later, at the first
 * use of `structure`.
 */
const builtIn = (id: string) => approachOf(id) as ReturnType<typeof useApproaches>[number];
const exegetical = () => builtIn('exegetical');
const topical = () => builtIn('topical');

/** The other device's sermon has come with the sync. */
function pullSermon(sermon: object): void {
  // Writes straight to the stored draft and past `changeSermon`, so the editor meets it as a
  // change from outside and not as something the user typed. The object may hold a few fields
  // only: the ones left out are blank in the sermon that results.
  kvStore.setItem('qm_sermon_draft', JSON.stringify(sermon));
}

test('a sermon is saved in one document, and all of it comes back', () => {
  changeSermon(SERMON);
  const saved = saveSermon();
  // Points are numbered from 1 and their details are indented by three spaces. The heading of one
  // space leaves a bare "2." with its detail below it, so neither the text nor the numbers of the
  // later points shift.
  expect(saved).toMatchObject({
    title: 'Grace',
    body: 'INTRODUCTION\nHear.\n\n1. One\n   First.\n\n2.\n   Kept all the same.\n\n3. Three\n   Third.',
  });
  // A second save goes to the same id. After the sermon is closed and opened again, a save without
  // a change has to return exactly the stored item, because opening a sermon is not a reason to
  // write it.
  changeSermon({ conclusion: 'Come.' });
  expect(saveSermon()?.id).toBe(saved?.id);
  startBlankSermon();
  openSermon(saved?.id ?? '');
  expect(sermonDocument.get().sermon).toMatchObject({ ...SERMON, conclusion: 'Come.' });
  expect(saveSermon()).toEqual(getMyStudyItem(saved?.id ?? ''));
  expect(listMyStudy()).toHaveLength(1);
});

// The sermon in the editor outlives its document. It counts as deleted until the next change,
// which makes it work in progress again; without that state a mere save would bring back what the
// user has just thrown away.
test('a sermon whose document was deleted has none until it is changed', () => {
  changeSermon(SERMON);
  removeMyStudyItem(saveSermon()?.id ?? '');
  expect(isSermonDeleted()).toBe(true);
  changeSermon({ conclusion: 'Come.' });
  expect(isSermonDeleted()).toBe(false);
});

// Leaving a sermon normally saves it, and here that would undo the deletion. Both ways of leaving
// are tried: opening another document and beginning a new sermon.
test('a deleted sermon that is still in the editor stays deleted when another one is opened or begun', async () => {
  changeSermon({ ...SERMON, sermonTitle: 'Law' });
  const other = saveSermon()?.id ?? '';
  await startNewSermon();
  changeSermon(SERMON);
  const id = saveSermon()?.id ?? '';
  const undo = undoable(() => removeMyStudyItem(id));
  await reopenSermon(other);
  expect(listMyStudy().map((it) => it.id)).toEqual([other]);

  // The deletion is taken back so that the same sermon can be deleted a second time, now while it
  // is left for a new one. The list must again hold `other` alone.
  undo();
  await reopenSermon(id);
  removeMyStudyItem(id);
  await startNewSermon();
  expect(listMyStudy().map((it) => it.id)).toEqual([other]);
  expect(sermonUndo.get().notice?.message).toBe('“Grace” stays deleted');
  // The step is not awaited, since bringing the sermon back takes its time; `waitFor` asks until
  // the words are in the editor. The cast is right here because the notice checked above has just
  // come with a step.
  undoStep(latestStep() as NonNullable<ReturnType<typeof latestStep>>);
  await vi.waitFor(() => expect(sermonDocument.get().sermon).toMatchObject(SERMON));
});

// Writing on after the deletion saves under the old id, so the later undo finds that id in use
// again. It must neither add a second item nor leave the editor cut off from the document: the
// next change still lands in the one sermon. `toMatchObject` on an array also fixes its length.
test('a deleted sermon that is written on comes back once, also when the deletion is undone', () => {
  changeSermon(SERMON);
  const id = saveSermon()?.id ?? '';
  const undo = undoable(() => removeMyStudyItem(id));
  changeSermon({ conclusion: 'Come.' });
  expect(saveSermon()?.id).toBe(id);
  undo();
  changeSermon({ conclusion: 'Come and see.' });
  saveSermon();
  const sermons = listMyStudy().map(({ sermonData }) => sermonData);
  expect(sermons).toMatchObject([{ ...SERMON, conclusion: 'Come and see.' }]);
});

test.each(['being written', 'put away'])(
  'words from another screen are the last point of a sermon that is %s',
  async (state) => {
    // Stands in for the listener that the program has while it runs. The promise goes to `waitFor`
    // so that `appendToStudyDocument` can hold its answer until the point is in the sermon. `stop`
    // takes the listener away again, or it would answer in the tests that follow.
    const stop = on('qm-add-to-sermon', ({ id, text, heading, waitFor }) =>
      waitFor(Promise.resolve(addToSermon(id, text, heading))),
    );
    changeSermon(SERMON);
    const id = saveSermon()?.id ?? '';
    // This conclusion is typed after the save, so the point is added while the editor is ahead of
    // the document. Both have to be in the result, whether the sermon is still open or was put
    // away first.
    changeSermon({ conclusion: 'Come.' });
    if (state === 'put away') await startNewSermon();
    const added = await appendToStudyDocument(id, 'From a debate.', 'Day 1');
    expect(added).toMatchObject({ title: 'Grace' });
    stop();
    if (state === 'put away') await reopenSermon(id);
    expect(sermonDocument.get().sermon).toMatchObject({
      mainPoints: [...SERMON.mainPoints, 'Day 1'],
      mainPointDetails: [...SERMON.mainPointDetails, 'From a debate.'],
    });
    changeSermon({ introduction: 'Hear ye.' });
    expect(saveSermon()?.id).toBe(id);
    // `SERMON` has three points, so the added one is number 4, with the heading "Day 1" and the
    // text indented by three spaces. The `$` shows that nothing but the conclusion comes after it.
    expect(getMyStudyItem(id)?.body).toMatch(
      /4\. Day 1\n {3}From a debate\.\n\nCONCLUSION\nCome\.$/,
    );
    expect(listMyStudy()).toHaveLength(1);
  },
);

// An approach fills in headings and a date may be set, but neither is something the user has
// written, so `saveSermon` gives null. One detail with words is enough to make it worth a
// document, even under a heading that came from the approach.
test('an outline alone is no work', () => {
  applyApproach(exegetical());
  changeSermon({ sermonDate: '2026-04-05' });
  expect(saveSermon()).toBeNull();
  changeSermon({ mainPointDetails: ['', 'Something'] });
  expect(saveSermon()).not.toBeNull();
});

// The editor is still tied to the document of "Grace" when the other sermon arrives. That tie must
// not be followed, or "Theirs" would be written over it: the save has to go to another id.
test('the sermon of another device does not overwrite the document of this one', () => {
  changeSermon(SERMON);
  const id = saveSermon()?.id ?? '';
  pullSermon({ sermonTitle: 'Theirs' });
  expect(saveSermon()?.id).not.toBe(id);
  expect(getMyStudyItem(id)?.title).toBe('Grace');
});

// The sync may bring the draft and its document separately. With no tie left after
// `startBlankSermon`, the document is found by its equal content, and the sermon stays in it when
// it is changed afterwards.
test('a sermon that came with its document is not saved twice', () => {
  changeSermon(SERMON);
  const id = saveSermon()?.id;
  const { sermon } = sermonDocument.get();
  startBlankSermon();
  pullSermon(sermon);
  expect(saveSermon()?.id).toBe(id);
  changeSermon({ conclusion: 'Come.' });
  expect(saveSermon()?.id).toBe(id);
});

// Here the draft is ahead of its document by a conclusion, so equal content cannot be what joins
// them. The format is put back to `DEFAULT_FORMAT` in between, so the "Bethel" found at the end
// cannot be a leftover of the first half.
test('a sermon that went on after its save, on another device too, keeps its one document', () => {
  changeSermon(SERMON);
  updateDocFormat({ headerText: 'Bethel' });
  const id = saveSermon()?.id ?? '';
  changeSermon({ conclusion: 'Come.' });
  flushSermon();
  const { sermon } = sermonDocument.get();
  startBlankSermon();
  updateDocFormat(DEFAULT_FORMAT);
  pullSermon(sermon);
  changeSermon({ introduction: 'Hear, all of you.' });
  expect(saveSermon()?.id).toBe(id);
  expect(getMyStudyItem(id)?.sermonData).toMatchObject({
    introduction: 'Hear, all of you.',
    docFormat: { headerText: 'Bethel' },
  });
  expect(listMyStudy()).toHaveLength(1);
});

// The changed introduction means the draft no longer contains all that the document holds. What
// joins them is the stored record of the open document, which is read before the editor is blanked
// and put back before the draft arrives.
test('a sentence that was changed after the save, and not saved, makes no second document elsewhere', () => {
  changeSermon(SERMON);
  const id = saveSermon()?.id;
  changeSermon({ introduction: 'Listen.' });
  flushSermon();
  const { sermon } = sermonDocument.get();
  const document = kvStore.getItem('qm_sermon_draft_document') ?? '';
  startBlankSermon();
  kvStore.setItem('qm_sermon_draft_document', document);
  pullSermon(sermon);
  changeSermon({ conclusion: 'Come.' });
  expect(saveSermon()?.id).toBe(id);
  expect(listMyStudy()).toHaveLength(1);
});

// The title alone does not make two sermons one. With another introduction the save takes a new
// id, and the first document stays equal to what was saved, not merely similar.
test('a sermon of the same title with other words has a document of its own', () => {
  changeSermon(SERMON);
  const saved = saveSermon();
  pullSermon({ sermonTitle: 'Grace', introduction: 'Ten years later.' });
  changeSermon({ conclusion: 'Come.' });
  expect(saveSermon()?.id).not.toBe(saved?.id);
  expect(getMyStudyItem(saved?.id ?? '')).toEqual(saved);
});

// The conclusion is typed but not stored yet when the other draft arrives, and `flushSermon` meets
// both. The typed sermon keeps the editor and the other goes to My Study. Opening that one shows
// an empty conclusion, so no field has crossed over.
test('another sermon that comes while the user types is kept beside this one', () => {
  changeSermon(SERMON);
  flushSermon();
  changeSermon({ conclusion: 'Come.' });
  pullSermon({ sermonTitle: 'Hope', introduction: 'Wait.' });
  flushSermon();
  expect(sermonDocument.get().sermon).toMatchObject({ ...SERMON, conclusion: 'Come.' });
  openSermon(recentSermons()[0]?.id ?? '');
  expect(sermonDocument.get().sermon).toMatchObject({
    sermonTitle: 'Hope',
    introduction: 'Wait.',
    conclusion: '',
  });
});

test('a sermon that is opened in another window while the user types here leaves each its document', () => {
  const keys = ['qm_sermon_draft', 'qm_sermon_draft_document'];
  changeSermon({ sermonTitle: 'Hope', introduction: 'Wait.', startedAt: 1 });
  saveSermon();
  // Takes the draft together with the record of its document, as they stood when "Hope" was open.
  // `setItems` later puts both back at once, which is what this window sees when another one opens
  // that sermon. The two `startedAt` numbers mark them as different sermons.
  const hope = keys.map((key): [string, string | null] => [key, kvStore.getItem(key)]);
  startBlankSermon();
  changeSermon({ ...SERMON, startedAt: 2 });
  const id = saveSermon()?.id;
  const { opened } = sermonDocument.get();

  changeSermon({ conclusion: 'Come.' });
  kvStore.setItems(hope);
  expect(saveSermon()).toMatchObject({ id, sermonData: { ...SERMON, conclusion: 'Come.' } });
  expect(
    recentSermons()
      .map(({ title }) => title)
      .sort(),
  ).toEqual(['Grace', 'Hope']);

  // A word that was typed and taken back is no reason to keep the other one out.
  changeSermon({});
  // Nothing unsaved is left here now, so the other sermon may take the editor. The one it pushes
  // out is kept in `replaced`, and `opened` goes up by exactly one, which shows that a single
  // switch took place.
  kvStore.setItems(hope);
  flushSermon();
  expect(sermonDocument.get()).toMatchObject({
    sermon: { sermonTitle: 'Hope' },
    replaced: SERMON,
    opened: opened + 1,
  });
});

// The document, the record of the open document and the draft are all set to the other window's
// sentence, so the storage looks as if "Hear us." were settled. "Hear me." exists in this editor
// alone and needs a document of its own, or the save would lose one of the two.
test('of a sentence that two windows change at once, both versions stay in My Study', () => {
  changeSermon(SERMON);
  const document = saveSermon() as MyStudyItem;
  const theirs = { ...sermonDocument.get().sermon, introduction: 'Hear us.' };
  changeSermon({ introduction: 'Hear me.' });
  putMyStudyItem({ ...document, sermonData: theirs });
  setOpenDocument(document.id, theirs, theirs);
  pullSermon(theirs);
  saveSermon();
  const found = listMyStudy().map(({ sermonData }) => (sermonData as SermonDraft).introduction);
  expect(found.sort()).toEqual(['Hear me.', 'Hear us.']);
});

// Both sermons are on Romans 8 and their titles start alike, but one was started at 1 and the
// other at 2. The same passage must not be taken for the same sermon, so ours keeps its words and
// theirs is put into My Study.
test('the next sermon on the same text takes no words from the one that another device goes on with', () => {
  const ours = { ...SERMON, textPassage: 'Romans 8', startedAt: 1 };
  changeSermon(ours);
  flushSermon();
  changeSermon({ conclusion: 'Come.' });
  pullSermon({ sermonTitle: 'Grace and truth', textPassage: 'Romans 8', startedAt: 2 });
  flushSermon();
  expect(sermonDocument.get().sermon).toMatchObject({ ...ours, conclusion: 'Come.' });
  expect(recentSermons().map(({ title }) => title)).toContainEqual(
    expect.stringMatching(/^Grace and truth/),
  );
});

// Each of the two has fields that the other leaves blank. Merging field by field would look
// harmless and give "On prayer" the passage Luke 15; the empty `textPassage` shows that this does
// not happen.
test('two sermons that were begun at once on two devices are not mixed', () => {
  changeSermon({ sermonTitle: 'On prayer', introduction: 'Ask.' });
  pullSermon({ introduction: 'A father had two sons.', textPassage: 'Luke 15', startedAt: 2 });
  flushSermon();
  expect(sermonDocument.get().sermon).toMatchObject({ introduction: 'Ask.', textPassage: '' });
  expect(recentSermons()).toMatchObject([{ sermonData: { textPassage: 'Luke 15' } }]);
});

test('a sermon that another one replaces from elsewhere is offered, and comes back whole', async () => {
  changeSermon(SERMON);
  flushSermon();
  pullSermon({ ...SERMON, sermonTitle: 'Mercy', conclusion: 'Come.' });
  // The first arrival has all the words of `SERMON` with a new title and a conclusion, so it is
  // the same sermon gone further, and nothing counts as replaced. "Hope" shares no words with it,
  // and then the earlier sermon is remembered.
  expect(sermonDocument.get().replaced).toBeNull();
  const { sermon, opened } = sermonDocument.get();
  deletePoint(0);
  changeSermon(sermon);
  flushSermon();
  pullSermon({ sermonTitle: 'Hope', introduction: 'Wait.' });
  expect(sermonDocument.get()).toMatchObject({ replaced: sermon, opened: opened + 1 });

  offerToBringBack(BLANK_SERMON);
  expect(sermonUndo.get().notice).toBeNull();
  offerToBringBack(sermon);
  // The point deleted above left a step for a sermon that is no longer in the editor. After the
  // offer the one step left is that of the notice, so an undo cannot work on the wrong sermon.
  const { steps, notice } = sermonUndo.get();
  expect(steps).toEqual([notice?.step]);
  // What comes next in the other window leaves it there.
  offerToBringBack(BLANK_SERMON);
  expect(sermonUndo.get().notice).toBe(notice);
  notice?.step.undo();
  // `startedAt` is left out since the texts are what has to come back. The sermon that had taken
  // the editor is not lost in the exchange either: "Hope" is afterwards the one entry in My Study.
  const { startedAt: _, ...texts } = sermon;
  await vi.waitFor(() => expect(sermonDocument.get().sermon).toMatchObject(texts));
  expect(recentSermons()).toMatchObject([{ title: 'Hope' }]);
});

test('a document that another device has changed is left as it is', () => {
  changeSermon(SERMON);
  const saved = saveSermon();
  if (!saved) throw new Error('not saved');
  const theirs = { ...saved, sermonData: { ...(saved.sermonData as object), conclusion: 'New' } };
  putMyStudyItem(theirs);
  // Nothing was written here since: there is nothing to save.
  expect(saveSermon()?.id).toBe(saved.id);
  // With words of its own, this device has something to save, and the document has moved on since
  // it last saw it. The save goes to a new id, so the other device's "New" and this introduction
  // both stay.
  changeSermon({ introduction: 'Here too.' });
  expect(saveSermon()?.id).not.toBe(saved.id);
  expect(getMyStudyItem(saved.id)).toEqual(theirs);
});

// The reference becomes the title, and the passage is the reference and the text joined by a dash.
// The earlier document must be equal to what it was, so the verse is not written into the sermon
// that was open before.
test('a sermon started on a verse leaves the one before it in My Study', async () => {
  changeSermon(SERMON);
  const before = saveSermon();
  await startSermon({ ref: 'John 3:16', text: 'For God', workflow: 'topical' });
  expect(sermonDocument.get()).toMatchObject({
    pendingWorkflow: 'topical',
    sermon: { sermonTitle: 'John 3:16', textPassage: 'John 3:16 — For God', introduction: '' },
  });
  saveSermon();
  expect(getMyStudyItem(before?.id ?? '')).toEqual(before);
  expect(listMyStudy()).toHaveLength(2);
});

// The headings are blank and just one detail has words, yet that is work and has to be kept. The
// comparison with `BLANK_SERMON` by `toEqual` is strict: a leftover date or detail of "Grace" in
// the new sermon would fail it.
test('a sermon without points yet is saved too, before a verse takes its title', async () => {
  changeSermon({
    sermonTitle: 'Grace',
    sermonDate: '2026-04-05',
    mainPointDetails: ['Two pages.', '', ''],
  });
  await startSermon({ ref: 'John 3:16' });
  expect(recentSermons()).toMatchObject([{ title: 'Grace' }]);
  const onVerse = { sermonTitle: 'John 3:16', textPassage: 'John 3:16' };
  const startedAt = expect.any(Number);
  expect(sermonDocument.get().sermon).toEqual({ ...BLANK_SERMON, ...onVerse, startedAt });
});

// The question comes before anything is put away or replaced, so a "no" leaves the editor exactly
// as it was.
test('who declines keeps the sermon in progress', async () => {
  changeSermon(SERMON);
  const ask = vi.fn(() => false);
  vi.stubGlobal('confirm', ask);
  await startSermon({ text: 'For God' });
  expect(ask).toHaveBeenCalledWith(
    'You have a sermon in progress. Start a new one from this verse? The one in progress is kept in My Study.',
  );
  expect(sermonDocument.get().sermon).toMatchObject(SERMON);
});

// Saving by hand twice updates one document, just as saving on its own does. With a blank sermon
// in the editor the same call adds nothing, so the count stays at 1.
test('"Save" keeps one document, which the Sermon Creator goes on with', async () => {
  changeSermon(SERMON);
  await saveSermonToMyStudy();
  changeSermon({ conclusion: 'Come.' });
  await saveSermonToMyStudy();
  expect(listMyStudy()).toMatchObject([{ sermonData: { ...SERMON, conclusion: 'Come.' } }]);
  startBlankSermon();
  await saveSermonToMyStudy();
  expect(listMyStudy()).toHaveLength(1);
});

/** Also what stays as an earlier version. */
const kept = () =>
  listMyStudy()
    .flatMap((item) => [item, ...earlierVersions(MY_STUDY_PREFIX + item.id)])
    .map(({ sermonData }) => sermonData);

// Each of these dates is saved, including years such as 0002 and 0202, so there are many steps
// between the sermon of 2026-04-05 and the shortened one. The document keeps its id throughout,
// and the wording with its first real date must still be found, either there or among the earlier
// versions.
test('of a sermon that is preached again, on another day, what was preached stays as a version', () => {
  changeSermon({ ...SERMON, introduction: '', sermonDate: '0002-04-05' });
  saveSermon();
  changeSermon({ sermonDate: SERMON.sermonDate });
  const old = saveSermon();
  openSermon(old?.id ?? '');
  changeSermon({ introduction: SERMON.introduction });
  saveSermon();
  for (const sermonDate of ['2026-02-05', '2026-02-13', '0202-02-13', '2028-02-13']) {
    changeSermon({ sermonDate });
    saveSermon();
  }
  changeSermon({ introduction: 'Shorter.' });
  expect(saveSermon()?.id).toBe(old?.id);
  expect(kept()).toContainEqual(expect.objectContaining(SERMON));
  expect(kept()).toContainEqual(expect.objectContaining({ introduction: 'Shorter.' }));
});

const NEXT = { sermonTitle: 'Hope', sermonDate: '', introduction: 'Wait.' };
/**
 * Blanks are spelled out because `changeSermon` merges: fields that are left out would keep the
 * old points. As a change, this wipes three headings and three details at once.
 */
const EMPTY = { mainPoints: ['', '', ''], mainPointDetails: ['', '', ''] };

// There is no "new sermon" here, the user simply types over the old one, and each field is saved
// on its own. At first one title differs, then the introduction, then the points are gone. The
// result must be two documents, not one overwritten and not one for each step.
test('what was saved by hand stays when the next sermon is written over it', async () => {
  changeSermon({ ...SERMON, sermonDate: '' });
  await saveSermonToMyStudy();
  for (const change of [{ sermonTitle: NEXT.sermonTitle }, { introduction: 'Wait.' }, EMPTY]) {
    changeSermon(change);
    saveSermon();
  }
  expect(listMyStudy()).toHaveLength(2);
  expect(kept()).toContainEqual(expect.objectContaining({ ...SERMON, sermonDate: '' }));
  expect(kept()).toContainEqual(expect.objectContaining({ ...NEXT, ...EMPTY }));
});

// Just the `Date` is faked, so promises and waiting go on as usual. Months count from 0: the
// sermon is saved on 3 January and changed on 24 January, three weeks later. It must be kept
// although it had no date that could show it was preached.
test('so does an undated one that gets a date weeks later, and is shortened', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 0, 3) });
  changeSermon({ ...SERMON, sermonDate: '' });
  saveSermon();
  vi.setSystemTime(new Date(2026, 0, 24));
  for (const change of [{ sermonDate: '2027-05-02' }, { introduction: 'Hear!' }, EMPTY]) {
    changeSermon(change);
    saveSermon();
  }
  vi.useRealTimers();
  expect(kept()).toContainEqual(expect.objectContaining({ ...SERMON, sermonDate: '' }));
});

// All three changes come before the first save, so there is one state to keep. Afterwards the
// title is saved halfway, as "H", and then as "Hope"; a half-typed title must not get its own
// document, hence the count of 2.
test('so does one that was never saved by hand, when all of it is written over', () => {
  const { mainPoints, ...sermon } = SERMON;
  for (const change of [{ sermonTitle: 'G' }, sermon, { mainPoints }]) changeSermon(change);
  saveSermon();
  for (const change of [{ sermonTitle: 'H' }, { sermonTitle: 'Hope' }, NEXT, EMPTY]) {
    changeSermon(change);
    saveSermon();
  }
  expect(listMyStudy()).toHaveLength(2);
  expect(kept()).toContainEqual(expect.objectContaining(SERMON));
  expect(kept()).toContainEqual(expect.objectContaining({ introduction: 'Wait.', ...EMPTY }));
});

test('it stays under its own title, with what was added since it was saved by hand', async () => {
  changeSermon(SERMON);
  await saveSermonToMyStudy();
  changeSermon({ conclusion: 'Sister Mae wept here.' });
  saveSermon();
  for (const change of [{ sermonTitle: 'Hope' }, { sermonDate: '2026-04-12' }, NEXT, EMPTY]) {
    // The date is put in after the spread because `NEXT` carries an empty `sermonDate` that would
    // otherwise blank it. The old conclusion stays in the editor during the whole loop and is
    // replaced only after it, so it must be found with the old sermon and not be lost with the
    // last change.
    changeSermon({ ...change, sermonDate: '2026-04-12' });
    saveSermon();
  }
  changeSermon({ conclusion: 'Amen.' });
  saveSermon();
  const old = { ...SERMON, conclusion: 'Sister Mae wept here.' };
  expect(listMyStudy()).toHaveLength(2);
  expect(kept()).toContainEqual(expect.objectContaining(old));
  expect(kept()).toContainEqual(expect.objectContaining({ introduction: 'Wait.', ...EMPTY }));
});

// The title grows letter by letter and is saved once as "Grace in H". No words of the sermon are
// replaced, so this is a better title and not another sermon: one document with the same id, with
// "Grace" in an earlier version. The clock stands before the sermon's day and then after it.
test('under a longer title it stays one sermon, and the old title in an earlier version', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 3, 4) });
  changeSermon(SERMON);
  const { id = '' } = saveSermon() ?? {};
  vi.setSystemTime(new Date(2026, 3, 6));
  openSermon(id);
  for (const end of [' ', ' i', ' in', ' in H']) changeSermon({ sermonTitle: `Grace${end}` });
  saveSermon();
  changeSermon({ sermonTitle: 'Grace in Hillsboro' });
  saveSermon();
  vi.useRealTimers();
  expect(listMyStudy()).toMatchObject([{ id, title: 'Grace in Hillsboro' }]);
  expect(kept()).toContainEqual(expect.objectContaining(SERMON));
});

// On 7 March the introduction changes first, while the title is still the old one, so the first
// save of that day already touches the old words. What was there when the day began has to be kept
// before that, even though nobody pressed "Save".
test('what the day began with stays under its title, also if it was never saved by hand', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 0, 3) });
  changeSermon({ ...SERMON, sermonDate: '' });
  saveSermon();
  vi.setSystemTime(new Date(2026, 2, 7));
  for (const change of [
    { introduction: 'Hear again.' },
    { sermonTitle: 'Grace in Salem' },
    EMPTY,
  ]) {
    changeSermon(change);
    saveSermon();
  }
  vi.useRealTimers();
  expect(kept()).toContainEqual(expect.objectContaining({ ...SERMON, sermonDate: '' }));
  expect(kept()).toContainEqual(
    expect.objectContaining({ sermonTitle: 'Grace in Salem', ...EMPTY }),
  );
});

test('so does the sermon that the program started with', async () => {
  changeSermon({ ...SERMON, sermonDate: '' });
  saveSermon();
  // Works as a restart: the storage stays, but modules imported from now on start with an empty
  // memory. The functions imported at the top still belong to the old modules, so this test has to
  // change, save and list through the new ones, and cannot use `kept`.
  vi.resetModules();
  const restarted = await import('./savedSermons');
  const { changeSermon: change } = await import('./sermonDocument');
  const { listMyStudy: list } = await import('@/store/study/myStudy');
  for (const changes of [{ sermonTitle: NEXT.sermonTitle }, { introduction: 'Wait.' }, EMPTY]) {
    change(changes);
    restarted.saveSermon();
  }
  change({ conclusion: 'Amen.' });
  restarted.saveSermon();
  const saved = list().map(({ sermonData }) => sermonData);
  expect(saved).toContainEqual(expect.objectContaining({ ...SERMON, sermonDate: '' }));
  expect(saved).toContainEqual(expect.objectContaining({ ...NEXT, conclusion: 'Amen.' }));
  expect(saved).toHaveLength(2);
});

// The sermon's day, 5 April, lies between the two clock settings. A conclusion added on the 6th
// still goes into the same document, but the wording without it is what was preached, and it must
// be found after two more introductions.
test('what is written over after its day stays as it was preached', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 3, 4) });
  changeSermon(SERMON);
  const old = saveSermon();
  vi.setSystemTime(new Date(2026, 3, 6));
  changeSermon({ conclusion: 'Come.' });
  expect(saveSermon()?.id).toBe(old?.id);
  for (const introduction of ['Hear again.', 'Listen.']) {
    changeSermon({ introduction });
    saveSermon();
  }
  vi.useRealTimers();
  expect(kept()).toContainEqual(expect.objectContaining(SERMON));
});

/**
 * One step of a case: `save` saves by hand, `open` opens the document again, `hours` and `weeks`
 * move the clock, and an object is a change typed in the editor. After each step the sermon is
 * also saved on its own, so a case shows the states that a real sequence would store.
 */
type Step = 'save' | 'open' | 'hours' | 'weeks' | Partial<typeof BLANK_SERMON>;
const HOUR = 3_600_000;
const POINTS = { mainPoints: ['Ask', 'Seek', ''], mainPointDetails: ['Begin.', 'Go on.', ''] };
const TITLE = { sermonTitle: 'Hope' };
const TEXT = { introduction: 'Wait a while.' };
/**
 * This is the introduction of the first sermon without its last sentence. It stands for a small
 * cut, after which most of the old words are still there and the sermon does not yet look like
 * another one.
 */
const LESS = { introduction: 'Hear. What was said of old. ' };
const DATED = { sermonDate: '2026-01-04' };

// What was written before must be found under its title, whatever way the next one is written over it.
test.each<[string, Partial<typeof BLANK_SERMON>, Step[]]>([
  [
    'the text on one day, the title on another',
    {},
    ['save', 'weeks', 'open', TEXT, 'weeks', TITLE],
  ],
  ['over a week, the title last', {}, ['save', 'weeks', TEXT, 'weeks', POINTS, 'weeks', TITLE]],
  ['on one evening, the conclusion stays', {}, ['hours', TITLE, TEXT, POINTS]],
  ['on one evening, the title last', {}, ['hours', TEXT, POINTS, { conclusion: 'Now.' }, TITLE]],
  ['shortened a little, then retitled', {}, ['weeks', LESS, TITLE]],
  ['dated, shortened a little, then retitled', DATED, ['weeks', LESS, LESS, TITLE]],
  ['saved again before it gets its title', {}, ['save', 'weeks', 'open', TEXT, 'save', TITLE]],
  ['under the same title', {}, ['weeks', TEXT, POINTS, { conclusion: 'Now.' }]],
  ['without titles', { sermonTitle: '' }, ['save', 'weeks', TEXT, POINTS, { conclusion: 'Now.' }]],
  [
    'an outline, on the same day',
    { ...EMPTY, introduction: '', conclusion: '', mainPoints: ['Run', 'Rest', 'Rise'] },
    ['hours', TITLE, { mainPoints: ['Ask', 'Seek', 'Knock'] }],
  ],
  [
    'a manuscript without a passage, by one that has it',
    { ...EMPTY, textPassage: '', conclusion: '', introduction: 'He went out to them. '.repeat(9) },
    ['hours', TITLE, { textPassage: 'Luke 2' }, TEXT, { conclusion: 'Now.' }],
  ],
  [
    'retitled at last',
    {},
    [{ sermonTitle: 'Mercy' }, POINTS, SERMON, 'hours', TITLE, TEXT, POINTS],
  ],
])('a sermon stays when another is written over it: %s', async (_, changes, steps) => {
  // `now` is one object that the steps push forward. Starting on 3 January at 9:00, `hours` leads
  // to 15:00 of the same day and `weeks` to 17 January.
  const now = new Date(2026, 0, 3, 9);
  vi.useFakeTimers({ toFake: ['Date'], now });
  const introduction = 'Hear. What was said of old. And more.';
  // The changes of the case come last, so they can blank or replace what the sermon has by
  // default. `first` is the yardstick at the end: it must be found whole, with each of these
  // fields, not spread over several versions.
  const first = { ...SERMON, sermonDate: '', introduction, conclusion: 'Come.', ...changes };
  changeSermon(first);
  const id = saveSermon()?.id ?? '';
  for (const step of steps) {
    if (step === 'save') await saveSermonToMyStudy();
    else if (step === 'open') openSermon(id);
    else if (step === 'hours') now.setTime(now.getTime() + 6 * HOUR);
    else if (step === 'weeks') now.setTime(now.getTime() + 14 * 24 * HOUR);
    else changeSermon(step);
    // The clock is set before the save, so a step that only moves the time is followed by a save
    // without a change on the new day. That must not use up or spoil the state that is to be kept.
    vi.setSystemTime(now);
    saveSermon();
  }
  vi.useRealTimers();
  expect(kept()).toContainEqual(expect.objectContaining(first));
  // The other half of the rule: besides the first sermon, the one in the editor must be stored as
  // it stands. Keeping the old one at the price of the new one would fail here.
  expect(kept()).toContainEqual(expect.objectContaining(sermonDocument.get().sermon));
});

// After each change the sermon is left for another and opened again, so its first wording cannot
// depend on the sermon staying open. The introduction, the points and the title are replaced in
// three separate rounds.
test('a look at another sermon, while the next is written over one, costs no words', () => {
  changeSermon({ sermonTitle: 'Hope', introduction: 'Wait.' });
  const other = saveSermon()?.id ?? '';
  startBlankSermon();
  changeSermon(SERMON);
  const id = saveSermon()?.id ?? '';
  for (const changes of [{ introduction: 'A father had two sons.' }, POINTS, TITLE]) {
    changeSermon(changes);
    saveSermon();
    openSermon(other);
    openSermon(id);
  }
  expect(kept()).toContainEqual(expect.objectContaining(SERMON));
});

test('a sermon that is written and improved through a week is one document', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 30) });
  const more = 'The field. The road. ';
  // The counterpart to the tests above: much changes here, even the title, but each day goes on
  // with words of the day before, so it has to stay one document. Day numbers past the end of
  // March roll over: 30 + 4 is 3 April, still before the sermon's date.
  for (const [day, changes] of [
    { sermonTitle: 'Romans 8', introduction: 'Hear. Listen.' },
    { introduction: 'Hear this. Listen.', ...POINTS },
    { sermonTitle: 'No condemnation', conclusion: `${more}Come.` },
    { conclusion: `${more}Come and see.`, introduction: `${more}Hear this. Listen.` },
    { sermonDate: '2026-04-05', conclusion: more },
  ].entries()) {
    vi.setSystemTime(new Date(2026, 2, 30 + day));
    changeSermon(changes);
    await saveSermonToMyStudy();
  }
  vi.useRealTimers();
  expect(listMyStudy()).toHaveLength(1);
});

test('each week over the last, under a date that nobody changes, the title last', () => {
  const now = new Date(2026, 0, 3);
  vi.useFakeTimers({ toFake: ['Date'], now });
  const titles = ['Abel', 'Boaz', 'Cyrus', 'Dinah'];
  for (const sermonTitle of titles) {
    const words = { introduction: `On ${sermonTitle}.`, conclusion: `So ${sermonTitle}.` };
    // Only the first sermon sets a date, 2026-01-04, and the later ones inherit it because it is
    // not in their changes. From the second week on that date is past and tells nothing about the
    // new sermon. Its words are also saved under the old title for a moment before its own title
    // follows.
    const dated = sermonTitle === 'Abel' ? DATED : {};
    for (const changes of [{ ...words, ...dated }, { sermonTitle }]) {
      changeSermon(changes);
      saveSermon();
    }
    // `setDate` moves `now` itself and returns the new time, so the clock runs through 3, 10, 17
    // and 24 January.
    vi.setSystemTime(now.setDate(now.getDate() + 7));
  }
  vi.useRealTimers();
  expect(listMyStudy()).toHaveLength(titles.length);
  for (const sermonTitle of titles)
    expect(kept()).toContainEqual(
      expect.objectContaining({ sermonTitle, introduction: `On ${sermonTitle}.` }),
    );
});

test('preached a third time with the same words, each time stays with its day', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const dates = ['2026-02-01', '2026-03-01', '2026-04-05'];
  for (const [month, sermonDate] of dates.entries()) {
    // Day 0 is the last day of the month before, so the clock stands at 31 January, 28 February
    // and 31 March. Each time the sermon gets a new date after its previous one has passed, with
    // the same words. The list has the newest first, hence the reversed dates.
    vi.setSystemTime(new Date(2026, month + 1, 0));
    changeSermon({ ...SERMON, sermonDate });
    saveSermon();
  }
  vi.useRealTimers();
  expect(kept()).toMatchObject(dates.toReversed().map((sermonDate) => ({ sermonDate })));
});

// The clock goes on two days at a time, from 4 April to the 6th, 8th, 10th and 12th. The last step
// puts back all of `SERMON`, so the document ends as it began under the same id, and both
// introductions written for 19 April must still be there as earlier versions.
test('what was written for another day stays when that day is taken back', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 3, 4) });
  changeSermon(SERMON);
  const id = saveSermon()?.id;
  for (const changes of [
    { sermonDate: '2026-04-19' },
    { introduction: 'Hear again.' },
    { introduction: 'Hear once more.' },
    SERMON,
  ]) {
    vi.setSystemTime(Date.now() + 2 * 24 * HOUR);
    changeSermon(changes);
    saveSermon();
  }
  vi.useRealTimers();
  expect(listMyStudy()).toMatchObject([{ id, sermonData: SERMON }]);
  expect(kept()).toContainEqual(expect.objectContaining({ introduction: 'Hear again.' }));
  expect(kept()).toContainEqual(expect.objectContaining({ introduction: 'Hear once more.' }));
});

// The second sermon is given the very words of the first at its start, so comparing words would
// join them. The clock moves a minute before each, so they begin at different times, and
// `startNewSermon` has to count for more than the likeness.
test('a new sermon that begins with all the words of an earlier one leaves it its document', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  for (const sermonDate of ['2027-04-25', '2027-05-30']) {
    vi.setSystemTime(Date.now() + 60_000);
    await startNewSermon({ ...BLANK_SERMON, ...SERMON, sermonDate });
    saveSermon();
  }
  vi.useRealTimers();
  expect(listMyStudy()).toHaveLength(2);
});

test('a sermon that was put off and improved stays so when a funeral is written over it', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  // Sets the clock to 20:00 on a day in September, then changes and saves. Several calls with one
  // day stand for one evening on which the fields were saved one by one.
  const write = (day: number, changes: Partial<SermonDraft>) => {
    vi.setSystemTime(new Date(2026, 8, day, 20));
    changeSermon(changes);
    saveSermon();
  };
  const points = [
    'The father of Publius lay sick of a fever, and Paul went in to him and prayed',
    'After that the others of the island came too, and were healed of their diseases',
  ];
  const better = `${points[1]}, and no one was sent home`;
  write(4, {
    sermonTitle: 'Three Months on Melita',
    textPassage: 'Acts 28:7-11',
    sermonDate: '2026-09-06',
    introduction:
      'We come to an island that nobody on the ship had meant to see, and to its people',
    mainPointDetails: points,
  });
  write(7, { sermonDate: '2026-09-13' });
  // `with` gives a copy, so `points` keeps its first wording. The improved sentence is typed after
  // the date was put off, and it later stays in the funeral sermon as well. The check therefore
  // looks for it under the old title, where an older version without it would not do.
  write(7, { mainPointDetails: points.with(1, better) });
  write(10, { sermonTitle: 'Burial of Nan Dorsey' });
  write(10, { textPassage: 'Nahum 1:7', sermonDate: '2026-09-12' });
  write(10, { introduction: 'She sat in the third row for sixty years, and sang alto' });
  write(10, {
    mainPointDetails: [
      'The Lord is a strong hold in the day of trouble, as she used to say',
      better,
    ],
  });
  vi.useRealTimers();
  const kept = listMyStudy().filter(({ title }) => title === 'Three Months on Melita');
  expect(kept.map(({ body }) => body.includes('no one was sent home'))).toContain(true);
});

// The two sermons share a conclusion of nine sentences, longer than all their other words
// together. That shared part must not make them count as one sermon, and it has to remain in both
// documents.
test('Sunday’s sermon stays when a funeral is written over it on Friday, and the invitation is kept', () => {
  const invitation = Array.from({ length: 9 }, (_, at) => `Come, for the door is open ${at}.`).join(
    ' ',
  );
  const sunday = {
    sermonTitle: 'Water spilt',
    textPassage: '2 Samuel 14:14',
    sermonDate: '2027-03-21',
  };
  const funeral = {
    sermonTitle: 'Asleep',
    textPassage: '1 Thessalonians 4:13',
    sermonDate: '2027-03-20',
  };
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 2, 18, 9) });
  const first = { ...sunday, ...inThemes('Joab'), conclusion: invitation };
  changeSermon(first);
  saveSermon();
  vi.setSystemTime(new Date(2027, 2, 19, 16));
  // `Object.entries` splits the funeral into its fields, in the order title, passage, date,
  // introduction and points, with a save after each. The clock stands on the Friday before the
  // sermon's Sunday, so its own date has not passed.
  for (const change of [...Object.entries({ ...funeral, ...inThemes('Paul') })]) {
    changeSermon(Object.fromEntries([change]));
    saveSermon();
  }
  vi.useRealTimers();
  expect(listMyStudy().map(({ sermonData }) => sermonData)).toMatchObject([
    { ...funeral, conclusion: invitation },
    first,
  ]);
});

test.each([
  ['the title', 0.25],
  ['the introduction', 72],
])(
  'an unfinished sermon stays whole when a funeral is written over it, %s first',
  (first, hours) => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 4, 19, 9) });
    // `later` is in hours from the last write: 0.25 is 15 minutes, 72 is three days and 0.02 is 72
    // seconds. In the first case the whole sequence takes place within an hour, in the second the
    // sermon grows over six days. It must be kept whole in both.
    const write = (later: number, changes: object) => {
      vi.setSystemTime(Date.now() + later * 3_600_000);
      changeSermon(changes);
      saveSermon();
    };
    const { introduction, mainPointDetails } = inThemes('Ruth');
    const conclusion = 'Come as we sing.';
    const head = { sermonTitle: 'Ruth Gleans', textPassage: 'Ruth 2', sermonDate: '2027-06-06' };
    write(0, { ...head, introduction });
    write(hours, { mainPointDetails });
    write(0.02, { conclusion });
    const funeral = inThemes('Pearl').introduction;
    // The title or the introduction comes first, and the next write sets both. After it the two
    // cases hold the same sermon and differ in what was saved in between. The old conclusion is
    // not replaced at all, so it may not be used as a sign that the sermon is still the same.
    write(
      hours,
      first === 'the title' ? { sermonTitle: 'Pearl Hobbs' } : { introduction: funeral },
    );
    write(0.02, { sermonTitle: 'Pearl Hobbs', introduction: funeral });
    write(0.02, { textPassage: 'Psalm 23' });
    write(0.02, { sermonDate: '2027-05-26' });
    write(0.02, { mainPointDetails: inThemes('Pearl').mainPointDetails });
    vi.useRealTimers();
    const kept = listMyStudy().map(({ sermonData }) => sermonData);
    expect(kept).toHaveLength(2);
    expect(kept).toContainEqual(
      expect.objectContaining({ ...head, introduction, mainPointDetails, conclusion }),
    );
  },
);

// It is the evening of the 13th and the sermon is dated the 14th, so the day cannot show that it
// is finished. The points still speak of David when the test ends; title, passage and introduction
// must be enough to give the evening its own document.
test('the sermon of the morning stays when the title, text and introduction of the evening are typed over it', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 1, 8, 9) });
  const first = { sermonTitle: 'The Lord Is My Shepherd', textPassage: 'Psalm 23' };
  changeSermon({ ...first, sermonDate: '2027-02-14', ...inThemes('David') });
  saveSermon();
  vi.setSystemTime(new Date(2027, 1, 13, 20));
  for (const change of [
    { sermonTitle: 'The Good Shepherd' },
    { textPassage: 'John 10:11-18' },
    { introduction: 'He knows his own.' },
  ]) {
    changeSermon(change);
    saveSermon();
  }
  vi.useRealTimers();
  expect(
    listMyStudy()
      .map(({ title }) => title)
      .sort(),
  ).toEqual(['The Good Shepherd', 'The Lord Is My Shepherd']);
});

// After a new sermon is begun, the step would lead back to "Grace". Once something was typed that
// step is gone for good, even when the sermon is blank again, or an undo would take the user out
// of the sermon at hand.
test('who takes back all that was typed in a new sermon stays in it', async () => {
  changeSermon(SERMON);
  await startNewSermon();
  changeSermon({ introduction: 'Four sentences.' });
  changeSermon({ introduction: '' });
  expect(latestStep()).toBeUndefined();
});

// The document holds its sermon in `savedSermon` and not in `sermonData`. Opening it shows the
// words, but a change goes to a new id, and the saved document must stay equal to what it was.
test('of a sermon that was saved to stay as it is, a copy is written on', () => {
  const { sermon } = sermonDocument.get();
  const saved = newStudyDocument('sermon', {
    title: 'Grace',
    body: 'Hear.',
    tags: [],
    savedSermon: { ...sermon, ...SERMON },
  });
  openSermon(saved?.id ?? '');
  expect(sermonDocument.get().sermon).toMatchObject(SERMON);
  changeSermon({ conclusion: 'Come.' });
  expect(saveSermon()?.id).not.toBe(saved?.id);
  expect(getMyStudyItem(saved?.id ?? '')).toEqual(saved);
});

// The other side of the rule above: here the document was not opened, the same sermon was already
// in the editor. Then it is the draft's own document and takes the changes. The empty case shows
// that a save without changes also goes there and gives it a `sermonData`.
test.each([{}, { conclusion: 'Come.' }])(
  'a sermon in progress goes on in the document that an earlier version saved: %o',
  (changes) => {
    const sermon = { ...BLANK_SERMON, ...SERMON };
    const texts = { title: 'Grace', body: 'Hear.', tags: [] };
    const id = newStudyDocument('sermon', { ...texts, savedSermon: { v: 1, ...sermon } })?.id;
    pullSermon(sermon);
    changeSermon(changes);
    saveSermon();
    expect(listMyStudy()).toMatchObject([{ id, sermonData: { ...SERMON, ...changes } }]);
  },
);

test('a save that was refused is an error', () => {
  changeSermon(SERMON);
  flushSermon();
  // An `undefined` from `updateItems` is the sign of a refused write. The draft is stored before
  // the spy is set, so the document is what fails. The spy sits on the store that all tests share
  // and has to be removed again.
  const write = vi.spyOn(kvStore, 'updateItems').mockReturnValue(undefined);
  expect(saveSermon).toThrow('not saved');
  write.mockRestore();
});

const outline = () => sermonDocument.get().sermon.mainPoints;

/**
 * Does nothing when there is no step, so a test can call it once too often to show that the sermon
 * stays as it is.
 */
function undo(): void {
  const step = latestStep();
  if (step) undoStep(step);
}

test('an approach replaces the headings without words, and no others', () => {
  // The own approach has four headings: "Open" and the second to fourth of the exegetical one. The
  // id is not returned here but read from the stored list, where it is the first key.
  saveOwnApproach('Mine', [{ title: 'Open', hint: '' }, ...exegetical().structure.slice(1, 4)]);
  const own = approachOf(Object.keys(kvStore.getJSON('qm_sermon_custom_workflows', {}))[0] ?? '');
  if (!own) throw new Error('not saved');
  applyApproach(own);
  const headings = outline();
  changeSermon({ mainPointDetails: ['', 'Written here.', '', ''] });
  updateMainPoint(2, 'A point of my own');
  const before = outline();
  applyApproach(topical());
  const titles = topical().structure.map(({ title }) => title);
  // Index 0 has neither words nor a heading of the user and gets the topical one. Index 1 keeps
  // its heading because there is text below it, and index 2 because the user wrote the heading.
  // From index 3 on the topical titles follow.
  expect(outline()).toEqual([titles[0], headings[1], 'A point of my own', ...titles.slice(3)]);
  undo();
  expect(outline()).toEqual(before);
});

test('a shorter approach leaves no empty heading of a longer one at the end', () => {
  const [longer, shorter] = [builtIn('oratorical'), builtIn('anecdotal')];
  applyApproach(longer);
  const before = sermonDocument.get().sermon;
  applyApproach(shorter);
  expect(outline()).toEqual(shorter.structure.map(({ title }) => title));
  undo();
  expect(sermonDocument.get().sermon).toEqual(before);
  // Six details are set, and the fifth alone has words. Its heading survives the shorter approach
  // and comes after the new ones, while the blank sixth is dropped. A heading with text below it
  // must not go, or the text would be left without its point.
  changeSermon({ mainPointDetails: ['', '', '', '', 'Written here.', ''] });
  applyApproach(shorter);
  expect(outline()).toEqual([
    ...shorter.structure.map(({ title }) => title),
    longer.structure[4]?.title,
  ]);
});

test('a deleted point and an approach are taken back one after the other', () => {
  changeSermon({ ...SERMON, mainPoints: ['', '', 'Three'] });
  const before = sermonDocument.get().sermon;
  applyApproach(exegetical());
  deletePoint(2);
  expect(outline()).not.toContain('Three');
  // Typing after a step hides it, because undoing would then also affect newer words. When the
  // conclusion is blank again the sermon is as the step left it, and the step can be used. The two
  // undos bring back first the point and then the empty headings; the third finds nothing to do.
  changeSermon({ conclusion: 'Typed since' });
  expect(latestStep()).toBeUndefined();
  changeSermon({ conclusion: '' });
  undo();
  expect(outline()[2]).toBe('Three');
  undo();
  expect(sermonDocument.get().sermon).toEqual(before);
  undo();
  expect(sermonDocument.get().sermon).toEqual(before);
});

// The new sermon is blank apart from the time it was started. Going back leads to the document
// that was kept on the way out, so the list still holds one entry and no copy.
test('a new sermon leaves the last one in My Study, and gives way to it again', async () => {
  changeSermon(SERMON);
  await startNewSermon();
  expect(sermonDocument.get().sermon).toEqual({ ...BLANK_SERMON, startedAt: expect.any(Number) });
  expect(recentSermons()).toMatchObject([{ title: 'Grace' }]);
  undo();
  await vi.waitFor(() => expect(sermonDocument.get().sermon).toMatchObject(SERMON));
  expect(listMyStudy()).toHaveLength(1);
});

/**
 * Saves the title on its own, as when the user stops after typing it. The state with a new title
 * over the old words is then stored, which is the hardest one to judge.
 */
function retitle(sermonTitle: string): void {
  changeSermon({ sermonTitle });
  saveSermon();
}
/**
 * The date of `SERMON`, 5 April 2026, lies between these two days: on Saturday it is still to be
 * preached, on Monday it is past.
 */
const SATURDAY = new Date(2026, 3, 4);
const MONDAY = new Date(2026, 3, 6);

test('what was typed for the next sermon on one passage, and taken back, makes no third', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: SATURDAY });
  const steps = [
    { ...SERMON, textPassage: '3 John 5-8' },
    {
      sermonTitle: 'Hope',
      introduction: 'Hope rises early, and walks the whole road with him who waits.',
    },
    { introduction: '' },
    { introduction: SERMON.introduction },
  ];
  for (const step of steps) {
    changeSermon(step);
    saveSermon();
    // The first step carries the title "Grace", so after it the clock jumps to Monday; after the
    // others it moves by two seconds. In the end "Hope" has the old introduction again and the
    // same passage. That must not produce a third sermon beside the two.
    vi.setSystemTime(step.sermonTitle === SERMON.sermonTitle ? MONDAY : Date.now() + 2000);
  }
  vi.useRealTimers();
  expect(recentSermons().map(({ title }) => title)).toEqual(['Hope', 'Grace']);
});

const ANEW = { introduction: 'Sing. He is good.', mainPointDetails: ['Go.', '', ''] };

test.each<[string, Partial<SermonDraft>[], number]>([
  ['put off, and then written anew', [{ sermonDate: '2026-05-10' }, ANEW], 1],
  ['written anew overnight', [ANEW], 1],
  ['followed by its second part', [{ sermonDate: '2026-04-12', sermonTitle: 'Grace II' }, ANEW], 2],
])('a sermon that was not heard yet is one, or two, when it is %s', (_, steps, count) => {
  // The clock starts on 1 April and goes on by a day for each step, so the date of 5 April is not
  // reached. New words or a new date alone still mean the same sermon. A new date and a new title
  // together, followed by new words, make it a second one.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 3, 1, 9) });
  changeSermon({ ...SERMON, textPassage: 'Ruth 2' });
  saveSermon();
  for (const step of steps) {
    vi.setSystemTime(Date.now() + 86_400_000);
    changeSermon(step);
    saveSermon();
  }
  vi.useRealTimers();
  expect(recentSermons()).toHaveLength(count);
  expect(recentSermons()[0]?.sermonData).toMatchObject(Object.assign({}, ...steps));
});

test('a sermon that is planned for two places stays for the first when it is written anew for the second', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 3, 1, 9) });
  const { topic, days } = { topic: SERMON.sermonTitle, days: ['2026-04-05', '2026-04-12'] };
  // The plan names the same topic on both days. That is what sets this apart from a sermon that is
  // put off and written anew, which stays one: here the first day still needs its sermon. Changing
  // the date makes no second one yet, the new introduction does.
  sermonPlan.update((plan) => ({
    ...plan,
    entries: Object.fromEntries(days.map((day) => [day, { topic }])),
  }));
  changeSermon({ ...SERMON, sermonDate: days[0] });
  saveSermon();
  vi.setSystemTime(Date.now() + 86_400_000);
  changeSermon({ sermonDate: days[1] });
  saveSermon();
  expect(recentSermons()).toHaveLength(1);
  changeSermon({ introduction: 'Brethren of the hill, sing with us.' });
  saveSermon();
  vi.useRealTimers();
  const kept = recentSermons().map(({ sermonData }) => sermonData);
  expect(kept).toMatchObject([
    { sermonDate: days[1], introduction: 'Brethren of the hill, sing with us.' },
    { sermonDate: days[0], introduction: SERMON.introduction },
  ]);
});

test.each([
  ['another sermon', true, ['Hope', 'Grace']],
  ['the same one', false, ['Hope']],
])(
  'who has only typed a title over last Sunday’s sermon, and begins anew, says whose it is: %s',
  async (_, isNext, titles) => {
    const asked = vi.fn(() => isNext);
    vi.stubGlobal('confirm', asked);
    vi.useFakeTimers({ toFake: ['Date'], now: SATURDAY });
    changeSermon(SERMON);
    const old = saveSermon();
    // The title goes to "Mercy" and back on Saturday, before the sermon's day, which gives no
    // cause for a question. On Monday "Hope" stands over unchanged words, and from the sermon
    // alone it cannot be told whether that is a better title or the next sermon.
    retitle('Mercy');
    retitle('Grace');
    vi.setSystemTime(MONDAY);
    retitle('Hope');
    await reopenSermon(old?.id ?? '');
    expect(asked).not.toHaveBeenCalled();
    await startNewSermon();
    expect(asked).toHaveBeenCalledOnce();
    const left = recentSermons().map(({ sermonData }) => sermonData);
    expect(left).toMatchObject(titles.map((sermonTitle) => ({ ...SERMON, sermonTitle })));
    // If "Hope" is another sermon, the old id goes back to "Grace" and "Hope" gets a document of
    // its own; if it is the same one, the old id keeps the new title. After that the question is
    // not put again, not even when the `qm_better_titles` entry is gone.
    expect(getMyStudyItem(old?.id ?? '')?.title).toBe(titles.at(-1));
    kvStore.removeItem('qm_better_titles');
    await reopenSermon(old?.id ?? '');
    await startNewSermon();
    expect(asked).toHaveBeenCalledOnce();
    vi.useRealTimers();
  },
);

// Two changes that could each point to another sermon, a new title and fewer words, come together
// here. All that is left was in the sermon before and nothing new has come in, so it stays one
// document.
test('a sermon that gets a better title and loses a point is no second one', () => {
  changeSermon({
    ...SERMON,
    mainPoints: ['One', 'Two'],
    mainPointDetails: ['He came, and taught them all day long.', 'He stayed with them.'],
  });
  saveSermon();
  retitle('Hope');
  changeSermon({
    mainPoints: ['One'],
    mainPointDetails: ['He came, and taught them all day long.'],
  });
  saveSermon();
  expect(recentSermons()).toHaveLength(1);
});

// The sermon is improved twice on Saturday, two hours apart, and gets the date of 12 April, which
// is still to come on Monday. What has to be kept is the state just before the funeral's title,
// with the new date and "Hear ye.", and not the first one that was saved.
test('a sermon stays with all that was written before the title of the next, whatever day it has got since', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: SATURDAY });
  changeSermon(SERMON);
  saveSermon();
  const later = { sermonDate: '2026-04-12', introduction: 'Hear ye.' };
  for (const changes of [{ sermonDate: later.sermonDate }, { introduction: later.introduction }]) {
    vi.setSystemTime(Date.now() + 2 * HOUR);
    changeSermon(changes);
    saveSermon();
  }
  vi.setSystemTime(MONDAY);
  retitle('Funeral of Otis Pell');
  const points = { mainPoints: ['Home'], mainPointDetails: ['He is gone home.'] };
  for (const changes of [{ introduction: 'Otis Pell was a good man.' }, points]) {
    changeSermon(changes);
    saveSermon();
  }
  vi.useRealTimers();
  expect(recentSermons().map(({ sermonData }) => sermonData)).toMatchObject([
    { sermonTitle: 'Funeral of Otis Pell', ...points },
    { ...SERMON, ...later },
  ]);
});

test('a funeral and a wedding typed over each other within an hour each stay whole', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: SATURDAY });
  changeSermon(SERMON);
  saveSermon();
  vi.setSystemTime(SATURDAY.getTime() + 10 * HOUR);
  // Each round saves the title, the introduction, the conclusion and the points, six minutes
  // apart, so a whole sermon takes 18 minutes. While the second one is typed, the sermon in the
  // editor is a mixture of both, and none of these mixtures may remain.
  for (const word of ['Amos', 'June']) {
    retitle(`The day of ${word}`);
    for (const part of ['introduction', 'conclusion']) {
      changeSermon({ [part]: `${word} has his ${part}.` });
      saveSermon();
      vi.setSystemTime(Date.now() + HOUR / 10);
    }
    changeSermon({ mainPointDetails: [`${word} came.`, `${word} went.`, `${word} stays.`] });
    saveSermon();
    vi.setSystemTime(Date.now() + HOUR / 10);
  }
  vi.useRealTimers();
  // The sermons are searched as text, so a word is found in whatever field it stands. One hit for
  // "Amos" means two things: his sermon is there, and no sentence of it was left in that of June.
  // The pattern asks for all three of his points in one document.
  const texts = recentSermons().map(({ sermonData }) => JSON.stringify(sermonData));
  expect(texts).toHaveLength(3);
  expect(texts.filter((text) => text.includes('Amos'))).toHaveLength(1);
  expect(texts.filter((text) => /Amos came.*Amos went.*Amos stays/.test(text))).toHaveLength(1);
  expect(texts.filter((text) => text.includes('June'))).toHaveLength(1);
});

// The stored type is an id, and the body shows the name for it, without the spaces around it. For
// an id that has no approach the line is left out, and the body starts with the introduction.
test('an own approach is called by its name', () => {
  saveOwnApproach(' Sunday evening ', [{ title: 'Open', hint: '' }]);
  const [id = ''] = Object.keys(kvStore.getJSON('qm_sermon_custom_workflows', {}));
  changeSermon({ ...SERMON, sermonType: id });
  expect(saveSermon()?.body).toMatch(/^Type: Sunday evening\n/);
  changeSermon({ sermonType: 'custom-gone' });
  expect(saveSermon()?.body).toMatch(/^INTRODUCTION/);
});

test('of three sermons for one day each stays whole, also with the title typed last', () => {
  const textOf = (name: string) => ({
    textPassage: `${name} 1`,
    introduction: `${name} begins, and ${name} is heard.`,
    mainPointDetails: ['goes', 'comes', 'stays'].map((does) => `${name} ${does} there.`),
    conclusion: `${name} ends.`,
  });
  const names = ['Amos', 'Joel', 'Micah'];
  for (const sermonTitle of names) {
    // The title is put behind the other fields, so the passage, introduction, points and
    // conclusion of "Joel" are all saved while the title still says "Amos". The words must go to a
    // sermon of their own before the title can confirm it.
    for (const change of [...Object.entries(textOf(sermonTitle)), ['sermonTitle', sermonTitle]]) {
      changeSermon(Object.fromEntries([change]));
      saveSermon();
    }
  }
  expect(listMyStudy()).toHaveLength(names.length);
  for (const sermonTitle of names)
    expect(kept()).toContainEqual(expect.objectContaining({ sermonTitle, ...textOf(sermonTitle) }));
});

/**
 * Builds sermons that differ in the name and share the rest of their sentences, so they look more
 * alike than two real ones would. It is a `const` that stands below some of its uses. That works
 * inside the tests, which run after the whole module is loaded, but not in a `test.each` table
 * above this line.
 */
const inThemes = (theme: string) => ({
  introduction: `${theme} rose early. All of them heard ${theme}.`,
  mainPointDetails: [`${theme} went up.`, `${theme} came home.`, `${theme} rested.`],
});

test.each([
  ['title, date and text', ['sermonTitle', 'sermonDate', 'introduction', 'mainPointDetails']],
  ['date, title and text', ['sermonDate', 'sermonTitle', 'introduction', 'mainPointDetails']],
  ['text, title and date', ['introduction', 'mainPointDetails', 'sermonTitle', 'sermonDate']],
])('each week’s sermon stays as it was preached, filled in as %s', (_, order) => {
  const start = new Date(2026, 5, 1, 9);
  vi.useFakeTimers({ toFake: ['Date'], now: start });
  const sermons = ['Ruth', 'Saul', 'Esther', 'Jonah'].map((sermonTitle, week) => ({
    sermonTitle,
    sermonDate: `2026-06-${String(7 * (week + 1)).padStart(2, '0')}`,
    ...inThemes(sermonTitle),
  }));
  for (const sermon of sermons) {
    for (const field of order) {
      // Before the title is typed the old one is cleared and saved, so there is a moment without
      // any title. It must neither be taken for a sermon of its own nor cut the words off from the
      // one before.
      if (field === 'sermonTitle') changeSermon({ sermonTitle: '' });
      saveSermon();
      changeSermon({ [field]: sermon[field as keyof typeof sermon] });
      vi.setSystemTime(Date.now() + 20_000);
      saveSermon();
    }
    // Six days and not seven: the sermons are typed on about 1, 7, 13 and 19 June, while their
    // dates are 7, 14, 21 and 28 June. Each next one is thus begun on the day of the sermon before
    // it or earlier, and the calendar alone cannot separate them.
    vi.setSystemTime(Date.now() + 6 * 86_400_000);
  }
  vi.useRealTimers();
  const kept = listMyStudy().map(({ sermonData }) => sermonData);
  expect(kept).toHaveLength(sermons.length);
  expect(kept).toEqual(expect.arrayContaining(sermons.map((it) => expect.objectContaining(it))));
});

test.each([
  ['is preached again', { sermonDate: '2027-02-21' }],
  ['has a third typed over it', { sermonTitle: 'Trees for Healing' }],
])('what was preached, and then written over, also stays when it %s', async (_, change) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 0, 23, 10) });
  const write = (changes: Partial<SermonDraft>) => {
    changeSermon(changes);
    const id = saveSermon()?.id ?? '';
    vi.setSystemTime(Date.now() + HOUR / 10);
    return id;
  };
  const steward = { sermonTitle: 'Steward', sermonDate: '2027-01-24', ...inThemes('The steward') };
  const id = write(steward);
  vi.setSystemTime(new Date(2027, 0, 24, 15, 30));
  const { introduction, mainPointDetails } = inThemes('Philemon');
  // The text of the next sermon comes before its title, on the afternoon of the day on which the
  // first was preached. The old id has to stay with "Steward", because the test opens it again a
  // week later and expects that sermon there.
  for (const next of [{ introduction }, { mainPointDetails }, { sermonTitle: 'For Love’s Sake' }])
    write(next);
  vi.setSystemTime(new Date(2027, 1, 1, 9));
  await reopenSermon(id);
  write(change);
  write({ introduction: 'Brethren of the hill, sing with us.' });
  write(inThemes('Ezekiel'));
  vi.useRealTimers();
  // After the reopening the sermon is written over a second time, now with another date or another
  // title first. The first document must come through that as well, and there are three sermons in
  // all: the first, the one on Philemon and the last.
  expect(getMyStudyItem(id)?.sermonData).toMatchObject(steward);
  expect(recentSermons()).toHaveLength(3);
});

test('what was preached stays, also when the next is written on several evenings and dated last', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 0, 9, 9) });
  const write = (hours: number, changes: object) => {
    vi.setSystemTime(Date.now() + hours * 3_600_000);
    changeSermon(changes);
    saveSermon();
  };
  const preached = { sermonTitle: 'Ruth', sermonDate: '2027-01-10', ...inThemes('Ruth') };
  const next = { sermonTitle: 'Saul', sermonDate: '2027-01-17', ...inThemes('Saul') };
  // The hours add up to 11 January 19:00, the 12th and 13th at the same hour, and 16 January
  // 17:00. Until that last write the new sermon carries the date of the old one, 10 January, which
  // is already past when its points are typed.
  write(0, preached);
  write(58, { mainPointDetails: next.mainPointDetails });
  write(24, { sermonTitle: next.sermonTitle });
  write(24, { introduction: next.introduction });
  write(70, { sermonDate: next.sermonDate });
  vi.useRealTimers();
  const kept = listMyStudy().map(({ sermonData }) => sermonData);
  expect(kept).toHaveLength(2);
  expect(kept).toEqual(
    expect.arrayContaining([preached, next].map((it) => expect.objectContaining(it))),
  );
});

test('what got another title before its day stays under that, when the text of the next comes first', () => {
  const first = { sermonTitle: 'Ruth 2', sermonDate: '2027-01-03', ...inThemes('Ruth') };
  const preached = { ...first, sermonTitle: 'A stranger in the field', conclusion: 'Come.' };
  const next = { sermonTitle: 'Looking for asses', ...inThemes('Saul') };
  const { introduction, mainPointDetails, sermonTitle } = next;
  // The first two steps come before the sermon's day and the other four after it. The sermon was
  // retitled on 1 January, so it has to be kept as "A stranger in the field" with its conclusion.
  // A third document under "Ruth 2" would fail the check, as would one of the two missing.
  const steps: [string, object][] = [
    ['2026-12-29T10:00', first],
    ['2027-01-01T10:00', preached],
    ['2027-01-05T10:00', { introduction }],
    ['2027-01-05T10:05', { mainPointDetails }],
    ['2027-01-05T10:10', { conclusion: 'Seek.' }],
    ['2027-01-05T10:15', { sermonTitle }],
  ];
  vi.useFakeTimers({ toFake: ['Date'] });
  for (const [time, changes] of steps) {
    vi.setSystemTime(new Date(time));
    changeSermon(changes);
    saveSermon();
  }
  vi.useRealTimers();
  expect(listMyStudy().map(({ sermonData }) => sermonData)).toMatchObject([next, preached]);
});

// A title and a passage are no written text yet, so replacing both costs nothing that is worth
// keeping. The sermon stays in its one document instead of leaving a trace for each verse that was
// tried.
test('a sermon that has only its passage yet leaves nothing when it gets a title', () => {
  changeSermon({
    sermonTitle: 'Mark 4:38',
    textPassage: 'Mark 4:38 — And he was asleep on a pillow.',
  });
  saveSermon();
  changeSermon({ sermonTitle: 'Carest thou not?', textPassage: 'Mark 4:35-41' });
  saveSermon();
  expect(listMyStudy()).toHaveLength(1);
});

test.each([
  [
    'the title first',
    ['sermonTitle', 'textPassage', 'introduction', 'mainPointDetails', 'conclusion'],
  ],
  [
    'the passage first',
    ['textPassage', 'introduction', 'mainPointDetails', 'conclusion', 'sermonTitle'],
  ],
  [
    'from its end',
    ['conclusion', 'mainPointDetails', 'introduction', 'textPassage', 'sermonTitle'],
  ],
])(
  'what was changed before the day stays too, when the next is written over it, %s',
  (_, order) => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 0, 12, 9) });
    const write = (days: number, changes: object) => {
      // The extra minute moves the clock on even when `days` is 0. The draft is written on 12
      // January and changed on the 16th; the next sermon begins on the 18th and gets one field a
      // day until the 22nd.
      vi.setSystemTime(Date.now() + days * 86_400_000 + 60_000);
      changeSermon(changes);
      saveSermon();
    };
    const draft = { sermonTitle: 'Ruth', textPassage: 'Ruth 2', ...inThemes('Ruth') };
    // This version changes one point of the draft and adds a long conclusion, and it has no date
    // to mark it as finished. It is the one to be kept, not the draft from which it came; with the
    // count of 2, the draft may not show up as a document either.
    const preached = {
      ...draft,
      mainPointDetails: [
        'Naomi sent her to the field, and waited.',
        'Boaz came home.',
        'Ruth rested.',
      ],
      conclusion:
        'Go and glean, for the field is wide and its lord is kind. Why will you go home empty?',
    };
    const next = {
      sermonTitle: 'Saul',
      textPassage: '1 Samuel 9',
      ...inThemes('Saul'),
      conclusion: 'Seek no asses when a crown is near.',
    };
    write(0, draft);
    write(4, preached);
    for (const [at, field] of order.entries())
      write(at === 0 ? 2 : 1, { [field]: next[field as keyof typeof next] });
    vi.useRealTimers();
    const kept = listMyStudy().map(({ sermonData }) => sermonData);
    expect(kept).toHaveLength(2);
    expect(kept).toEqual(
      expect.arrayContaining([preached, next].map((it) => expect.objectContaining(it))),
    );
  },
);

test('an old sermon that is opened and written over stays whole, though another was once begun in it', () => {
  const evening = new Date(2028, 0, 10, 19);
  vi.useFakeTimers({ toFake: ['Date'], now: evening });
  const write = (...steps: Partial<typeof BLANK_SERMON>[]) => {
    for (const step of steps) {
      changeSermon(step);
      saveSermon();
      vi.setSystemTime(Date.now() + 2000);
    }
    // The steps of one call are two seconds apart, and each call ends by moving to the same hour
    // of the next evening. `setDate` changes `evening` itself, so the days add up from call to
    // call.
    vi.setSystemTime(evening.setDate(evening.getDate() + 1));
  };
  const peter = {
    sermonTitle: 'Light in the Prison',
    textPassage: 'Acts 12:7',
    introduction: 'The angel did not whisper.',
    mainPointDetails: ['The chains fell before he stood.', 'He thought it was a dream.', ''],
  };
  write(peter);
  const zion = {
    introduction: 'A cornerstone is not laid in a hurry.',
    mainPointDetails: peter.mainPointDetails.with(0, 'They tapped it and it rang.'),
  };
  // Just the first point is replaced, so one sentence of the old sermon stays in the new one. When
  // the old document is later opened and written over in the same way, that earlier split must not
  // mislead the save into changing it.
  write(zion, { textPassage: 'Isaiah 28:16' }, { sermonTitle: 'Stone in Zion' });
  const id = listMyStudy().find(({ title }) => title === peter.sermonTitle)?.id ?? '';
  openSermon(id);
  const introduction = 'He heard the crowd before he knew the reason.';
  write({ sermonTitle: 'Begging at Jericho' }, { textPassage: 'Luke 18:35' }, { introduction });
  write({ mainPointDetails: peter.mainPointDetails.with(1, 'He asked for his eyes.') });
  vi.useRealTimers();
  expect(listMyStudy()).toHaveLength(3);
  expect(getMyStudyItem(id)?.sermonData).toMatchObject(peter);
});

const AGAIN = '2026-01-24';
/**
 * Ends with the introduction of `SERMON`, so this is a longer beginning to the same sermon and not
 * another text. Cases with it show that the sermon is split because it is preached again and not
 * because its words are foreign.
 */
const GREETING = { introduction: 'Grace be unto you, and peace. Hear.' };

// A sermon for 3 January, written on the day before.
test.each<[string, day: string, steps: Partial<typeof BLANK_SERMON>[], dates: string[]]>([
  ['with the same words', '2026-01-20', [{ sermonDate: AGAIN }], [AGAIN, '2026-01-03']],
  [
    'with a new beginning',
    '2026-01-20',
    [{ sermonDate: '0002-01-24' }, { sermonDate: AGAIN }, GREETING],
    [AGAIN, '2026-01-03'],
  ],
  [
    'whose date comes last',
    '2026-01-20',
    [GREETING, { sermonTitle: 'Grace again' }, { sermonDate: AGAIN }],
    [AGAIN, '2026-01-03'],
  ],
  [
    'with a sentence more, written before the date',
    '2026-01-20',
    [{ conclusion: 'Come.' }, { sermonDate: AGAIN }],
    [AGAIN, '2026-01-03'],
  ],
  [
    'whose date was changed by mistake',
    '2026-01-20',
    [{ sermonDate: AGAIN }, { sermonDate: '2026-01-03' }],
    ['2026-01-03'],
  ],
  [
    'that was begun after its first day',
    '2026-01-02',
    [{ sermonDate: '2025-12-28' }, GREETING, { sermonDate: AGAIN }],
    [AGAIN],
  ],
  ['whose year was mistyped', '2026-01-20', [{ sermonDate: '2027-01-03' }], ['2027-01-03']],
  ['that is moved before its day', '2026-01-02', [{ sermonDate: AGAIN }, GREETING], [AGAIN]],
])('a sermon that was preached stays as it was beside one %s', (_, day, steps, dates) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 0, 2, 9) });
  const first = { ...SERMON, sermonDate: '2026-01-03' };
  // The sermon is first saved with the year 2025 and then corrected. That date is past from the
  // start, so it must not count as a day on which it was preached, or each case would find one
  // document too many.
  for (const sermonDate of ['2025-01-03', first.sermonDate]) {
    changeSermon({ ...first, sermonDate });
    saveSermon();
  }
  // The day decides the case. On 20 January the sermon of the 3rd has been preached, and a new
  // date makes a second one; on 2 January it is still to come, and the date merely moves. The same
  // day and month in another year is taken as a correction, so 2027-01-03 leaves one document.
  vi.setSystemTime(new Date(`${day}T12:00`));
  for (const step of steps) {
    changeSermon(step);
    saveSermon();
    vi.setSystemTime(Date.now() + 5000);
  }
  vi.useRealTimers();
  const sermons = listMyStudy().map(({ sermonData }) => sermonData);
  // The newest comes first and the number has to match, so a date that was set by mistake and
  // taken back may leave no document behind.
  expect(sermons).toMatchObject(dates.map((sermonDate) => ({ sermonDate })));
  if (dates.includes(first.sermonDate))
    expect(sermons).toContainEqual(expect.objectContaining(first));
  // Whichever document was kept for the first day, the sermon in the editor must be stored in full
  // as well, with the fields that the steps did not touch.
  expect(sermons).toContainEqual(expect.objectContaining(sermonDocument.get().sermon));
});
