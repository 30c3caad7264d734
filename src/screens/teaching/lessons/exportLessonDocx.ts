import { hyphenatedFileName } from '@core/text/fileName';
import { saveOrTell } from '../saveOrTell';
import { type Lesson, lessonSections } from './lessonText';

const UNTITLED = 'Bible Class Lesson';
/** Above and below a heading, in twentieths of a point. */
const SPACING = { before: 240, after: 60 };
/** As the printed lessons: Letter, in twentieths of a point. */
const PAPER = { width: 12_240, height: 15_840 };
/** In half points. */
const TEXT = { font: 'Georgia', size: 24 };
const TYPE = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document';

export async function exportLessonDocx(source: Lesson): Promise<void> {
  const content = await lessonDocx(source);
  const name = docxName(source.lesson.title);
  await saveOrTell({ name, content, type: TYPE, title: 'Export Lesson' });
}

export function docxName(title: string): string {
  return `${hyphenatedFileName(title, 'bible-class-lesson').toLowerCase()}.docx`;
}

export async function lessonDocx(source: Lesson): Promise<Uint8Array<ArrayBuffer>> {
  const { AlignmentType, Document, HeadingLevel, Packer, Paragraph } = await import('docx');
  const title = forXml(source.lesson.title.trim()) || UNTITLED;
  const sections = lessonSections(source).flatMap(({ label, text }) => [
    new Paragraph({ text: label, heading: HeadingLevel.HEADING_2, spacing: SPACING }),
    ...text.split('\n').map((line) => new Paragraph({ text: forXml(line) })),
  ]);
  const heading = new Paragraph({
    text: title,
    heading: HeadingLevel.HEADING_1,
    alignment: AlignmentType.CENTER,
  });
  const file = new Document({
    creator: 'Quillmeridian',
    title,
    styles: { default: { document: { run: TEXT } } },
    sections: [{ properties: { page: { size: PAPER } }, children: [heading, ...sections] }],
  });
  return new Uint8Array(await Packer.toArrayBuffer(file));
}

/** A word processor refuses a file with characters that XML forbids; pasted text may hold some. */
function forXml(text: string): string {
  return text.replace(/[^\t\n\r\u{20}-\u{D7FF}\u{E000}-\u{FFFD}\u{10000}-\u{10FFFF}]/gu, '');
}
