/**
 * Questions that Welcome hands to Examples together with onSearch, so each entry has to make sense
 * as a query by itself.
 */
export const EXAMPLE_QUESTIONS = [
  'Why was Jesus crucified?',
  'What is the purpose of baptism?',
  'Should instrumental music be used in worship?',
  'What is the work of elders and bishops?',
  'How do faith and works meet in salvation?',
  'How does the Holy Spirit work in conversion?',
  "What does the Lord's Supper mean?",
  'Why did the Restoration Movement reject creeds?',
  'How did Campbell and Stone differ on the atonement?',
  'What is the history of the missionary society?',
  'What did Campbell teach in his debate on baptism?',
];
