/*
 * Types works over one another on a faked clock and checks which documents are left in My Study.
 * Most cases give `write` a first work and a list of changes; it asks `leaveOldWork` after each
 * change whether the old work was left behind, and then either begins a new document or stores the
 * same one again. The cases fall into two kinds: works that must part, each whole as it last
 * stood, and drafts or improvements that must not become documents of their own. The days between
 * changes matter as much as the words.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { listMyStudy, type MyStudyItem } from '@/store/study/myStudy';
import { newStudyDocument, storeStudyDocument } from '../studyDocuments';
import { leaveOldWork, onlyRetitled } from './leaveOldWork';

afterEach(() => vi.useRealTimers());

interface Work {
  title: string;
  parts: string[];
}

/**
 * The parts are joined by line breaks and split at them again by `workOf`, so a part must not
 * contain one itself.
 */
const documentOf = ({ title, parts }: Work) => ({ title, body: parts.join('\n'), tags: [] });
const workOf = ({ title, body }: MyStudyItem) => ({ title, parts: body.split('\n') });
const text = (name: string) => `${name} rose early. Then ${name} went up. All heard ${name}.`;
/**
 * Both have three parts, as a change can only fill places that the first work already has.
 */
const RUTH = { title: 'Ruth', parts: ['Ruth 1', text('Ruth'), text('Orpah')] };
const SAUL = { title: 'Saul', parts: ['1 Samuel 9', text('Saul'), text('Kish')] };
/** The second part as it is taken out letter by letter. */
const CUT = [...text('Ruth')].map((_, at) => [text('Ruth').slice(0, -at - 1)]);

/** A new title, or some of the parts in their places, after so many days. */
type Change = [days: number, change: string | (string | undefined)[]];

/**
 * Every way ends with Saul's title and all three of his parts in place, and so must leave the same
 * two documents. What differs is the order of title and text, the size of the steps and the days
 * of rest between them.
 */
const over: Record<string, Change[]> = {
  'the title first': [[0, 'S'], [0, 'Saul'], ...SAUL.parts.map((_, at): Change => [0, upTo(at)])],
  'the title last': [...SAUL.parts.map((_, at): Change => [0, upTo(at)]), [0, 'Saul']],
  'a part a day': [...SAUL.parts.map((_, at): Change => [1, upTo(at)]), [1, 'Saul']],
  'letter by letter': [
    ...CUT.map(([cut]): Change => [0, [undefined, cut]]),
    [0, upTo(2)],
    [0, 'Saul'],
  ],
  'the title in two goes': [
    [1, 'Sa'],
    [1, 'Saul'],
    [0, upTo(2)],
  ],
  'its beginning before a Sunday': [
    [10, upTo(1)],
    [4, upTo(2)],
    [0, 'Saul'],
  ],
  'its title before a Sunday': [
    [10, 'Saul'],
    [4, upTo(1)],
    [0, upTo(2)],
  ],
  'a week later': [
    [8, 'Saul'],
    [0, upTo(2)],
  ],
};

/**
 * Gives Saul's parts from the first to the one at `last`. The places after it are missing in the
 * change and so keep the old text: upTo(1) over Ruth leaves Orpah's part at the end.
 */
function upTo(last: number) {
  return SAUL.parts.slice(0, last + 1);
}

/** The documents at the end, the oldest first. */
function write(changes: Change[], first: Work = RUTH): Work[] {
  // Some tests run through many rows, and a document left from the row before would be counted in
  // the next.
  kvStore.clearAll();
  const now = new Date(2026, 5, 3, 9);
  vi.useFakeTimers({ toFake: ['Date'], now });
  let work = first;
  let document = newStudyDocument('note', documentOf(first));
  for (const [days, change] of changes) {
    // A change after 0 days still comes a second later than the one before, so that the versions
    // can be put in order by their times.
    now.setSeconds(now.getSeconds() + 1);
    vi.setSystemTime(now.setDate(now.getDate() + days));
    // A string is a new title. In a list, undefined or a missing place keeps the part, while an
    // empty string wipes it. Parts beyond the length of the first work are dropped.
    work =
      typeof change === 'string'
        ? { ...work, title: change }
        : { ...work, parts: work.parts.map((part, at) => change[at] ?? part) };
    const next = documentOf(work);
    if (!document) throw new Error('not stored');
    // This is the contract of `leaveOldWork`: on true the caller must begin a new document that
    // names the old one in `writtenOver`, and on false it stores the text in the same one.
    document = leaveOldWork(document, next)
      ? newStudyDocument('note', { ...next, writtenOver: document.id })
      : storeStudyDocument({ ...document, ...next });
  }
  return listMyStudy().reverse().map(workOf);
}

test.each(Object.entries(over))(
  'a work stays whole when another is written over it, %s',
  (_, changes) => {
    expect(write(changes)).toEqual([RUTH, SAUL]);
  },
);

