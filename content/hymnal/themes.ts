/*
 * Gives a printed hymn the ids of its themes. Three signs count, and one is enough: the heading of
 * its part of the book, its number in ALSO, or keywords in the title or in enough stanzas.
 * Headings and numbers can yield both themes and occasions, while keywords are tried for themes
 * only. An id in the tables here that neither imported list holds has no effect.
 */
import { HYMN_OCCASIONS, HYMN_THEMES, type HymnTheme } from '@core/hymnThemes';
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
  [/OFFICERS/, ['ordination']],
  [/MISSIONARY|GROWTH/, ['missions']],
  [/DEDICATORY/, ['dedication']],
  [/SUPPER/, ['communion', 'cross']],
  [/PRAYER|PRIVATE DEVOTIONS|FASTS/, ['prayer']],
  [/FASTS/, ['fast']],
  [/LORD’S DAY/, ['morning_evening', 'praise']],
  [/PRAISE/, ['praise', 'gratitude']],
  [/TRUST/, ['faith', 'comfort']],
  [/CONFLICTS/, ['trials']],
  [/SUBMISSION/, ['consecration', 'trials']],
  [/AFFLICTIONS/, ['trials', 'comfort', 'sickness']],
  [/LIFE AND DEATH/, ['comfort', 'burial']],
  [/ADVENT|JUDGMENT/, ['second_coming']],
  [/^THE RESURRECTION/, ['hope', 'second_coming']],
  [/HEAVEN/, ['heaven']],
  [/MORNING|EVENING/, ['morning_evening']],
  [/SEASONS|THANKSGIVING/, ['gratitude', 'harvest']],
  [/NEW YEAR/, ['new_year']],
  [/MARRIAGE|FAMILY/, ['marriage']],
  [/THE SEA/, ['sea']],
];

/** What neither the heading nor the words tell, by the hymns' numbers in the book. */
const ALSO: Record<string, number[]> = {
  childhood: [1207, 1211, 1212, 1219, 1220],
  old_age: [1225, 1226, 1227, 1228],
  dedication: [453, 686, 691, 711],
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
  // Each row that matches adds its ids, not just the first: MISSIONARY in a heading gives both
  // "discipleship" and "missions". The patterns heed case, so they find headings in capitals only.
  const bySection = SECTIONS.filter(([heading]) => heading.test(section)).flatMap(([, ids]) => ids);
  const texts = stanzas.map((lines) => lines.join(' '));
  const isListed = ({ id }: HymnTheme) => bySection.includes(id) || ALSO[id]?.includes(number);
  const isAbout = ({ keywords }: HymnTheme) => {
    const word = wordsOf(keywords);
    const stanzasWith = texts.filter((text) => word.test(text)).length;
    // One hit in the title is enough. Otherwise at least two stanzas must have a keyword, and at
    // least a third of them: two of six will do, but of seven it takes three, since 7 / 3 is over
    // 2.
    return word.test(title) || (stanzasWith > 1 && stanzasWith >= texts.length / 3);
  };
  const themes = HYMN_THEMES.filter((theme) => isListed(theme) || isAbout(theme));
  // The Set keeps an id that is in both lists from coming out twice.
  return [...new Set([...themes, ...HYMN_OCCASIONS.filter(isListed)].map(({ id }) => id))];
}

/** "cleanse" also finds "cleansed" and "cleansing". */
function wordsOf(keywords: string[]): RegExp {
  // A last "e" becomes optional, or "cleansing" would not match. Keywords are not escaped, so
  // signs of a pattern in them work as such.
  const stems = keywords.map((word) => word.replace(/e$/, 'e?'));
  return new RegExp(String.raw`\b(?:${stems.join('|')})(?:s|d|ed|ing)?\b`, 'i');
}
