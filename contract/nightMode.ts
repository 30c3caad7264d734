/** "1" while night mode is on. The host reads it too, to open its windows dark. */
export const NIGHT_MODE_KEY = 'qm_bible_night';
