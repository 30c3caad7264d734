import { beforeEach, expect, test, vi } from 'vitest';
import { appendToStudyDocument } from '@/shared/documents/studyDocuments';
import { kvStore } from '@/store/kvStore';
import { getMyStudyItem, listMyStudy, putMyStudyItem } from '@/store/study/myStudy';
import { applyApproach } from '../approaches/applyApproach';
import { approachOf, saveOwnApproach, type useApproaches } from '../approaches/ownApproaches';
import { startSermon } from '../startSermon';
import {
  openSermon,
  recentSermons,
  saveSermon,
  saveSermonToMyStudy,
  startBlankSermon,
} from './savedSermons';
import { BLANK_SERMON } from './sermon';
import { changeSermon, flushSermon, sermonDocument } from './sermonDocument';

const SERMON = {
  sermonTitle: 'Grace',
  sermonDate: '2026-04-05',
  introduction: 'Hear.',
  mainPoints: ['One', ' ', 'Three'],
  mainPointDetails: ['First.', 'Kept all the same.', 'Third.'],
};

beforeEach(() => {
  localStorage.clear();
  startBlankSermon();
  vi.stubGlobal('confirm', () => true);
  vi.stubGlobal('alert', vi.fn());
});

const exegetical = () => approachOf('exegetical') as ReturnType<typeof useApproaches>[number];

/** The other device's sermon has come with the sync. */
function pullSermon(sermon: object): void {
  kvStore.setItem('qm_sermon_draft', JSON.stringify(sermon));
}

test('a sermon is saved in one document, and all of it comes back', () => {
  changeSermon(SERMON);
  const saved = saveSermon();
  expect(saved).toMatchObject({
    title: 'Grace',
    body: 'INTRODUCTION\nHear.\n\n1. One\n   First.\n\n3. Three\n   Third.',
  });
  changeSermon({ conclusion: 'Come.' });
  expect(saveSermon()?.id).toBe(saved?.id);
  startBlankSermon();
  openSermon(saved?.id ?? '');
  expect(sermonDocument.get().sermon).toMatchObject({ ...SERMON, conclusion: 'Come.' });
  expect(saveSermon()).toEqual(getMyStudyItem(saved?.id ?? ''));
  expect(listMyStudy()).toHaveLength(1);
});

test('words that another screen has added stay under the body', () => {
  changeSermon(SERMON);
  const id = saveSermon()?.id ?? '';
  appendToStudyDocument(id, 'From a debate.');
  changeSermon({ introduction: 'Hear ye.' });
  saveSermon();
  expect(getMyStudyItem(id)?.body).toMatch(/^INTRODUCTION\nHear ye\..*\n\nFrom a debate\.$/s);
});

test('an outline alone is no work', () => {
  applyApproach(exegetical());
  changeSermon({ sermonDate: '2026-04-05' });
  expect(saveSermon()).toBeNull();
  changeSermon({ mainPointDetails: ['', 'Something'] });
  expect(saveSermon()).not.toBeNull();
});

test('the sermon of another device does not overwrite the document of this one', () => {
  changeSermon(SERMON);
  const id = saveSermon()?.id ?? '';
  pullSermon({ sermonTitle: 'Theirs' });
  expect(saveSermon()?.id).not.toBe(id);
  expect(getMyStudyItem(id)?.title).toBe('Grace');
});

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

test('a document that another device has changed is left as it is', () => {
  changeSermon(SERMON);
  const saved = saveSermon();
  if (!saved) throw new Error('not saved');
  const theirs = { ...saved, sermonData: { ...(saved.sermonData as object), conclusion: 'New' } };
  putMyStudyItem(theirs);
  // Nothing was written here since: there is nothing to save.
  expect(saveSermon()?.id).toBe(saved.id);
  changeSermon({ introduction: 'Here too.' });
  expect(saveSermon()?.id).not.toBe(saved.id);
  expect(getMyStudyItem(saved.id)).toEqual(theirs);
});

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

test('a sermon without points yet is saved too, before a verse takes its title', async () => {
  changeSermon({
    sermonTitle: 'Grace',
    sermonDate: '2026-04-05',
    mainPointDetails: ['Two pages.', '', ''],
  });
  await startSermon({ ref: 'John 3:16' });
  expect(recentSermons()).toMatchObject([{ title: 'Grace' }]);
  const onVerse = { sermonTitle: 'John 3:16', textPassage: 'John 3:16' };
  expect(sermonDocument.get().sermon).toEqual({ ...BLANK_SERMON, ...onVerse });
});

test('who declines keeps the sermon in progress', async () => {
  changeSermon(SERMON);
  const ask = vi.fn(() => false);
  vi.stubGlobal('confirm', ask);
  await startSermon({ text: 'For God' });
  expect(ask).toHaveBeenCalledWith(
    'You have a sermon in progress. Start a new one from this verse?',
  );
  expect(sermonDocument.get().sermon).toMatchObject(SERMON);
});

test('each press of "Save" adds a document that holds everything', async () => {
  changeSermon(SERMON);
  await saveSermonToMyStudy();
  await saveSermonToMyStudy();
  const [saved] = listMyStudy();
  expect(listMyStudy()).toMatchObject([{ savedSermon: SERMON }, { savedSermon: SERMON }]);
  expect(recentSermons()).toEqual([]);

  startBlankSermon();
  openSermon(saved?.id ?? '');
  expect(sermonDocument.get().sermon).toMatchObject(SERMON);
  changeSermon({ conclusion: 'Come.' });
  expect(saveSermon()?.id).not.toBe(saved?.id);
  expect(getMyStudyItem(saved?.id ?? '')).toEqual(saved);
});

test('a save that was refused is an error', () => {
  changeSermon(SERMON);
  flushSermon();
  const write = vi.spyOn(kvStore, 'updateItems').mockReturnValue(undefined);
  expect(saveSermon).toThrow('not saved');
  write.mockRestore();
});

test('points that an approach replaces can be brought back', () => {
  changeSermon(SERMON);
  const undo = applyApproach(exegetical());
  expect(sermonDocument.get().sermon.mainPoints).toHaveLength(5);
  undo?.();
  expect(sermonDocument.get().sermon).toMatchObject(SERMON);
  applyApproach(exegetical());
  expect(applyApproach(exegetical())).toBeNull();
});

test('an own approach is called by its name', () => {
  saveOwnApproach(' Sunday evening ', [{ title: 'Open', hint: '' }]);
  const [id = ''] = Object.keys(kvStore.getJSON('qm_sermon_custom_workflows', {}));
  changeSermon({ ...SERMON, sermonType: id });
  expect(saveSermon()?.body).toMatch(/^Type: Sunday evening\n/);
  changeSermon({ sermonType: 'custom-gone' });
  expect(saveSermon()?.body).toMatch(/^INTRODUCTION/);
});
