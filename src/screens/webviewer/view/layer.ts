/** Marks the menus and dialogs of an outside page, which keeps the focus while they are open. */
export const WEB_PAGE_LAYER = { 'data-web-page-layer': '' };
