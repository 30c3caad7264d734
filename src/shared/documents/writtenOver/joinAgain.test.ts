/*
 * Plays a writer who types one work over another and then says with the button of the notice that
 * both are one. The steps run through small editors that store their text as notes, saved classes
 * and manuscripts. A write may raise a notice, whose action is caught in `joinAgain`; the clock is
 * moved by hand, and the titles of the list and of the earlier versions then show what became of
 * the old work.
 */
import { on } from '@contract/events';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { listMyStudy, MY_STUDY_PREFIX, type MyStudyItem } from '@/store/study/myStudy';
import { newStudyDocument, storeStudyDocument } from '../studyDocuments';
import { keepWork, unsavedWorkOf, workIsSaved } from '../unsavedWork';
import { versionsToShow } from '../versions';
import { newWritingBlock, newWritingDoc } from '../writing/document';
import { listWritingDocs, saveWritingDoc, WRITING_DOC_PREFIX } from '../writing/entries';
import { leaveOldManuscript } from '../writing/leaveOldManuscript';
import { leaveOldWork } from './leaveOldWork';

const HOUR_MS = 60 * 60_000;
/**
 * Moves only the faked Date, so a day passes at once while real timers run on.
 */
const pass = (hours: number) => vi.setSystemTime(Date.now() + hours * HOUR_MS);

let joinAgain: (() => void) | undefined;
beforeEach(() => {
  kvStore.clearAll();
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 5, 3, 9) });
  joinAgain = undefined;
  // The listener is taken off when its test ends. A notice without a button sets `joinAgain` back
  // to undefined, so it tells of the latest notice alone.
  onTestFinished(
    on('qm-link-toast', ({ action }) => {
      joinAgain = action?.run;
    }),
  );
});
afterEach(() => vi.useRealTimers());

/**
 * The name stands in each of the three sentences, so texts of two names have no sentence in
 * common.
 */
const text = (name: string) => `${name} rose early. Then ${name} went up. All heard ${name}.`;

interface Editor {
  write(title: string, body: string): void;
  save?(): void;
  titles(): string[];
  versions(): string[];
}

/**
 * Each entry is a function, so that every opened editor has its own state and starts without a
 * document or with its first id.
 */
const editors: Record<string, () => Editor> = {
  'a note': () => {
    let document: MyStudyItem | null = null;
    return {
      write(title, body) {
        const now = { title, body, tags: [] };
        if (!document) document = newStudyDocument('note', now);
        else if (leaveOldWork(listed(document), now))
          document = newStudyDocument('note', { ...now, writtenOver: document.id });
        else document = storeStudyDocument({ ...listed(document), ...now });
      },
      titles: () => listMyStudy().map(({ title }) => title),
      versions: () => versionsToShow(MY_STUDY_PREFIX + document?.id).map(({ title }) => title),
    };
  },
  'a saved class': () => {
    let id = 'class';
    let latest: Pick<MyStudyItem, 'id' | 'title' | 'body' | 'category' | 'tags'>;
    return {
      write(title, body) {
        latest = { id, category: 'curriculum', title, body, tags: [] };
        // The id may change here when another work is typed over the old one, and the next save
        // has to use the new one.
        id = keepWork(latest);
      },
      save() {
        storeStudyDocument({ ...latest, id, createdAt: new Date().toISOString() });
        workIsSaved(id, id);
      },
      titles: () => listMyStudy().map(({ title }) => title),
      versions: () => versionsToShow(MY_STUDY_PREFIX + id).map(({ title }) => title),
    };
  },
  'a manuscript': () => {
    const [doc, block] = [newWritingDoc(), newWritingBlock()] as const;
    return {
      write(title, body) {
        saveWritingDoc('own', { ...doc, title, blocks: [{ ...block, html: body }] });
        leaveOldManuscript('own');
      },
      titles: () => listWritingDocs().map(({ title }) => title),
      versions: () => versionsToShow(`${WRITING_DOC_PREFIX}own`).map(({ title }) => title),
    };
  },
};
/**
 * The button writes marks such as `leftAt` into the stored document. An editor that stored its own
 * older copy would wipe them out.
 */
const listed = (document: MyStudyItem) =>
  listMyStudy().find(({ id }) => id === document.id) ?? document;

test.each(Object.entries(editors))(
  '%s that was taken for two works is one again by a button, and the next work is another',
  (_, open) => {
    const { write, save, titles, versions } = open();
    write('Sheba', text('Sheba'));
    save?.();
    pass(24);
    write('Who lent him the horn?', text('Joab'));
    // This is 3.6 seconds, which puts the mark left by the button after the time of the typing.
    pass(0.001);
    joinAgain?.();
    save?.();
    expect(titles()).toEqual(['Who lent him the horn?']);
    expect(versions()).toEqual(['Sheba']);

    // One more sentence is compared only with what came after the button, so the joined works do
    // not part again.
    pass(1);
    write('Who lent him the horn?', `${text('Joab')} And Amasa.`);
    save?.();
    expect(titles()).toEqual(['Who lent him the horn?']);
    pass(24);
    write('Esther', text('Haman'));
    save?.();
    expect(titles().sort()).toEqual(['Esther', 'Who lent him the horn?']);
  },
);

test('a saved class stays until the one that is the same is saved too', () => {
  const { write, save, titles } = (editors['a saved class'] as () => Editor)();
  write('Sheba', text('Sheba'));
  save?.();
  pass(24);
  write('The horn', text('Joab'));
  pass(0.001);
  joinAgain?.();
  // The old class was saved by hand, so the button only marks the unsaved one with `sameAs`. The
  // save below joins them.
  expect(titles()).toEqual(['Sheba']);
  expect(unsavedWorkOf('class')).toBeUndefined();
  save?.();
  expect(titles()).toEqual(['The horn']);
});

test.each(['a note', 'a manuscript'])(
  '%s whose page is emptied stays whole, and there is nothing yet that could be the same',
  (kind) => {
    const { write, titles } = (editors[kind] as () => Editor)();
    write('Sheba', `${text('Sheba')} ${text('Joab')}`);
    pass(24);
    write('', `${text('Sheba')} ${text('Joab')}`);
    write('', text('Joab'));
    // Without a title only Joab's text is left, which was in the old work too, so no button may be
    // offered.
    expect(joinAgain).toBeUndefined();
    write('', '');
    expect(titles()).toContain('Sheba');
    expect(joinAgain).toBeUndefined();
  },
);
