/*
 * Describes the class forms as plain data and looks one up by class type. Small functions build
 * the cards that several forms have in common, and the table puts these together with cards
 * written out in place. The lookup checks an unknown value before using it as a key, and yields
 * undefined for a type that has no form. ClassFormPage turns the data into inputs and builds its
 * draft keys from the titles and labels, so these words act as identifiers as well as text.
 */
import { type ClassTypeId, isClassTypeId } from '../studio/classTypes';

/**
 * The properties present choose the control: choices make a select, rows a multiline box, a
 * numeric start a number box. Labels must differ within a card, because they serve as React key
 * and as part of the draft key; for the same reason a card can have only one field without a
 * label.
 */
export interface FormField {
  /** Without one, the card's title names the field. */
  label?: string;
  /**
   * The least height in lines. Any number given here, even 1, makes the box multiline.
   */
  rows?: number;
  /**
   * Shown as the real value until the user edits the field, and not counted as typed text. The
   * kind matters: 8 gives a number box, while "8" would give a text box.
   */
  start?: string | number;
  /**
   * Seen only while the field is empty, and never part of its value.
   */
  placeholder?: string;
  /**
   * Each string is value, visible text and React key at once, so they must be distinct. A start
   * given along with choices should be one of them, as "Fall" is for the quarter.
   */
  choices?: string[];
}

export interface ClassForm {
  /**
   * Also part of the draft's name, so two forms with the same title would share a draft within one
   * course.
   */
  title: string;
  subtitle: string;
  /**
   * Every part but the title may be left out, and the page then skips that section. A tipsTitle
   * without tips is not shown.
   */
  hints: {
    title: string;
    ideas?: string[];
    tipsTitle?: string;
    tips?: string[];
    notes?: [title: string, text: string][];
  };
  /**
   * Drawn in this order. Titles must be unique within a form, since they separate the drafts of
   * fields with equal labels.
   */
  cards: { title: string; fields: FormField[] }[];
  /** How many rows for a week's title and passage follow the cards. */
  weeks?: number;
  /** Whether the form ends with a button for another lesson. */
  addsLessons?: boolean;
}

/**
 * Only the title's placeholder varies between forms. The number of weeks is an ordinary input
 * starting at 8; it does not affect the week rows, which come from the form's own weeks.
 */
function studyDetails(titlePlaceholder: string): ClassForm['cards'][number] {
  return {
    title: '📚 Study Details',
    fields: [
      { label: 'Study Title', placeholder: titlePlaceholder },
      { label: 'Number of Weeks', start: 8 },
      { label: 'Study Description', rows: 2, placeholder: 'Brief overview of the study series' },
    ],
  };
}

/**
 * Both arguments are placeholders, so the two fields start out empty.
 */
function scriptureFocus(passage: string, themes: string): ClassForm['cards'][number] {
  return {
    title: '📖 Scripture Focus',
    fields: [
      { label: 'Primary Scripture', placeholder: passage },
      { label: 'Key Themes', placeholder: themes },
    ],
  };
}

/**
 * The scripture and verse become real starting values, while the points are only a placeholder,
 * one bullet per line: three points give "• God wants us to know", "• Life is in his Son" and "•
 * No condemnation in Christ", which fill the three rows. All these cards use the same labels, so
 * each call needs its own title to keep the drafts apart.
 */
function firstLesson(title: string, scripture: string, verse: string, points: string[]) {
  return {
    title,
    fields: [
      { label: 'Scripture', start: scripture },
      {
        label: 'Key Points',
        rows: 3,
        placeholder: points.map((point) => `• ${point}`).join('\n'),
      },
      { label: 'Memory Verse', start: verse },
    ],
  };
}

/** The form that a class of this type is opened with. Its lessons are those of a course. */
export const formOf = (type: unknown) => (isClassTypeId(type) ? CLASS_FORMS[type] : undefined);

/**
 * Partial, because a class type may have no form; formOf then returns undefined. formOf stands
 * above this constant but reads it only when called, so it must not be called before this module
 * has finished loading. With weeks at 13, the quarterly form gets 13 rows of two inputs, 26 in
 * all, after its one card.
 */
