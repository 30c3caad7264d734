import { MODEL_SERVER } from '@contract/modelServer';

/** Where the language model is. None of it is logged: the key opens somebody's account. */
export interface ModelSettings {
  protocol: 'local' | 'chat-completions';
  address: string;
  /** Nobody has named a model or its address: the usual ones are tried. */
  isUsual?: boolean;
  key?: string;
  model?: string;
  /** One that reads pictures too. */
  pictureModel?: string;
}

const withoutSlash = (address: string) => address.replace(/\/+$/, '');

/** A test run asks no live model, only one of its own. */
export function readModelSettings(
  environment: Record<string, string | undefined>,
  testMode = false,
): ModelSettings | undefined {
  const { QM_CHAT_SERVICE, QM_CHAT_KEY, QM_CHAT_MODEL, QM_PICTURE_MODEL, QM_MODEL_SERVER } =
    environment;
  const models = { model: QM_CHAT_MODEL, pictureModel: QM_PICTURE_MODEL };
  if (QM_CHAT_SERVICE) {
    const address = withoutSlash(QM_CHAT_SERVICE);
    return { protocol: 'chat-completions', address, key: QM_CHAT_KEY, ...models };
  }
  const address = QM_MODEL_SERVER || (testMode ? '' : MODEL_SERVER);
  const isUsual = !QM_MODEL_SERVER && !QM_CHAT_MODEL;
  return address
    ? { protocol: 'local', address: withoutSlash(address), isUsual, ...models }
    : undefined;
}
