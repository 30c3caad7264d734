export type Bytes = [start: number, end: number];

/** JSON that is put together from pieces, to tell where in the file each of them stands. */
export function createPlacedJson() {
  const pieces: string[] = [];
  let length = 0;

  function add(piece: string): Bytes {
    const start = length;
    length += Buffer.byteLength(piece);
    pieces.push(piece);
    return [start, length];
  }

  /** Adds all values of a list, with what JSON needs between them. */
  function addEach<Item, Placed>(items: Item[], addItem: (item: Item) => Placed): Placed[] {
    return items.map((item, at) => {
      if (at > 0) add(',');
      return addItem(item);
    });
  }

  return { add, addEach, text: () => pieces.join('') };
}
