import type { Life } from './life';

/** Whole biographies, and the memoirs that open a preacher’s sermons. */
export const subjects: Life[] = [
  { name: 'Frank G. Allen', bookId: 2, isSubject: true, events: { born: ['1836-03-07', 24] } },
  { name: 'Pardee Butler', bookId: 3, isSubject: true, events: { born: ['1816-03-09', 12] } },
  { name: 'Joseph Badger', bookId: 5, isSubject: true, events: {} },
  { name: 'James A. Garfield', bookId: 7, isSubject: true, events: {} },
  { name: 'John Clark', bookId: 31, isSubject: true, events: {} },
  { name: 'John Kline', bookId: 35, isSubject: true, events: {} },
  {
    name: 'Jonathan Edwards',
    bookId: 44,
    events: { born: ['1703-10-05', 13], died: ['1758-03-22', 22] },
  },
  { name: 'David Brainerd', bookId: 45, isSubject: true, events: { born: ['1718-04-20', 17] } },
  {
    name: 'John Woolman',
    bookId: 60,
    isSubject: true,
    events: { born: ['1720', 75], died: ['1772', 63] },
  },
  // The memoir misprints his year of birth, 1766.
  { name: 'Christmas Evans', bookId: 64, events: {} },
  { name: 'George Whitefield', bookId: 99, isSubject: true, events: { born: ['1714-12-16', 31] } },
  { name: 'Ann H. Judson', bookId: 100, isSubject: true, events: { born: ['1789-12-22', 32] } },
  { name: 'Sarah B. Judson', bookId: 100, isSubject: true, events: {} },
  { name: 'Emily C. Judson', bookId: 100, isSubject: true, events: {} },
  { name: 'Isaac Watts', bookId: 101, isSubject: true, events: { born: ['1674-07-17', 13] } },
  { name: 'Paul', bookId: 104, isSubject: true, events: {} },
  {
    name: 'John Wesley',
    bookId: 105,
    isSubject: true,
    events: { born: ['1703-06-17', 34], died: ['1791', 487] },
  },
];
