/**
 * Holds, as plain data, what two opposed speakers make of a verse, told in short sentences of our
 * own and not in quotations. An entry ties a debate, a verse and a proposition to two uses, and a
 * use is a pair with the speaker first and his reading second. Both members are strings, so the
 * compiler won't notice if they are swapped. Nothing is computed or checked here: names,
 * references and proposition ids are bare strings that have to agree with the records of the
 * debate.
 */
type Use = [speaker: string, usage: string];

/** What each side makes of a verse where the marks alone don't tell it in a sentence. */
interface ContestedVerse {
  /** The name of the debate's source. */
  debate: string;
  /**
   * A single verse, written as the book, a space, and chapter:verse. The name of a book may itself
   * begin with a number and hold a space, as in "1 Corinthians 7:14", so the first space doesn't
   * end it. The verse alone doesn't identify an entry: 1 Corinthians 7:14 is fought over in both
   * "cragge-tombes" and "porter-haggar", with other speakers and another proposition. Debate and
   * verse together do, as no such pair occurs twice in the list.
   */
  verse: string;
  /** Over which they use it. */
  proposition: string;
  /**
   * Exactly two, which the tuple type enforces: a verse that only one side uses can't be entered.
   * The order doesn't tell who affirms the proposition. On Leviticus 18:18 Orson Pratt stands
   * first, though it is his opponent who finds a law against a second wife there. The speaker need
   * not be one of those after whom the debate is named either: in "cragge-tombes" Henry Vaughan
   * argues against Tombes, and in "ives-sabbatarians" Ives faces Chamberlen, Tillam or Coppinger,
   * depending on the verse. So the name can't be derived from the debate and has to be given.
   */
  sides: [Use, Use];
}

/**
 * The entries of one debate don't all stand together: Deuteronomy 21:15 comes long after the other
 * verses of "pratt-newman", so whoever wants a debate whole must search the entire list. A
 * proposition may return with another verse, as p_graves_mean_state_of_ignorance does with Daniel
 * 12:2 and John 5:28, and even in another debate, as p_infants_have_the_covenant_seal does, so its
 * id must be read together with the debate. Apostrophes inside the sentences are typographic,
 * since a straight one would end the string. The list is readonly, but the type doesn't protect
 * the fields of its entries.
 */
