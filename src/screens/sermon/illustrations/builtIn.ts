/*
 * Supplies the illustrations that come with the program. The texts are written here, but the
 * quoted words in some of them are a placeholder, filled from a separate quotations file that is
 * loaded when a component first uses the hook. The position of a text gives its id, and that id is
 * also the key of its quotation, so the order of the list and the keys in the file must agree.
 * Until the quotations are there, and for good if they cannot be had, the texts that need one are
 * missing from the result.
 */
import { QUOTATIONS_FILE, type Quotations } from '@contract/quotations';
import { useMemo, useState } from 'react';
import { useSettled } from '@/kit/useSettled';
import { fetchJsonOrNull } from '@/store/content';
import type { Illustration } from '@/store/illustrations';

/**
 * Only what differs from one text to the next. The id and the two flags are added for all of them
 * further down, so an entry cannot set them itself.
 */
type Text = Pick<Illustration, 'category' | 'title' | 'content' | 'source' | 'tags'>;

/** Stands for the quoted words, which come from their book in the library. */
const QUOTATION = '{quotation}';
/**
 * Shared by the stories made up for this list. It follows the text in a sermon like any other
 * source, so listeners are not led to take a parable for a report.
 */
const OWN_PARABLE = 'A parable written for this collection';

/**
 * Their place gives each its id, which the user's copies keep: add new ones at the end. A sermon
 * has the source below the text, after a dash. A bare name or verse would seem to have said it.
 */
