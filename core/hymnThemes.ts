/** What hymns are about. */
export interface HymnTheme {
  /**
   * Tells entries apart within one table only: baptism, communion, christmas, cross and easter
   * stand in both, each with other keywords. Nothing checks for repeats, so two lines with the
   * same id would give two entries.
   */
  id: string;
  /** In small letters. They are looked for anywhere in a text, also inside other words. */
  keywords: string[];
}

/**
 * One theme to a line: the id, a colon and a space, then the keywords, parted by a comma and a
 * space. A keyword may stand under several themes, as "discipleship" does under consecration and
 * under its own name. Where keywords count inside longer words, "redeem" is enough for "redeemed"
 * and "redeemer", but a short one reaches further than it looks: "sin" is also in "single".
 */
const TABLE = `
salvation: salvation, saved, lost, sin, sinner, redeem, born again, conversion, gospel
cross: cross, calvary, crucify, crucified, blood, atonement, sacrifice, suffering of christ
grace: grace, mercy, forgiveness, forgive, pardon, undeserved
heaven: heaven, eternal life, eternity, glory, mansion, reward, promised land, afterlife
praise: praise, worship, glorify, exalt, adoration, magnify, thanksgiving offering
prayer: prayer, pray, petition, intercession, supplication
comfort: comfort, peace, rest, assured, anxiety, fear, worry, burden, grief, trouble
faith: faith, believe, trust, belief, assurance, doubt, confidence
love_of_god: love, god is love, beloved, compassion, loving
cleansing: cleanse, wash, purity, holiness, sanctification, clean
guidance: guidance, guide, lead, shepherd, direction, will of god, providence, light
second_coming: second coming, return of christ, judgment, last days, end times, rapture, watchfulness
consecration: consecration, surrender, commitment, dedication, obedience, discipleship, submit
invitation: invitation, come to jesus, altar call, repent, decision, accept christ
discipleship: discipleship, follow, service, serve, mission, evangelism, witness, work, labor
communion: communion, lord supper, breaking of bread, eucharist, remembrance, table
baptism: baptism, baptize, immersion, buried with christ, new birth water
church: church, unity, fellowship, body of christ, congregation, brotherhood, communion of saints
christmas: christmas, nativity, incarnation, birth of christ, bethlehem, manger, advent
easter: easter, resurrection, risen, empty tomb, he lives, victory over death
creation: creation, creator, nature, works of god, genesis, made the world
scripture: scripture, bible, word of god, gods word, law, statutes
gratitude: gratitude, thankful, thanksgiving, count blessings, grateful
morning_evening: morning, evening, sabbath, lord day, daily, night
trials: trials, suffering, affliction, storm, sorrow, persecution, hardship, valley
hope: hope, encouragement, future, promise, tomorrow`;

/**
 * What a sermon may be held for, and the book has hymns of their own for. A sermon that is, uses these whole
 * words again and again.
 */
const OCCASIONS = `
baptism: baptism, baptisms, baptize, baptized, baptise, baptised, immersed, here is water,
  into the water, newness of life
communion: this do in remembrance, remembrance of me, took bread, the bread and the cup, the cup,
  lord's supper, lord's table, table of the lord, broken for you
christmas: christmas, bethlehem, manger, swaddling, shepherds, unto you is born, wise men,
  no room in the inn, nativity
cross: good friday, calvary, golgotha, crucified, crucify, crown of thorns, forgive them,
  it is finished
easter: easter, he is risen, he is not here, empty tomb, rolled away, is christ risen,
  risen indeed, resurrection morning
burial: funeral, memorial service, celebrate the life, graveside, open grave, coffin, casket, bury,
  burial, laid to rest, lay to rest, mourn, mourners, bereaved, bereavement, condolence, deceased,
  departed, passed away, we have lost, miss him, miss her, see him again, see her again,
  loved ones, went home to be with, absent from the body, death of his saints, die in the lord,
  died in the faith, sleep in jesus, rest from their labours, rest from their labors,
  no more death, of few days, others which have no hope, others who have no hope,
  weep with them that weep
marriage: wedding, marriage, marriages, married, marry, bride, groom, bridegroom, husband and wife,
  man and wife, one flesh, vows, cana, matrimony, wedlock, leave his father and mother,
  that the man should be alone
new_year: new year, new year's, old year, another year, year that is past, the past year,
  coming year, january, number our days, twelve months, hitherto hath the lord helped
harvest: harvest, seedtime, seed-time, thanksgiving day, first fruits, firstfruits, barns, crops,
  reaped, give thanks, pilgrims, gathered in, crownest the year, farmer, plough, plow
missions: mission, missions, missionary, missionaries, heathen, unreached, all the world,
  ends of the earth, uttermost part, the isles, to the gentiles, sent out by, teach all nations,
  make disciples of all nations, hear without a preacher, never heard the name,
  never heard of jesus, come over and help
sickness: the sick, is sick, was sick, sickness, illness, hospital, disease, surgery, cancer,
  thorn in the flesh, his thorn, sickbed, bed of pain, physician, affliction
childhood: our children, your children, the children, little children, like a child,
  boys, girls, sunday school, days of thy youth, suffer the little children, from a child,
  youth, young people, graduates
old_age: old age, the aged, aged, grey hairs, gray hairs, hoar hairs, grey heads, gray heads,
  hoary, fourscore, grandparents, retirement, when i am old
ordination: ordain, ordained, ordination, elders, deacons, bishop, feed the flock, flock of god,
  oversight, set apart, laying on of hands, pastor, shepherds of the flock
dedication: dedicate, dedicated, dedication, new building, this building,
  this house that i have builded, cornerstone, corner stone, open these doors, house of prayer,
  except the lord build
fast: fasting, fast day, a fast, sackcloth, our nation, our country, rulers, humble themselves,
  nineveh, national, election
sea: sailors, sailor, seamen, ships, ship, the sea, voyage, harbour, harbor, waves, mariners,
  fishermen`;

/**
 * Both tables are read once, when the module loads. The function can be called above its own
 * declaration, but the two texts are constants and have to be declared before these lines.
 */
export const HYMN_THEMES = readTable(TABLE);
/**
 * For whole words, each form and spelling needs its own keyword, such as "bury" and "burial" or
 * "plough" and "plow".
 */
export const HYMN_OCCASIONS = readTable(OCCASIONS);

function readTable(table: string): HymnTheme[] {
  // The text starts with a line break, which would become an entry with an empty id if trim did
  // not remove it. Then a line that begins with two spaces is joined to the one before: the two
  // lines of baptism among the occasions become one with ten keywords. The line before has to end
  // in a comma, or its last keyword and the next line's first would run together. Joining comes
  // before the split, which takes each line break that is left as the start of a new entry.
  const lines = table.trim().replaceAll('\n  ', ' ').split('\n');
  return lines.map((line) => {
    // Just the first two pieces are used, so a second colon with a space after it would cut off
    // the rest of the keywords without an error.
    const [id = '', keywords = ''] = line.split(': ');
    // A line without keywords gets a list with one empty text here, not an empty list.
    return { id, keywords: keywords.split(', ') };
  });
}
