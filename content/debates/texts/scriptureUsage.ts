import type { DebateText, ScriptureCiteRow, ScriptureUsageShard } from '@contract/debates';
import { findBook } from '@core/bible/books';
import { findOldPrintRefs } from '@core/bible/references/oldPrints/findOldPrintRefs';
import type { ScriptureRef } from '@core/bible/references/scriptureRef';
import type { VerseExists } from '@core/bible/verseCounts';
import { normalizeDebateContent } from '@core/debates/readingText';

/** What the speakers cite. A citation in a margin note stands at the words beside the note. */
export function scriptureUsage(text: DebateText, verseExists: VerseExists): ScriptureUsageShard {
  const speakers: string[] = [];
  const cites: ScriptureCiteRow[] = [];
  normalizeDebateContent(text).forEach(({ kind, content }, tab) => {
    if (kind) return;
    content.forEach(({ text: words = '', speaker, annotations = [] }, para) => {
      if (!speaker) return;
      if (!speakers.includes(speaker)) speakers.push(speaker);
      const by = speakers.indexOf(speaker);
      const add = (ref: ScriptureRef, start: number, end: number) =>
        cites.push([...numbersOf(ref), tab, para, by, start, end]);

      for (const ref of findOldPrintRefs(words, { verseExists })) {
        add(ref, ref.index, ref.index + ref.length);
      }
      // Read together, since "vers. 34" goes on from the note before.
      const notes = annotations.map(({ note }) => note);
      for (const ref of findOldPrintRefs(notes.join('\n'), { verseExists })) {
        const { keyword, at = 0 } = annotations[noteAt(notes, ref.index)] ?? { keyword: '' };
        add(ref, at, at + keyword.length);
      }
    });
  });
  return { cites, speakers };
}

/** Which of the joined notes holds a character. */
function noteAt(notes: string[], character: number): number {
  let end = -1;
  return notes.findIndex((note) => {
    end += note.length + 1;
    return character < end;
  });
}

function numbersOf({ book, chapter, verse, rangeEnd }: ScriptureRef) {
  const position = (findBook(book)?.id ?? 1) - 1;
  return [position, Number(chapter), Number(verse ?? 0), Number(rangeEnd ?? 0)] as const;
}
