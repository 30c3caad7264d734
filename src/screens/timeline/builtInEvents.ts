/*
 * Holds the biblical events as a table written in a short form, and turns each row into a full
 * `TimelineEvent` once, when the module loads. The rows leave out what does not apply to them, and
 * `toEvent` fills those gaps, so readers of the exported list find a value for each optional
 * field. Rows refer to one another by id: `propheticOf` names a later event, `prophecyFulfills` an
 * earlier one. The export keeps the order of the table, which therefore has to be kept by hand.
 */
import type { TimelineEvent } from '@contract/timeline';

/**
 * The first group of fields must be written in each row, even when a list is empty, as `people` is
 * for the silent years and the fall of the temple. The second group may be left out and is filled
 * in by `toEvent`. Neither `mapCoords` nor `libraryLinks` belongs to this type: the first is
 * derived from `place`, the second starts as an empty list. In `place` the latitude comes first,
 * and a larger zoom is nearer: the journeys of Paul, spread over several countries, use 5, while
 * the crucifixion, at one spot in Jerusalem, uses 14.
 */
type BuiltInEvent = Pick<
  TimelineEvent,
  'id' | 'era' | 'year' | 'title' | 'people' | 'refs' | 'whyMatters' | 'summary'
> &
  Partial<
    Pick<TimelineEvent, 'gospelParallels' | 'propheticOf' | 'prophecyFulfills' | 'jewishFeast'>
  > & {
    /** Latitude, longitude, and how near the map shows it. */
    place?: [lat: number, lng: number, zoom: number];
  };

/**
 * Takes `place` out of the row first, so that it does not end up in the result beside `mapCoords`.
 * The defaults stand before the spread, so whatever a row does give replaces them; put after it,
 * they would wipe out the feasts, parallels and links. A field written out as `undefined` would
 * replace its default too, so leave such a field out altogether. The Fall, with `[31.0, 47.4, 6]`,
 * gets `{ lat: 31, lng: 47.4, zoom: 6 }`; Creation has no place and gets null. A new required
 * field in `TimelineEvent` needs a default here or a value in the rows.
 */
function toEvent({ place, ...event }: BuiltInEvent): TimelineEvent {
  return {
    gospelParallels: [],
    propheticOf: null,
    prophecyFulfills: null,
    jewishFeast: null,
    mapCoords: place ? { lat: place[0], lng: place[1], zoom: place[2] } : null,
    libraryLinks: [],
    ...event,
  };
}

/**
 * Shared by the five events that name all four Gospels, from the ministry of John to the
 * resurrection. The spread in `toEvent` copies the reference and not the list, so these events
 * hold the very same array. Treat it as read-only: a name pushed to the parallels of one event
 * would show up in the other four.
 */
const ALL_GOSPELS = ['Matthew', 'Mark', 'Luke', 'John'];
/**
 * The three Gospels without John, for the transfiguration, the last supper and the fall of the
 * temple. It is one shared array as well, so it must not be changed in place. Events told in other
 * combinations write their own list, as the birth does with Matthew and Luke, or the ascension
 * with Luke alone.
 */
const SYNOPTIC_GOSPELS = ['Matthew', 'Mark', 'Luke'];

/**
 * Rows stand from the earliest to the latest, and those of one era stand together. `year` is text
 * for display, with forms such as `~4000 BC`, `605-586 BC` and `AD 33`, so comparing the strings
 * would not give this order; the six events of AD 33 are told apart by position alone. Links need
 * not run both ways: five rows point to `e_cross`, which itself points back only to `e6`, and
 * `e14` is pointed to without pointing on. When an id changes, the links that name it must change
 * too.
 */
