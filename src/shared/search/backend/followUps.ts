/*
 * Proposes up to three questions to ask after a search. Topics with prepared questions come first,
 * in the order of the table; without such a topic, the questions are built from the end of the
 * query itself.
 */
import { isTermStopWord } from '@core/search/termStem';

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
  // Topics must match exactly, in lower case. With both "baptism" and "faith" there are four
  // questions, and the last is cut off.
  const questions = BY_TOPIC.flatMap(([topic, ofTopic]) => (topics.includes(topic) ? ofTopic : []));
  if (questions.length > 0) return questions.slice(0, MOST_QUESTIONS);
  const subject = subjectOf(query);
  return [
    ...(subject ? [`What do the scriptures teach about ${subject}?`] : []),
    'What historical context helps understand this topic?',
  ];
}

/** The last words, such as "the cross" or, of "about money", "money"; none of "Who is he?" */
function subjectOf(query: string): string {
  const words = query.replace(/[\s.?!]+$/, '').split(' ');
  // A query of one word, such as "grace", fills `before` alone, and `last` takes the same word.
  const [before = '', last = before] = words.slice(-2);
  if (isTermStopWord(last.toLowerCase())) return '';
  const leadsUp = isTermStopWord(before.toLowerCase()) && !/^(?:the|an?|his|our)$/i.test(before);
  return leadsUp ? last : words.slice(-2).join(' ');
}
