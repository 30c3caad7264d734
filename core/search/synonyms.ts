/*
 * Turns rows of words into a lookup from a word's family to the families that may stand in for it.
 * The rows are read once, when the module loads, and each word is reduced by `wordFamily`, so
 * callers must pass `synonymsOf` a family and not a word as typed. The relation works both ways
 * within a row but does not pass from row to row: "boy" and "girl" each lead to "child", yet "boy"
 * does not lead to "girl".
 */
import { wordFamily } from './wordFamily';

/** Words that people take for each other when they tell a story. */
const SYNONYMS = `
  baby babies babes child infant newborn kid toddler
  lady woman
  boy lad youngster teenager child kid
  girl child kid daughter
  jail prison prisoner jailed imprisoned locked behind bars
  kill murder slay assassinate killer murderer slaughter massacre revenge
  die death dead dies perish
  nightmare dream
  smith blacksmith
  ill sick illness disease sickness unwell
  heal cure healed cured better
  doctor physician
  money cash coins
  rich wealthy riches wealth
  poor poverty penniless beggar
  steal thief stole theft rob robber robbed burglar
  hide hidden hid secretly secret
  run flee escape ran fled away
  scared afraid frightened fear terrified
  angry furious rage anger mad temper
  cry weep tears wept crying sob
  happy joy glad rejoice
  boat ship vessel
  storm tempest gale hurricane
  big huge enormous giant large great
  small little tiny short
  wife bride spouse
  husband spouse groom
  marry wedding marriage married
  pregnant expecting conceive
  mother mum mom mama
  father dad daddy papa
  friend buddy companion mate
  enemy foe opponent
  king ruler monarch
  queen princess
  soldier warrior troops army
  officer captain commander general centurion
  servant slave maid servants
  boss master employer
  donkey ass mule
  cow cattle ox bull
  pig swine hog
  snake serpent viper
  bird birds dove raven
  sheep lamb flock
  house home
  feast party banquet dinner meal
  food bread eat
  hungry starving hunger starve
  thirsty thirst drink
  drunk intoxicated alcohol
  field farm farmland
  farmer peasant
  throw thrown toss
  fall fell drop
  hit beat strike struck
  speak talk say speech
  dream vision
  magician sorcerer wizard witch
  prostitute harlot whore hooker
  adultery affair cheated cheating unfaithful
  brother sibling
  sister sibling
  gift present presents
  lie lied lying liar deceive trick
  clothes coat robe garment dress cloak
  road way street journey
  mountain hill
  lake sea
  river stream brook
  grave tomb buried
  cross crucified crucifixion
  rooster cock
  naked nude undressed
  crippled lame disabled paralysed cripple
  mute dumb speechless
  fire burning flames burnt
  sword knife dagger
  roof rooftop
  window ledge
  letter epistle
  taxes tax
  preacher pastor minister
  foreigner stranger foreign immigrant
  jealous envy envious jealousy
  proud pride arrogant boast
  humble modest humility
  fight battle war quarrel argue argument
  forgive pardon forgiveness forgave
  punish punishment punished
  promise vow oath
  betray betrayed traitor sold
  plant sow
  harvest reap
  pray prayer praying
  teach teacher taught lesson
  leader leaders chief
  old elderly aged
  young youth
  stone rock
  hair haircut
  sleep asleep slept
  wake awake woke
  bury burial funeral
  meal supper
  famine drought
  trial court judge
  weapon weapons
  crowd mob people
  well pit hole cistern
  boastful proud
  refuse refused
  choose chosen chose pick picked
  find found discover
  lose lost missing
  build built building
  destroy destroyed ruin
  worship bow bowed
  idol statue idols image
  ancestor forefather father grandfather
  forbid forbidden prohibited banned
  job work career employment`;

/**
 * By family, the families of all rows in which it stands, itself included. A later row adds to the
 * set and replaces nothing: "child" stands in three rows, so "baby", "boy" and "girl" are all in
 * its set.
 */
const alike = new Map<string, Set<string>>();
// The outer trim drops the line break after the opening backtick, which would otherwise make an
// empty row.
for (const row of SYNONYMS.trim().split('\n')) {
  // Exactly one space may part the words, as a second one would yield an empty word. Phrases are
  // not kept together: "behind bars" counts as two words. `map` also hands over the index, which a
  // second parameter of `wordFamily` would receive.
  const families = row.trim().split(' ').map(wordFamily);
  for (const family of families)
    alike.set(family, new Set([...(alike.get(family) ?? []), ...families]));
}

/** The families of words that may stand for one of this family, without itself. */
export function synonymsOf(family: string): string[] {
  // A family that is in no row gives an empty list. Each set holds its own family too, hence the
  // filter.
  return [...(alike.get(family) ?? [])].filter((other) => other !== family);
}
