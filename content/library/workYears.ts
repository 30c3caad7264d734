import type { Section } from './book';

/** Null where nobody knows. */
type Years = [title: RegExp, year: number | null][];

/** What the editors of a volume say in it is as old as their edition. */
const BY_EDITORS =
  /^(?:Introduct|Preface by|Section \d|Postscript)|Notice|Elucidation|General Note|Notes?$/;

/**
 * When the works of a volume were written, by the first title of each; the next ones go with it. Those
 * of the Fathers are estimates, and those of Edwards are in his contents.
 */
const VOLUMES: Record<string, { edition: number; works: Years }> = {
  'ante-nicene-fathers-1': {
    edition: 1885,
    works: [
      [/^Clement of Rome$/, 96],
      [/^Mathetes$/, 150],
      [/^Polycarp$/, 120],
      [/^The Encyclical Epistle of the Church at Smyrna/, 156],
      [/^Ignatius$/, 110],
      [/^The Epistle of Ignatius to the Tarsians/, 380],
      [/^The Epistle of Ignatius to St\. John/, null],
      [/^Barnabas$/, 130],
      [/^Papias$/, 130],
      [/^Justin Martyr$/, 155],
      [/^Dialogue of Justin/, 160],
      [/^The Discourse to the Greeks/, null],
      [/^The Martyrdom of the Holy Martyrs Justin/, 165],
      [/^Irenæus$/, 180],
    ],
  },
  'ante-nicene-fathers-3': {
    edition: 1885,
    works: [
      [/^(?:Apology|On Idolatry|The Shows|Ad (?:Nationes|Martyras)|An Answer to the Jews)/, 197],
      [/^The Soul’s Testimony/, 198],
      [/^(?:On (?:Repentance|Baptism|Prayer)|Of Patience)/, 200],
      [/^(?:The Prescription|The Passion of the Holy Martyrs)/, 203],
      [/^Scorpiace/, 204],
      [/^Against Hermogenes/, 205],
      [/^(?:A Treatise on the Soul|Against the Valentinians|On the (?:Flesh|Resurrection))/, 207],
      [/^(?:The Chaplet|The Five Books Against Marcion)/, 208],
      [/^Against Praxeas/, 210],
      [/^To Scapula/, 212],
      [/^Appendix/, null],
    ],
  },
  'ante-nicene-fathers-7': {
    edition: 1886,
    works: [
      [/^Lactantius$/, 310],
      [/^On the Workmanship of God/, 304],
      [/^(?:The Epitome|A Treatise on the Anger|Of the Manner in Which the Persecutors)/, 315],
      [/^Fragments of Lactantius/, null],
      [/^Venantius$/, 570],
      [/^Asterius Urbanus$/, 193],
      [/^Victorinus$/, 270],
      [/^Dionysius$/, 262],
      [/^Confession of Our Christian Faith/, 500],
      [/^The Teaching of the Twelve Apostles$/, 100],
      [/^Constitutions of the Holy Apostles$/, 380],
      [/^An Ancient Homily/, 140],
      [/^Nicene Council/, 325],
      [/^Early Liturgies$/, null],
    ],
  },
  'writings-of-origen-vol-1': {
    edition: 1869,
    works: [
      [/^Prologue of Rufinus|Preface of Rufinus/, 398],
      [/^(?:Origen De Principiis|Chapter I\. Translated from Latin)/, 225],
      [/^Letters$/, 240],
      [/^Origen Contra Celsum/, 248],
    ],
  },
  'selected-sermons-of-jonathan-edwards': {
    edition: 1904,
    works: [
      [/^I\. God Glorified/, 1731],
      [/^II\. /, 1733],
      [/^III\. /, 1735],
      [/^IV\. /, 1737],
      [/^V\. Sinners/, 1741],
      [/^VI\. /, 1748],
      [/^VII\. /, 1750],
    ],
  },
};

/** A book with one work, or with works of one year, has none but its own. */
export function withWorkYears(sections: Section[], slug: string): Section[] {
  const volume = VOLUMES[slug];
  if (!volume) return sections;
  let year: number | null = volume.edition;
  return sections.map((section) => {
    const { title } = section;
    const found = volume.works.find(([work]) => work.test(title));
    if (found) [, year] = found;
    return { ...section, year: !found && BY_EDITORS.test(title) ? volume.edition : year };
  });
}
