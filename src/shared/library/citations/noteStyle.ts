import { noteCitationStyles } from '@core/citations/formats';
import * as v from 'valibot';
import { storedText } from '@/store/storedValue';

/** The style that the reader's "Copy citation" names. */
export const noteCitationStyle = storedText<string>({
  key: 'qm_cite_style',
  schema: v.picklist(noteCitationStyles.map(({ id }) => id)),
  fallback: 'sbl',
});
