/** The phone's two native plugins, as far as the page relies on them. */
import { phonePlugin } from '@/store/platform';

export interface ScanResult {
  /** The user left the camera or the picker; nothing else is set then. */
  cancelled?: boolean;
  /** Of the cropped and straightened page. */
  path: string;
  /** In the plugin's storage. */
  fileName: string;
  text: string;
  /** From 0 to 1. */
  confidence: number;
  /** The blocks of text. A section of several was read as columns side by side. */
  sections?: string[][];
  cropped?: boolean;
  originalPath?: string;
}

export type ScanSource = 'camera' | 'library';

export interface PageScanPlugin {
  scan(options: { source: ScanSource }): Promise<ScanResult | undefined>;
  recognize(options: { path: string; straighten: false }): Promise<ScanResult>;
  deleteImage(options: { fileName: string }): Promise<void>;
  imageInfo(options: { fileName: string }): Promise<{ exists: boolean; path: string }>;
}

export interface TranscribeAvailability {
  available: boolean;
  reason?: string;
  model?: string;
  microphone?: string;
  speech?: string;
}

/** Times are seconds from the start of the recording. */
export interface TranscriptSegment {
  text: string;
  start: number;
  end: number;
}

export interface SermonTranscript {
  state: 'recording' | 'interrupted' | 'stopped';
  reason?: string;
  segments?: TranscriptSegment[];
  /** The words that are still being recognised. */
  volatile?: string;
  volatileStart?: number;
  /** Epoch milliseconds. */
  startedAt?: number;
  duration?: number;
  /** Kept from an earlier run, in which it was never saved. */
  recovered?: boolean;
}

export interface TranscribeEvents {
  download: { fraction: number };
  segments: { segments?: TranscriptSegment[] };
  volatile: { text?: string; start?: number };
  level: { level?: number };
  state: Pick<SermonTranscript, 'state' | 'reason'>;
}

export interface TranscribePlugin {
  availability(): Promise<TranscribeAvailability>;
  getState(): Promise<SermonTranscript>;
  prepare(): Promise<void>;
  start(options: { vocabulary: string[] }): Promise<{ startedAt?: number } | undefined>;
  stop(): Promise<SermonTranscript>;
  cancel(): Promise<void>;
  clear(): Promise<void>;
  addListener<Name extends keyof TranscribeEvents>(
    name: Name,
    handler: (event: TranscribeEvents[Name]) => void,
  ): Promise<{ remove(): unknown }>;
}

export const pageScanPlugin = () => phonePlugin<PageScanPlugin>('PageScan');
export const transcribePlugin = () => phonePlugin<TranscribePlugin>('SermonTranscribe');

export const isPageScanAvailable = () => pageScanPlugin() !== null;
export const isTranscribeAvailable = () => transcribePlugin() !== null;

/** What a plugin said as it rejected. */
export function pluginMessage(error: unknown, fallback: string): string {
  return (error as { message?: string } | undefined)?.message || fallback;
}
