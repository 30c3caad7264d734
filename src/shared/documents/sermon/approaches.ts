/*
 * Supplies the ready-made sermon outlines and finds the one that an id stands for. The list is
 * plain data, and both other exports draw on it: `findApproach` searches it before the user's own
 * approaches, and `READY_HEADINGS` gathers its section titles once, when the module loads. A
 * section added to the list is therefore in that set without further work, while titles of the
 * user's own approaches are not. The set compares whole strings, so after a title is reworded, a
 * heading with the old wording no longer matches.
 */
import { COLORS } from '@contract/colors';
import ClassicalIcon from '@mui/icons-material/AccountBalance';
import StoryIcon from '@mui/icons-material/AutoStories';
import StudyIcon from '@mui/icons-material/Biotech';
import DevotionIcon from '@mui/icons-material/Favorite';
import PassageIcon from '@mui/icons-material/MenuBook';
import TopicIcon from '@mui/icons-material/Topic';
import type { SvgIcon } from '@mui/material';

/** A way of building a sermon. */
export interface SermonApproach {
  /**
   * The key that `findApproach` compares, exactly and with its capitals. Renaming a built-in one
   * takes an entry in `OLDER_IDS` as well, or sermons that hold the old id find nothing. An own
   * approach needs an id that is neither built-in nor one of the older ones: with `carnegie` it
   * could not be found, because the search would go on for `anecdotal`.
   */
  id: string;
  /**
   * `findApproach` doesn't look at the name, so unlike the id it can be reworded without an entry
   * in `OLDER_IDS`.
   */
  name: string;
  /** The user's own approaches have none. */
  icon?: typeof SvgIcon | null;
  description: string;
  /**
   * Not a mark of one approach: `topical` and `oratorical` both have `COLORS.amber`, so nothing
   * can be looked up by it. The built-in ones take theirs from `COLORS`, but the type admits any
   * string.
   */
  color: string;
  /** Each title becomes a main point; the hint says what that part of the sermon should do. */
  structure: { title: string; hint: string }[];
  /**
   * No built-in approach sets this, so there it is undefined and not false; a comparison with
   * `false` would miss them. `findApproach` doesn't read it either: what comes first is decided by
   * the place in the list.
   */
  isCustom?: boolean;
}

