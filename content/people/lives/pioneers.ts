import { type Life, sketchesIn } from './life';

/** The chapters of Shepherd’s history, and Yonge’s missionaries. */
export const pioneers: Life[] = [
  ...sketchesIn(59, [
    [319, 'John Wycliffe'],
    [335, 'William Tyndale', { died: '1536' }],
    [361, 'Martin Luther'],
    [556, 'Barton W. Stone', { born: '1772-12-24', married: '1801-07-02' }],
    [622, 'Thomas Campbell', { moved: '1807' }],
    [
      655,
      'Alexander Campbell',
      { married: '1811-03-12', 'obeyed the gospel': ['1812-06-12', 663] },
    ],
    [702, 'John Smith', { born: '1784-10-15' }],
    [785, 'Walter Scott', { born: '1796-10-31' }],
  ]),
  ...sketchesIn(103, [
    [26, 'John Eliot', { born: ['1604', 34], died: ['1690', 127] }],
    [128, 'David Brainerd'],
    [171, 'Christian Friedrich Schwartz'],
    [244, 'Henry Martyn', { born: '1781', died: ['1812-10-16', 315] }],
    [317, 'William Carey', { born: ['1761', 318], died: ['1834-06-09', 377] }],
    [317, 'Joshua Marshman', { died: ['1837-12-05', 379] }],
    [382, 'Adoniram Judson', { born: ['1788', 392] }],
    [382, 'Ann H. Judson', { died: ['1826-10-24', 496] }],
    [382, 'Sarah B. Judson', { died: ['1845-09-01', 527] }],
    [382, 'Emily C. Judson', { born: ['1817', 531], died: ['1854', 550] }],
    [551, 'Thomas Middleton', { died: ['1822-07-08', 564] }],
    [565, 'Reginald Heber', { born: ['1783-04-21', 565] }],
    [569, 'Daniel Wilson', { born: ['1778', 569] }],
    [705, 'Samuel Marsden', { died: ['1838', 754] }],
    [756, 'John Williams', { born: ['1796', 756] }],
    [805, 'Allen Gardiner', { born: ['1794', 806] }],
    [890, 'Charles Frederick Mackenzie', { born: ['1825', 892] }],
  ]),
];
