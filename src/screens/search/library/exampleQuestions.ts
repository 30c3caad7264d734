export const EXAMPLE_QUESTIONS = [
  'Why was Jesus crucified?',
  'What is the purpose of baptism?',
  'Why do churches worship without instruments?',
  'What is the role of elders in the church?',
  'How do faith and works meet in salvation?',
  'How does the Holy Spirit work in conversion?',
  "What does the Lord's Supper mean?",
  'Why did the Restoration Movement reject creeds?',
  'How did Campbell and Stone differ on the atonement?',
  'Why was the American Christian Missionary Society founded?',
  'What did Campbell and Rice debate about baptism?',
];
