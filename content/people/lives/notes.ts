/** A line on a person's work. It says nothing that the books cited on his card do not. */
export const NOTES: Record<string, string> = {
  'Alexander Campbell':
    'Preacher among the Disciples, who founded the Christian Baptist and Bethany College.',
  'Barton W. Stone':
    'Presbyterian minister in Kentucky who gave up party names and creeds for the Bible alone.',
  'David Brainerd': 'Missionary to the American Indians, known by his diary.',
  'George Whitefield':
    'Field preacher in Britain and America, and one of the founders of Methodism.',
  'Isaac Watts': 'Dissenting minister and writer of hymns.',
  'John Calvin': 'Reformer of Geneva, and author of the Institutes.',
  'John Knox': 'Leader of the Reformation in Scotland.',
  'John Wesley': 'Preacher, and founder of Methodism.',
  'Martin Luther': 'Leader of the Reformation in Germany, and translator of the Bible.',
  'Thomas Campbell': 'Author of the Declaration and Address, and father of Alexander Campbell.',
  'Walter Scott': 'Evangelist of the Mahoning Association.',
  'William Carey': 'Baptist missionary and translator at Serampore.',
  'William Tyndale': 'Translator of the New Testament into English.',
};
