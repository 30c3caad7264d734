/** Registers the searches of the whole workbench. */
import { bibleProvider, debateProvider, libraryProvider } from './catalogs';
import { passageProvider, topicProvider } from './corpus';
import { greekLexiconProvider, greekWordsProvider } from './greek';
import { SearchRegistry } from './registry';
import { hashtagProvider, writingProvider } from './writing';

// These calls run as the module is first loaded, so whoever imports getProviders from here gets it
// only after all these searches have been registered.
SearchRegistry.register(bibleProvider);
SearchRegistry.register(greekLexiconProvider);
SearchRegistry.register(greekWordsProvider);
SearchRegistry.register(debateProvider);
SearchRegistry.register(libraryProvider);
SearchRegistry.register(writingProvider);
SearchRegistry.register(hashtagProvider);
SearchRegistry.register(topicProvider);
SearchRegistry.register(passageProvider);

/**
 * Handed on as a bare function, so callers run it without SearchRegistry as its `this`.
 */
export const getProviders = SearchRegistry.getProviders;
