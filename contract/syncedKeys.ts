/** Keys that begin with one of these follow the user's account. */
export const SYNCED_KEY_PREFIXES = [
  'qm_verse',
  'qm_verse_points',
  'qm_study',
  'qm_tags',
  'qm_library_tags',
  'qm_prefs',
  'qm_bible_prefs',
  'qm_collections',
  'qm_library_collections',
  'qm_library_assignments',
  'qm_citation',
  'qm_highlights',
  'qm_bible_ink',
  'qm_margin_notes',
  'qm_library_notes',
  'qm_dialectical_notes',
  'qm_library_bookmarks',
  'qm_library_hits_off',
  'qm_writing_doc',
  'qm.sermonPlanner',
  'qm_sermon_draft',
  'qm_sermon_custom_workflows',
  'quillmeridian_my_study',
  'quillmeridian_bible_class_creator',
  'quillmeridian_illustrations',
  'qm_custom_timelines',
  'qm_timeline_event_edits',
  'quillMeridianAddToMemory',
  'quillmeridian_memorization_custom_lists',
  'quillmeridian_memorization_progress',
  'qm_morph_saved',
  'qm_web_bookmarks',
] as const;

export function isSyncedKey(key: string): boolean {
  return SYNCED_KEY_PREFIXES.some((prefix) => key.startsWith(prefix));
}