test('so does what was finished the day before, under one title and emptied first', () => {
  const empty = SAUL.parts.map(() => '');
  // Both have one title, so only the emptied page and the new text can part them. The title Esther
  // comes a day later and belongs to the second work, which is why that is expected under it.
  const [monday, tuesday] = [RUTH, SAUL].map((work) => ({ ...work, title: 'Evening class' }));
  const changes: Change[] = [
    [1, empty],
    [0, SAUL.parts],
    [1, 'Esther'],
  ];
  expect(write(changes, monday)).toEqual([monday, { ...tuesday, title: 'Esther' }]);
});

test.each(['first', 'last'])(
  'of a work a week, written over some days, each stays as it stood, the title %s',
  (order) => {
    // The factor in `repeat` gives the parts uneven lengths: in week 1 the four parts repeat their
    // sentence 2, 5, 3 and 4 times, in week 2 they do so 3, 4, 5 and 2 times. A long part may thus
    // be typed over a short one, or the other way round.
    const works = ['Ruth', 'Saul', 'Esther', 'Jonah'].map((title, week) => ({
      title,
      parts: [1, 4, 2, 3].map((part) => `${title} ${part}. `.repeat(1 + ((week * part) % 5))),
    }));
    const changes = works.slice(1).flatMap(({ title, parts }): Change[] => {
      // The parts come after 0, 1, 0 and 1 days. With the 5 days before the title or the first
      // part, each work takes a week in either order.
      const [begun, ...more] = parts.map((_, at): Change => [at % 2, parts.slice(0, at + 1)]);
      const text = [[order === 'first' ? 0 : 5, begun?.[1] ?? ''] as Change, ...more];
      return order === 'first' ? [[5, title], ...text] : [...text, [0, title]];
    });
    expect(write(changes, works[0])).toEqual(works);
  },
);

test('it also keeps what was written last in it, and is written over last', () => {
  // The first part is improved just before Saul's title comes and is the last to be typed over.
  // For a while it stands above Saul's text, but it belongs to Ruth.
  const better = 'The end of Ruth';
  const changes: Change[] = [
    [0, [better]],
    [0, 'Saul'],
    [0, [better, ...SAUL.parts.slice(1)]],
  ];
  const finished = { ...RUTH, parts: [better, ...RUTH.parts.slice(1)] };
  expect(write([...changes, [0, SAUL.parts]])).toEqual([finished, SAUL]);
});

// Each row has the parts of a draft, which is stored first under Ruth's title, and the changes
// that finish it and then write Saul over it. An empty third part keeps a place for the end that
// is added later.
test.each<[string, string[], Change[]]>([
  [
    'A draft of it that had a sentence more',
    ['Ruth 1', `${text('Ruth')} So did Boaz.`, ''],
    [
      [1, RUTH.parts],
      [7, 'Saul'],
      [0, upTo(1)],
      [0, upTo(2)],
    ],
  ],
  [
    'The beginning of it that had lain for longer',
    ['Ruth 1', text('Ruth'), ''],
    [
      [4, RUTH.parts],
      [2, 'Saul'],
      [0, upTo(1)],
      [0, upTo(2)],
    ],
  ],
  [
    'A draft of which some was written anew',
    ['Ruth 1', 'Ruth gleaned in the field of Saul.', text('Ruth')],
    [
      [4, RUTH.parts],
      [2, upTo(2)],
      [0, SAUL.parts],
      [0, 'Saul'],
    ],
  ],
])('%s does not take the place of the finished work', (_, parts, changes) => {
  // Two documents are expected: the draft must neither stay as a third nor stand in for the
  // finished Ruth.
  expect(write(changes, { ...RUTH, parts })).toEqual([RUTH, SAUL]);
});

test('nor does a draft that got its end, and other words, before the day', () => {
  const last = text('Naomi');
  // The empty fourth part makes room for the end that comes with the preached text. Saul gets a
  // fourth part below for the same reason, or Naomi's would be left under his text.
  const draft = { title: 'Ruth', parts: ['Ruth 1', text('Ruth'), text('Orpah'), ''] };
  const preached = ['Ruth 1', `${text('Ruth')} So did Naomi.`, text('Boaz'), last];
  const saul = [...SAUL.parts, text('Jonathan')];
  const changes: Change[] = [
    [4, preached],
    [2, 'Saul'],
    ...saul.map((_, at): Change => [0, saul.slice(0, at + 1)]),
  ];
  expect(write(changes, draft)).toEqual([
    { title: 'Ruth', parts: preached },
    { title: 'Saul', parts: saul },
  ]);
});

