/** What hymns are about. */
export interface HymnTheme {
  id: string;
  /** In small letters. They are looked for anywhere in a text, also inside other words. */
  keywords: string[];
}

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

export const HYMN_THEMES: HymnTheme[] = TABLE.trim()
  .split('\n')
  .map((line) => {
    const [id = '', keywords = ''] = line.split(': ');
    return { id, keywords: keywords.split(', ') };
  });
