/** Changes the list of records that are stored. */
type UpdateList<T> = (change: (all: T[]) => T[]) => void;

/** Deletes a record from a stored list, and gives what brings it back to its place. */
export function deleteRecord<T extends { id: string | number }>(
  update: UpdateList<T>,
  id: T['id'],
): () => void {
  let place = -1;
  let deleted: T[] = [];
  update((all) => {
    place = all.findIndex((record) => record.id === id);
    deleted = all.filter((record) => record.id === id);
    return all.filter((record) => record.id !== id);
  });
  return () =>
    update((all) =>
      all.some((record) => record.id === id) ? all : all.toSpliced(place, 0, ...deleted),
    );
}
