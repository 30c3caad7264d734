/**
 * The pictures of notes at the account: files that are named by what is in them, so that a renamed
 * or repeated picture is sent once. `qm_study_pictures` says which of them lies at which path.
 */

/** A larger one stays on its device. */
export const LARGEST_PICTURE_BYTES = 10_000_000;
/** All pictures of one account. */
export const ALL_PICTURES_BYTES = 500_000_000;

/** SHA-256 and length, such as "3f0a…-48213". */
export const PICTURE_FILE_NAME = /^[\da-f]{64}-[1-9]\d{0,7}$/;

/** What stands for the file of a picture that the account does not hold. */
export type HeldPicture = 'too large' | 'no room';

export function pictureFileSize(name: string): number {
  return Number(name.slice(name.indexOf('-') + 1));
}

/** Those that notes show. */
export function isPictureName(name: string): boolean {
  return /\.(?:png|jpe?g|gif|webp|avif|bmp)$/i.test(name);
}

const STARTS = /^(?:\x89PNG\r\n|\xff\xd8\xff|GIF8[79]a|RIFF.{4}WEBP|BM.{4}\0{4}|.{4}ftypavi[fs])/s;

/** By the first bytes of the formats that notes show, whatever the file is called. */
export function isPicture(bytes: Uint8Array): boolean {
  return STARTS.test(String.fromCharCode(...bytes.subarray(0, 12)));
}
