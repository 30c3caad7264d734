/** Words of Scripture that the transcriber of a book has misread, and what they are, by its slug. */
export const SCRIPTURE_SLIPS: Record<string, [wrong: string, right: string][]> = {
  'ante-nicene-fathers-7': [['opened her month', 'opened her mouth']],
  'barnes-matthew-to-acts': [['hearts falling them', 'hearts failing them']],
  'bounds-prayer-and-praying-men': [
    ['still upon Gideon', 'still upon Gibeon'],
    ['salvation though your', 'salvation through your'],
    ['Manean', 'Manaen'],
  ],
  'brown-life-of-james-a-garfield': [['Lord boweth upon', 'Lord bloweth upon']],
  'clarke-mark-to-revelation': [
    ['brook Zereb', 'brook Zered'],
    ['thou sowest upon', 'thou sawest upon'],
  ],
  'cox-female-scripture-biography-vol-1': [
    ['out of Machii', 'out of Machir'],
    ['that I beard in', 'that I heard in'],
  ],
  'duche-discourses-on-various-subjects-vol-1': [['while one faith, I', 'while one saith, I']],
  'greenleaf-testimony-of-the-four-evangelists': [
    ['his own county', 'his own country'],
    ['Verify, I say', 'Verily, I say'],
    ['Ever plant', 'Every plant'],
    ['greatly mazed', 'greatly amazed'],
    ['could there do mighty', 'could there do no mighty'],
  ],
  'henry-concise-commentary': [['that whatsoever believeth', 'that whosoever believeth']],
  'henry-new-testament': [
    ['beheld now the people', 'beheld how the people'],
    ['Abraham brought for', 'Abraham bought for'],
    ['communicate, forget now', 'communicate, forget not'],
  ],
  'international-standard-bible-encyclopaedia': [['upper sprigs', 'upper springs']],
  'jamieson-fausset-brown': [
    ['thy right check', 'thy right cheek'],
    ['through the tilling', 'through the tiling'],
    ['put my linger', 'put my finger'],
    ['their heads cannot', 'their hands cannot'],
  ],
  'lee-sermons-on-various-important-subjects': [
    ['he that commandeth himself', 'he that commendeth himself'],
    ['evil in my fight', 'evil in my sight'],
    ['gather the clutters', 'gather the clusters'],
  ],
  'mackintosh-notes-on-genesis': [['I will make thee an altar', 'I will make there an altar']],
  'moody-way-to-god': [
    ['with you away', 'with you alway'],
    ['Mine auger', 'Mine anger'],
  ],
  'patterson-fables-of-infidelity': [['not the last grain', 'not the least grain']],
  'perkins-twenty-four-discourses': [
    ['having ho hope', 'having no hope'],
    ['he madeth his sun', 'he maketh his sun'],
  ],
  'spurgeon-treasury-of-david': [
    ['all the godliness thereof', 'all the goodliness thereof'],
    ['Lord hath hear the', 'Lord hath heard the'],
    ['clearness of my hands', 'cleanness of my hands'],
    ['theiv seed', 'their seed'],
    ['name alone in', 'name alone is'],
  ],
  'worlds-great-sermons-vol-5': [['is thy faithlessness', 'is thy faithfulness']],
};

