import { escapeHtml } from '@core/text/escapeHtml';
import { loadNoteTexts } from '@/store/notes/noteTexts';
import { FRONT_MATTER } from '@/store/noteText/noteFormat';
import { findNoteTags } from '@/store/noteText/noteLinks';
import { failedTo } from '@/utils/errorReports';

const MOST_NOTES = 8;
const LENGTH = 400;

/** The HTML of the newest notes with a tag, each cut short, or a line that says there are none. */
export async function notesWithTag(tag: string): Promise<string[]> {
  const wanted = tag.toLowerCase();
  const notes = await loadNoteTexts().catch(failedTo('read the notes', []));
  const found = notes
    .filter(({ content }) => findNoteTags(content).some((it) => it.tag.toLowerCase() === wanted))
    .slice(0, MOST_NOTES);
  const name = escapeHtml(`#${tag}`);
  if (found.length === 0) return [`<i>no notes tagged ${name}</i>`];
  return found.map(({ content }) => {
    const text = content.replace(FRONT_MATTER, '').slice(0, LENGTH);
    return `<b>${name}</b><br>${escapeHtml(text)}`;
  });
}
