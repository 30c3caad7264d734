/*
 * Builds the two lists of map categories that the map screens show, from one table of texts. A row
 * of the table holds an id, a subtitle and two descriptions. The title and the picture's path are
 * looked up by the id, and the source is the same for all. withDescriptions runs twice when the
 * module loads, once for each kind of description, so the lists agree in everything but that text.
 * The order of the table is the order on the screen, and a test compares it with MAP_TITLES.
 */
import { MAP_TITLES, type MapId, mapImagePath } from '@contract/maps';

/**
 * A map with everything that a card and the viewer show. Its description is already the one meant
 * for its screen, so neither component needs to know that there are two.
 */
export interface BibleMap {
  /**
   * The cards use it as their React key and for the path of the small picture, and the viewer
   * finds its place in the list by it. It must therefore be unique across all the categories.
   */
  id: MapId;
  /**
   * Comes from MAP_TITLES, so a title is changed there and not in the table below.
   */
  title: string;
  /**
   * A Bible passage, a span of years or a topic, as in 'Genesis 10', '745-609 BC' and 'Cities,
   * Rivers & Seas'.
   */
  subtitle: string;
  /**
   * The shorter text in BIBLE_MAP_CATEGORIES, the fuller one in GALLERY_MAP_CATEGORIES.
   */
  description: string;
  /** The path of the picture. */
  image: string;
  /** Whose data the picture is drawn from. */
  source: string;
}

export interface MapCategory {
  /**
   * What a category button hands back when it is clicked, and what marks the chosen one, so no two
   * categories may share it.
   */
  id: string;
  /**
   * Stands on the button and as the heading over the cards. MapCards scrolls to the top when it
   * changes, so it should differ between categories as well.
   */
  label: string;
  /**
   * A key of the table in mapCategoryIcon.ts, not a component. A key that is not found there gets
   * the plain map icon.
   */
  icon: string;
  /**
   * Shown in this order. The button and the heading take their numbers from its length, so no
   * count has to be kept by hand.
   */
  maps: BibleMap[];
}

/**
 * A row of the table: only what is written by hand for a map. What can be derived from the id is
 * left out, so that it cannot disagree with the contract.
 */
interface MapTexts {
  /**
   * The type rejects an unknown id, but not a row that was left out or entered twice. The test
   * finds those.
   */
  id: MapId;
  subtitle: string;
  /**
   * Appears both on the card and under the picture in the viewer of the Bible Maps screen.
   */
  description: string;
  /** The fuller description of the gallery. */
  inGallery: string;
}

/**
 * One text for all the maps, put on each by withDescriptions. The viewer sets "Source: " before
 * it, so it must not begin with that itself.
 */
const SOURCE = 'Natural Earth, OpenBible.info, UBS, AWMC';

/**
 * This map has the same text on both screens. The constant stands in both fields of its row, so an
 * edit reaches both.
 */
const TABLE_OF_NATIONS =
  'The peoples who came from Shem, Ham and Japheth, the sons of Noah, and the lands where they are thought to have lived.';

/**
 * To add a map, put its row where its id stands in MAP_TITLES, because the test compares the order
 * as well, and raise the category's number in the test. The ids need not be consecutive: ot-2 is
 * followed by ot-4. The type takes the full maps out of MapCategory and puts the rows in their
 * place, so a category here cannot be passed to a component before withDescriptions has completed
 * it.
 */
