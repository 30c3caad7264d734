/*
 * Plays a user who finishes one text, writes the next one over it in the same editor and then
 * leaves, and looks at what is stored afterwards. Five editors are brought to one small interface,
 * so that the same scenario can drive them all. A seed decides titles, words, pauses and the
 * answer to confirm, which makes a run repeatable. Each run is given a verdict, and the test
 * prints how many seeds ended in which.
 */
import { expect, test, vi } from 'vitest';
import { createOpenDocument, newDocument } from '@/screens/study/myStudy/documents/openDocument';
import { keepAnswers, newWorksheet, saveWorksheet, settlePassage } from '@/screens/study/workflows/worksheet/worksheet';
import { toRunnableWorkflow } from '@/screens/study/workflows/worksheet/runnable';
import { quickSave } from '@/screens/teaching/curricula/saveCurriculum';
import { saveWork } from '@/screens/teaching/curricula/keptWork';
import { createStudio } from '@/screens/teaching/studio/studioState';
import { listWritingDocs } from '@/shared/documents/writing/entries';
import { createWritingSession } from '@/screens/writing/documents/writingSession';
import { newWritingBlock } from '@/shared/documents/writing/document';
import { manuscriptText } from '@/shared/documents/versions';
import { kvStore } from '@/store/kvStore';
import { listMyStudy } from '@/store/study/myStudy';
import { closeOpenDocument } from './openDocument';
import { saveSermon, saveSermonToMyStudy, startNewSermon } from './savedSermons';
import { changeSermon, loadSermon } from './sermonDocument';

interface Text { title: string; passage: string; date: string; parts: string[] }
/**
 * Write gets the whole text each time, not just what changed. Save is there only for editors with
 * a separate step for it, and end only where something must be stopped. All returns what is stored
 * as strings to search in.
 */
interface Editor { write(t: Text): unknown; save?(t: Text): unknown; leave(t: Text): unknown; all(): string[]; end?(): unknown }
/**
 * Documents nested as JSON strings have escaped quotes. Without the backslashes \"title\" reads
 * "title", so one search fits entries of either kind. The result is for searching, not for
 * parsing.
 */
