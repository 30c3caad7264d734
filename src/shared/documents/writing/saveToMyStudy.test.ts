/*
 * Checks how a document of the editor is saved as an item of My Study. The tests save one document
 * again and again, at times with a change made in My Study between two saves, and look at which
 * items exist and what they hold. The store is shared, so it is emptied before each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { getMyStudyItem, listMyStudy, putMyStudyItem } from '@/store/study/myStudy';
import { appendToStudyDocument } from '../studyDocuments';
import { newWritingBlock, newWritingDoc } from './document';
import { saveWritingToMyStudy } from './saveToMyStudy';

const docOf = (title: string, ...texts: string[]) => ({
  ...newWritingDoc(),
  title,
  blocks: texts.map((text) => newWritingBlock('paragraph', text)),
});

const itemOf = (id: string) => {
  // This is the id of a document's first item; an item made after its text was written over has a
  // longer one.
  const item = getMyStudyItem(`sw${id}`);
  if (!item) throw new Error('not saved');
  return item;
};

beforeEach(() => kvStore.clearAll());

test('each document has an item of its own', () => {
  const claim = newWritingBlock('claim', 'a');
  const first = { ...docOf('First'), blocks: [newWritingBlock('heading', 'Acts'), claim] };
  expect(saveWritingToMyStudy('one', first)).toBe(true);
  saveWritingToMyStudy('two', docOf('Second', 'b'));
  // The second save under the same id must change the item that is there, not add one.
  saveWritingToMyStudy('two', docOf('Second', 'c'));
  expect(listMyStudy().map(({ title, body }) => [title, body])).toEqual([
    ['Second', 'c'],
    ['First', 'ACTS\n\nCLAIM: a'],
  ]);
});

test('a quotation has marks round all of it, once', () => {
  // The first has no marks and gets them. The second opens with a quotation but goes on after it,
  // so the inner marks become single ones. The last two are marked already, with a source behind a
  // dash or in brackets, and stay as they are.
  const texts = ['Go.', '“Go,” he cries. So go.', '“Go.” — Ames, Sermons', '"Go." (Acts 22:10)'];
  const blocks = texts.map((text) => newWritingBlock('quote', text));
  saveWritingToMyStudy('one', { ...newWritingDoc(), blocks });
  // The split also takes the two spaces that begin the later quotations, so only the first still
  // shows them.
  expect(itemOf('one').body.split(/\n+ */)).toEqual([
    '  “Go.”',
    '“‘Go,’ he cries. So go.”',
    '“Go.” — Ames, Sermons',
    '"Go." (Acts 22:10)',
  ]);
});

test('what was written in My Study stays there, and what the document has dropped goes', () => {
  saveWritingToMyStudy('one', docOf('Grace', 'Come.', 'Wait.', 'Go.'));
  appendToStudyDocument(itemOf('one').id, 'From a debate.');
  const saved = itemOf('one');
  // The item now holds a remark above the document's text and a line from another screen below it.
  const body = saved.body.replace('Come.', 'A remark.\n\nCome.');
  putMyStudyItem({ ...saved, title: 'Grace, in May', tags: ['may'], category: 'notes', body });

  // Saving twice shows that the comparison is made with what the document last wrote, not with the
  // merged body. "Wait." goes, since the document has dropped it, and "Go out." gives way to "Go
  // out now." without being doubled.
  for (const last of ['Go out.', 'Go out now.']) {
    saveWritingToMyStudy('one', docOf('Grace', 'Come.', last));
    expect(itemOf('one')).toMatchObject({
      title: 'Grace, in May',
      tags: ['may'],
      category: 'notes',
      body: `A remark.\n\nCome.\n\n${last}\n\nFrom a debate.`,
      createdAt: saved.createdAt,
    });
  }
});

test('where both have changed one sentence, both stay', () => {
  saveWritingToMyStudy('one', docOf('Grace', 'It is free.'));
  // The text last written, "It is free.", now differs from both sides, and neither change may win
  // over the other.
  putMyStudyItem({ ...itemOf('one'), body: 'It is free to all.' });
  saveWritingToMyStudy('one', docOf('Grace', 'It is costly.'));
  expect(itemOf('one').body).toContain('It is free to all.');
  expect(itemOf('one').body).toContain('It is costly.');
});

test('what was saved under another title stays when its text is written over', () => {
  const titles = () => listMyStudy().map(({ title, body }) => [title, body]);
  saveWritingToMyStudy('one', docOf('Quails', 'They ate.', 'They were filled.'));
  // A new title alone makes no new item: the old text still stands in the document, so its item is
  // renamed.
  saveWritingToMyStudy('one', docOf('Quails at Evening', 'They ate.', 'They were filled.', 'All.'));
  const quails = ['Quails at Evening', 'They ate.\n\nThey were filled.\n\nAll.'];
  expect(titles()).toEqual([quails]);

  // None of the old text is left, so the first save makes a second item. The next one must find
  // that item again and not add a third.
  for (const last of ['He looked.', 'He looked, and lived.'])
    saveWritingToMyStudy('one', docOf('The Serpent', 'Moses made it.', last));
  const serpent = ['The Serpent', 'Moses made it.\n\nHe looked, and lived.'];
  expect(titles()).toEqual([serpent, quails]);

  saveWritingToMyStudy('one', docOf('Water', 'He smote the rock.'));
  expect(titles()).toEqual([['Water', 'He smote the rock.'], serpent, quails]);
});

test('also when it was saved half-way through the next one', () => {
  const texts = ['They ate.', 'They were filled.', 'It melted in the sun.'];
  saveWritingToMyStudy('one', docOf('Manna', ...texts));
  // "They ate." is already gone here, while two lines of the old text remain under the new title.
  // The Manna item must still end up with all three lines.
  saveWritingToMyStudy('one', docOf('The Serpent', 'Moses made it.', ...texts.slice(1)));
  saveWritingToMyStudy('one', docOf('The Serpent', 'Moses made it.', 'He looked.', 'He lived.'));
  expect(listMyStudy().map(({ title, body }) => [title, body])).toEqual([
    ['The Serpent', 'Moses made it.\n\nHe looked.\n\nHe lived.'],
    ['Manna', texts.join('\n\n')],
  ]);
});