const events: BuiltInEvent[] = [
  {
    id: 'e1',
    era: 'creation',
    year: '~4000 BC',
    title: 'Creation',
    people: ['Adam'],
    refs: ['Gen 1-2'],
    summary:
      'In six days God calls the heavens, the earth and all that lives into being. He makes man and woman in his image, sets them in Eden, and rests on the seventh day.',
    whyMatters:
      'Everything else in Scripture stands on this: the world belongs to the God who made it, it was good when he made it, and every human being bears his image.',
  },
  {
    id: 'e2',
    era: 'creation',
    year: '~4000 BC',
    title: 'The Fall',
    people: ['Adam'],
    refs: ['Gen 3'],
    propheticOf: 'e_cross',
    place: [31.0, 47.4, 6],
    summary:
      'Deceived by the serpent, the woman eats from the tree that God had forbidden, and gives some to the man. Shame, toil and death follow, and they must leave the garden.',
    whyMatters:
      'Sin and death enter the world here, and so does the first promise of a rescuer: an offspring of the woman, wounded himself, who will crush the serpent.',
  },
  {
    id: 'e3',
    era: 'patriarchs',
    year: '~2100 BC',
    title: 'Call of Abraham',
    people: ['Abraham'],
    refs: ['Gen 12'],
    place: [36.87, 39.03, 7],
    summary:
      'God tells Abram to leave his country and his father’s house for a land he has not seen. At seventy-five he sets out from Haran for Canaan with Sarai and Lot.',
    whyMatters:
      'With one family God begins to bless every family on earth. Paul reads this promise as the gospel announced beforehand, and Abraham’s trust as the pattern of faith.',
  },
  {
    id: 'e4',
    era: 'patriarchs',
    year: '~2000 BC',
    title: 'Binding of Isaac',
    people: ['Abraham', 'Isaac'],
    refs: ['Gen 22'],
    propheticOf: 'e_cross',
    place: [31.78, 35.24, 12],
    summary:
      'Tested by God, Abraham takes Isaac to a mountain in Moriah to offer him up. An angel stops his hand at the last moment, and a ram caught in a thicket dies instead.',
    whyMatters:
      'A father does not hold back his beloved son, and God himself provides what is sacrificed. Christians have long seen the cross foreshadowed on this mountain.',
  },
  {
    id: 'e5',
    era: 'patriarchs',
    year: '~1900 BC',
    title: 'Joseph in Egypt',
    people: ['Joseph'],
    refs: ['Gen 37', 'Gen 50'],
    place: [30.8, 31.83, 7],
    summary:
      'Sold by his jealous brothers, Joseph goes from slavery and prison to the rule of Egypt under Pharaoh. His stores of grain save many lives, those of his brothers too.',
    whyMatters:
      'What the brothers meant for harm God turned to good. The story shows providence at work in betrayal, and it explains how Israel came to live in Egypt.',
  },
  {
    id: 'e6',
    era: 'exodus',
    year: '~1446 BC',
    title: 'The Exodus',
    people: ['Moses'],
    refs: ['Exod 12', 'Exod 14'],
    jewishFeast: 'Passover',
    propheticOf: 'e_cross',
    place: [30.55, 32.27, 7],
    summary:
      'On the night when Egypt’s firstborn die, the houses marked with the blood of a lamb are passed over. Israel leaves in haste, and God opens a way through the sea.',
    whyMatters:
      'This is the Old Testament’s great act of rescue, to which psalms and prophets keep returning. The lamb whose blood shields a household points ahead to Christ.',
  },
  {
    id: 'e7',
    era: 'exodus',
    year: '~1446 BC',
    title: 'Law Given at Sinai',
    people: ['Moses'],
    refs: ['Exod 20', 'Heb 8-10'],
    jewishFeast: 'Pentecost',
    propheticOf: 'e_pentecost_nt',
    place: [28.54, 33.97, 9],
    summary:
      'At Mount Sinai, amid thunder and smoke, God speaks the Ten Commandments and makes a covenant with Israel. Moses brings down the law, written on tablets of stone.',
    whyMatters:
      'A crowd of freed slaves becomes a nation under God’s own rule. Its priests and sacrifices are a shadow of the better covenant that Hebrews finds in Christ.',
  },
  {
    id: 'e8',
    era: 'conquest',
    year: '~1406 BC',
    title: 'Israel Enters Canaan',
    people: ['Joshua'],
    refs: ['Josh 1', 'Josh 3-4'],
    propheticOf: 'e_resurrection',
    place: [31.84, 35.54, 10],
    summary:
      'After forty years in the wilderness Joshua leads Israel over the Jordan, which stops flowing before the ark. Twelve stones from its bed are set up at Gilgal as a memorial.',
    whyMatters:
      'The land promised to Abraham is reached at last. The passage through the river into an inheritance became a picture of passing through death into life.',
  },
  {
    id: 'e9',
    era: 'kingdom',
    year: '~1010 BC',
    title: 'David Made King',
    people: ['David'],
    refs: ['2 Sam 5', '2 Sam 7', 'Ps 2', 'Ps 110'],
    propheticOf: 'e_jesus_birth',
    place: [31.77, 35.24, 12],
    summary:
      'The elders of Israel anoint David king at Hebron, and he takes Jerusalem as his capital. Through Nathan God promises him a house and a throne that will last for ever.',
    whyMatters:
      'From now on Israel’s hope has a family name. The promise of a son of David who reigns without end is the root from which the hope of a Messiah grows.',
  },
  {
    id: 'e10',
    era: 'kingdom',
    year: '~950 BC',
    title: 'Temple Built by Solomon',
    people: ['Solomon'],
    refs: ['1 Kgs 6-8', 'John 2:19-21'],
    place: [31.78, 35.24, 14],
    summary:
      'Solomon spends seven years building the house for which his father had gathered stone and gold. When the ark is brought in, a cloud of glory fills the temple.',
    whyMatters:
      'God chooses a place on earth where he may be sought and sin atoned for. Jesus later calls his own body the temple, the place where God and man truly meet.',
  },
  {
    id: 'e11',
    era: 'divided',
    year: '~740 BC',
    title: "Isaiah's Prophecies",
    people: ['Isaiah'],
    refs: ['Isa 7:14', 'Isa 53', 'Isa 9:6-7'],
    propheticOf: 'e_cross',
    place: [31.78, 35.23, 11],
    summary:
      'In the year of King Uzziah’s death Isaiah sees the Lord enthroned and is sent to a deaf people. He warns Judah of judgment and tells of a child, a king and a servant.',
    whyMatters:
      'No prophet is quoted more often by the apostles. His servant, despised, pierced and then exalted, gave the first Christians words for what had happened at the cross.',
  },
  {
    id: 'e12',
    era: 'exile',
    year: '605-586 BC',
    title: 'Babylonian Exile',
    people: ['Daniel'],
    refs: ['Dan 9', '2 Chr 36'],
    place: [32.54, 44.42, 6],
    summary:
      'Nebuchadnezzar carries off captives in several waves, Daniel among the first. In 586 BC Jerusalem falls, the temple is burned, and only some of the poorest stay.',
    whyMatters:
      'The warnings of the law and the prophets come true. Yet in a foreign land faith outlives temple and throne, and Daniel learns of a kingdom that cannot fall.',
  },
  {
    id: 'e13',
    era: 'exile',
    year: '538 BC',
    title: 'Return from Exile',
    people: ['Ezra'],
    refs: ['Ezra 1', 'Isa 44:28'],
    place: [31.78, 35.24, 7],
    summary:
      'Cyrus of Persia lets the Jews go home and rebuild the house of God. A first company returns at once; Ezra the scribe follows decades later to teach the law.',
    whyMatters:
      'God keeps his word through a pagan king whom Isaiah had named. The line of David, the temple and the Scriptures are all back in the land where Jesus will be born.',
  },
  {
    id: 'e14',
    era: 'intertestamental',
    year: '400-5 BC',
    title: '400 Years of Silence',
    people: [],
    refs: ['Mal 4:5-6', 'Luke 1:17'],
    place: [31.78, 35.23, 7],
    summary:
      'After Malachi no prophet’s book is added to the Hebrew Scriptures. Persians, Greeks, the Maccabees and at last the Romans rule the land, and synagogues spread.',
    whyMatters:
      'Greek speech, Roman roads and a Greek Old Testament make the world ready for the gospel, while Malachi’s promise of an Elijah to come still waits for its answer.',
  },
  {
    id: 'e_jesus_birth',
    era: 'jesus',
    year: '~5 BC',
    title: 'Birth of Jesus',
    people: ['Jesus', 'Mary'],
    refs: ['Luke 2', 'Matt 1', 'Isa 7:14', 'Mic 5:2'],
    gospelParallels: ['Matthew', 'Luke'],
    prophecyFulfills: 'e9',
    place: [31.7, 35.2, 13],
    summary:
      'In the days of Herod and Augustus Mary gives birth to Jesus in Bethlehem, the town of David. Shepherds hear of it from angels, and wise men follow a star to him.',
    whyMatters:
      'The Word becomes flesh. The child of a virgin, born in David’s town and of David’s line, is the king whom the prophets had promised, and he is God with us.',
  },
  {
    id: 'e_john_baptist',
    era: 'jesus',
    year: '~AD 30',
    title: 'Ministry of John the Baptist',
    people: ['John the Baptist'],
    refs: ['Matt 3', 'Isa 40:3', 'Mal 4:5'],
    gospelParallels: ALL_GOSPELS,
    prophecyFulfills: 'e14',
    place: [31.84, 35.55, 11],
    summary:
      'In the wilderness of Judea John calls Israel to repent and baptizes in the Jordan those who confess their sins. He tells the crowds of one mightier than himself.',
    whyMatters:
      'The long silence ends. John is the voice that Isaiah heard and the Elijah whom Malachi promised: the last prophet before the Lord, who could point him out in person.',
  },
  {
    id: 'e_baptism',
    era: 'jesus',
    year: '~AD 30',
    title: 'Baptism of Jesus',
    people: ['Jesus'],
    refs: ['Matt 3:13-17', 'Ps 2:7'],
    gospelParallels: ALL_GOSPELS,
    place: [31.84, 35.55, 12],
    summary:
      'Jesus comes from Galilee to be baptized by John, who at first objects. As he leaves the water the Spirit descends like a dove, and a voice from heaven owns him as Son.',
    whyMatters:
      'Father, Son and Spirit appear together as the public work of Jesus begins. Sinless himself, he takes his place among the sinners whom he has come to save.',
  },
  {
    id: 'e_sermon_mount',
    era: 'jesus',
    year: '~AD 31',
    title: 'Sermon on the Mount',
    people: ['Jesus'],
    refs: ['Matt 5-7'],
    gospelParallels: ['Matthew', 'Luke'],
    place: [32.88, 35.56, 12],
    summary:
      'On a hillside in Galilee Jesus teaches his disciples what life in the kingdom is like: whom God blesses, how to pray, whom to love, and on what rock to build.',
    whyMatters:
      'Here is the fullest account of how a disciple lives. Jesus does not set the law aside but takes it to the heart, and speaks with an authority no scribe had.',
  },
  {
    id: 'e_transfiguration',
    era: 'jesus',
    year: '~AD 32',
    title: 'Transfiguration',
    people: ['Jesus', 'Moses', 'Elijah'],
    refs: ['Matt 17:1-9', '2 Pet 1:16-18'],
    gospelParallels: SYNOPTIC_GOSPELS,
    place: [33.41, 35.86, 10],
    summary:
      'On a high mountain the face of Jesus shines like the sun before three disciples. Moses and Elijah speak with him, and a voice from the cloud says to listen to the Son.',
    whyMatters:
      'Law and prophets give way to the one of whom they spoke. Shortly before the cross the disciples see whose death it will be, and Peter never forgot the sight.',
  },
  {
    id: 'e_triumphal_entry',
    era: 'jesus',
    year: 'AD 33',
    title: 'Triumphal Entry',
    people: ['Jesus'],
    refs: ['Matt 21', 'Zech 9:9'],
    gospelParallels: ALL_GOSPELS,
    jewishFeast: 'Passover',
    propheticOf: 'e_cross',
    place: [31.78, 35.25, 13],
    summary:
      'Days before the feast Jesus rides into Jerusalem on a donkey. The crowd spreads cloaks and branches on the road and hails him as the Son of David.',
    whyMatters:
      'Jesus openly claims to be the king of whom Zechariah wrote, but a humble one who comes in peace. The welcome sets in motion the week that ends at the cross.',
  },
  {
    id: 'e_last_supper',
    era: 'jesus',
    year: 'AD 33',
    title: 'The Last Supper',
    people: ['Jesus', 'Peter', 'James', 'John'],
    refs: ['Matt 26:17-30', '1 Cor 11:23-26'],
    gospelParallels: SYNOPTIC_GOSPELS,
    jewishFeast: 'Passover',
    place: [31.77, 35.23, 14],
    summary:
      'On the night of his arrest Jesus eats the Passover with the twelve. He gives them bread as his body and a cup as the blood of the covenant, to remember him by.',
    whyMatters:
      'The meal that looked back to Egypt now looks to the cross. Each Lord’s Supper since then proclaims his death and waits for the day when he comes again.',
  },
  {
    id: 'e_cross',
    era: 'jesus',
    year: 'AD 33',
    title: 'Crucifixion',
    people: ['Jesus'],
    refs: ['Matt 27', 'Isa 53', 'Ps 22'],
    gospelParallels: ALL_GOSPELS,
    jewishFeast: 'Passover',
    prophecyFulfills: 'e6',
    place: [31.78, 35.23, 14],
    summary:
      'Condemned by the council and by Pilate, Jesus is nailed to a cross outside Jerusalem. At noon the sky turns dark; he dies, and the veil of the temple is torn in two.',
    whyMatters:
      'This is the centre of the whole story. The Lamb of God bears the sin of the world, as lambs, altars and prophets had long foretold, and opens the way to God.',
  },
  {
    id: 'e_resurrection',
    era: 'jesus',
    year: 'AD 33',
    title: 'Resurrection',
    people: ['Jesus', 'Peter'],
    refs: ['Matt 28', '1 Cor 15', 'Ps 16:10'],
    gospelParallels: ALL_GOSPELS,
    jewishFeast: 'Firstfruits',
    prophecyFulfills: 'e8',
    place: [31.78, 35.23, 14],
    summary:
      'Early on the first day of the week women find the tomb open and empty. The risen Jesus meets them, then Peter and the others, and over forty days many more.',
    whyMatters:
      'If Christ had not risen, Paul says, faith would be empty. Because he has, death is beaten, his claims stand, and he is the first of a great harvest to come.',
  },
  {
    id: 'e_ascension',
    era: 'jesus',
    year: 'AD 33',
    title: 'Ascension',
    people: ['Jesus'],
    refs: ['Luke 24:50-53', 'Acts 1:9-11'],
    gospelParallels: ['Luke'],
    place: [31.78, 35.25, 13],
    summary:
      'Forty days after he rose Jesus blesses his disciples on the Mount of Olives and is taken up from their sight. Two men in white say that he will come back the same way.',
    whyMatters:
      'Jesus takes his seat at the right hand of God, where he reigns and pleads for his own. His witnesses are to go to the ends of the earth until he returns.',
  },
  {
    id: 'e_pentecost_nt',
    era: 'earlyChurch',
    year: 'AD 33',
    title: 'Pentecost — Church Established',
    people: ['Peter', 'James', 'John'],
    refs: ['Acts 2', 'Joel 2:28-32'],
    jewishFeast: 'Pentecost',
    prophecyFulfills: 'e7',
    place: [31.78, 35.23, 13],
    summary:
      'Fifty days after the Passover the Spirit fills the disciples, and pilgrims of many lands hear them in their own languages. Peter preaches, and some 3,000 are baptized.',
    whyMatters:
      'The church begins as Joel had foretold. At Sinai the law was written on stone; now the Spirit writes it on hearts, and the gospel goes out to every nation.',
  },
  {
    id: 'e_paul_conversion',
    era: 'earlyChurch',
    year: '~AD 36',
    title: 'Conversion of Paul',
    people: ['Paul'],
    refs: ['Acts 9', 'Gal 1'],
    place: [33.51, 36.31, 9],
    summary:
      'On the road to Damascus to arrest believers, Saul is struck down by a light and hears the voice of Jesus. Ananias comes to him in the city, and he sees again and is baptized.',
    whyMatters:
      'The fiercest enemy of the church becomes its apostle to the Gentiles and the writer of much of the New Testament: proof that grace can reach anyone at all.',
  },
  {
    id: 'e_paul_missions',
    era: 'earlyChurch',
    year: 'AD 48-64',
    title: "Paul's Missionary Journeys",
    people: ['Paul', 'Peter'],
    refs: ['Acts 13-21'],
    place: [38.0, 27.0, 5],
    summary:
      'Sent out from Antioch by the Spirit, Paul preaches in Cyprus, Asia Minor, Macedonia and Greece, and writes to the churches there. In the end he reaches Rome as a prisoner.',
    whyMatters:
      'Within one generation the gospel spreads from Judea to the capital of the empire. Gentiles are received by faith, without first having to become Jews.',
  },
  {
    id: 'e_temple_destroyed',
    era: 'earlyChurch',
    year: 'AD 70',
    title: 'Temple Destroyed',
    people: [],
    refs: ['Matt 24', 'Luke 21'],
    gospelParallels: SYNOPTIC_GOSPELS,
    place: [31.78, 35.24, 13],
    summary:
      'After a revolt of four years Roman legions under Titus take Jerusalem and burn the temple. Josephus, who was there, tells of famine, fire and countless dead.',
    whyMatters:
      'It happened as Jesus had said: not one stone was left on another. The sacrifices ceased and have never returned, and church and synagogue went separate ways.',
  },
];

/** From Creation to the fall of the temple, in their order. */
export const BUILTIN_TIMELINE_EVENTS: TimelineEvent[] = events.map(toEvent);
