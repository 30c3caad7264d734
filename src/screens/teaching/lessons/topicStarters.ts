/** A topic from which a lesson can begin. */
export interface TopicStarter {
  /**
   * Differs for each topic in the list below.
   */
  id: string;
  title: string;
  /**
   * Written as a reader would cite them: the full name of the book, then chapter and verse, or a
   * range of verses within one chapter. '2 John 9' names a verse alone, as that book has a single
   * chapter.
   */
  passages: string[];
  /** Asks the class for its own view. */
  starterOpening: string;
}

/**
 * A passage may stand under more than one topic: Acts 2:38 is in three of them. Within a topic the
 * passages need not follow the order of the Bible, as the first goes from Romans to John to Acts,
 * so sorting them would change the list. The readonly type stops entries from being added or
 * replaced, but not the fields inside an entry from being changed.
 */
export const TOPIC_STARTERS: readonly TopicStarter[] = [
  {
    id: 'plan-of-salvation',
    title: 'The Plan of Salvation',
    passages: [
      'Romans 10:17',
      'John 8:24',
      'Acts 17:30',
      'Romans 10:9-10',
      'Acts 2:38',
      'Mark 16:16',
    ],
    starterOpening: 'If a friend asked you tonight how to be saved, what would you say first?',
  },
  {
    id: 'baptism',
    title: 'Baptism: Purpose and Mode',
    passages: [
      'Acts 2:38',
      'Acts 22:16',
      'Romans 6:3-4',
      'Galatians 3:27',
      '1 Peter 3:21',
      'Colossians 2:12',
    ],
    starterOpening: 'What have you been taught about baptism? What do you think it is for?',
  },
  {
    id: 'lords-supper',
    title: "The Lord's Supper",
    passages: ['Matthew 26:26-29', '1 Corinthians 11:23-29', 'Acts 20:7'],
    starterOpening: 'What goes through your mind while the bread and the cup are being passed?',
  },
  {
    id: 'authority',
    title: 'Authority in Religion',
    passages: [
      '2 Timothy 3:16-17',
      'Colossians 3:17',
      '1 Peter 4:11',
      '2 John 9',
      'Revelation 22:18-19',
    ],
    starterOpening:
      'When sincere believers disagree, who or what do you think should settle the question?',
  },
  {
    id: 'nature-of-church',
    title: 'The Nature of the Church',
    passages: [
      'Matthew 16:18',
      'Ephesians 1:22-23',
      'Ephesians 4:4-6',
      'Romans 16:16',
      'Acts 2:47',
    ],
    starterOpening:
      'What picture comes to your mind when you hear the word "church"? Where is it from?',
  },
  {
    id: 'holy-spirit',
    title: 'The Holy Spirit Today',
    passages: [
      'Acts 2:38',
      'Romans 8:9-11',
      'Ephesians 1:13-14',
      '1 Corinthians 13:8-10',
      'Galatians 5:22-23',
    ],
    starterOpening:
      'How would you explain to a child what the Holy Spirit does for Christians today?',
  },
];
