/*
 * Checks what a lesson becomes outside its form: the copied text, the lines drafted from a title,
 * the fields filled from a topic, and the Word file. The drafting tests chain the functions as the
 * page does, with `withHead` for each edit of the title and `fillFromTitle` on leaving it, because
 * the result depends on what the lesson held before. Expected topic words are read from
 * `TOPIC_STARTERS`, so rewording a topic breaks nothing here.
 */
import { unzipSync } from 'fflate';
import { expect, test } from 'vitest';
import { docxName, lessonDocx } from './exportLessonDocx';
import { fillFromTitle, socraticFromTopic, standardFromTopic, withHead } from './fillLesson';
import { EMPTY_QUESTION, EMPTY_SOCRATIC_LESSON, EMPTY_STANDARD_LESSON } from './lesson';
import { type Lesson, lessonText, questionLines } from './lessonText';
import { TOPIC_STARTERS, type TopicStarter } from './topicStarters';

/**
 * Has a title and passage but no section text, so it serves both for leaving out and for filling.
 */
const grace = { ...EMPTY_STANDARD_LESSON, title: 'Grace', scripture: 'Ephesians 2:8' };

test('a lesson is copied without its empty sections', () => {
  // The audience appears although nobody chose it, since an empty lesson starts with "adults".
  expect(lessonText({ kind: 'standard', lesson: grace })).toBe(
    'Grace\n\nSCRIPTURE\nEphesians 2:8\n\nAUDIENCE\nAdult Class\n',
  );
  const questions = { openingQuestions: [], probingQuestions: [], closingQuestions: [] };
  const socratic: Lesson = { kind: 'socratic', lesson: EMPTY_SOCRATIC_LESSON, questions };
  expect(lessonText(socratic)).toBe('Bible class lesson\n');
  expect(lessonText(socratic, 'books')).toBe('');
});

test('a question keeps its number and is followed by its details', () => {
  const rows = [
    EMPTY_QUESTION,
    { ...EMPTY_QUESTION, dropdown: 'Why?', answer: 'Because.', teacherNote: 'Wait.' },
  ];
  // The number is the row's position: the blank first row is left out, yet the second stays 2. Its
  // text comes from `dropdown`, which counts while `custom` is empty.
  expect(questionLines(rows)).toBe('2. Why?\n   Expected answer: Because.\n   Teacher note: Wait.');
});

test('the title fills the empty fields only', () => {
  // A single space is text too. It stops the draft here, although it looks empty on the page.
  const lesson = fillFromTitle({ ...grace, questions: ' ' });
  expect(lesson.objectives.split('\n')[0]).toBe(
    'Students will understand what Scripture teaches about Grace (Ephesians 2:8).',
  );
  expect(lesson.outline.split('\n')[1]).toBe('II. What the text says (Ephesians 2:8)');
  expect(lesson.questions).toBe(' ');
  // Without a title there are no drafts, so nothing can be filled in.
  expect(fillFromTitle(EMPTY_STANDARD_LESSON)).toEqual(EMPTY_STANDARD_LESSON);
});

test.each([
  ['Who is my neighbour?', 'say about “Who is my neighbour?”', 'to “Who is my neighbour?”'],
  ['What is “grace”?', 'say about “What is ‘grace’?”', 'to “What is ‘grace’?”'],
  ['He is risen!', 'say about “He is risen!”?', 'to “He is risen!”'],
])('the title "%s" is quoted in the sentences made from it', (title, question, application) => {
  const filled = fillFromTitle({ ...EMPTY_STANDARD_LESSON, title });
  // A quoted title that ends in a question mark closes the sentence itself; "He is risen!"
  // doesn't, and gets another mark after the quotation marks. Quotation marks inside the title
  // become single ones.
  expect(filled.questions.split('\n')[0]).toBe(`What does the passage actually ${question}`);
  expect(filled.application).toBe(`One thing to do this week in response ${application}`);
});

test('a new title and passage reach what nobody has written in', () => {
  const filled = { ...fillFromTitle(grace), questions: 'Why?' };
  // Two steps on purpose: each compares with the drafts of the lesson just before it, so the
  // second must recognise lines that already say Philip.
  const lesson = withHead(withHead(filled, { title: 'Philip' }), { scripture: 'Acts 8:26-40' });
  expect(lesson.outline.split('\n')[1]).toBe('II. What the text says (Acts 8:26-40)');
  expect(lesson.application).toBe('One thing to do this week in response to Philip.');
  expect(lesson.questions).toBe('Why?');
});

test('a ready-made line has the latest title, also beside lines of the teacher', () => {
  const filled = fillFromTitle(grace);
  const [first, second, third] = filled.questions.split('\n');
  // The teacher's lines stand in the middle and at the end. The space after the last one shows
  // that they are kept to the character.
  const own = { ...filled, questions: [first, 'Hard?', third, 'Who paid for it? '].join('\n') };
  expect(own.questions).not.toContain(second);
  const expected = [
    'What does the passage actually say about Philip?',
    'Hard?',
    'Where have you seen Philip worked out in practice?',
    'Who paid for it? ',
  ].join('\n');
  expect(withHead(own, { title: 'Philip' }).questions).toBe(expected);
  // Without a title the two ready-made lines go and the teacher's two stay.
  const emptied = withHead(own, { title: '' });
  expect(emptied.questions).toBe('Hard?\nWho paid for it? ');
  // `own` serves as the lesson before the title was touched. Only from it can the lines return to
  // their old places around "Hard?"; the emptied text no longer shows where they stood.
  expect(fillFromTitle(withHead(emptied, { title: 'Philip' }), own).questions).toBe(expected);
});