const TEXTS: Text[] = [
  {
    category: 'story',
    title: 'The Borrowed Ladder',
    content:
      'A man borrowed his neighbour’s ladder every autumn, and always brought it back with a rung loose. The neighbour mended it each winter and said nothing. Then the borrower fell ill, and it was the neighbour who climbed that ladder to clear his gutters. “Why did you never complain?” asked the sick man. “I wanted a neighbour,” he said, “more than I wanted a ladder.”',
    source: OWN_PARABLE,
    tags: ['forgiveness', 'neighbours', 'patience', 'kindness'],
  },
  {
    category: 'story',
    title: 'The Last Row of Beans',
    content:
      'A girl was sent to water the garden every evening. She did it well, but for the last row, which nobody could see from the house. In August the family gathered beans from every row but one. “I never looked whether you had watered them,” said her father. “The beans did.”',
    source: OWN_PARABLE,
    tags: ['integrity', 'faithfulness', 'sowing and reaping', 'work'],
  },
  {
    category: 'story',
    title: 'The Ferryman’s Lantern',
    content:
      'An old ferryman hung a lantern on the landing each night, though hardly anyone crossed after dark. His son called it a waste of oil. Then one night, in thick fog, a doctor rowed over to a sick child, and found the landing by that light. “Now you see,” said the old man. “I never knew which night it would be. So I lit it every night.”',
    source: OWN_PARABLE,
    tags: ['light', 'faithfulness', 'readiness', 'service'],
  },
  {
    category: 'historical',
    title: 'Seven Years without a Convert',
    content:
      'William Carey landed in Bengal in November 1793. He buried a little son there, saw his wife lose her reason, worked for his bread and translated the Scriptures at night. Seven years went by before he baptised the first Hindu believer, the carpenter Krishna Pal, in December 1800. Early the next year the Bengali New Testament was in print.',
    source: 'From the life of William Carey',
    tags: ['perseverance', 'missions', 'patience', 'hope'],
  },
  {
    category: 'historical',
    title: 'The Prayer at the Stake',
    content:
      'William Tyndale had given the English a New Testament that they could read, and was put to death as a heretic in 1536. His last prayer, as it was handed down, was that the Lord would open the King of England’s eyes. Within three years that king had ordered an English Bible to be set up in every parish church, and most of its New Testament was Tyndale’s own work.',
    source: 'From the life of William Tyndale',
    tags: ['prayer', 'Bible', 'martyrs', 'courage'],
  },
  {
    category: 'historical',
    title: 'Eighty-Six Years',
    content:
      'Polycarp, the old bishop of Smyrna, was brought into the arena and told to curse Christ and go free. He answered that he had served him for eighty-six years and had never been wronged by him: how could he now speak evil of the King who had saved him? The crowd called for fire, and he went to it giving thanks.',
    source: 'Retold from The Martyrdom of Polycarp',
    tags: ['faithfulness', 'martyrs', 'old age', 'confession'],
  },
  {
    category: 'quote',
    title: 'The Restless Heart',
    content: `Augustine had looked for rest in learning, in love and in applause before he looked for it in God. On the first page of his Confessions he says why he had not found it: “${QUOTATION}”`,
    source: 'With words from Augustine, Confessions, Book I',
    tags: ['rest', 'worship', 'searching', 'conversion'],
  },
  {
    category: 'quote',
    title: 'Free, and a Servant',
    content: `In 1520 Martin Luther put the Christian’s life into one sentence, of which one half seems to deny the other: “${QUOTATION}” Faith makes us free, and love puts that freedom to work.`,
    source: 'With words from Martin Luther, Concerning Christian Liberty',
    tags: ['freedom', 'service', 'faith', 'love'],
  },
  {
    category: 'quote',
    title: 'Better Methods, Better Men',
    content: `E. M. Bounds wrote for preachers who were always looking for a new plan, and thought that their own prayers mattered more than any plan: “${QUOTATION}” It is a sentence to read again before the next meeting about what the church should try.`,
    source: 'With words from E. M. Bounds, Power through Prayer',
    tags: ['prayer', 'preaching', 'church', 'character'],
  },
  {
    category: 'analogy',
    title: 'The Anchor out of Sight',
    content:
      'An anchor does no good on deck, where the crew can see it. It holds only when it has gone down through dark water to ground that nobody aboard has ever seen. All that shows above is a rope pulled tight. Hope is such an anchor: it is fastened where we cannot look, and the strain on the rope is the sign that it holds.',
    source: 'Compare Hebrews 6:19',
    tags: ['hope', 'trials', 'assurance', 'trust'],
  },
  {
    category: 'analogy',
    title: 'Scaffolding',
    content:
      'While a house is being built, the scaffolding is what everybody sees. It may be taller than the house and hide it altogether. But nobody lives in the scaffolding, and one day it is taken down and carried off. Health, money and a good name stand around us like that for a time. What God is building is behind them.',
    source: 'Compare 2 Corinthians 4:16-18',
    tags: ['eternity', 'possessions', 'growth', 'ageing'],
  },
  {
    category: 'analogy',
    title: 'Who Holds Up the Bridge',
    content:
      'Two people cross a bridge. One strides over it whistling; the other clings to the rail and counts every plank. Both reach the far side, for the bridge did not ask how boldly they walked. What saves us is not the strength of our faith but the strength of the one on whom we have stepped. Only those who stay on the bank are not carried.',
    source: 'Compare Mark 9:24',
    tags: ['faith', 'doubt', 'assurance', 'salvation'],
  },
  {
    category: 'object',
    title: 'Salt in the Glass',
    content:
      'Bring a jar of salt and a glass of water. Stir a spoonful into the water until it can no longer be seen, and let somebody taste: not one drop is as it was before. Then hold up the jar. That salt is white and dry and pure, and it has changed nothing at all. Ask which of the two the church is this week.',
    source: 'Compare Matthew 5:13',
    tags: ['influence', 'witness', 'church', 'world'],
  },
  {
    category: 'object',
    title: 'The Knot',
    content:
      'Tie a loose knot in a cord, and ask two people to undo it by pulling at the ends. The harder they pull, the smaller and harder it grows. Now let each of them give some cord, and move his hand towards the other’s. The knot opens almost by itself. Most quarrels were drawn tight by two people who were both pulling.',
    source: 'Compare Proverbs 15:1',
    tags: ['peace', 'anger', 'marriage', 'reconciliation'],
  },
  {
    category: 'object',
    title: 'The Sealed Letter',
    content:
      'Hold up a letter that was never opened. It has the right name on it, somebody paid to send it, and it has lain on the table for weeks where all could see it. Ask what good it has done so far. Then open it, and read one line aloud. Now lay a Bible beside it, and let the question stand.',
    source: 'Compare James 1:22',
    tags: ['Bible', 'reading', 'neglect', 'obedience'],
  },
  {
    category: 'hymn',
    title: 'The Captain Who Wrote “Amazing Grace”',
    content:
      'John Newton was a sailor in the slave trade when a storm in March 1748 made him pray. The change was slow: he went on commanding slave ships for years. As a pastor in Olney he wrote “Amazing Grace” for New Year’s Day 1773. In 1788 he confessed in print, with shame, what he had done at sea, and he lived to see Parliament end the trade in 1807.',
    source: 'From the life of John Newton',
    tags: ['grace', 'repentance', 'change', 'slavery'],
  },
  {
    category: 'hymn',
    title: 'A Carol without a Manger',
    content:
      '“Joy to the World” is sung at Christmas, yet it names no shepherd, no star and no stable. Isaac Watts published it in 1719 as his version of the second half of Psalm 98, in which seas and hills rejoice because the Lord is coming to judge the earth. It looks forward as well as back: the child of Bethlehem is the King who comes.',
    source: 'On a hymn by Isaac Watts, 1719',
    tags: ['Christmas', 'second coming', 'joy', 'Psalms'],
  },
  {
    category: 'hymn',
    title: 'Blind, and Full of Songs',
    content:
      'Fanny Crosby lost her sight when she was a few weeks old. She learned long passages of the Bible by heart, taught at a school for the blind, and wrote the words of more than eight thousand hymns, among them “Blessed Assurance”. Her publishers printed many under invented names, so that one woman should not seem to fill the whole book.',
    source: 'From the life of Fanny Crosby, 1820–1915',
    tags: ['affliction', 'gifts', 'praise', 'service'],
  },
];

