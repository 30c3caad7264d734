/** An upright box on the picture. */
export interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export function boxAround(x: number, y: number, width: number, height: number): Box {
  return { left: x - width / 2, top: y - height / 2, right: x + width / 2, bottom: y + height / 2 };
}

function overlap(a: Box, b: Box): boolean {
  return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}

/** Where a name may stand beside its town, the best place first. */
const SIDES: [x: number, y: number][] = [
  [1, 0],
  [-1, 0],
  [1, -0.8],
  [1, 0.8],
  [-1, -0.8],
  [-1, 0.8],
  [0, -1],
  [0, 1],
  [1, -2.2],
  [1, 2.2],
  [-1, -2.2],
  [-1, 2.2],
];

/** Keeps names off each other, off the towns, and off the lines as far as there is a choice. */
export class Labels {
  readonly #taken: Box[] = [];
  readonly #avoided: Box[] = [];
  readonly #towns: [x: number, y: number][] = [];
  readonly #frame: Box;

  constructor(frame: Box) {
    this.#frame = frame;
  }

  take(box: Box): void {
    this.#taken.push(box);
  }

  avoid(box: Box): void {
    this.#avoided.push(box);
  }

  takeTown(x: number, y: number, size: number): void {
    this.#towns.push([x, y]);
    this.take(boxAround(x, y, size, size));
  }

  isFree(box: Box): boolean {
    const { left, top, right, bottom } = this.#frame;
    const isInside = box.left > left && box.top > top && box.right < right && box.bottom < bottom;
    return isInside && !this.#taken.some((other) => overlap(other, box));
  }

  /** Where a name has room, as near as can be to where it is wanted, or nothing. */
  near(x: number, y: number, width: number, height: number): [x: number, y: number] | undefined {
    for (let away = 0; away < height * 3; away += height / 4) {
      for (let turn = 0; turn < 12; turn++) {
        const angle = (turn * Math.PI) / 6;
        const at = [x + away * 1.5 * Math.cos(angle), y + away * Math.sin(angle)] as const;
        if (this.isFree(boxAround(...at, width + height / 2, height * 1.2))) return [...at];
      }
    }
    return undefined;
  }

  /** The middle of a name of this size beside a town, or nothing where there is no room. */
  beside(x: number, y: number, gap: number, width: number, height: number): Box | undefined {
    const boxes = [1, 2, 3].flatMap((far) =>
      SIDES.map(([right, down]) => {
        const away = gap * far;
        const besideX = x + right * (width / 2 + away);
        const besideY = y + down * (height / 2 + (right === 0 ? away : 0));
        return boxAround(besideX, besideY, width, height);
      }),
    );
    const free = boxes.filter((box) => this.isFree(box));
    const crossed = (box: Box) => this.#avoided.filter((other) => overlap(other, box)).length;
    const faults = new Map(
      free.map((box) => [box, crossed(box) + (this.#isNearerToAnother(box, x, y) ? 100 : 0)]),
    );
    return free.sort((a, b) => (faults.get(a) ?? 0) - (faults.get(b) ?? 0))[0];
  }

  /** A reader would take the name for that of the other town. */
  #isNearerToAnother(box: Box, x: number, y: number): boolean {
    const own = distance(box, x, y);
    return this.#towns.some(
      ([otherX, otherY]) => (otherX !== x || otherY !== y) && distance(box, otherX, otherY) <= own,
    );
  }
}

function distance({ left, top, right, bottom }: Box, x: number, y: number): number {
  return Math.hypot(Math.max(left - x, 0, x - right), Math.max(top - y, 0, y - bottom));
}
