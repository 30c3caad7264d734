/*
 * Writes five texts one after another into the same editor and counts how many of them can still
 * be found whole. Each editor is wrapped to take a whole text and to list what it has stored. A
 * seeded run varies the order of the parts, the pauses, saves and later corrections, and
 * environment variables force certain habits. The test adds up the lost texts and surplus entries
 * over all seeds and prints the seeds where either count isn't zero.
 */
import { expect, test, vi } from 'vitest';
import { createOpenDocument, newDocument } from '@/screens/study/myStudy/documents/openDocument';
import { keepAnswers, newWorksheet, saveWorksheet } from '@/screens/study/workflows/worksheet/worksheet';
import { toRunnableWorkflow } from '@/screens/study/workflows/worksheet/runnable';
import { quickSave } from '@/screens/teaching/curricula/saveCurriculum';
import { saveWork } from '@/screens/teaching/curricula/keptWork';
import { createStudio } from '@/screens/teaching/studio/studioState';
import { newWritingBlock, newWritingDoc } from '@/shared/documents/writing/document';
import { listWritingDocs, saveWritingDoc } from '@/shared/documents/writing/entries';
import { leaveOldManuscript } from '@/shared/documents/writing/leaveOldManuscript';
import { manuscriptText } from '@/shared/documents/versions';
import { kvStore } from '@/store/kvStore';
import { listMyStudy } from '@/store/study/myStudy';
import { closeOpenDocument } from './openDocument';
import { saveSermon, saveSermonToMyStudy } from './savedSermons';
import { changeSermon, loadSermon } from './sermonDocument';

interface Text { title: string; passage: string; date: string; parts: string[] }
interface Editor { write(t: Text): unknown; save?(t: Text): unknown; all(): string[] }
/**
 * Nested JSON has its quotes escaped. Dropping the backslashes lets a search for a title in quotes
 * find it at any depth.
 */