/**
 * Ids count from 1, so “The Restless Heart”, at index 6, becomes prebuilt-7. Were a text put in
 * before it, it would become prebuilt-8 and receive the quotation meant for “Free, and a Servant”;
 * copies kept under the old ids would point to the wrong texts as well. The list is built once
 * when the module loads and is shared by all users of the hook, so its objects must not be
 * changed. Here the contents still hold the placeholder.
 */
const PREBUILT_ILLUSTRATIONS: Illustration[] = TEXTS.map((text, i) => ({
  id: `prebuilt-${i + 1}`,
  ...text,
  favorite: false,
  prebuilt: true,
}));

/** Those whose quotation is not installed are left out. */
export function useBuiltInIllustrations(): Illustration[] {
  // The initial function runs when the component mounts, and the state keeps its promise over
  // later renders. A plain call in the body would start a new request on each render and give
  // useSettled a different promise each time. There is no setter, as the file is not loaded again
  // while the component lives.
  const [loading] = useState(() => fetchJsonOrNull<Quotations>(QUOTATIONS_FILE));
  // Has no quotations at first, so the component draws without waiting for the file and draws
  // again once it has arrived.
  const quotations = useSettled(loading);
  // A missing file and one still loading are treated alike, as an empty set. Of the 18 texts, the
  // three with a placeholder are then left out and 15 remain; with all three quotations present
  // the list grows to 18. The memo keeps the same array, and the same filled-in objects, until the
  // quotations change, so other renders do not repeat the work.
  return useMemo(() => withQuotations(quotations ?? {}), [quotations]);
}

/**
 * Fills the placeholders without touching the shared list. A changed text is a copy, so the
 * original keeps its placeholder and can be filled again when the quotations arrive or another
 * component asks.
 */
function withQuotations(quotations: Quotations): Illustration[] {
  // With flatMap one pass can both change and drop: a returned object stays as one entry, and an
  // empty array adds none. The order of the list is kept.
  return PREBUILT_ILLUSTRATIONS.flatMap((illustration) => {
    const { id, content } = illustration;
    // Most texts quote nothing and pass through as the same object. This has to come before the
    // lookup, or they would be dropped for having no entry in the file.
    if (!content.includes(QUOTATION)) return illustration;
    // The file is keyed by the ids made above, such as prebuilt-9 for “Better Methods, Better
    // Men”. Moving a text in the list therefore means changing its key there too.
    const quotation = quotations[id];
    // An empty quotation counts as a missing one, so a card never shows a bare pair of quotation
    // marks. The replacement is a function because in a plain string a sequence such as $& has a
    // special meaning, while a function's result is put in exactly as it is. With a string to
    // search for, replace changes only the first match, so a text can hold one placeholder at
    // most.
    return quotation
      ? { ...illustration, content: content.replace(QUOTATION, () => quotation) }
      : [];
  });
}
