export interface SearchScreens {
  /** `query` is searched for at once. */
  SEARCH: { query?: string };
  RESEARCH: { qmbotSavedId?: string };
}