const json = () => listMyStudy().map((i) => JSON.stringify(i).replace(/\\+"/g, '"'));
const unsaved = () => kvStore.keys().filter((k) => k.startsWith('qm_unsaved_work')).map((k) => (kvStore.getItem(k) ?? '').replace(/\\+"/g, '"'));
const P = [0, 1, 2, 3, 4];
/**
 * Factories, because an editor must be made after the stores were cleared for its run.
 */
const editors: Record<string, () => Editor> = {
  sermon: () => {
    // The sermon is shared by the whole module, so it is loaded again and its open document closed
    // before a run writes to it.
    loadSermon(); closeOpenDocument();
    const write = ({ title, passage, date, parts: [introduction = '', a = '', b = '', c = '', conclusion = ''] }: Text) => {
      changeSermon({ sermonTitle: title, textPassage: passage, sermonDate: date, introduction, mainPointDetails: [a, b, c], conclusion });
      saveSermon();
    };
    return { write, save: saveSermonToMyStudy, leave: () => startNewSermon(), all: json };
  },
  editor: () => {
    let d = createOpenDocument(newDocument('notes'));
    return { write: async (t) => { d.edit({ title: t.title, body: t.parts.join('\n') }); await d.save(); },
      leave: async () => { await d.save(); await d.settleTitle(); }, all: json };
  },
  class: () => {
    const studio = createStudio();
    studio.set({ mode: 'standardBibleClass' } as any);
    const write = (t: Text) => {
      const [objectives = '', outline = '', application = '', openingPrayer = '', closing = ''] = t.parts;
      studio.set({ standardLesson: { ...studio.get().standardLesson, title: t.title, scripture: t.passage, objectives, outline, application, openingPrayer, closing } as any });
      saveWork(studio);
    };
    const save = () => quickSave(studio, 'standardBibleClass');
    return { write, save, leave: save, all: () => [...json(), ...unsaved()] };
  },
  // The five answers have the keys 0_0 to 0_4, for the five steps of the only phase. The title is
  // written as the passage.
  worksheet: () => {
    const workflow = toRunnableWorkflow({ id: 't', name: 'W', author: 'A', category: 'topical', intro: '', phases: [{ title: 'F', steps: P.map((p) => ({ title: `s${p}`, instruction: '', placeholder: '' })) }] } as any);
    let w = newWorksheet(workflow);
    const put = (t: Text) => { w = { ...w, passage: t.title, answers: Object.fromEntries(t.parts.map((p, i) => [`0_${i}`, p])) }; };
    // Where settlePassage gives nothing, the worksheet is saved as it stands.
    const save = async () => { w = saveWorksheet(workflow, (await settlePassage(workflow, w)) ?? w); };
    return { write: (t) => { put(t); w = keepAnswers(workflow, w); }, save, leave: save, all: () => [...json(), ...unsaved()] };
  },
  manuscript: () => {
    const s = createWritingSession();
    const stop = s.start(null);
    // Made once, so that each write fills the same five blocks instead of adding new ones.
    const blocks = P.map(() => newWritingBlock());
    const write = async (t: Text) => {
      s.edit((doc) => ({ ...doc, title: t.title, blocks: blocks.map((b, i) => ({ ...b, html: t.parts[i] ?? '' })) }));
      await s.flush();
    };
    // The title is put in quotes because the searches below look for it that way.
    return { write, leave: () => s.create(), all: () => listWritingDocs().map((d) => `"${d.title}"${manuscriptText(d.doc)}`), end: stop };
  },
};
/**
 * One scenario: write the old text, perhaps save and improve it, pause, write part of the next one
 * over it, leave, and compare the stored entries with both.
 */
async function run(kind: string, seed: number, note = false) {
  let a = seed * 7919 + 17;
  // The same seed gives the same run. Seed 1 starts at 7936 and first draws about 0.06, which is
  // below 0.75, so confirm is answered with yes in that run.
  const r = () => { a = (a * 16807) % 2147483647; return a / 2147483647; };
  const chance = (p: number) => r() < p;
  const int = (n: number) => Math.floor(r() * n);
  const words = 'lord people went up mountain bread water came said heart house king city field shepherd sheep night morning law grace truth faith'.split(' ');
  // From 4 to 12 words and a number below a million, so that a sentence found in an entry almost
  // surely comes from this very part.
  const sentence = () => `Q${Array.from({ length: 4 + int(9) }, () => words[int(words.length)]).join(' ')} ${int(1e6)}.`;
  const text = () => Array.from({ length: 1 + int(3) }, sentence).join(' ');
  kvStore.clearAll(); localStorage.clear();
  // Only Date is faked. Promises and timers run as usual, and pass moves the clock without firing
  // any timer.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 5, 2, 9) });
  const pass = (ms: number) => vi.setSystemTime(Date.now() + ms);
  const S = 1000, M = 60_000, H = 60 * M;
  const e = editors[kind]!();
  let asked: string[] = [];
  const answer = chance(0.75);
  vi.stubGlobal('confirm', (q: string) => { asked.push(q); return answer; });
  const trace: string[] = [];
  let now: Text = { title: '', passage: '', date: '', parts: P.map(() => '') };
  // For each entry, its title and the places of the current parts found in it: (013) means that
  // parts 0, 1 and 3 are there.
  const log = (what: string) => note && trace.push(`${new Date().toISOString().slice(5, 19)} ${what} → ${e.all().map((x) => (x.match(/"(?:title)":"([^"]*)"/)?.[1] ?? x.slice(0, 22)) + '(' + now.parts.map((p, i) => p && x.includes(p) ? i : '').join('') + ')').join(' | ')}`);
  const set = async (c: Partial<Text>, what: string) => { now = { ...now, ...c }; await e.write(now); log(what); };
  const names = ['Naboth', 'Micaiah', 'Hezekiah', 'Funeral of Amos', 'Wedding of June', 'Jehu'];
  // Neighbouring names, so the two titles of a run differ.
  const t1 = `${names[seed % 6]} ${words[int(words.length)]}`, t2 = `${names[(seed + 1) % 6]} ${words[int(words.length)]}`;
  await set({ title: t1 }, 'title'); pass(20 * S);
  for (const i of P) { await set({ parts: now.parts.with(i, text()) }, `part ${i}`); pass(M * (1 + int(5))); }
  // For an editor without save no random number is drawn here, so the same seed goes on
  // differently than in the others.
  const saved = e.save && chance(0.6);
  if (saved) { await e.save!(now); log('save'); }
  if (chance(0.3)) { pass(2 * H); await set({ parts: now.parts.with(int(5), text()) }, 'improve'); if (saved) await e.save!(now); }
  // Changes replace now and never alter it, so this stays the finished first text.
  const old = now;
  pass([H, 3 * H, 24 * H, 48 * H][int(4)]!);
  // a little of the next one, before or after its title
  const before = int(3), after = int(3);
  // None, one or two parts are overwritten while the old title still stands.
  for (let i = 0; i < before; i++) { await set({ parts: now.parts.with(i, text()) }, `next part ${i}`); pass([20 * S, 5 * M, H, 2 * H][int(4)]!); }
  // The title grows as if typed: "Jehu law" passes through "Je" and "Jehu l" before it is whole.
  if (chance(0.5)) for (let n = 2; n < t2.length; n += 4) { await set({ title: t2.slice(0, n) }, 'ti'); pass(S); }
  await set({ title: t2 }, 'next title'); pass([20 * S, 5 * M, H][int(3)]!);
  // Before and after make at most 4, so the last part is still that of the old text when the user
  // leaves.
  for (let i = before; i < Math.min(5, before + after); i++) { await set({ parts: now.parts.with(i, text()) }, `next part ${i}`); pass([20 * S, 5 * M][int(2)]!); }
  const next = now;
  await e.leave(now);
  log(`leave asked ${asked.length} ${answer ? 'another' : 'same'}`);
  pass(H); 
  const all = e.all();
  // The title and all five parts must be in a single entry. Parts spread over two don't count.
  const has = (t: Text) => all.some((x) => x.includes(`"${t.title}"`) && t.parts.every((p) => x.includes(p)));
  const strange = next.parts.filter((p, i) => p !== old.parts[i]);
  // An entry under the old title alone that has taken in parts of the next text.
  const mixed = all.some((x) => x.includes(`"${old.title}"`) && !x.includes(`"${next.title}"`) && strange.some((p) => x.includes(p)));
  const e2 = e.end?.(); void e2;
  vi.useRealTimers();
  const wasAsked = asked.length > 0;
  // The first match counts. NEXT: the new text isn't whole. MIXED or OLD: the user said yes, yet
  // the old one isn't whole, with or without new parts under its title. The word twice: he said
  // no, yet the old one is kept as well. The word silent: it is gone and nobody asked.
  const bad = !has(next) ? 'NEXT' : (wasAsked ? answer : false) && !has(old) ? (mixed ? 'MIXED' : 'OLD') : wasAsked && !answer && has(old) ? 'twice' : !wasAsked && !has(old) ? 'silent' : '';
  // Entries beyond those expected: two where the old text is kept, otherwise one. Three entries
  // with both texts whole give 1.
  return { bad, trace, wasAsked, answer, extra: all.length - (bad ? 0 : has(old) ? 2 : 1) };
}
// K picks editors by name, separated by commas. ONE plays a single seed and prints its trace, and
// CN sets how many seeds are played.
test.each((process.env.K ?? Object.keys(editors).join()).split(','))('ask %s', async (kind) => {
  vi.stubGlobal('alert', () => {});
  if (process.env.ONE) { const o = await run(kind, Number(process.env.ONE), true); console.log(o.trace.join('\n'), o.bad, o.extra); return; }
  const n = Number(process.env.CN ?? 60); const by: Record<string, number[]> = {}; let asked = 0;
  for (let s = 1; s <= n; s++) { const o = await run(kind, s); if (o.wasAsked) asked++; const k = o.bad || (o.extra > 0 ? 'extra' : 'ok'); (by[k] ??= []).push(s); }
  console.log(kind, { n, asked }, Object.entries(by).map(([k, v]) => `${k}: ${v.length} (${v.slice(0, 8)})`).join('  '));
  expect(n).toBeGreaterThan(0);
}, 600000);
