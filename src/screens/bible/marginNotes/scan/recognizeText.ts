/** Reads text from a picture in a worker of its own, with files that come with the page. */
import trainedData from '@tesseract.js-data/eng/4.0.0_best_int/eng.traineddata.gz?url';
import { createWorker, type Worker } from 'tesseract.js';
import workerPath from 'tesseract.js/dist/worker.min.js?url';
import corePath from 'tesseract.js-core/tesseract-core-simd-lstm.wasm.js?url';
import { failedTo } from '@/utils/errorReports';

let recognizer: Promise<Worker> | undefined;
let reportProgress = (_percent: number) => {};

export async function recognizeText(
  image: Blob,
  onProgress: (percent: number) => void,
): Promise<string> {
  recognizer ??= startRecognizer();
  const worker = await recognizer.catch((error) => {
    recognizer = undefined;
    throw error;
  });
  reportProgress = onProgress;
  const { data } = await worker.recognize(image);
  return data.text.trim();
}

/** It holds some hundred megabytes. */
export async function releaseRecognizer(): Promise<void> {
  const released = recognizer;
  recognizer = undefined;
  await released?.then((worker) => worker.terminate()).catch(failedTo('end the text recognition'));
}

function startRecognizer(): Promise<Worker> {
  return new Promise((resolve, reject) => {
    createWorker('eng', undefined, {
      workerPath,
      corePath,
      // It appends a file name of its own, which the question mark takes off the address again.
      langPath: `${trainedData}?`,
      workerBlobURL: false,
      cacheMethod: 'none',
      // Without its data the worker is never ready, and only this says so.
      errorHandler: reject,
      logger({ status, progress }) {
        if (status === 'recognizing text' && typeof progress === 'number')
          reportProgress(Math.round(progress * 100));
      },
    }).then(resolve, reject);
  });
}
