import { readDebate } from './debateDocument';

/** To read a text as long as a book would hold up the page. */
addEventListener('message', ({ data, ports: [port] }) => port?.postMessage(readDebate(data)));