test('a section that was emptied under a title stays empty', () => {
  const filled = { ...fillFromTitle(grace), application: '' };
  // The application is empty under a title that is already given, which counts as a choice, so it
  // gets no draft.
  expect(fillFromTitle(filled, filled)).toEqual(filled);
  // Without a title the others lose their drafts, and have them again under the next one.
  const retitled = withHead(withHead(filled, { title: '' }), { title: 'Philip' });
  const { application, outline } = fillFromTitle(retitled, filled);
  expect([application, outline.split('\n')[0]]).toEqual([
    '',
    'I. Introduction — why Philip matters',
  ]);
});

test('a topic fills what is empty, and takes the place of another only as a whole', () => {
  const [, baptism, supper] = TOPIC_STARTERS;
  // Narrows both from possibly undefined, and stops with a clear message if the list gets shorter
  // than three.
  if (!baptism || !supper) throw new Error('no topics');
  // The order on the page: a topic is picked, then the title field is left and the remaining
  // sections are filled.
  const lesson = fillFromTitle(standardFromTopic(EMPTY_STANDARD_LESSON, baptism));
  expect(lesson.scripture).toBe(baptism.passages.join('; '));
  // Everything in the lesson comes from the topic or the drafts, so the second topic leaves no
  // trace of the first.
  expect(standardFromTopic(lesson, supper)).toEqual(
    fillFromTitle(standardFromTopic(EMPTY_STANDARD_LESSON, supper)),
  );
  // One field is changed in each: title, passage, questions, outline. Any of them is enough to
  // keep the whole lesson as it is.
  for (const written of [
    withHead(lesson, { title: `${baptism.title} in Acts` }),
    { ...lesson, scripture: 'Acts 2:38' },
    { ...lesson, questions: 'Why seven times?' },
    { ...lesson, outline: `${lesson.outline}\nVI. Naaman` },
  ])
    expect(standardFromTopic(written, supper)).toEqual(written);
  // A title of the teacher's own blocks replacing but not filling: the empty passage and questions
  // still take the topic's words.
  const titled = { ...EMPTY_STANDARD_LESSON, title: 'Naaman' };
  expect(standardFromTopic(titled, supper)).toMatchObject({
    title: 'Naaman',
    scripture: supper.passages.join('; '),
    questions: supper.starterOpening,
  });

  const pick = (topic: TopicStarter, of = EMPTY_SOCRATIC_LESSON, rows = [EMPTY_QUESTION]) =>
    socraticFromTopic(of, rows, topic);
  const { socraticLesson, openingQuestions } = pick(baptism);
  expect(openingQuestions[0]).toMatchObject({
    custom: baptism.starterOpening,
    crossRefs: baptism.passages.join(', '),
  });
  expect(pick(supper, socraticLesson, openingQuestions)).toEqual(pick(supper));
  // The answer isn't a field that a topic fills, but it belongs to the old question, so it keeps
  // the title, passage and question in place.
  const answered = openingQuestions.map((row) => ({ ...row, answer: 'For remission.' }));
  expect(pick(supper, socraticLesson, answered)).toEqual({
    socraticLesson,
    openingQuestions: answered,
  });
  const own = [{ ...EMPTY_QUESTION, custom: 'Why?' }];
  // `toBe` asks for the very same array: with a question of the teacher's own, the rows are handed
  // back uncopied.
  expect(pick(supper, undefined, own).openingQuestions).toBe(own);
});

test.each([
  ['Faith & Works!', 'faith-works.docx'],
  ['Über Gnade', 'über-gnade.docx'],
  ['', 'bible-class-lesson.docx'],
])('the file of "%s" is %s', (title, name) => {
  expect(docxName(title)).toBe(name);
});

test('a word processor can read the file, whatever was pasted into the lesson', async () => {
  // Holds a control character that XML forbids, two signs that must be escaped, and a blank line
  // that has to stay a paragraph.
  const lesson = { ...grace, outline: 'One\u0001 & <two>\n\nThree' };
  const files = unzipSync(await lessonDocx({ kind: 'standard', lesson }));
  const xml = new TextDecoder().decode(files['word/document.xml']);
  // A DOMParser doesn't throw on broken XML but returns a document with a `parsererror` element.
  expect(new DOMParser().parseFromString(xml, 'text/xml').querySelector('parsererror')).toBeNull();
  expect(xml).toContain('One &amp; &lt;two&gt;');
  // The title, then heading and line for the scripture and for the audience, then the outline's
  // heading and its three lines, one of them blank: 9. The character after `w:p` keeps tags such
  // as `w:pPr` out of the count.
  expect(xml.match(/<w:p[ />]/g)).toHaveLength(1 + 2 + 2 + 1 + 3);
  // At 1440 to the inch these are 8.5 by 11 inches.
  expect(xml).toMatch(/<w:pgSz[^>]*w:w="12240"[^>]*w:h="15840"/);
  const styles = new TextDecoder().decode(files['word/styles.xml']);
  const [defaults] = /<w:docDefaults>.*<\/w:docDefaults>/s.exec(styles) ?? [];
  // Looks in the document defaults, from which paragraphs without a font of their own take it. 24
  // half points are 12 points.
  expect(defaults).toMatch(/w:ascii="Georgia".*<w:sz w:val="24"/s);
});
