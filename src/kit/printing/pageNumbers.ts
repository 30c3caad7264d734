/** Styles of a printed document that has "Page 2" under each page. */
export const PAGE_NUMBERS = `
  @page { @bottom-center { content: 'Page ' counter(page); color: #666; font: 9pt serif; } }`;
