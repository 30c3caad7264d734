/** The values that depend on which books are shipped. */

/** Web addresses that scanned texts print on every page, without "www.". None of ours does. */
export const printedSiteAddresses: readonly string[] = [];

/** The service whose stamp, this domain and "/books", stands in its scans. */
export const scanServiceDomain = 'google.com';

/** Whose comment an entry of the commentary files is when it names no commentary. */
export const defaultPopupCommentary = 'barnes-matthew-to-acts';

/** The slug of each commentary that has another id in those files. None of ours has. */
export const popupCommentaryAliases: Readonly<Record<string, string>> = {};