/** In the order in which they are offered. No two sections have the same title. */
export const SERMON_APPROACHES: SermonApproach[] = [
  {
    id: 'exegetical',
    name: 'Exegetical',
    icon: StudyIcon,
    description: 'Deep analysis of a single passage — word studies, grammar, historical context',
    color: COLORS.teal,
    structure: [
      {
        title: 'Historical & Literary Context',
        hint: 'Say who wrote this, to whom, when and why, and what kind of writing it is.',
      },
      {
        title: 'Word Study',
        hint: 'Explain the Greek or Hebrew words on which the meaning turns, and how the writer uses them elsewhere.',
      },
      {
        title: 'Grammatical Analysis',
        hint: 'Follow the sentence: its main verb, the tenses, and the small words that join one thought to the next.',
      },
      {
        title: 'Theological Significance',
        hint: 'Show where the passage stands in the whole of Scripture, and what it teaches of God, of Christ and of us.',
      },
      {
        title: 'Application',
        hint: 'Ask what it meant for those who heard it first, then what it means for your hearers today.',
      },
    ],
  },
  {
    id: 'expository',
    name: 'Expository',
    icon: PassageIcon,
    description: 'Verse-by-verse exposition — let the text drive the structure',
    color: COLORS.deepPlum,
    structure: [
      {
        title: 'Introduction & Context',
        hint: 'Raise the question that the passage answers, and tell what comes just before it.',
      },
      {
        title: 'Verses 1-X: [First Section]',
        hint: 'Explain the first section in its own words, and put its point into one sentence.',
      },
      {
        title: 'Verses X-Y: [Second Section]',
        hint: 'Show how this section builds on the first, and dwell on what the text itself dwells on.',
      },
      {
        title: 'Verses Y-Z: [Third Section]',
        hint: 'Bring out where the writer has been leading, and join the points into one thought.',
      },
      {
        title: 'Conclusion & Response',
        hint: 'Sum up the passage in a sentence, and name the response that it calls for.',
      },
    ],
  },
  {
    id: 'topical',
    name: 'Topical',
    icon: TopicIcon,
    description:
      'Theme-driven with multiple supporting texts — address a specific topic or question',
    color: COLORS.amber,
    structure: [
      {
        title: 'Introduction: The Question/Topic',
        hint: 'Put the question as your hearers would ask it, and say why the answer matters.',
      },
      {
        title: 'Point 1 + Scripture Support',
        hint: 'Begin with the clearest passage, read it in its context, and draw one point from it.',
      },
      {
        title: 'Point 2 + Scripture Support',
        hint: 'Add a passage by another writer that confirms the first point and carries it further.',
      },
      {
        title: 'Point 3 + Scripture Support',
        hint: 'Take up a passage that seems hard to fit, and show how it agrees with the others.',
      },
      {
        title: 'Synthesis & Application',
        hint: 'Say in one sentence what the passages teach together, and what follows for this week.',
      },
    ],
  },
  {
    id: 'devotional',
    name: 'Devotional',
    icon: DevotionIcon,
    description: 'Inspirational and practical — shorter, focused on heart transformation',
    color: COLORS.crimson,
    structure: [
      {
        title: 'Opening Story or Hook',
        hint: 'Start with a moment of ordinary life that everyone in the room knows.',
      },
      {
        title: 'The Scripture',
        hint: 'Read a short passage slowly, and give only the background that it needs.',
      },
      {
        title: 'Reflection',
        hint: 'Stay with one thought of the passage, and let it speak to a hope, a fear or a habit.',
      },
      {
        title: 'Personal Response',
        hint: 'Ask one honest question that each hearer can answer before God.',
      },
      {
        title: 'Closing Prayer/Meditation',
        hint: 'Turn the thought of the passage into a short prayer, with its own words where you can.',
      },
    ],
  },
  {
    id: 'oratorical',
    name: 'Oratorical',
    icon: ClassicalIcon,
    description:
      'Classical arrangement — win the hearing, state the case, prove it, answer the objection',
    color: COLORS.amber,
    structure: [
      {
        title: 'Exordium — Opening',
        hint: 'Win attention and goodwill, and do not argue yet.',
      },
      {
        title: 'Narratio — The Facts',
        hint: 'Tell what must be known of the matter, so fairly that an opponent would accept it.',
      },
      {
        title: 'Partitio — The Divisions',
        hint: 'Say what is agreed, what is to be proved, and in which steps you will prove it.',
      },
      {
        title: 'Confirmatio — The Proof',
        hint: 'Prove each step from Scripture, and keep a strong argument for the end.',
      },
      {
        title: 'Refutatio — The Answer',
        hint: 'Put the best objection as strongly as its friends would, then answer it with respect.',
      },
      {
        title: 'Peroratio — The Close',
        hint: 'Recall the proof in a few sentences, then appeal to the heart and the will.',
      },
    ],
  },
  {
    id: 'anecdotal',
    name: 'Anecdotal',
    icon: StoryIcon,
    description: 'Delivery-first — one idea, carried by story and driven to a single action',
    color: COLORS.green,
    structure: [
      {
        title: 'Incident — Open with the Story',
        hint: 'Begin in the middle of something that happened, with its people and its place, and without a preface.',
      },
      {
        title: 'The One Idea',
        hint: 'Say the one thing to be remembered, in a sentence short enough to repeat.',
      },
      {
        title: 'Evidence & Illustration',
        hint: 'Support the idea from the passage, and make it visible with one or two examples.',
      },
      {
        title: 'Action — What to Do',
        hint: 'Ask for one specific action, small enough to be done this week.',
      },
    ],
  },
];

/** The ids that two of them have in older sermons. */
const OLDER_IDS = new Map([
  ['ciceronian', 'oratorical'],
  ['carnegie', 'anecdotal'],
]);

/** The built-in approach of this id, or else the user's own. */
export function findApproach(
  id: string | null | undefined,
  own: SermonApproach[] = [],
): SermonApproach | undefined {
  // The two fallbacks do different work. The inner one only gives the map a string to look up when
  // there is no id; the outer one keeps every id that was not renamed. So `carnegie` becomes
  // `anecdotal`, `topical` stays as it is, and null stays null, which equals no approach's id and
  // so ends in undefined.
  const current = OLDER_IDS.get(id ?? '') ?? id;
  // The first match wins, so the built-in ones have to stand before the user's own, and of two own
  // approaches with one id the earlier is found. The spread makes a new list but doesn't copy the
  // entries: a caller that changed the result would change the shared outline for everyone.
  // Callers must expect undefined, as when the approach is not among those passed in `own`.
  return [...SERMON_APPROACHES, ...own].find((approach) => approach.id === current);
}

/** Every heading that an approach of the program writes. */
export const READY_HEADINGS = new Set(
  SERMON_APPROACHES.flatMap(({ structure }) => structure.map(({ title }) => title)),
);
