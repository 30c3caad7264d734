/*
 * Asks the assistant a question through the service's own address, then opens the first source of
 * the answer in the page. The answer comes in two steps: start gives an id, and poll is asked with
 * it until the status is done. The quotation in the answer's text links both halves, as its words
 * must then be on view in the book.
 */
import { hasContent } from '@content/checks/hasContent';
import type { AssistantProgress } from '@contract/assistantService';
import { LIBRARY_PASSAGES_FILE } from '@contract/libraryPassages';
import { openBible } from './bibleScreen';
import { eventually, test } from './fixture';
import { serviceOf } from './serviceOf';

const QUESTION = 'What does Campbell say on the belief of testimony?';

test.runIf(hasContent(LIBRARY_PASSAGES_FILE))(
  'a fresh installation answers from its library, and a source opens at the quoted words',
  async ({ page }) => {
    const [address, token] = await serviceOf(page);
    // The page of a test run asks no assistant, so it is asked from here.
    const messages = [{ role: 'user', content: QUESTION }];
    const start = await fetch(`${address}/ai/ask/start`, {
      method: 'POST',
      body: JSON.stringify({ token, messages, verse: '', mode: '', scope: 'restoration' }),
    });
    const { id } = await start.json();
    let answer: Partial<AssistantProgress> = {};
    // Each poll replaces the whole answer, so after the wait the variable holds the one that said
    // done, with its text and sources.
    await eventually(async () => {
      answer = await (await fetch(`${address}/ai/ask/poll?id=${id}&since=0&have_sources=0`)).json();
      return answer.status;
    }).toBe('done');
    const { n, bookId, sectionIdx } = answer.sources?.[0] ?? {};
    // Finds the quotation marked with this source's own number; for source 2 that is a line such
    // as > “Some words” [2].
    const quoted = new RegExp(`> “(.+)” \\[${n}\\]`).exec(answer.text ?? '')?.[1] ?? '';

    await openBible(page);
    const snippet = quoted.split(' ').slice(0, 12).join(' ');
    // The function runs in the page and cannot see the variables here, so the place is handed over
    // as an argument.
    await page.evaluate(
      (data) => {
        const detail = { module: 'LIBRARY', data: { ...data, _alwaysNew: true } };
        window.dispatchEvent(new CustomEvent('qm-open-in-quadrant', { detail }));
      },
      { openBookId: bookId, sectionIdx, snippet },
    );
    const words = quoted.split(' ').slice(0, 4).join(' ');
    await eventually(() =>
      page
        .getByText(words)
        .first()
        .evaluate((element) => {
          // Being in the document is not enough: the words must begin between the upper and lower
          // edge of the window.
          const { top } = element.getBoundingClientRect();
          return top >= 0 && top < innerHeight;
        }),
    ).toBe(true);
  },
);
