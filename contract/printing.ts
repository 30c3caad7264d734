export interface PrintRequest {
  /** A complete document, with its styles and scripts inside it. */
  html: string;
  /** The file name that the save dialog offers. */
  suggestedName?: string;
  /** Of the save dialog. */
  title?: string;
}

export interface PrintResponse {
  ok: boolean;
  /** Where the PDF was saved. */
  filePath?: string;
  /** The user dismissed the save dialog: that is no failure. */
  canceled?: true;
  error?: string;
}
