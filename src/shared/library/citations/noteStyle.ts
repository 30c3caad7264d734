import { noteCitationStyles } from '@core/citations/formats';
import { storedValue } from '@/store/storedValue';

const DEFAULT = 'sbl';

/** The style that the reader's "Copy citation" names. */
export const noteCitationStyle = storedValue('qm_cite_style', {
  fallback: DEFAULT,
  normalize: (id) => (noteCitationStyles.some((style) => style.id === id) ? id : DEFAULT),
});
