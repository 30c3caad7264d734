/*
 * Plays a preacher who writes sermon after sermon into the same page, and counts how many of them
 * My Study still holds at the end. From one seed, run() draws the habits and the steps of four
 * weeks; each step changes the sermon and saves it under a clock that moves on. Between the weeks
 * nothing loads a blank sermon, so telling a new one from a revision is left to the saving code.
 * The test adds up the runs of many seeds and prints the counts, with the seeds that missed
 * something.
 */
import { expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { listMyStudy } from '@/store/study/myStudy';
import { BLANK_SERMON } from './sermon';
import { closeOpenDocument } from './openDocument';
import { saveSermon } from './savedSermons';
import { changeSermon, loadSermon, sermonDocument } from './sermonDocument';

/**
 * The same seed gives the same row of numbers from 0 up to but not including 1, so a run can be
 * replayed. One more or one fewer draw anywhere in run() changes all that follows it.
 */
function rng(seed: number) {
  let a = seed >>> 0;
  return () => {
    a = (a + 0x6d2b79f5) | 0;
    let t = Math.imul(a ^ (a >>> 15), 1 | a);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}
const WORDS = 'lord people went up mountain bread water came said heart house king city field shepherd sheep night morning law grace truth faith hope love work hand eye road river son father mother law temple priest altar lamb sword spear tent camp cloud fire sea wind boat net fish gate wall stone tree vine fig oil wine cup table door key lamp light'.split(' ');
const TITLES = ['Ruth 1', 'Luke 15', 'Psalm 23', 'Amos 3', 'John 4', 'Acts 8', 'Ezra 7', 'Jonah 2', '3 John 9', 'Titus 2', 'Numbers 11:4-10', 'Ezekiel 34:11-16', 'Genesis 22', '2 Samuel 14', 'Mark 5', 'Romans 12'];
type Field = string;
const log: string[] = [];
function run(seed: number, note = false) {
  const r = rng(seed);
  const pick = <T,>(a: T[]): T => a[Math.floor(r() * a.length)] as T;
  const chance = (p: number) => r() < p;
  const sentence = () => {
    const n = 5 + Math.floor(r() * 12);
    const s = Array.from({ length: n }, () => pick(WORDS)).join(' ');
    return s[0]!.toUpperCase() + s.slice(1) + '.';
  };
  const text = (n: number) => Array.from({ length: n }, sentence).join(' ');
  kvStore.clearAll();
  localStorage.clear();
  // The sermon lives in the module and outlasts cleared storage. The blank one also unsets
  // startedAt, so the first change of this run stamps its own.
  loadSermon();
  closeOpenDocument();
  const now = new Date(2026, 5, 1, 9);
  // Only the date is faked. The run never awaits, so no timer can fire within it, and saving rests
  // on the call in step().
  vi.useFakeTimers({ toFake: ['Date'], now });
  const at = (d: Date) => vi.setSystemTime(d);
  const dated = chance(0.6);
  // Greeting and invitation are drawn once per run and come back each week, so different sermons
  // share whole sentences.
  const greeting = chance(0.4) ? text(1) : '';
  const invitation = chance(0.5) ? text(2 + Math.floor(r() * 3)) : '';
  // An entry that stands twice is twice as likely: "first" comes up in half of the runs.
  const titleHabit = pick(['first', 'first', 'last', 'middle']);
  const dateHabit = pick(['first', 'last', 'with title']);
  const weeks = 4;
  let clock = 0;
  const done: { title: string; text: string; parts: string[]; key: string }[] = [];
  let sunday = new Date(2026, 5, 7, 9);
  const state = () => sermonDocument.get().sermon;
  // Serves the sermon on the page and the stored ones alike, so both are compared in the same
  // order and without blanks.
  const parts = (s: any) => [s.introduction, ...s.mainPoints, ...s.mainPointDetails, s.conclusion].map((it: string) => it.trim()).filter(Boolean);
  const trace: string[] = [];
  const step = (d: Date, change: any, what: string) => {
    // Time has to rise with each step. The caller's own date is moved, so the steps after it go on
    // from the later time.
    if (d.getTime() <= clock) d.setTime(clock + 60_000 * 4);
    clock = d.getTime();
    at(d);
    changeSermon(change);
    saveSermon();
    if (note) trace.push(`${d.toISOString().slice(5, 16)} ${what}  → ${listMyStudy().map((i) => `${i.title}(${i.body.length})`).join(' | ')}`);
  };
  for (let w = 0; w < weeks; w++) {
    const isFuneral = chance(0.15) && w > 0;
    const pointCount = 2 + Math.floor(r() * 3);
    const title = `${pick(WORDS)} ${pick(WORDS)} ${w}`;
    // Steps of 5 through 16 passages do not repeat within four weeks: seed 1 takes places 3, 8, 13
    // and 2.
    const passage = TITLES[(seed * 3 + w * 5) % TITLES.length]!;
    // Called when the date step runs, so it gives the Sunday as it stands after any postponement
    // below.
    const iso = () => { const day = new Date(sunday); return  `2026-${String(day.getMonth() + 1).padStart(2, '0')}-${String(day.getDate()).padStart(2, '0')}`; };
    const intro = () => [greeting, text(2 + Math.floor(r() * 3))].filter(Boolean).join(' ');
    const details = () => text(2 + Math.floor(r() * 5));
    type Step = [string, () => any];
    // Gives a function, as the list must be read when the step runs. A list cut to two points gets
    // two blanks before place 3 is filled.
    const set = (name: 'mainPoints' | 'mainPointDetails', i: number, f: () => string): (() => any) => () => {
      const list = [...state()[name]];
      while (list.length <= i) list.push('');
      list[i] = f();
      return { [name]: list };
    };
    const work: Step[] = [];
    work.push(['intro', () => ({ introduction: intro() })]);
    for (let i = 0; i < pointCount; i++) {
      work.push([`head ${i}`, set('mainPoints', i, () => `${pick(WORDS)} ${pick(WORDS)} ${pick(WORDS)}`)]);
      work.push([`point ${i}`, set('mainPointDetails', i, details)]);
    }
    // Last week may have had more points than this one; what is left of them goes here. Until then
    // the page holds a mixture of both sermons.
    work.push(['cut points', () => ({ mainPoints: state().mainPoints.slice(0, pointCount), mainPointDetails: state().mainPointDetails.slice(0, pointCount) })]);
    // After the first week, half of the conclusions are the invitation alone, word for word the
    // same.
    work.push(['conclusion', () => ({ conclusion: invitation ? [w === 0 || chance(0.5) ? text(1) : '', invitation].filter(Boolean).join(' ') : text(2) })]);
    if (chance(0.2)) work.sort(() => r() - 0.5);
    const head: Step[] = [['title', () => ({ sermonTitle: title })], ['passage', () => ({ textPassage: passage })]];
    const date: Step[] = dated ? [['date', () => ({ sermonDate: iso() })]] : [];
    // "Middle" puts title and passage after the first three steps, which are the introduction and
    // the first point unless the work was shuffled.
    const steps: Step[] = titleHabit === 'first' ? [...head, ...work] : titleHabit === 'last' ? [...work, ...head] : [...work.slice(0, 3), ...head, ...work.slice(3)];
    if (dateHabit === 'first') steps.unshift(...date);
    else if (dateHabit === 'last') steps.push(...date);
    else steps.splice(steps.findIndex(([n]) => n === 'title') + 1, 0, ...date);
    // sittings
    const begin = new Date(sunday);
    begin.setDate(begin.getDate() - pick([6, 5, 4, 3, 2, 1]));
    begin.setHours(pick([9, 14, 20]));
    const sittings = pick([1, 1, 2, 3]);
    const t = new Date(begin);
    // Begun long before: the Sundays between were a guest's.
    if (chance(0.2) && w !== 1) { sunday.setDate(sunday.getDate() + 7); }
    // The new sermon begins at least 40 minutes after the last step of the one before.
    if (t.getTime() < clock + 40 * 60_000) t.setTime(clock + 40 * 60_000);
    const satEve = new Date(sunday); satEve.setTime(satEve.getTime()); satEve.setDate(satEve.getDate() - 1); satEve.setHours(20, 0);
    steps.forEach((s, i) => {
      // Twelve steps in three sittings make a new day before steps 4 and 8. A day that would pass
      // Saturday 20:00 is drawn back to that evening, plus a minute per step.
      if (i > 0 && i % Math.ceil(steps.length / sittings) === 0) { t.setDate(t.getDate() + 1); if (t > satEve) t.setTime(satEve.getTime() + i * 60000); }
      t.setMinutes(t.getMinutes() + 2 + Math.floor(r() * 12));
      step(t, s[1](), `${w} ${s[0]}`);
    });
    if (isFuneral) {
      // half-written sermon of the week is replaced by the next (a funeral): stays as it was
    } else {
      // revisions
      const revise = (d: Date) => {
        const i = Math.floor(r() * pointCount);
        const kind = pick(['add', 'add', 'rewrite', 'intro', 'delete']);
        // Is the sentence to add, and also stands in for a point whose only sentence was deleted,
        // so that its details don't end up empty.
        const add = text(1);
        if (kind === 'add') step(d, set('mainPointDetails', i, () => `${state().mainPointDetails[i]} ${add}`)(), `${w} add`);
        else if (kind === 'rewrite') step(d, set('mainPointDetails', i, details)(), `${w} rewrite`);
        else if (kind === 'intro') step(d, { introduction: intro() }, `${w} rewrite intro`);
        else step(d, set('mainPointDetails', i, () => (state().mainPointDetails[i] ?? '').split(/(?<=\.) /).slice(0, -1).join(' ') || add)(), `${w} delete sentence`);
      };
      const extra = new Date(t);
      if (chance(0.4)) { extra.setDate(extra.getDate() + 1); if (extra < satEve) revise(extra); }
      if (chance(0.5) && t < satEve) revise(satEve);
      if (chance(0.4)) { const m = new Date(sunday); m.setHours(8, 30); revise(m); }
      if (chance(0.15)) { const m = new Date(sunday); m.setHours(10, 40); revise(m); }
    }
    // Taken after the revisions: this last wording is what My Study must still hold once later
    // weeks have written over the page.
    done.push({ title, text: parts(state()).join('\n'), parts: parts(state()), key: `${w}` });
    // After a funeral the Sunday stays, so the next sermon starts out from the same day.
    sunday.setDate(sunday.getDate() + (isFuneral ? 0 : 7));
    if (isFuneral) sunday.setHours(sunday.getHours());
    if (chance(0.1) && !isFuneral) sunday.setDate(sunday.getDate() + 7);
  }
  const items = listMyStudy().map((i) => ({ title: i.title, text: parts(i.sermonData).join('\n') }));
  // Here text and title must both match, below the text alone; the difference between the two
  // counts is sermons kept under another title.
  const missing = done.filter((d) => !items.some((i) => i.text === d.text && i.title === d.title));
  const words = done.filter((d) => !items.some((i) => i.text === d.text));
  vi.useRealTimers();
  return { missing, words, trace, extra: items.length - done.length, habits: { dated, titleHabit, dateHabit, greeting: !!greeting, invitation: !!invitation } };
}

test('weeks', () => {
  const from = Number(process.env.FROM ?? 1);
  const n = Number(process.env.N ?? 200);
  // ONE replays a single seed and prints My Study after every step; FROM and N choose the range of
  // seeds otherwise.
  if (process.env.ONE) { const o = run(Number(process.env.ONE), true); console.log(o.trace.join('\n'), o.habits, 'MISSING', o.missing.map((m) => [m.title, m.text.length])); return; }
  let lost = 0, total = 0, extra = 0, wrongTitle = 0; const bad: number[] = []; const by: Record<string, number> = {};
  for (let s = from; s < from + n; s++) {
    const o = run(s);
    // The 4 has to match the weeks in run(). Fewer documents than sermons make extra negative,
    // which is not added.
    total += 4; lost += o.words.length; wrongTitle += o.missing.length - o.words.length; if (o.extra > 0) extra += o.extra;
    if (o.missing.length) { bad.push(s); const k = JSON.stringify(o.habits); by[o.habits.titleHabit + (o.habits.dated ? ' dated ' + o.habits.dateHabit : ' undated')] = (by[o.habits.titleHabit + (o.habits.dated ? ' dated ' + o.habits.dateHabit : ' undated')] ?? 0) + 1; }
  }
  console.log({ total, lost, wrongTitle, extra }, bad.slice(0, 30).join(' '), by);
  expect(total).toBeGreaterThan(0);
}, 600000);