const CLASS_FORMS: Partial<Record<ClassTypeId, ClassForm>> = {
  ladiesClass: {
    title: "💐 Ladies' Class Builder",
    subtitle: "Create meaningful studies for women's spiritual growth",
    hints: {
      title: 'Study Ideas',
      ideas: [
        'Women of the Bible',
        'Proverbs 31',
        'Titus 2',
        'Ruth & Naomi',
        'Esther',
        'Mary & Martha',
      ],
      tipsTitle: "Tips for Ladies' Studies",
      tips: [
        'Create a welcoming atmosphere',
        'Allow time for sharing',
        'Focus on practical application',
        'Include prayer requests',
      ],
    },
    cards: [
      studyDetails('e.g., Women Who Changed the World'),
      scriptureFocus('e.g., Proverbs 31:10-31', 'Faith, Family, Service, Character, etc.'),
      {
        title: '💬 Discussion Questions',
        fields: [
          {
            rows: 4,
            placeholder:
              '1. What do we learn of her faith?\n2. What did it cost her?\n3. Who has been such a woman to you?\n4. Whom could you encourage this week?',
          },
        ],
      },
      {
        title: '🙏 Application & Prayer',
        fields: [
          {
            label: 'Application Points',
            rows: 3,
            placeholder: "Specific ways to apply this week's lesson",
          },
          {
            label: 'Prayer Focus',
            rows: 2,
            placeholder: 'Areas to lift up in prayer together',
          },
        ],
      },
    ],
  },
  mensClass: {
    title: "⚔️ Men's Class Builder",
    subtitle: 'Equip men to lead with faith and integrity',
    hints: {
      title: 'Study Ideas',
      ideas: [
        'Men of the Bible',
        'Leadership',
        'Spiritual Warfare',
        'Fatherhood',
        'Marriage',
        'Work Ethic',
      ],
      tipsTitle: "Tips for Men's Studies",
      tips: [
        'Be direct and practical',
        'Include accountability',
        'Address real-world challenges',
        'Encourage brotherhood',
      ],
    },
    cards: [
      studyDetails('e.g., Men of Courage'),
      scriptureFocus('e.g., Joshua 1:6-9', 'Courage, Leadership, Faith, Integrity, etc.'),
      {
        title: '💬 Discussion Questions',
        fields: [
          {
            rows: 4,
            placeholder:
              '1. What was he afraid of?\n2. What did God tell him to do?\n3. Where do you need that courage at work?\n4. Who will ask you about it next week?',
          },
        ],
      },
      {
        title: '💪 Accountability & Action',
        fields: [
          {
            label: 'Action Steps',
            rows: 3,
            placeholder: 'Specific challenges for the week ahead',
          },
          {
            label: 'Accountability Questions',
            rows: 2,
            placeholder: 'Questions to ask each other next week',
          },
        ],
      },
    ],
  },
  quarterlyClass: {
    title: '📅 13-Week Quarterly Builder',
    subtitle: 'Plan a full quarter of structured Bible study',
    hints: {
      title: 'Quarterly Planning',
      notes: [
        ['📖 Book Study', 'Cover one Bible book in depth over 13 weeks.'],
        ['🎯 Topical Series', 'Explore a theme from multiple angles.'],
        ['👥 Character Study', 'Learn from 13 Bible characters.'],
      ],
    },
    cards: [
      {
        title: '📚 Quarter Details',
        fields: [
          { label: 'Quarter Title', placeholder: 'e.g., Fall 2024: The Gospel of John' },
          { label: 'Quarter', start: 'Fall', choices: ['Fall', 'Winter', 'Spring', 'Summer'] },
          {
            label: 'Quarter Theme/Goal',
            rows: 2,
            placeholder: 'What should students gain from this quarter?',
          },
        ],
      },
    ],
    weeks: 13,
  },
  firstPrinciples: {
    title: '🌱 New Converts Class Builder',
    subtitle: 'Ground new believers in the fundamentals of the faith',
    hints: {
      title: 'Essential Topics',
      ideas: [
        'Assurance of Salvation',
        'Prayer',
        'Bible Study',
        'The Church',
        'Baptism',
        "Lord's Supper",
        'Christian Living',
        'Spiritual Growth',
      ],
      tipsTitle: 'Teaching Tips',
      tips: [
        'Start where they are',
        'Build on basics',
        'Encourage questions',
        'Provide mentorship',
      ],
    },
    cards: [
      {
        title: '📚 Class Details',
        fields: [
          { label: 'Class Title', placeholder: 'e.g., Foundations of Faith' },
          { label: 'Number of Lessons', start: 13 },
          { label: 'Class Goal', rows: 2, placeholder: 'By the end, students will...' },
        ],
      },
      firstLesson(
        '📖 Lesson 1: Assurance of Salvation',
        '1 John 5:11-13; Romans 8:1',
        '1 John 5:13',
        ['God wants us to know', 'Life is in his Son', 'No condemnation in Christ'],
      ),
      firstLesson(
        '📖 Lesson 2: The Importance of Prayer',
        'Matthew 6:5-15; Philippians 4:6-7',
        'Philippians 4:6',
        ['Jesus taught us to pray', 'Bring everything to God', 'His peace guards us'],
      ),
      firstLesson(
        '📖 Lesson 3: Studying the Bible',
        '2 Timothy 2:15; Psalm 119:105',
        '2 Timothy 2:15',
        ['Scripture lights the way', 'Handle it with care', 'Read a little every day'],
      ),
    ],
    addsLessons: true,
  },
};