export const CONTESTED_VERSES: readonly ContestedVerse[] = [
  {
    debate: 'russel-chandler',
    verse: 'Matthew 19:14',
    proposition: 'p_infants_are_church_members',
    sides: [
      [
        'Mr. Leigh',
        'The kingdom of heaven here is the visible church, and little children are part of it. Those whom their parents carried are said to come to Christ, so they may likewise be said to believe.',
      ],
      [
        'William Russel',
        'He asks whether the text is to prove that these children were baptized. It speaks of the kingdom of glory, to which little children may well belong.',
      ],
    ],
  },
  {
    debate: 'russel-chandler',
    verse: 'Mark 1:9',
    proposition: 'p_sprinkling_or_pouring_is_baptism',
    sides: [
      [
        'Mr. Leigh',
        'The preposition means "in" as well as "into". They might step a little way into the Jordan, and John might then pour a little water on them.',
      ],
      [
        'William Russel',
        'Jesus was baptized in the river, and the preposition, as it is joined here, means "into".',
      ],
    ],
  },
  {
    debate: 'russel-chandler',
    verse: 'Acts 8:38',
    proposition: 'p_sprinkling_or_pouring_is_baptism',
    sides: [
      [
        'Mr. Leigh',
        'The Greek means that Philip and the eunuch went down to the water and came up from it.',
      ],
      [
        'William Russel',
        'Philip and the eunuch had no reason to go down into the water unless the eunuch was to be covered with it.',
      ],
    ],
  },
  {
    debate: 'russel-chandler',
    verse: 'Mark 16:16',
    proposition: 'p_infants_ought_to_be_baptised',
    sides: [
      [
        'Mr. Leigh',
        'If this verse makes belief necessary before baptism, it makes it necessary to salvation too, and then all infants are damned.',
      ],
      [
        'William Russel',
        'The promise is to the one who believes and is baptized, and there is not one word of infants.',
      ],
    ],
  },
  {
    debate: 'cragge-tombes',
    verse: '1 Corinthians 7:14',
    proposition: 'p_children_holy_by_covenant',
    sides: [
      [
        'Henry Vaughan',
        'One believing parent makes the children holy enough to be admitted into the covenant. It would have been no news to tell the Corinthians that their children were legitimate.',
      ],
      [
        'John Tombes',
        'Paul settles whether a believer may go on living with an unbelieving partner. The children are holy in that they are legitimate.',
      ],
    ],
  },
  {
    debate: 'porter-haggar',
    verse: '1 Corinthians 7:14',
    proposition: 'p_believers_children_are_holy',
    sides: [
      [
        'Thomas Porter',
        'Paul calls the children holy without any addition, while the unbeliever is sanctified by husband or wife. They are holy by covenant, and the holy may be baptized.',
      ],
      ['Henry Haggar', 'By this text unbelievers could be proved to be holy just as well.'],
    ],
  },
  {
    debate: 'cragge-tombes',
    verse: 'Acts 2:39',
    proposition: 'p_promise_belongs_to_infants',
    sides: [
      [
        'John Cragge',
        'Peter says that the promise is, not will be, to their children, so it belongs to the children of believers now.',
      ],
      [
        'John Tombes',
        'The promise belongs to the children of believers when the children actually believe, and not before.',
      ],
    ],
  },
  {
    debate: 'cragge-tombes',
    verse: 'Genesis 17:7',
    proposition: 'p_infants_have_the_covenant_seal',
    sides: [
      [
        'John Cragge',
        'God made an everlasting covenant with Abraham and with his descendants after him.',
      ],
      [
        'John Tombes',
        'Everlasting means only a long time. Later he grants that the covenant continues to the end of the world, but not to infants.',
      ],
    ],
  },
  {
    debate: 'pratt-newman',
    verse: 'Leviticus 18:18',
    proposition: 'p_leviticus_forbids_second_wife',
    sides: [
      [
        'Orson Pratt',
        'The Hebrew forbids a man to take a wife to her sister. The other reading stands in the margin and not in the text, put there by some unauthorized person.',
      ],
      [
        'J. P. Newman',
        'The verse forbids taking one wife to another, and this is a plain law against polygamy.',
      ],
    ],
  },
  {
    debate: 'pratt-newman',
    verse: 'Deuteronomy 25:5',
    proposition: 'p_levirate_law_commands_polygamy',
    sides: [
      [
        'Orson Pratt',
        'The law is general and binds near kinsmen whether they are married or not, so it does not only sanction polygamy but commands it.',
      ],
      [
        'J. P. Newman',
        'He asks for a single instance in the Bible in which a married man was compelled to obey this law.',
      ],
    ],
  },
  {
    debate: 'pratt-newman',
    verse: 'Numbers 31:17',
    proposition: 'p_bible_sanctions_polygamy',
    sides: [
      [
        'Orson Pratt',
        'The girls of Midian were kept alive so that the Israelites might have them lawfully.',
      ],
      [
        'J. P. Newman',
        'The passage has nothing to do with polygamy. It tells how a war ended, with some of the people killed and the rest enslaved.',
      ],
    ],
  },
  {
    debate: 'ives-sabbatarians',
    verse: 'James 2:8',
    proposition: 'p_whole_law_in_james',
    sides: [
      [
        'Peter Chamberlen',
        'The royal law is the Ten Commandments, since James quotes the sum of the second table. All Christians must keep it, and so they must keep the seventh day.',
      ],
      [
        'Jeremiah Ives',
        'All believers are bound to keep the royal law of which James speaks, yet they are not bound to keep the seventh-day Sabbath.',
      ],
    ],
  },
  {
    debate: 'ives-sabbatarians',
    verse: 'Romans 2:14',
    proposition: 'p_sabbath_law_of_nature',
    sides: [
      [
        'Peter Chamberlen',
        'The Gentiles did by nature what the law contains, so what Moses gave in writing was already written in their hearts.',
      ],
      [
        'Jeremiah Ives',
        'The text makes directly against this. That the Gentiles did things contained in the law does not mean that they did all of them.',
      ],
    ],
  },
  {
    debate: 'ives-sabbatarians',
    verse: 'Romans 14:5',
    proposition: 'p_every_day_alike',
    sides: [
      [
        'Thomas Tillam',
        'Every day means every common day and not the Sabbath, as it does in Exodus 16. Without that exception nobody may contend for the first day of the week either.',
      ],
      [
        'Jeremiah Ives',
        'Paul leaves believing Gentiles free to esteem one day above another, or to esteem every day as they are persuaded.',
      ],
    ],
  },
  {
    debate: 'ives-sabbatarians',
    verse: 'Exodus 20:10',
    proposition: 'p_law_of_moses_binds_gentiles',
    sides: [
      [
        'Peter Chamberlen',
        'The seventh-day Sabbath is commanded to strangers, and what is commanded to strangers is commanded to Gentiles.',
      ],
      [
        'Jeremiah Ives',
        'The stranger within the gates of Israel was a proselyte, and the Greek version has that very word.',
      ],
    ],
  },
  {
    debate: 'ives-sabbatarians',
    verse: 'Mark 2:27',
    proposition: 'p_sabbath_made_for_all_men',
    sides: [
      [
        'Thomas Tillam',
        'Christ says that the Sabbath was made for man, and the Greek and Latin words for man take in all people.',
      ],
      [
        'Jeremiah Ives',
        'There is no command to all men in this text, and much less one to all believers.',
      ],
    ],
  },
  {
    debate: 'ives-sabbatarians',
    verse: 'Hebrews 4:9',
    proposition: 'p_christ_commands_seventh_day',
    sides: [
      [
        'Matthew Coppinger',
        'The margin reads that there remains a keeping of a sabbath to the people of God. If this letter binds the Hebrews to the seventh day, it binds all believing Gentiles.',
      ],
      [
        'Jeremiah Ives',
        'The Greek ought to be read "a sabbatism" rather than the keeping of a sabbath, and in any case the word is not "sabbath day".',
      ],
    ],
  },
  {
    debate: 'coppin-rosewell',
    verse: 'Matthew 25:46',
    proposition: 'p_future_punishment_endless',
    sides: [
      [
        'Richard Coppin',
        'Everlasting means as long as a certain dispensation of God lasts. People may go into everlasting punishment and yet come out of it.',
      ],
      [
        'Daniel French',
        'The wicked go into everlasting punishment, and so there is no redemption out of hell.',
      ],
    ],
  },
  {
    debate: 'danson-fisher',
    verse: 'John 1:9',
    proposition: 'p_christ_enlightens_every_man',
    sides: [
      [
        'Richard Hubberthorn',
        'Scripture says that Christ enlightens every man who comes into the world, and every man is not some men.',
      ],
      [
        'Thomas Danson',
        'The words cannot be taken by the letter. Either Christ enlightens all who are enlightened, or he enlightens some of every nation.',
      ],
    ],
  },
  {
    debate: 'danson-fisher',
    verse: 'Luke 1:6',
    proposition: 'p_saints_free_from_sin_here',
    sides: [
      [
        'Samuel Fisher',
        'Zacharias and Elizabeth were righteous before God and walked blameless in all his commandments, and one instance is enough.',
      ],
      [
        'Thomas Danson',
        'Righteous before God need not mean a perfect righteousness of their own, since a believer is accepted though his works are not perfect.',
      ],
    ],
  },
  {
    debate: 'danson-fisher',
    verse: 'Ecclesiastes 7:20',
    proposition: 'p_saints_free_from_sin_here',
    sides: [
      [
        'Samuel Fisher',
        'The words are true, but the just man is redeemed from the earth and dwells in heaven.',
      ],
      [
        'Thomas Danson',
        'The text stands against the doctrine of perfection. A just man whose heart is in heaven still lives on earth.',
      ],
    ],
  },
  {
    debate: 'osborne-coppin',
    verse: 'Daniel 12:2',
    proposition: 'p_graves_mean_state_of_ignorance',
    sides: [
      [
        'John Osborne',
        'To sleep in the dust is to be dead, so to awake is to rise to life, and some awake to shame and contempt.',
      ],
      [
        'Richard Coppin',
        'The dust is the ignorance of mankind, in which a man’s joys lie buried until they are shown to him.',
      ],
    ],
  },
  {
    debate: 'osborne-coppin',
    verse: 'John 5:28',
    proposition: 'p_graves_mean_state_of_ignorance',
    sides: [
      [
        'John Osborne',
        'Christ speaks of an hour to come, in which those in the graves are raised, some to life and some to damnation.',
      ],
      [
        'Richard Coppin',
        'This is still to come, but the grave means a state of ignorance, darkness and corruption.',
      ],
    ],
  },
  {
    debate: 'pratt-newman',
    verse: 'Deuteronomy 21:15',
    proposition: 'p_bible_sanctions_polygamy',
    sides: [
      [
        'Orson Pratt',
        'The law of inheritance for the sons of two wives sanctions having more than one wife.',
      ],
      [
        'J. P. Newman',
        'The law only protects the first-born’s rights when a man has transgressed by taking two wives.',
      ],
    ],
  },
  {
    debate: 'gunning-denne',
    verse: 'John 3:5',
    proposition: 'p_born_of_water_means_baptism',
    sides: [
      [
        'Peter Gunning',
        'Christ says that no one enters the kingdom without birth of water and Spirit. "Any one" covers man, woman and child, and "water" is baptism.',
      ],
      [
        'Henry Denne',
        'Christ speaks to Nicodemus, and neither to children nor of them. The water is a figure, and not the water of baptism.',
      ],
    ],
  },
  {
    debate: 'porter-haggar',
    verse: 'Acts 2:38',
    proposition: 'p_infants_have_the_covenant_seal',
    sides: [
      ['Thomas Porter', 'Peter joins baptism to a promise made to the hearers and their children.'],
      ['Henry Haggar', 'Baptism requires repentance and faith, which infants cannot have.'],
    ],
  },
];
