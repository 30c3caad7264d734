import { VERSE_COUNTS_PATH, type VerseCounts } from '@core/bible/text';
import { createVerseExists } from '@core/bible/verseCounts';
import { builtInFile } from '@/data/bibleFiles';
import { ignoreErrors } from '@/utils/ignoreErrors';

export const verseExists = createVerseExists(() =>
  // Ignored: the log has the reason.
  ignoreErrors(() => builtInFile<VerseCounts>(VERSE_COUNTS_PATH)),
);
