/*
 * Holds the claims about the Lord's supper: how often it was kept, what it consists of, what it
 * means and how it is to be taken. The records are static, and reach the rest of the program
 * through the combined list, which also draws the passages for study from their references. The
 * weekly supper is the one claim here with "medium" confidence and with counterevidence; the
 * others are "high" or "very high". Several claims lean on the same few chapters, so a passage may
 * be cited more than once, each time with a note that fits the claim at hand.
 */
import type { Assertion } from '../assertion';

/**
 * The type of evidence belongs to the claim, not to the verse: "Luke 22:19" is explicit for the
 * remembrance, but an example for the giving of thanks. Cited twice, it still makes one entry in
 * the study set. Overlapping ranges are not merged, so "1 Corinthians 11:23-26", "11:24-26" and
 * "11:25-26" of that letter make three. Three claims share the subdomain "practice", so only the
 * id tells them apart. Remarks such as "no day is named" say how far a text reaches; without them
 * the weekly supper would look better attested than its "medium" allows.
 */
export const COMMUNION: readonly Assertion[] = [
  {
    id: 'weekly_supper',
    claim: 'The church broke bread every first day of the week',
    domain: 'communion',
    subdomain: 'frequency',
    confidence: 'medium',
    evidence: [
      {
        type: 'example',
        refs: ['Acts 20:7'],
        notes:
          'On the first day of the week the disciples at Troas "came together to break bread".',
      },
      {
        type: 'pattern',
        refs: ['1 Corinthians 11:20', '1 Corinthians 16:2'],
        notes:
          'Corinth comes together for the Lord’s supper, and sets money aside on the first day; the two are not joined in the text.',
      },
      {
        type: 'example',
        refs: ['Acts 2:42'],
        notes: 'The first converts continue "in breaking of bread"; no day is named.',
      },
    ],
    counterevidence: [
      {
        type: 'explicit',
        refs: ['1 Corinthians 11:25-26'],
        notes: 'Paul writes "as often as ye eat this bread", and sets no day.',
      },
      {
        type: 'example',
        refs: ['Acts 2:46'],
        notes:
          'In Jerusalem they were "breaking bread from house to house", perhaps at every meal.',
      },
    ],
    geographic: ['Troas', 'Corinth', 'Jerusalem'],
  },
  {
    id: 'bread_and_cup',
    claim: 'The Lord’s supper is of bread and the fruit of the vine',
    domain: 'communion',
    subdomain: 'elements',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Matthew 26:26-29'],
        notes: 'Jesus takes bread, then the cup, and calls what is in it "this fruit of the vine".',
      },
      {
        type: 'explicit',
        refs: ['Mark 14:22-25'],
        notes: 'Mark tells the same of the bread and of "the fruit of the vine".',
      },
      {
        type: 'explicit',
        refs: ['Luke 22:17-20'],
        notes: 'Luke has the bread and the cup, "the new testament in my blood".',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 11:23-26'],
        notes: 'Paul hands on what he received about "this bread" and "this cup".',
      },
    ],
    geographic: ['Jerusalem', 'Corinth'],
  },
  {
    id: 'supper_remembers',
    claim: 'The Lord’s supper recalls and proclaims the Lord’s death',
    domain: 'communion',
    subdomain: 'meaning',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Luke 22:19'],
        notes: 'Jesus says of the bread, "this do in remembrance of me".',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 11:24-26'],
        notes: 'In eating and drinking "ye do shew the Lord’s death till he come".',
      },
    ],
    geographic: ['Jerusalem', 'Corinth'],
  },
  {
    id: 'self_examination',
    claim: 'Each one is to examine himself before he eats and drinks',
    domain: 'communion',
    subdomain: 'practice',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Corinthians 11:28'],
        notes:
          '"But let a man examine himself, and so let him eat of that bread, and drink of that cup."',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 11:27'],
        notes: 'Whoever eats or drinks "unworthily" is guilty "of the body and blood of the Lord".',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 11:29-31'],
        notes: '"For if we would judge ourselves, we should not be judged."',
      },
    ],
    geographic: ['Corinth'],
  },
  {
    id: 'shared_supper',
    claim: 'The supper is shared by the congregation together',
    domain: 'communion',
    subdomain: 'practice',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Corinthians 11:33'],
        notes: '"When ye come together to eat, tarry one for another."',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 10:17'],
        notes:
          '"For we being many are one bread, and one body: for we are all partakers of that one bread."',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 11:20-22'],
        notes: 'Paul blames them because each "taketh before other his own supper".',
      },
      {
        type: 'example',
        refs: ['Acts 20:7'],
        notes: 'The disciples at Troas "came together to break bread".',
      },
    ],
    geographic: ['Corinth', 'Troas'],
  },
  {
    id: 'thanks_at_supper',
    claim: 'Thanks are given for the bread and for the cup',
    domain: 'communion',
    subdomain: 'practice',
    confidence: 'high',
    evidence: [
      {
        type: 'example',
        refs: ['Matthew 26:26-27'],
        notes: 'Jesus blesses the bread, and "he took the cup, and gave thanks".',
      },
      {
        type: 'example',
        refs: ['Luke 22:19'],
        notes: '"And he took bread, and gave thanks, and brake it".',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 10:16'],
        notes: 'Paul calls it "The cup of blessing which we bless".',
      },
    ],
    geographic: ['Jerusalem', 'Corinth'],
  },
];
