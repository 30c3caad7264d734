import { expect, test } from 'vitest';
import { askedAbout } from './askedAbout';

test.each([
  [['Who was Onesimus?', 'What is grace?'], 'What is grace?'],
  [['Who was Onesimus?', 'Baptism'], 'Baptism'],
  [
    ['Who was Onesimus?', 'What is grace, and how is it received?'],
    'What is grace, and how is it received?',
  ],
  [['Who was Onesimus?', 'Is it a sin to gamble?'], 'Is it a sin to gamble?'],
  [['Who was Onesimus?', 'Who was his master?'], 'Who was his master? Who was Onesimus?'],
  [['Who was Onesimus?', 'Tell me more'], 'Tell me more Who was Onesimus?'],
  [['Who was Onesimus?', 'Tell me more about Philemon'], 'Tell me more about Philemon'],
  [['What is grace?', 'Why?'], 'Why? What is grace?'],
  [['What is grace?', 'Who received it?'], 'Who received it? What is grace?'],
  [['What is grace?', 'John 3:16'], 'John 3:16'],
  [
    ['Who was Onesimus?', 'Where did he live?', 'And when?'],
    'And when? Where did he live? Who was Onesimus?',
  ],
  [['What is grace?', 'And in the Old Testament?'], 'And in the Old Testament? What is grace?'],
  [['What is baptism?', 'What about infants?'], 'What about infants? What is baptism?'],
  [['What is baptism?', 'What does Campbell say?'], 'What does Campbell say? What is baptism?'],
  [
    ['Who was Onesimus?', 'What did Paul think of him?'],
    'What did Paul think of him? Who was Onesimus?',
  ],
  [['What is hope?', 'Give an example'], 'Give an example What is hope?'],
  [['What is hope?', 'And what is faith?'], 'And what is faith?'],
  [['And when?'], 'And when?'],
])('%j asks about %j', (questions, query) => {
  expect(askedAbout(questions)).toBe(query);
});