const categories: (Omit<MapCategory, 'maps'> & { maps: MapTexts[] })[] = [
  {
    id: 'old-testament',
    label: 'Old Testament',
    icon: 'terrain',
    maps: [
      {
        id: 'ot-1',
        subtitle: 'Genesis 10',
        description: TABLE_OF_NATIONS,
        inGallery: TABLE_OF_NATIONS,
      },
      {
        id: 'ot-2',
        subtitle: 'Numbers 34 & Genesis 15',
        description:
          'The borders that Moses was given for Canaan, and the wider land promised to Abraham.',
        inGallery:
          'Two borders of the promised land: those that Moses was given for the tribes, and the wider reach, up to the Euphrates, promised to Abraham.',
      },
      {
        id: 'ot-4',
        subtitle: 'Exodus & Numbers',
        description:
          'The way from Egypt by Sinai and Kadesh to the plains of Moab. Much of it is uncertain.',
        inGallery:
          'Israel’s way out of Egypt, through the sea to Sinai, and by Kadesh to the plains of Moab. The sites of many camps are uncertain.',
      },
      {
        id: 'ot-5',
        subtitle: 'Joshua 13-19',
        description:
          'The shares of the tribes: east of the Jordan as Moses gave them, west of it as Joshua did.',
        inGallery:
          'The shares of the tribes on both sides of the Jordan, as Moses and Joshua allotted them. The borders are drawn through towns that the text names.',
      },
      {
        id: 'ot-6',
        subtitle: 'Judges',
        description: 'Where the judges lived and fought, and the neighbours who oppressed Israel.',
        inGallery:
          'The homes and battlefields of the judges, from Ehud to Samson, with the neighbours who oppressed Israel: Moab, Midian, Ammon, Philistia.',
      },
      {
        id: 'ot-7',
        subtitle: '1 Samuel',
        description:
          'The lands of Israel’s first king, and the places of his wars with the Philistines.',
        inGallery:
          'The hill country that Saul ruled from Gibeah, and the places of his story, from his victory at Jabesh-gilead to his death on Mount Gilboa.',
      },
      {
        id: 'ot-8',
        subtitle: '2 Samuel',
        description:
          'David’s kingdom around Jerusalem, and the peoples that he made subject to it.',
        inGallery:
          'David’s realm, ruled first from Hebron and then from Jerusalem, with the neighbours he subdued: Edom, Moab, Ammon, Philistia and the Arameans.',
      },
      {
        id: 'ot-9',
        subtitle: '1 Kings 1-11',
        description:
          'Israel at its widest, from the border of Egypt to the Euphrates, and the towns Solomon built.',
        inGallery:
          'Solomon’s realm at its widest, from the border of Egypt to the Euphrates, with the cities he fortified and the harbour of his ships on the Red Sea.',
      },
      {
        id: 'ot-10',
        subtitle: '1 Kings 4',
        description:
          'The twelve districts that provided for the king’s table, each for one month of the year.',
        inGallery:
          'The twelve districts whose governors each fed the king’s household for a month. They partly follow the old tribes and partly cut across them.',
      },
      {
        id: 'ot-11',
        subtitle: '1 Kings 12-2 Kings 17',
        description:
          'Israel in the north and Judah in the south after the death of Solomon, with their neighbours.',
        inGallery:
          'The two kingdoms after Solomon’s death: Israel, ruled in the end from Samaria, and Judah, ruled from Jerusalem, with the nations around them.',
      },
    ],
  },
  {
    id: 'empires',
    label: 'Empires',
    icon: 'public',
    maps: [
      {
        id: 'emp-1',
        subtitle: 'Genesis 12-50',
        description:
          'The world of Abraham, Isaac, Jacob and Joseph, from Ur by way of Haran to Egypt.',
        inGallery:
          'The lands that the patriarchs knew, from Ur on the Euphrates by way of Haran and Canaan to Egypt, with the cities of their time.',
      },
      {
        id: 'emp-2',
        subtitle: '745-609 BC',
        description:
          'The empire that ended the kingdom of Israel and besieged Jerusalem under Hezekiah.',
        inGallery:
          'Assyria from Tiglath-pileser III to its fall. It carried off the northern tribes, besieged Hezekiah in Jerusalem, and for a time held Egypt.',
      },
      {
        id: 'emp-3',
        subtitle: '609-539 BC',
        description:
          'The empire of Nebuchadnezzar, who burned the temple and took Judah into exile.',
        inGallery:
          'The empire of Nebuchadnezzar, who took Jerusalem, burned the temple and led Judah into exile. Its last night is told in the fifth chapter of Daniel.',
      },
      {
        id: 'emp-4',
        subtitle: '630-549 BC',
        description: 'The Medes, who helped to destroy Nineveh and were later joined with Persia.',
        inGallery:
          'The realm of the Medes, who with Babylon destroyed Nineveh in 612 BC, until Cyrus of Persia took their capital, Ecbatana, and joined both peoples.',
      },
      {
        id: 'emp-5',
        subtitle: '539-331 BC',
        description:
          'The empire of Cyrus, who let the Jews return, and of Esther, Ezra and Nehemiah.',
        inGallery:
          'From the Aegean to the Indus: the empire of Cyrus, who let the exiles go home, and the setting of Esther, Ezra and Nehemiah, until Alexander came.',
      },
      {
        id: 'emp-6',
        subtitle: '1-45 AD',
        description:
          'The Roman world into which Jesus was born and in which the gospel first spread.',
        inGallery:
          'The lands around the Mediterranean under Augustus and his heirs, in whose peace, and on whose roads and sea lanes, the gospel began to spread.',
      },
    ],
  },
  {
    id: 'new-testament',
    label: 'New Testament',
    icon: 'church',
    maps: [
      {
        id: 'nt-1',
        subtitle: 'The Gospels',
        description: 'Galilee, Samaria, Judea and their neighbours, with the towns of the Gospels.',
        inGallery:
          'The land as Jesus walked it: Galilee and Perea under Herod Antipas, Judea and Samaria under a Roman governor, and the towns of the Gospels.',
      },
      {
        id: 'nt-2',
        subtitle: 'Acts of the Apostles',
        description: 'Where Peter, Philip and the first believers took the gospel from Jerusalem.',
        inGallery:
          'The first steps of the church from Jerusalem: Philip in Samaria and on the road to Gaza, Peter in Lydda, Joppa and Caesarea, Saul near Damascus.',
      },
      {
        id: 'nt-3',
        subtitle: 'Revelation 2-3',
        description: 'The seven churches of Asia to which John wrote, and the island of Patmos.',
        inGallery:
          'Patmos, where John received his visions, and the seven churches of Asia in the order in which a messenger would reach them, Ephesus first.',
      },
    ],
  },
  {
    id: 'pauls-journeys',
    label: "Paul's Journeys",
    icon: 'walk',
    maps: [
      {
        id: 'pj-1',
        subtitle: 'Acts 13:1-14:28 (c. AD 46-48)',
        description:
          'With Barnabas from Antioch through Cyprus to the cities of Galatia, and back.',
        inGallery:
          'Paul and Barnabas sail from Antioch’s harbour to Cyprus, cross to Perga, preach in the cities of southern Galatia, and return through them to sail home.',
      },
      {
        id: 'pj-2',
        subtitle: 'Acts 15:36-18:23 (c. AD 49-52)',
        description:
          'With Silas through Asia Minor and over to Europe: Philippi, Athens and Corinth.',
        inGallery:
          'With Silas, and soon Timothy, Paul crosses Asia Minor to Troas. A vision calls him to Macedonia, and he goes on to Athens and Corinth.',
      },
      {
        id: 'pj-3',
        subtitle: 'Acts 18:24-21:16 (c. AD 53-57)',
        description:
          'Long years in Ephesus, a visit to Macedonia and Greece, and the way to Jerusalem.',
        inGallery:
          'Paul teaches for more than two years in Ephesus, visits Macedonia and Greece again, and takes leave of the elders at Miletus on his way to Jerusalem.',
      },
      {
        id: 'pj-4',
        subtitle: 'Acts 27:1-28:31 (c. AD 59-60)',
        description: 'As a prisoner from Caesarea by Crete and the shipwreck on Malta to Rome.',
        inGallery:
          'Paul, who has appealed to Caesar, sails as a prisoner from Caesarea along Crete, is wrecked on Malta, and reaches Rome by way of Puteoli.',
      },
    ],
  },
  {
    id: 'geography',
    label: 'Geography & Terrain',
    icon: 'explore',
    maps: [
      {
        id: 'geo-1',
        subtitle: 'Cities, Rivers & Seas',
        description:
          'The main towns of the land with its rivers, its lakes and the sea in the west.',
        inGallery:
          'The land between the Mediterranean and the desert, with its main towns, the Jordan and the streams that feed it, the Sea of Galilee and the Dead Sea.',
      },
      {
        id: 'geo-2',
        subtitle: 'Vegetation & Terrain Zones',
        description:
          'Coast, lowland, hills, the Jordan valley, the tableland in the east, and desert.',
        inGallery:
          'From west to east: the coastal plain, the low hills, the central highlands, the deep valley of the Jordan and the tableland, with desert to the south.',
      },
      {
        id: 'geo-3',
        subtitle: "Via Maris, King's Highway & Trade Routes",
        description:
          'The roads of traders and armies between Egypt, Syria and Arabia, and those between towns.',
        inGallery:
          'The way of the sea along the coast, the King’s Highway east of the Jordan, and the roads between them, by which traders and armies crossed the land.',
      },
    ],
  },
];

/**
 * Turns the table into complete categories, with describe choosing the text of each row. For ot-2
 * both lists get the subtitle 'Numbers 34 & Genesis 15' and the same title, picture and source,
 * but one describes it in a single short sentence part and the other names the Euphrates as well.
 */
function withDescriptions(describe: (texts: MapTexts) => string): MapCategory[] {
  // The spread copies id, label and icon, and maps must follow it to replace the raw rows. The
  // categories and maps are new objects on each call, so the two lists share none of them, and the
  // table itself is not changed.
  return categories.map((category) => ({
    ...category,
    maps: category.maps.map((texts) => ({
      id: texts.id,
      title: MAP_TITLES[texts.id],
      subtitle: texts.subtitle,
      description: describe(texts),
      image: mapImagePath(texts.id),
      source: SOURCE,
    })),
  }));
}

/**
 * Made once and then kept, so the category objects stay the same from one render to the next.
 */
export const BIBLE_MAP_CATEGORIES = withDescriptions(({ description }) => description);
/**
 * Holds the same ids as the list above, so the two are told apart only by the object and its
 * descriptions. A screen must give the same list to useMaps and to CategoryBar.
 */
export const GALLERY_MAP_CATEGORIES = withDescriptions(({ inGallery }) => inGallery);
