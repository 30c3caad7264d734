/** The values that depend on which books are shipped. */

/** Web addresses that scanned texts print on every page, without "www.". None of ours does. */
export const printedSiteAddresses: readonly string[] = [];

/** The service whose stamp, this domain and "/books", stands in its scans. */
export const scanServiceDomain = 'google.com';
