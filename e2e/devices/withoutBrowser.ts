/** Stands in for the sanitiser and the icons, which need a browser: the devices write plain words. */
export const sanitizeHtml = (html: string) => html;
export const sanitizeRichText = sanitizeHtml;
export const sanitizeDocumentHtml = sanitizeHtml;
export default null;
