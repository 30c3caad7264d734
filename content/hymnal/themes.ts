import { HYMN_THEMES } from '@core/hymnThemes';
import type { PrintedHymn } from './readHymns';

/** What the hymns of a part of the book are about, by words of its heading. */
const SECTIONS: [heading: RegExp, themes: string[]][] = [
  [/SCRIPTURES/, ['scripture']],
  [/IN CREATION/, ['creation', 'praise']],
  [/IN PROVIDENCE/, ['guidance']],
  [/IN REDEMPTION/, ['salvation', 'love_of_god']],
  [/NATIVITY|CHRISTMAS/, ['christmas']],
  [/SUFFERINGS|CRUCIFIXION/, ['cross']],
  [/BURIAL AND RESURRECTION/, ['easter']],
  [/BEING AND PERFECTIONS|ASCENSION|CORONATION|MEDIATORIAL|OPENING|CLOSING/, ['praise']],
  [/PROCLAMATION/, ['salvation']],
  [/INVITATIONS/, ['invitation', 'salvation']],
  [/FAITH AND REPENTANCE/, ['faith']],
  [/BAPTISM/, ['baptism']],
  [/REMISSION/, ['grace', 'salvation']],
  [/HOPE OF ETERNAL/, ['heaven', 'hope']],
  [/DIVINE CONSTITUTION|UNITY|GROWTH|DEDICATORY/, ['church']],
  [/OFFICERS|ACTIVITIES|MISSIONARY/, ['discipleship']],
  [/SUPPER/, ['communion', 'cross']],
  [/PRAYER|PRIVATE DEVOTIONS|FASTS/, ['prayer']],
  [/LORD’S DAY/, ['morning_evening', 'praise']],
  [/PRAISE/, ['praise', 'gratitude']],
  [/TRUST/, ['faith', 'comfort']],
  [/CONFLICTS/, ['trials']],
  [/SUBMISSION/, ['consecration', 'trials']],
  [/AFFLICTIONS/, ['trials', 'comfort']],
  [/LIFE AND DEATH/, ['comfort']],
  [/ADVENT|JUDGMENT/, ['second_coming']],
  [/^THE RESURRECTION/, ['hope', 'second_coming']],
  [/HEAVEN/, ['heaven']],
  [/MORNING|EVENING/, ['morning_evening']],
  [/SEASONS|THANKSGIVING/, ['gratitude']],
];

/** What neither the heading nor the words tell, by the hymns' numbers in the book. */
const ALSO: Record<string, number[]> = {
  salvation: [141],
  heaven: [820, 836, 1226],
  praise: [152],
  comfort: [1227, 1291, 1316],
  love_of_god: [145, 1211, 1220],
  cleansing: [240, 253, 261, 343, 347, 531, 741, 811, 835],
  guidance: [1288, 1292],
  second_coming: [472, 830],
  consecration: [348, 365, 876, 1219],
  discipleship: [146],
  gratitude: [1239, 1243, 1244],
  morning_evening: [1227],
  trials: [1288, 1291, 1292],
};

/** By the part of the book, by the title, and by the words that run through the hymn. */
export function themesOf({ number, section, title, stanzas }: PrintedHymn): string[] {
  const bySection = SECTIONS.filter(([heading]) => heading.test(section)).flatMap(([, ids]) => ids);
  const texts = stanzas.map((lines) => lines.join(' '));
  return HYMN_THEMES.filter(({ id, keywords }) => {
    const word = wordsOf(keywords);
    const stanzasWith = texts.filter((text) => word.test(text)).length;
    const runsThrough = stanzasWith > 1 && stanzasWith >= texts.length / 3;
    const isListed = bySection.includes(id) || ALSO[id]?.includes(number);
    return isListed || word.test(title) || runsThrough;
  }).map(({ id }) => id);
}

/** "cleanse" also finds "cleansed" and "cleansing". */
function wordsOf(keywords: string[]): RegExp {
  const stems = keywords.map((word) => word.replace(/e$/, 'e?'));
  return new RegExp(String.raw`\b(?:${stems.join('|')})(?:s|d|ed|ing)?\b`, 'i');
}
