import { configure } from '@testing-library/dom';

// On a busy machine the first load of a screen's code can take some seconds.
configure({ asyncUtilTimeout: 15_000 });
