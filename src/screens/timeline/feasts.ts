/**
 * Holds the seven feasts as fixed data, from Passover in spring to Tabernacles in autumn. An event
 * belongs to a feast when its `jewishFeast` equals the `name` exactly, so a name changed here has
 * to change in the events as well.
 */
interface JewishFeast {
  /** Events name their feast by this. */
  name: string;
  /**
   * The Hebrew name in Latin letters, next to the English `name` that serves as the key.
   */
  hebrew: string;
  /** Its date on the Hebrew calendar. */
  month: string;
  /**
   * A hex colour, different for each feast.
   */
  color: string;
  /**
   * The passage from Leviticus 23 stands first, followed by related ones from both Testaments or
   * either.
   */
  refs: string[];
  /**
   * Ends with a reference in brackets that also stands in `refs`; keep the two in step when
   * changing one.
   */
  desc: string;
}

/** The feasts of Leviticus 23, in their order. */
export const JEWISH_FEASTS: JewishFeast[] = [
  {
    name: 'Passover',
    hebrew: 'Pesach',
    month: 'Nisan 14',
    color: '#e53935',
    refs: ['Lev 23:4-8', 'Ex 12:1-14', '1 Cor 5:7', 'Luke 22:15'],
    desc: 'Christ died at Passover as the Lamb without blemish, whose blood saves from death (1 Cor 5:7).',
  },
  {
    name: 'Unleavened Bread',
    hebrew: 'Chag HaMatzot',
    month: 'Nisan 15–21',
    color: '#e57373',
    refs: ['Lev 23:6-8', 'Ex 12:15-20', '1 Cor 5:6-8', 'Ps 16:10'],
    desc: 'Christ, the sinless bread of life, lay in the grave and yet did not see corruption (Ps 16:10).',
  },
  {
    name: 'Firstfruits',
    hebrew: 'Bikkurim',
    month: 'Nisan 16',
    color: '#ff9800',
    refs: ['Lev 23:9-14', '1 Cor 15:20-23', 'Rom 8:23'],
    desc: 'Christ rose as the first sheaf of the harvest; all who are his will follow him (1 Cor 15:20-23).',
  },
  {
    name: 'Pentecost',
    hebrew: 'Shavuot',
    month: 'Sivan 6',
    color: '#ffd600',
    refs: ['Lev 23:15-22', 'Deut 16:9-12', 'Acts 2:1-4', 'Ex 19'],
    desc: 'The risen Christ poured out the Spirit, and the first harvest of the church came in (Acts 2:1-4).',
  },
  {
    name: 'Trumpets',
    hebrew: 'Rosh Hashanah',
    month: 'Tishri 1',
    color: '#43a047',
    refs: ['Lev 23:23-25', 'Num 29:1-6', '1 Thess 4:16', '1 Cor 15:52'],
    desc: 'Christ will come again at the sound of the trumpet, and the dead in him will rise (1 Thess 4:16).',
  },
  {
    name: 'Atonement',
    hebrew: 'Yom Kippur',
    month: 'Tishri 10',
    color: '#1565c0',
    refs: ['Lev 23:26-32', 'Lev 16', 'Heb 9:11-12', 'Heb 10:1-14'],
    desc: 'Christ, our high priest, went in once for all with his own blood to atone for sin (Heb 9:11-12).',
  },
  {
    name: 'Tabernacles',
    hebrew: 'Sukkot',
    month: 'Tishri 15–21',
    color: '#6a1b9a',
    refs: ['Lev 23:33-43', 'Neh 8:14-18', 'John 1:14', 'John 7:37-39'],
    desc: 'In Christ God pitched his tent among us. At this feast he offered living water (John 7:37-39).',
  },
];
