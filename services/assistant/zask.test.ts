import { readFileSync, writeFileSync } from 'node:fs';
import { test } from 'vitest';
import { followBible } from '../content/followBible';
import { followOtherTexts } from '../content/followOtherTexts';
import { followPeople } from '../content/followPeople';
import { openLibrarySearch } from '../search/searchLibrary';
import { assistantRoutes } from './assistantRoutes';

test('ask', async () => {
  const CONTENT = 'build/content';
  const library = openLibrarySearch(CONTENT);
  const texts: any = {
    bible: followBible(CONTENT), library, readPeople: followPeople(CONTENT), findElsewhere: followOtherTexts(CONTENT),
  };
  let next = '';
  const model: any = {
    isReady: async () => true, whyNotReady: '', canReadPictures: false,
    // An empty answer matches nothing, and then one empty piece is streamed in place of none.
    async *stream() { for (const piece of next.match(/[\s\S]{1,40}/g) ?? ['']) yield piece; },
    write: async () => next,
  };
  const routes: any = assistantRoutes(library, model, texts);
  const items = JSON.parse(readFileSync(process.env.IN!, 'utf8'));
  const isSources = process.env.ZMODE === 'sources';
  const out: any[] = [];
  for (const item of items) {
    next = isSources ? 'x' : item.answer;
    const started = performance.now();
    const { id } = await routes['POST /ai/ask/start']({ messages: [...(item.earlier ?? []), { role: 'user', content: item.question }], verse: item.verse ?? '', mode: item.mode ?? '', scope: item.scope ?? 'library' }, { account: '' });
    let progress: any;
    do {
      await new Promise((r) => setTimeout(r, 5));
      // Zero for both asks for the text and the sources from the beginning at every poll, so the
      // last reply is enough by itself.
      progress = routes['GET /ai/ask/poll']({ id, since: '0', have_sources: '0' }, {});
    } while (progress.status !== 'done');
    const ms = Math.round(performance.now() - started);
    const sources = (progress.sources ?? []).map(({ n, kind, ref, title, author, year, page, text }: any) => ({ n, kind, ref, title, author, year, page, text }));
    out.push(isSources ? { id: item.id, question: item.question, sources } : { id: item.id, kind: item.kind, ms, error: progress.error, question: item.question, answer: item.answer, checked: (progress.text ?? '').replace(/\n\nNote: A language model wrote this\.[\s\S]*$/, ''), sources: sources.map((s: any) => `${s.n} ${s.author ?? ''} ${s.title}`) });
  }
  writeFileSync(process.env.OUT!, JSON.stringify(out, null, 1));
});