const json = () => listMyStudy().map((i) => JSON.stringify(i).replace(/\\+"/g, '"'));
const P = [0, 1, 2, 3, 4];
const editors: Record<string, () => Editor> = {
  sermon: () => {
    loadSermon(); closeOpenDocument();
    const write = ({ title, passage, date, parts: [introduction = '', a = '', b = '', c = '', conclusion = ''] }: Text) => {
      changeSermon({ sermonTitle: title, textPassage: passage, sermonDate: date, introduction, mainPointDetails: [a, b, c], conclusion });
      saveSermon();
    };
    return { write, save: saveSermonToMyStudy, all: json };
  },
  editor: () => {
    // One document serves the whole run, though five different texts pass through it.
    const d = createOpenDocument(newDocument('notes'));
    return { write: async (t) => { d.edit({ title: t.title, body: t.parts.join('\n') }); await d.save(); }, all: json };
  },
  class: () => {
    const studio = createStudio();
    studio.set({ mode: 'standardBibleClass' } as any);
    const write = (t: Text) => {
      const [objectives = '', outline = '', application = '', openingPrayer = '', closing = ''] = t.parts;
      studio.set({ standardLesson: { ...studio.get().standardLesson, title: t.title, scripture: t.passage, objectives, outline, application, openingPrayer, closing } as any });
      saveWork(studio);
    };
    return { write, save: () => quickSave(studio, 'standardBibleClass'), all: () => [...json(), ...kvStore.keys().filter((k) => k.startsWith('qm_unsaved_work')).map((k) => (kvStore.getItem(k) ?? '').replace(/\\+"/g, '"'))] };
  },
  worksheet: () => {
    const workflow = toRunnableWorkflow({ id: 't', name: 'W', author: 'A', category: 'topical', intro: '', phases: [{ title: 'F', steps: P.map((p) => ({ title: `s${p}`, instruction: '', placeholder: '' })) }] } as any);
    let w = newWorksheet(workflow);
    // Answers are keyed by phase and step: part 3 goes under 0_3. The title takes the place of the
    // passage.
    const put = (t: Text) => { w = { ...w, passage: t.title, answers: Object.fromEntries(t.parts.map((p, i) => [`0_${i}`, p])) }; };
    return {
      write: (t) => { put(t); w = keepAnswers(workflow, w); },
      save: () => { w = saveWorksheet(workflow, w); },
      all: () => [...json(), ...kvStore.keys().filter((k) => k.startsWith('qm_unsaved_work')).map((k) => (kvStore.getItem(k) ?? ''))],
    };
  },
  manuscript: () => {
    const [doc, blocks] = [newWritingDoc(), P.map(() => newWritingBlock())];
    // All five texts go to the one id. The document is stored first, since leaveOldManuscript is
    // given nothing but that id.
    const write = (t: Text) => { saveWritingDoc('wd', { ...doc, title: t.title, blocks: blocks.map((b, i) => ({ ...b, html: t.parts[i] ?? '' })) }); leaveOldManuscript('wd'); };
    return { write, all: () => listWritingDocs().map((d) => `"${d.title}"${manuscriptText(d.doc)}`) };
  },
};
/**
 * Each of the five rounds writes a heading and parts over the text before, perhaps corrects them
 * later, notes the result as finished and pauses. What is stored is looked at only after the last
 * round.
 */
async function run(kind: string, seed: number, note = false) {
  let a = seed * 7919 + 17;
  // A fixed sequence for each seed, above 0 and below 1, so int(n) gives 0 to n - 1 and a seed
  // from the printed list can be played again.
  const r = () => { a = (a * 16807) % 2147483647; return a / 2147483647; };
  const chance = (p: number) => r() < p;
  const int = (n: number) => Math.floor(r() * n);
  const words = 'lord people went up mountain bread water came said heart house king city field shepherd sheep night morning law grace truth faith'.split(' ');
  const sentence = () => `Q${Array.from({ length: 4 + int(9) }, () => words[int(words.length)]).join(' ')} ${int(1e6)}.`;
  const text = () => Array.from({ length: 1 + int(4) }, sentence).join(' ');
  kvStore.clearAll(); localStorage.clear();
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 5, 2, 9) });
  const pass = (ms: number) => vi.setSystemTime(Date.now() + ms);
  const S = 1000, M = 60_000, H = 60 * M;
  const e = editors[kind]!();
  // Whether this user saves by hand. Without a save function no number is drawn.
  const saves = e.save && chance(0.5);
  const dated = chance(0.5);
  let now: Text = { title: '', passage: '', date: '', parts: P.map(() => '') };
  const trace: string[] = [];
  // Fields that aren't passed keep the value of the text before, just as they would on the screen.
  const set = async (c: Partial<Text>, what: string) => {
    now = { ...now, ...c };
    await e.write(now);
    // Behind each entry stand the numbers of the finished texts that it holds whole: (02) means
    // the first and the third.
    if (note) trace.push(`${new Date().toISOString().slice(5, 19)} ${what} → ${e.all().map((x) => (x.match(/"(?:title|sermonTitle)":"([^"]*)"/)?.[1] ?? x.slice(0, 12)) + '(' + done.map((d, i) => d.parts.every((p) => x.includes(p)) ? i : '').join('') + ')').join(' | ')}`);
  };
  // The trace in set reads this list, so it must be declared before the first call of set.
  const done: Text[] = [];
  const names = ['Naboth', 'Micaiah', 'Hezekiah', 'Funeral of Amos', 'Wedding of June', 'Jehu'];
  for (let w = 0; w < 5; w++) {
    // Five neighbouring places out of six names, so no name comes twice in a run. Seed 4 takes
    // places 4, 5, 0, 1 and 2.
    const title = `${names[(w + seed) % names.length]} ${words[int(words.length)]}`;
    const pace = chance(0.7) ? 40 * S : 5 * M;
    // A function, because TL has the heading written after the parts instead of before them.
    const head = async () => {
    if (chance(0.5)) for (let n = 2; n < title.length; n += 4) { await set({ title: title.slice(0, n) }, 'ti'); pass(S); }
    await set({ title }, 'title'); pass(5 * S);
    // Where this is skipped, the passage of the text before stays.
    if (process.env.HALFKEPT || chance(0.8)) { await set({ passage: `${['Ruth', 'Amos', 'Joel', 'Titus', 'Jude'][w]} 1` }, 'passage'); pass(9 * S); }
    // With LIST the dates are a week apart, otherwise they are days in a row.
    if (dated) { await set({ date: `2026-${process.env.LIST ? ["06-07", "06-14", "06-21", "06-28", "07-05"][w] : `06-${10 + w}`}` }, 'date'); pass(9 * S); }
    };
    if (!process.env.TL) await head();
    // ORD2 leaves the first part for last, and ORD keeps the plain order. The shuffle sorts a
    // copy, since sorting P itself would change the order for later runs.
    const order = process.env.ORD2 ? [1, 2, 3, 4, 0] : process.env.ORD || chance(0.8) ? P : [...P].sort(() => r() - 0.5);
    // After the first text LIST rewrites one or two random parts, perhaps the same one twice, and
    // HALFKEPT only the first two. The other parts are carried over from the text before.
    for (const i of process.env.LIST && w > 0 ? [int(5), int(5)].slice(0, 1 + int(2)) : process.env.HALFKEPT && w > 0 ? [0, 1] : order) {
      await set({ parts: now.parts.with(i, text()) }, `part ${i}`);
      // Between 0.3 and 1.3 times the pace: 12 to 52 seconds at a pace of 40.
      pass(pace * (0.3 + r()));
      if (chance(0.08)) pass(H);
      if (saves && chance(0.1) && (!process.env.TL)) await e.save!(now);
    }
    if (process.env.TL) await head();
    if (!process.env.HALFKEPT && chance(process.env.FIX ? 0.8 : 0.4)) { // a second sitting
      // FIX comes back after half a minute, otherwise the user returns after two hours or a day.
      pass(process.env.FIX ? 30 * S : chance(0.5) ? 24 * H : 2 * H);
      const n = 1 + int(3);
      for (let k = 0; k < n; k++) {
        const i = int(5);
        const old = now.parts[i]!;
        // Adds to the part, changes at most two words in it, or writes it anew. All three are made
        // before one is picked, so the draws that follow don't depend on the choice.
        const next = [`${old} ${text()}`, old.replace('went', 'walked').replace('came', 'arrived'), text()][int(3)]!;
        await set({ parts: now.parts.with(i, next) }, `improve ${i}`);
        pass(pace);
      }
    }
    if (saves) { await e.save!(now); if (note) trace.push('save'); }
    // Noted after the corrections, so the last wording is the one that must be found.
    done.push(now);
    // From ten seconds to a day until the next text. TL and HALFKEPT leave just the day to choose
    // from, and LIST adds six more.
    if (process.env.LIST) pass(6 * 24 * H); pass((process.env.TL || process.env.HALFKEPT ? [24 * H] : [10 * S, 5 * M, 9 * M, 15 * M, 50 * M, 24 * H])[int(process.env.TL || process.env.HALFKEPT ? 1 : 6)]!);
  }
  const all = e.all();
  // Lost means that no single entry has both the title and all five parts, even if they are all
  // stored somewhere.
  const lost = done.filter((d) => !all.some((x) => x.includes(`"${d.title}"`) && d.parts.every((p) => x.includes(p))));
  // Negative where fewer entries than texts are left: three entries for five texts give -2.
  const extra = all.length - done.length;
  vi.useRealTimers();
  return { lost, trace, extra, saves };
}
test.each((process.env.K ?? Object.keys(editors).join()).split(','))('cards %s', async (kind) => {
  vi.stubGlobal('confirm', () => true); vi.stubGlobal('alert', () => {});
  if (process.env.ONE) { const o = await run(kind, Number(process.env.ONE), true); console.log(o.trace.join('\n'), o.lost.map((l) => l.title), o.extra); return; }
  let lost = 0, extra = 0; const bad: string[] = [];
  const n = Number(process.env.CN ?? 40);
  // An item such as 7s:1/0 stands for seed 7, saved by hand, with one text lost and no surplus
  // entry.
  for (let s = 1; s <= n; s++) { const o = await run(kind, s); lost += o.lost.length; extra += o.extra; if (o.lost.length || o.extra) bad.push(`${s}${o.saves ? 's' : ''}:${o.lost.length}/${o.extra}`); }
  console.log(kind, { total: n * 5, lost, extra }, bad.slice(0, 12).join(' '));
  expect(n).toBeGreaterThan(0);
}, 600000);
