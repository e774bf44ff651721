// Effects around the window of every red-or-black gamble.
import './hint.ts';
import './pile.ts';
import './ladder-top.ts';