test('one sentence with a new word is no other work', () => {
  // Only the verse at the end differs, 16 and then 19. The whole text is this one sentence, so no
  // sentence is left unchanged, and yet it must count as the same work.
  const sentence = (verse: number) =>
    `Hope is an anchor of the soul, sure and steadfast: 6:${verse}.`;
  const changes: Change[] = [[4, [sentence(19)]]];
  expect(write(changes, { title: 'Hope', parts: [sentence(16)] })).toHaveLength(1);
});

test('it stays when both begin with the same greeting', () => {
  // `with` copies the list, so RUTH and SAUL stay as they are for the other tests.
  const greeted = (work: Work) => ({
    ...work,
    parts: work.parts.with(1, `Grace be unto you, and peace. ${work.parts[1]}`),
  });
  const [ruth, saul] = [greeted(RUTH), greeted(SAUL)];
  expect(
    write(
      [
        [0, 'Saul'],
        [0, saul.parts],
      ],
      ruth,
    ),
  ).toEqual([ruth, saul]);
});

test('a work that is written and improved through a week stays one', () => {
  // The title changes three times and each part at least once within four days, but Ruth's three
  // sentences stand there throughout.
  const changes: Change[] = [
    [0, [undefined, `${text('Ruth')} She stayed.`]],
    [1, 'Ruth in the field'],
    [1, [undefined, undefined, `${text('Orpah')} She went home.`]],
    [0, [undefined, `Naomi wept. ${text('Ruth')}`]],
    [1, 'Ruth in Bethlehem'],
    [1, ['Ruth 1:22']],
    [0, 'Whither Thou Goest'],
  ];
  expect(write(changes)).toHaveLength(1);
});

test.each(['first', 'last'])(
  'letters of three evenings that all keep one end each stay as they were sent, the title typed %s',
  (order) => {
    // Orpah's three sentences end each letter, so only the title and one greeting are new. The
    // last greeting is just two words long, so even so short a change has to be enough beside a
    // new title.
    const [ruth, ...others] = [
      'Ruth: the barley is in.',
      'Saul: your asses are found.',
      'Kish!',
    ].map((greeting) => ({ title: `To ${greeting}`, parts: [`Dear ${greeting}`, text('Orpah')] }));
    const changes = others.flatMap(({ title, parts }): Change[] =>
      order === 'first'
        ? [
            [1, title],
            [0, parts],
          ]
        : [
            [1, parts],
            [0, title],
          ],
    );
    expect(write(changes, ruth)).toEqual([ruth, ...others]);
  },
);

test('a list that keeps lines of the week before stays when only those are changed for the next', () => {
  // From the first list to the second one line of three is kept, and from the second to the third
  // two are. The third thus has more in common with the second than it has new, and the new title
  // has to tell them apart.
  const first = {
    title: 'Duties on the 7th',
    parts: ['Ames opens.', 'Pruitt sings.', 'Roy counts.'],
  };
  const second = {
    title: 'Duties on the 14th',
    parts: ['Hal opens.', 'Webb sings.', 'Roy counts.'],
  };
  const third = {
    title: 'Duties on the 21st',
    parts: ['Hal opens.', 'Webb sings.', 'Tom counts.'],
  };
  const changes = [second, third].flatMap(({ title, parts }): Change[] => [
    [7, title],
    [0, parts],
  ]);
  expect(write(changes, first)).toEqual([first, second, third]);
});

test('so does one of each evening, of which only one line is new, and not the first', () => {
  const cooks = ['Effie Lund and her sister', 'Nora Bass', 'Opal and Agnes Strand'];
  // Four of the five lines are the same each evening. The test also sees that the third evening
  // leaves the second behind, and not the first once more.
  const evenings = cooks.map((cook, at) => ({
    title: `Kitchen on ${['Monday', 'Tuesday', 'Wednesday'][at]}`,
    parts: [
      'Supper for the road crew at six',
      'Every plate is to be counted',
      `Who cooks: ${cook}`,
      'Who washes: the Crump boys',
      'Leave the lamp burning in the porch',
    ],
  }));
  const changes = evenings.slice(1).flatMap(({ title, parts }): Change[] => [
    [1, title],
    [0, parts],
  ]);
  expect(write(changes, evenings[0])).toEqual(evenings);
});

test('a weekly paper that keeps its title stays when no sentence of it is left', () => {
  // The title is the same in both weeks, so the only sign of another work is that none of the old
  // sentences is left.
  const minutes = [
    ['Present: Fitch and Crane.', 'The roof will be tarred on Friday.'],
    ['Pruett came alone.', 'Nobody counted the money.'],
  ].map((parts) => ({ title: 'Minutes', parts }));
  expect(write([[7, minutes[1]?.parts ?? []]], minutes[0])).toEqual(minutes);
});

