import { handleRequest } from './listRequests';

/** The lists stay here: reading the German one alone would hold up the page for a fifth of a second. */
addEventListener('message', ({ data, ports: [port] }) => port?.postMessage(handleRequest(data)));
