/**
 * Holds the fixed choices for a course, its age groups and topics, and tells from the id of an age
 * group whether its students get handouts.
 */
export const AGE_GROUPS = [
  { id: 'preschool', name: 'Preschool', ages: '2-4', icon: '🧸' },
  { id: 'elementary', name: 'Elementary', ages: '5-10', icon: '🎒' },
  { id: 'preteen', name: 'Pre-Teen', ages: '11-12', icon: '📚' },
  { id: 'teen', name: 'Teens', ages: '13-18', icon: '🎧' },
  { id: 'youngAdult', name: 'Young Adults', ages: '18-35', icon: '🌱' },
  { id: 'adult', name: 'Adults', ages: '35-60', icon: '👥' },
  { id: 'senior', name: 'Seniors', ages: '60+', icon: '🌳' },
];

/**
 * These must be ids from the list above, spelled the same.
 */
const ADULT_AGE_GROUPS = new Set(['youngAdult', 'adult', 'senior']);

/** Adults get no student handouts. */
export function hasHandouts(ageGroup: string): boolean {
  // An id that is not in the set counts as young: "teen" gives true, "adult" false, and so would
  // an unknown one.
  return !ADULT_AGE_GROUPS.has(ageGroup);
}

/**
 * The names also go into the ready-made objectives by which untouched ones are recognised. If
 * "Prayer" were renamed, objectives already saved with it would pass for the teacher's own and
 * stop following the lesson.
 */
export const COURSE_TOPICS = [
  'Salvation',
  'Baptism',
  'The Church',
  'Worship',
  'Prayer',
  'Faith',
  'Love',
  'Forgiveness',
  'Grace',
  'Sin & Redemption',
  'The Holy Spirit',
  'Christian Living',
  'Marriage & Family',
  'Parenting',
  'Stewardship',
  'Evangelism',
  'Discipleship',
  'Leadership',
  'Service',
  'Unity',
  'Heaven & Hell',
  'Second Coming',
  'Spiritual Warfare',
  'Suffering',
  'Old Testament Survey',
  'New Testament Survey',
  'Life of Christ',
  'Life of Paul',
  'Early Church History',
  'The Restoration Movement',
];
