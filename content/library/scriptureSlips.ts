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

export function withSlipsMended(xml: string, slug: string): string {
  const slips = SCRIPTURE_SLIPS[slug] ?? [];
  return slips.reduce((text, [wrong, right]) => text.replaceAll(wrong, right), xml);
}
