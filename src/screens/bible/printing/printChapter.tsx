/*
 * Turns what the reader shows into a titled HTML document and hands it to the printer or the PDF
 * dialog. An open search panel decides between passages and chapter; both ways give a title and
 * content, which renderDocument makes into HTML with the print styles. Failures of any step end in
 * one alert, worded by mode.
 */
import { type PrintResult, printHtml } from '@/kit/printing/printHtml';
import { renderDocument } from '@/kit/printing/renderDocument';
import { showAlert } from '@/kit/showAlert';
import { refHeading } from '@/scripture/verseRef';
import { messageOf } from '@/utils/errorReports';
import { readChapter } from '../model/useChapter';
import { type Reader, ReaderContext } from '../reader';
import { readPassageTexts, versionAsked } from '../search/passages';
import { PrintedChapter } from './PrintedChapter';
import { PrintedPassages } from './PrintedPassages';
import styles from './print.css?inline';

export type PrintMode = 'print' | 'pdf';

const FAILURES = {
  print: {
    title: 'Print',
    what: 'Printing did not start.',
    advice: 'Check that a printer is set up in System Settings, or use Save as PDF.',
  },
  pdf: {
    title: 'Save as PDF',
    what: 'The PDF was not saved.',
    advice:
      'Check that there is room on the disk and that you may write to the folder, or choose another one.',
  },
};

/**
 * The chapter as it is on the screen, one verse of it, or the passages that were looked up and stand in
 * its place, on paper or as a PDF file.
 */
export async function printChapter(reader: Reader, mode: PrintMode, verse?: number): Promise<void> {
  // An error thrown while reading or rendering takes the same path as a refusal by the printer.
  const result = await print(reader, mode, verse).catch(
    (error): Partial<PrintResult> => ({ ok: false, error: messageOf(error) }),
  );
  // Closing the dialog is the user's choice and no failure.
  if (result.ok || result.canceled) return;
  const { channel = 'print-chapter', error } = result;
  console.error(`${channel} error`, error);
  const { title, what, advice } = FAILURES[mode];
  await showAlert(title, `${what}${error ? ` (${error})` : ''}\n\n${advice}`);
}

async function print(reader: Reader, mode: PrintMode, verse?: number): Promise<PrintResult> {
  // The panel goes first, and then `verse` is not used.
  const { title, content } = reader.search.panel
    ? await passagesOnPaper(reader, reader.search.panel.query)
    : chapterOnPaper(await withVersionOnView(reader), verse);
  const html = await renderDocument({
    title,
    styles,
    fonts: ['Libre Baskerville'],
    content,
  });
  return printHtml(html, { mode, suggestedName: `${title}.pdf`, title: 'Save Chapter PDF' });
}

/** Side by side the reader's own version may be neither: then the left one is printed. */
async function withVersionOnView(reader: Reader): Promise<Reader> {
  const { view, version, sides, reference } = reader;
  if (view !== 'parallel' || sides.includes(version)) return reader;
  // Left first; the right one is taken when the left has no verses for this chapter.
  for (const version of sides) {
    const text = await readChapter(reference, version);
    // Version and text change together, so the label above the sheet names the words below it.
    if (text.verses.length > 0) return { ...reader, version, text };
  }
  return reader;
}

function chapterOnPaper(reader: Reader, verse?: number) {
  const { reference, text } = reader;
  const title = refHeading({ ...reference, verse });
  const verses = verse ? text.verses.filter(({ num }) => num === verse) : text.verses;
  // The parts read the reader from context, so they get the one passed in here, perhaps with its
  // version replaced, and not the screen's.
  const content = (
    <ReaderContext value={reader}>
      <PrintedChapter title={title} verses={verses} />
    </ReaderContext>
  );
  return { title, content };
}

async function passagesOnPaper({ version, textSize }: Reader, query: string) {
  const asked = versionAsked(query, version);
  const passages = await readPassageTexts(query, asked);
  // Caught in printChapter, and shown in brackets: "The PDF was not saved. (No text was found for
  // this passage.)"
  if (passages.length === 0) throw new Error('No text was found for this passage.');
  const title = passages.map(({ reference }) => reference).join('; ');
  const content = (
    <PrintedPassages title={title} version={asked} passages={passages} textSize={textSize} />
  );
  return { title, content };
}
