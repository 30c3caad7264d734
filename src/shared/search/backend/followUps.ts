const BY_TOPIC: [topic: string, questions: string[]][] = [
  [
    'baptism',
    [
      'What is the mode of baptism taught in Scripture?',
      'What is the relationship between baptism and salvation?',
    ],
  ],
  ['faith', ['How does faith relate to works?', 'What is the role of faith in salvation?']],
  [
    'church',
    [
      'What is the organization of the New Testament church?',
      'What are the marks of the true church?',
    ],
  ],
];
const MOST_QUESTIONS = 3;

/** What to ask next, where the service has no proposal. */
export function followUpQuestions(query: string, topics: string[] = []): string[] {
  const questions = BY_TOPIC.flatMap(([topic, ofTopic]) => (topics.includes(topic) ? ofTopic : []));
  if (questions.length > 0) return questions.slice(0, MOST_QUESTIONS);
  const subject = query
    .replace(/[\s.?!]+$/, '')
    .split(' ')
    .slice(-2)
    .join(' ');
  return [
    `What do the scriptures teach about ${subject}?`,
    'What historical context helps understand this topic?',
  ];
}
