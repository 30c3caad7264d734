/*
 * Waits for `qm-add-to-sheet` events and hands the latest item to a dialog that is not drawn
 * before the first request.
 */
import { on } from '@contract/events';
import { useEffect, useState } from 'react';
import { LoadingField } from '@/kit/LoadingField';
import { onDemand } from '@/kit/onDemand';
import type { SheetRequest } from '@/shared/sheets/AddToSheetDialog';

const AddToSheetDialog = onDemand(
  () => import('@/shared/sheets/AddToSheetDialog'),
  <LoadingField />,
);

/** The one dialog that puts things on study sheets, whichever screen asks. */
export function AddToSheet() {
  const [request, setRequest] = useState<SheetRequest | null>(null);

  useEffect(
    () =>
      on('qm-add-to-sheet', (detail) => {
        if (!detail?.item) return;
        // The number goes 1, 2, 3, so the dialog can tell a second request for the same item from
        // the first.
        setRequest((last) => ({ item: detail.item, number: (last?.number ?? 0) + 1 }));
      }),
    [],
  );

  return request && <AddToSheetDialog request={request} />;
}
