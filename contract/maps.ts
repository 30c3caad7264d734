/** The pictures that the content build draws, and the gallery shows in this order. */
export const MAP_TITLES = {
  'ot-1': 'The Table of Nations',
  'ot-2': 'The Boundaries of Israel',
  'ot-4': "Israel's Exodus and Wanderings",
  'ot-5': 'The Tribal Allotments of Israel',
  'ot-6': 'Israel During the Time of the Judges',
  'ot-7': 'The Kingdom of Saul',
  'ot-8': 'The Kingdom of David',
  'ot-9': 'The Kingdom of Solomon',
  'ot-10': "Solomon's Administrative Districts",
  'ot-11': 'The Divided Kingdom',
  'emp-1': 'The Near East During the Time of the Patriarchs',
  'emp-2': 'The Assyrian Empire',
  'emp-3': 'The Babylonian Empire',
  'emp-4': 'The Median Empire',
  'emp-5': 'The Persian Empire',
  'emp-6': 'The Roman Empire',
  'nt-1': 'Israel During the Time of Jesus',
  'nt-2': 'Israel During the Time of Acts',
  'nt-3': 'The Churches of Revelation',
  'pj-1': "Paul's First Missionary Journey",
  'pj-2': "Paul's Second Missionary Journey",
  'pj-3': "Paul's Third Missionary Journey",
  'pj-4': "Paul's Journey to Rome",
  'geo-1': 'The Land of Canaan',
  'geo-2': 'The Natural Regions of Canaan',
  'geo-3': 'The Roadways of Canaan',
} as const;

export type MapId = keyof typeof MAP_TITLES;

export const MAPS_FOLDER = '/maps/';

/** "/maps/Pauls_Journey_to_Rome.png" */
export function mapImagePath(id: MapId): string {
  return `${MAPS_FOLDER}${MAP_TITLES[id].replaceAll("'", '').replaceAll(' ', '_')}.png`;
}

/** The same picture for a card: a whole gallery in full size would take hundreds of megabytes. */
export function smallMapPath(id: MapId): string {
  return mapImagePath(id).replace(MAPS_FOLDER, `${MAPS_FOLDER}small/`).replace(/png$/, 'webp');
}
