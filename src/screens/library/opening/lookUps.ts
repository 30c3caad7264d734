import type { LibraryTarget } from '@contract/screens/library';
import { safeFilePath } from '@core/books/fileNames';
import { migrateAnchor } from '@core/books/migration/migrateAnchor';
import type { BookMigrationTable } from '@core/books/migration/table';
import {
  MIGRATION_FOLDER,
  MIGRATION_INDEX_PATH,
  type MigrationIndex,
  retargetRetiredBook,
} from '@core/books/retiredBooks';
import { showAdsEnabled } from '@/shared/library/ads';
import { bookIdForSlug } from '@/shared/library/catalog';
import { fetchJsonOrNull } from '@/shared/library/contentFiles';
import type { LibraryRequest } from './requests';

/** The same passage in the book into which a retired one was merged. */
export async function retarget(data: LibraryRequest): Promise<LibraryTarget | null> {
  return retargetRetiredBook(
    data as LibraryTarget,
    await fetchJsonOrNull<MigrationIndex>(MIGRATION_INDEX_PATH),
    bookIdForSlug,
    (file) => fetchJsonOrNull<BookMigrationTable>(safeFilePath(MIGRATION_FOLDER, file)),
    showAdsEnabled() ? 'shown' : 'hidden',
    migrateAnchor,
  ).catch(() => null);
}
