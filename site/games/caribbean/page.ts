import { studPage } from './markup.ts';

export const page = studPage('CARIBBEAN STUD');
