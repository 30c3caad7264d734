/*
 * Checks that quotes with a blank misprinted beside them come out closed and curled the right way.
 * The wanted text also shows what must stay, such as the marks behind numbers.
 */
import { expect, test } from 'vitest';
import { curlQuotes, withQuotesClosed } from './typography';

/**
 * `withQuotesClosed` looks for straight quotes, so it must run before `curlQuotes` has turned
 * them.
 */
const curled = (text: string) =>
  curlQuotes(
    withQuotesClosed([{ text }])
      .map((run) => run.text)
      .join(''),
  );

test.each([
  ['"Man, "says he, "is grass; "and so it is.', '“Man,” says he, “is grass;” and so it is.'],
  ['Three words: "sought, ""heard, ""helped."', 'Three words: “sought,” “heard,” “helped.”'],
  ['"Grass, " he says, "withers."', '“Grass,” he says, “withers.”'],
  ['"Grass," says he," withers."', '“Grass,” says he, “withers.”'],
  ['He says:"Grass withers."', 'He says:“Grass withers.”'],
  ['Grass 3 " 4 " 5', 'Grass 3 ” 4 ” 5'],
  ['26° 8": and 13° 52": so', '26° 8”: and 13° 52”: so'],
  // An opening quote, after one that was never closed.
  ['The word "grass. He says, "All flesh."', 'The word “grass. He says, “All flesh.”'],
])('%s', (source, printed) => {
  expect(curled(source)).toBe(printed);
});
