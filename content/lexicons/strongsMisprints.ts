import type { Folder } from '../step';

/**
 * Numbers of words from which others are said to come, one digit of which is wrong, so that "pledge" came
 * from an idol: the entry, the number that it has, and the one that is meant.
 */
const MISPRINTS = {
  'HebrewStrong.xml': `
    159 156 157, 232 246 247, 384 837 857, 2059 3461 3462, 2649 2468 2648, 2929 2728 2928,
    3169 3388 2388, 3446 7831 7832, 3551 3854 3554, 3899 1036 1035, 4165 5694 6694, 4295 5786 5186,
    4542 5531 5533, 4558 4457 4557, 4559 4437 4557, 4890 7831 7832, 6161 6048 6148, 6304 6929 6299,
    6634 6623 6633, 6652 6551 6651, 6806 6804 6805, 7587 7856 7586, 7790 7889 7789`,
  'strongsgreek.xml': `
    1232 1123 1223, 1744 1772 1722, 1750 1772 1722, 1751 1772 1722, 2141 2090 2095, 2251 2349 2249,
    2552 2256 2556, 3329 718 71, 3828 4443 5443, 3929 2935 3935, 3968 3902 3962, 4787 4682 4862,
    5050 5448 5048`,
};

/** A dictionary of Strong's concordance, with the right numbers. */
export function readStrongsFile(source: Folder, name: keyof typeof MISPRINTS): string {
  return MISPRINTS[name].split(',').reduce((xml, row) => {
    const [entry, wrong, meant = ''] = row.trim().split(' ');
    const start = xml.search(new RegExp(`<entry (?:id="H|strongs="0*)${entry}"`));
    const end = xml.indexOf('</entry>', start);
    const text = xml.slice(start, end);
    const mended = text.replace(new RegExp(`(?<!\\d)${wrong}(?!\\d)`, 'g'), meant);
    if (start < 0 || mended === text) throw new Error(`${name} has no ${wrong} under ${entry}`);
    return xml.slice(0, start) + mended + xml.slice(end);
  }, source.text(name));
}
