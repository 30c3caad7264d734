/** What a request may need from the library's side files. A failure counts as no answer. */
import type { CatalogBook } from '@contract/libraryCatalog';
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
import { bookIdForSlug, bookSlugFor } from '@/shared/library/catalog';
import { fetchJsonOrNull } from '@/store/content';
import { failedTo, logFailure } from '@/utils/errorReports';
import { buildHitPlan, hitsFromPassages } from '../reader/hits/hitPlan';
import { type LibraryRequest, versesOf } from './requests';

/** The same passage in the book into which a retired one was merged. */
export async function retarget(data: LibraryRequest): Promise<LibraryTarget | null> {
  return retargetRetiredBook(
    data as LibraryTarget,
    await fetchJsonOrNull<MigrationIndex>(MIGRATION_INDEX_PATH),
    bookIdForSlug,
    (file) => fetchJsonOrNull<BookMigrationTable>(safeFilePath(MIGRATION_FOLDER, file)),
    showAdsEnabled() ? 'shown' : 'hidden',
    migrateAnchor,
  ).catch(failedTo('find what a retired book became', null));
}

/** The book's paragraphs on the first verse of the request that has at least two. */
export async function findVerseHits(data: LibraryRequest, book: CatalogBook) {
  const slug = bookSlugFor(book.id) ?? '';
  try {
    for (const verse of versesOf(data)) {
      const { passagesForVerse } = await import('@/shared/library/libraryVerseIndex');
      const hits = hitsFromPassages(await passagesForVerse(verse), slug);
      const plan = buildHitPlan({ ...data, hits });
      if (plan) return plan;
    }
  } catch (error) {
    logFailure('find the verse in the book', error);
    // The book opens without hits.
  }
  return null;
}
