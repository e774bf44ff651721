/*
 * Starts the baccarat page once the player's profile is ready. It connects the betting fields, the
 * bet console and the round display to one shared net, and betTable drives them with the views of
 * the table. Fields and console refer to each other: a click on a field places a bet through the
 * console, which in turn uses the fields as its board.
 */
import '../../base/scene.css';
import '../../base/dome.css';
import '../../screens/casino/casino.css';
import './baccarat.css';
import type { BaccaratRow, BaccaratView } from '../../../logic/casino/baccarat.ts';
import { VeskProfile } from '../../player/profile.ts';
import { betTable } from '../../screens/casino/bet-table.ts';
import { betConsole } from '../../screens/casino/console.ts';
import { say } from '../../screens/casino/net.ts';
import { baccaratNet } from './net.ts';
import { payOf } from './pays.ts';
import { bead } from './road.ts';
import { baccaratRound } from './round.ts';
import { betZones } from './zones.ts';

/**
 * The other bets have no rival, so the lookup gives undefined and holds() answers false.
 */
const RIVALS: Record<string, string> = { player: 'banker', banker: 'player' };

VeskProfile.ready().then(() => {
  const net = baccaratNet();
  // The callback uses zones and bets before they are assigned here. That works because it runs on
  // a click, when both exist.
  const zones = betZones(key => {
    const both = zones.holds(RIVALS[key]);
    if (bets.place(key) && both) say('Ai pariat și pe Jucător, și pe Bancher', 1800);
  });
  const bets = betConsole({
    net,
    board: zones,
    // The number counts the other players, so 1 needs its own singular sentence.
    waitingText: others =>
      others === 1
        ? 'Cărțile se împart când apasă ÎMPARTE și celălalt jucător'
        : `Cărțile se împart când apasă ÎMPARTE și ceilalți ${others} jucători`,
  });

  betTable<BaccaratView, BaccaratRow>({
    net,
    bets,
    show: baccaratRound(bets, zones),
    face: {
      closed: 'Baccaratul este temporar indisponibil.',
      note: `Punto Banco: Jucător ${payOf('player')}:1, Bancher ${payOf('banker')}:1, Egal ${payOf('tie')}:1. Toți jucătorii pariază pe aceeași mână.`,
      lastResults: ({ last }) => last.map(winner => bead(winner)),
      noResultsText: 'masa așteaptă jucători',
    },
    words: {
      welcome: 'Alege jetonul și atinge zona de pariu',
      later: 'Pleci după ce se termină mâna',
      warning: 'Pleci de la masă. Pariurile din mâna care se împarte se plătesc normal în cont.',
    },
  });
});
