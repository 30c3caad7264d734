// A store says how its keys are merged as its code loads, and the sync must know that before its
// first pull, whether or not the store's screen has been opened.
import '@/scripture/verseHistory';
import '@/store/highlights';
import '@/store/notes/marginNotes';
import '@/store/notes/paragraphNotes';

export { installSyncTriggers } from '@/store/sync/syncTriggers';
