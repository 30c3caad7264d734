const LONGEST_SIDE = 2000;

/** A picture in memory, with an address for showing it until it is released. */
export interface Picture {
  canvas: OffscreenCanvas;
  blob: Blob;
  url: string;
}

export interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** Scaled down where it is larger than any text needs. Rejects with what the user is to know. */
export async function loadPicture(file: File): Promise<Picture> {
  const bytes = await file.arrayBuffer().catch((cause) => {
    throw new Error('That file could not be read.', { cause });
  });
  const image = await createImageBitmap(new Blob([bytes])).catch((cause) => {
    throw new Error('That file could not be read as an image.', { cause });
  });
  const { width, height } = scaledSize(image);
  const picture = await draw(width, height, (context) =>
    context.drawImage(image, 0, 0, width, height),
  );
  image.close();
  return picture;
}

export function scaledSize({ width, height }: { width: number; height: number }) {
  const scale = Math.min(1, LONGEST_SIDE / Math.max(width, height));
  return { width: Math.round(width * scale), height: Math.round(height * scale) };
}

/** The part under a box that was drawn over the picture as it is displayed. */
export function cutOut(
  { canvas }: Picture,
  box: Box,
  displayed: { width: number; height: number },
): Promise<Picture> {
  const across = canvas.width / displayed.width;
  const down = canvas.height / displayed.height;
  const [x, y] = [Math.round(box.x * across), Math.round(box.y * down)];
  const [w, h] = [Math.round(box.w * across), Math.round(box.h * down)];
  return draw(w, h, (context) => context.drawImage(canvas, x, y, w, h, 0, 0, w, h));
}

export function releasePicture(picture: Picture | undefined): void {
  if (picture) URL.revokeObjectURL(picture.url);
}

async function draw(
  width: number,
  height: number,
  paint: (context: OffscreenCanvasRenderingContext2D) => void,
): Promise<Picture> {
  const canvas = new OffscreenCanvas(width, height);
  paint(canvas.getContext('2d') as OffscreenCanvasRenderingContext2D);
  const blob = await canvas.convertToBlob();
  return { canvas, blob, url: URL.createObjectURL(blob) };
}
