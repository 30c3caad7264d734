/**
 * Words copied from a text. Only these may stand in quotation marks or under a man's name; what a
 * program or we ourselves wrote about him is a plain string. In JSON both are plain text, so the build
 * alone makes them, and the types of its files keep them apart.
 */
export type Printed = string & { readonly isPrinted: true };