test('so does one whose greeting and signature stand in each', () => {
  const [heading, signature] = ['To all who meet at Polk Hollow:', 'Peace be with you. E. Vail'];
  const notices = [
    ['The stove has come, without its legs.', 'Hattie Orr will teach the small ones.'],
    ['Mrs. Ansley thanks whoever left peaches.', 'The cistern is clean, and Tobe is not.'],
  ].map((lines) => ({ title: 'Notices', parts: [heading, ...lines, signature] }));
  const [first, second] = notices.map(({ parts }) => parts);
  // The first of the new lines is typed a week later and the second a second after it. Between
  // them the page holds one old and one new line, which must not become a document.
  const changes: Change[] = [
    [7, first?.with(1, second?.[1] ?? '') ?? []],
    [0, second ?? []],
  ];
  expect(write(changes, notices[0])).toEqual(notices);
});

test('so does an order of service, of which the labels stand in each', () => {
  // The words before each colon come back every week though no whole line does. Such labels must
  // not count as text that was kept.
  const services = [
    ['Opening prayer: Brother Hale', 'Scripture reading: Amos 7:7-9', 'Song: Amazing Grace'],
    ['Opening prayer: Brother Dunn', 'Scripture reading: Jude 20-25', 'Song: Farther Along'],
  ].map((parts) => ({ title: 'Order of Service', parts }));
  expect(write([[7, services[1]?.parts ?? []]], services[0])).toEqual(services);
});

test('so does what was wiped from the page a part at a time, soon after it was written', () => {
  // The page is empty three seconds after Ruth was written, with no rest before the wiping. Saul
  // comes only the next day, and by then the whole Ruth has to be found behind the emptied states.
  const changes: Change[] = [
    [0, ['']],
    [0, ['', '']],
    [0, ['', '', '']],
    [1, 'Saul'],
    [0, upTo(0)],
    [0, upTo(2)],
  ];
  expect(write(changes)).toEqual([RUTH, SAUL]);
});

test('the second paper of one title stays when another title and beginning are typed over it', () => {
  // The second paper has Ruth's title but none of her text, and two of its three parts still stand
  // under the judge's title. All three must stay, the last with those two parts in it.
  const parts = ['Sister, the creek is down.', 'The mule came home alone.', 'Write to us.'];
  const second = { title: RUTH.title, parts };
  const changes: Change[] = [
    [7, parts],
    [7, 'Notes for the judge'],
    [0, ['The road is out.']],
  ];
  const judge = { title: 'Notes for the judge', parts: parts.with(0, 'The road is out.') };
  expect(write(changes)).toEqual([RUTH, second, judge]);
});

test('what was rewritten before its day is the work that stays', () => {
  // Naomi's part replaces Ruth's a second after the first text was stored, and Saul's title comes
  // eight days later. What rested for those days is the work to keep, not the text before it.
  const changes: Change[] = [[0, [undefined, text('Naomi')]], ...(over['a week later'] ?? [])];
  const preached = { ...RUTH, parts: ['Ruth 1', text('Naomi'), text('Orpah')] };
  expect(write(changes)).toEqual([preached, SAUL]);
});

// The hours lie between the first words of the next work and its title. The minute is set to 1 as
// well, so even "at once" means one minute later.
test.each([
  ['at once', 0],
  ['after a rest', 2],
])(
  'whose title its writer says is another’s stays as it was last improved, without the words of that, typed %s',
  (_, hours) => {
    kvStore.clearAll();
    const now = new Date(2026, 5, 3, 9);
    vi.useFakeTimers({ toFake: ['Date'], now });
    const draft = { ...RUTH, parts: RUTH.parts.with(2, text('Naomi')) };
    const written = newStudyDocument('note', documentOf(draft));
    vi.setSystemTime(now.setHours(now.getHours() + 2));
    const first = written && storeStudyDocument({ ...written, ...documentOf(RUTH) });
    vi.setSystemTime(now.setDate(now.getDate() + 1));
    // Saul's text already stands in the second part while the title is still Ruth's. The last
    // state under the old title is therefore not the one to keep.
    const begun = documentOf({ ...RUTH, parts: RUTH.parts.with(1, text('Saul')) });
    const document = first && storeStudyDocument({ ...first, ...begun });
    vi.setSystemTime(now.setHours(now.getHours() + hours, 1));
    const next = { ...begun, title: 'Saul' };
    if (!document) throw new Error('not stored');
    // The old work has to be Ruth as improved after two hours: neither the draft with Naomi nor
    // the state that has Saul's words in it.
    const asked = onlyRetitled(document, next);
    expect(asked && workOf(asked)).toEqual(RUTH);
    // The last argument says that the writer called it another work. The answer is then true even
    // where no old work is found, so the list below is what shows that the right one was put back.
    expect(leaveOldWork(document, next, undefined, true)).toBe(true);
    // Only the old work is listed, in the document where both were typed. Storing the next one is
    // left to the caller, as `write` does above.
    expect(listMyStudy().map(workOf)).toEqual([RUTH]);
  },
);
