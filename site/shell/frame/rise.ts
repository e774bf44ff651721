import { riseWhenReady } from './curtain.ts';

// The last module of every page that has a curtain.
void riseWhenReady();