/** References that name another book than that of the words before them, which stand there, too. */
export const WRONG_BOOKS: Record<string, [words: string, wrong: string, right: string][]> = {
  'ante-nicene-fathers-1': [['I am not worthy to bear', 'Isaiah 1:27', 'John 1:27']],
  'ante-nicene-fathers-3': [['I am the Lord your God', 'Revelation 19:4', 'Leviticus 19:4']],
  'barnes-matthew-to-acts': [
    ['they uncovered the roof', 'Matthew 2:4', 'Mark 2:4'],
    ['through the tiling', 'Matthew 5:19', 'Luke 5:19'],
    ['they were afraid', 'Matthew 10:32', 'Mark 10:32'],
  ],
  'calvin-institutes-vol-1': [
    ['earnest of the Spirit', '1 Corinthians 5:5', '2 Corinthians 5:5'],
    ['wait for it', 'Hebrews 2:3', 'Habakkuk 2:3'],
  ],
  'clarke-mark-to-revelation': [['προς ταυτα τις', '1 Corinthians 2:16', '2 Corinthians 2:16']],
  'franklin-book-of-gems': [['abiding in him', 'John 3:15', '1 John 3:15']],
  'henry-new-testament': [
    ['shall sit as a refiner', 'Matthew 3:3', 'Malachi 3:3'],
    ['was in the transgression', 'Titus 2:13', '1 Timothy 2:13'],
  ],
  'international-standard-bible-encyclopaedia': [
    ['had committed murder', 'Matthew 15:7', 'Mark 15:7'],
    ['of a stiff heart', 'Jeremiah 3:7', 'Ezekiel 3:7'],
    ['disregard of opposition is meant', 'Jeremiah 3:8', 'Ezekiel 3:8'],
    ['very image of his substance', 'Colossians 1:3', 'Hebrews 1:3'],
    ['clouds and thick darkness', 'Zechariah 1:15', 'Zephaniah 1:15'],
    ['before the decree bring forth', 'Zechariah 2:2', 'Zephaniah 2:2'],
    ['death of Mattan, its priest', '1 Kings 11:17', '2 Kings 11:17'],
    ['2 Kings 11:17</scripture>', '1 Kings 11:18', '2 Kings 11:18'],
    ['the Valley of Hinnom', '1 Kings 16:3-4', '2 Kings 16:3-4'],
    ['spoken unto us in his Son', 'Ephesians 1:1', 'Hebrews 1:1'],
    ['sacred writings,” here employed', '1 Timothy 3:15', '2 Timothy 3:15'],
    ['setting himself forth to be God', '1 Thessalonians 2:4', '2 Thessalonians 2:4'],
    ['over the sea unto Capernaum', 'Mark 6:17', 'John 6:17'],
  ],
  'ryle-practical-religion': [['is the servant of sin', 'Romans 8:34', 'John 8:34']],
  'shepherd-church-the-falling-away-and-the-restoration': [
    ['hypocrisy of men that speak lies', '2 Timothy 4:1, 2', '1 Timothy 4:1, 2'],
  ],
  'spurgeon-treasury-of-david': [
    ['man whom God correcteth', 'John 5:17', 'Job 5:17'],
    ['the mouth taste meat', 'John 12:11', 'Job 12:11'],
    ['as a shadow, and continueth not', 'John 14:2', 'Job 14:2'],
    ['discerning right from wrong', '1 Samuel 14:17', '2 Samuel 14:17'],
    ['with good will at your hands', 'Matthew 2:13', 'Malachi 2:13'],
    ['people are troubled on every side', '2 Chronicles 4:8', '2 Corinthians 4:8'],
  ],
  'writings-of-origen-vol-1': [
    ['their sins be forgiven them', 'Matthew 4:12', 'Mark 4:12'],
    ['eternal in the heavens', '1 Corinthians 5:1', '2 Corinthians 5:1'],
    ['of the Spirit and of power', '2 Corinthians 2:4', '1 Corinthians 2:4'],
  ],
};

/**
 * Works in two passes over the whole book as one string. The first puts right misread words, the
 * second puts right references, so the words in WRONG_BOOKS must be written as they read after the
 * first pass. Both passes compare letter for letter, with case and punctuation. An entry whose
 * words are not found changes nothing and raises no error, so a typing error in a table goes
 * unnoticed here.
 */
export function withSlipsMended(xml: string, slug: string): string {
  // A slug without an entry gets an empty list, here and for the references below. If it stands in
  // neither table, the text comes back as it came in.
  const slips = SCRIPTURE_SLIPS[slug] ?? [];
  // The pairs are plain text, not patterns, and each is replaced wherever it occurs in the book,
  // in the order of the table. That is why an entry carries a neighbouring word or two: "month"
  // alone would also change the months of the year, but "opened her month" does not. Words that a
  // tag or a line break divides in the XML are not found.
  const mended = slips.reduce((text, [wrong, right]) => text.replaceAll(wrong, right), xml);
  // Each entry works on the result of the one before it, so their order counts. In the
  // encyclopaedia, the entry for "death of Mattan, its priest" first makes 2 Kings 11:17 of 1
  // Kings 11:17. The next entry looks for "2 Kings 11:17" with its closing tag, and from there
  // finds 1 Kings 11:18. The other way round, the second would miss its place.
  return (WRONG_BOOKS[slug] ?? []).reduce((text, [words, wrong, right]) => {
    // The tag must open within 30 characters of the words and on the same line, since the dot
    // stops at a line break. The words and the wrong reference go into the pattern unescaped, so a
    // bracket, question mark or full stop in a new entry would act as a pattern sign. Without the
    // "g" flag, only the first place that fits is changed; the same words without this reference
    // after them are passed over.
    const reference = new RegExp(`(${words}.{0,30}?<scripture ref=")${wrong}">([^<]*)`);
    // Of a further verse only the number is shown.
    return text.replace(reference, (_, before, shown) => {
      // Both the attribute and the words on show are changed, or the reader would see one book and
      // open another. For "they uncovered the roof", a link to Matthew 2:4 shown as "Matt. 2:4"
      // gets the target Mark 2:4 and shows "Mark 2:4"; one shown as "4" gets the new target and
      // still shows "4".
      return `${before}${right}">${/^\d+$/.test(shown) ? shown : right}`;
    });
  }, mended);
}
