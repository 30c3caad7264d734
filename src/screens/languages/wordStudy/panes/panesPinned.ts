import { storedValue } from '@/store/storedValue';

/** Whether side panes stay beside the study, in every Word Study tab. */
export const panesPinned = storedValue('qm_ws_panes_pinned', { fallback: false });
