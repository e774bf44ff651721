// What every red or black gamble shows beside its own window.
import './hint.ts';
import './pile.ts';
import './ladder-top.ts';
