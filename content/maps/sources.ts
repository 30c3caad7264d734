/*
 * Declares the three outside sources of the Bible maps: places with their waters, routes, and the
 * extents of two empires. Each record joins a credit with its licence, the path and checksum of a
 * copy, and a download from a GitHub archive. The archive path ends in a fixed revision, and a
 * pattern picks the few files wanted from it. The records are plain data, which the maps step
 * lists as required.
 */
import { CC_BY, githubArchive, type Source } from '../sources/source';

/**
 * Spread into a credit in the same way as CC_BY, to fill in the licence and its address together.
 */
const ODBL = {
  licence: 'ODbL 1.0',
  licenceUrl: 'https://opendatacommons.org/licenses/odbl/1-0/',
};

/**
 * The pattern is anchored at both ends and names each shape by its id, so another water needs its
 * id added here. One shape, gb1a444, comes as .geometry, the others as .simplified.
 */
export const places: Source = {
  credit: {
    name: 'OpenBible.info Bible Geocoding',
    what: 'The places, regions and waters of the Bible maps.',
    by: 'OpenBible.info',
    ...CC_BY,
    url: 'https://github.com/openbibleinfo/Bible-Geocoding-Data',
    also: 'Some shapes © OpenStreetMap contributors, ODbL 1.0. Coasts, far rivers and lakes are Natural Earth’s, in the public domain.',
  },
  copy: {
    path: 'reference/bible-places.zip',
    sha256: 'c7481daa005623d49f778c5d5cc086caaf904c23e4b85c99a94a45060cfaf461',
  },
  downloads: [
    {
      archive: githubArchive(
        'openbibleinfo/Bible-Geocoding-Data/7eb18a5ee62f27b9b93bd6689ea272d76dd23b8f',
      ),
      // The shapes are the waters that the maps show.
      include:
        /^(?:data\/(?:modern|geometry)\.jsonl|geometry\/(?:(?:g2e7540|gdea47d|ga8da80|g907409|ged46ab|gc495b5|g44bf0c|g652f35|g834302|g7e82a5|gd56f5b|g3513e7|gd3a612)\.simplified|gb1a444\.geometry)\.geojson)$/,
      sha256: 'fc47e5865d270110d8a902132cd876a3f38172736a16570cadf9f1ba37aeb389',
    },
  ],
};

/**
 * Routes are picked by the three digits that begin their file names: 00[1-5] takes 001 to 005 but
 * not 006. The dot ends the number, and whatever extension follows is accepted.
 */
export const routes: Source = {
  credit: {
    name: 'UBS Bible Routes',
    what: 'The journeys and roads of the Bible maps.',
    by: 'United Bible Societies; routes by Leen Ritmeyer',
    licence: 'CC BY-SA 4.0',
    licenceUrl: 'https://creativecommons.org/licenses/by-sa/4.0/',
    url: 'https://github.com/ubsicap/ubs-open-license',
  },
  copy: {
    path: 'reference/ubs-domains-and-routes.zip',
    sha256: 'adf48ffd127c0d51cae4319be331f0f0fd9e44edaf03cd2a88c4114da2294fc2',
  },
  downloads: [
    {
      archive: githubArchive('ubsicap/ubs-open-license/3e773106ed512460bee97f8c23de13039484635e'),
      include: /^ubs-bible-routes\/GeoJsonRoutes\/(?:00[1-5]|04[237]|102|154|19[789]|20[1-5])\./,
      sha256: '9a66cdbca8c7bc75a0fc929fe1fc9f20e2e9e930dd5d598d58fb66dcbe92538c',
    },
  ],
};

/**
 * Takes the GeoJSON files that lie directly in the two folders; [^/]* keeps out those in deeper
 * ones.
 */
export const empires: Source = {
  credit: {
    name: 'Ancient World Mapping Center: political shading',
    what: 'The Persian and the Roman Empire on the Bible maps.',
    by: 'Ancient World Mapping Center',
    ...ODBL,
    url: 'https://github.com/AWMC/geodata',
  },
  copy: {
    path: 'reference/ancient-empires.zip',
    sha256: '620178b94a6b01f99ecccf82ae7858dd1f2ee50cc676d1702db183f57eee8cea',
  },
  downloads: [
    {
      archive: githubArchive('AWMC/geodata/7ecf8bccea2efe1e1e9df2daf6001942de73fb87'),
      include:
        /^Cultural-Data\/political_shading\/(?:persian_extent|roman_empire_ce_117_extent)\/[^/]*\.geojson$/,
      sha256: '00f9ddf28998409e911fbe26ec522998b76ed520d63a2c2298699c4a9f438573',
    },
  ],
};
