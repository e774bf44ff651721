import type { SnookerEvent, SnookerView } from '../../../logic/pool/snooker/match.ts';
import { SnookerEngine } from '../../../logic/pool/snooker.ts';
import { need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import type { Skin } from '../../screens/match/pool/ball.ts';
import { ballMark } from '../../screens/match/pool/marks.ts';
import type { PoolGame } from '../../screens/match/pool/types.ts';
import { redraw } from '../../screens/match/redraw.ts';

const { geo, NAME } = SnookerEngine;
const { BAULK, CY, DR, R } = geo;

const RED = 1;
const BLACK = 21;
const COLOURS: Record<number, string> = {
  16: '#f2b90c',
  17: '#0b6a3a',
  18: '#6a3414',
  19: '#1450c0',
  20: '#f08aa4',
  [BLACK]: '#16131a',
};
const colours = Object.keys(COLOURS).map(Number);

const skin = (n: number): Skin => ({ colour: n === 0 ? '#fff3dc' : (COLOURS[n] ?? '#b80f16') });

/** Returns the name of the ball that must be hit first. After a red, this is any colour. */
const ballOn = ({ phase, target }: SnookerView): string =>
  ({ red: 'ROȘIE', color: 'O CULOARE', seq: (NAME[target] ?? '').toLocaleUpperCase('ro') })[phase];

/** Returns the ball that must be hit first; undefined if any colour is allowed. */
const markOn = ({ phase, target }: SnookerView): number | undefined =>
  phase === 'red' ? RED : phase === 'seq' && target > 0 ? target : undefined;

const points = (n: number): string => `${n} ${n === 1 ? 'punct' : 'puncte'}`;

export const snooker: PoolGame<SnookerView, SnookerEvent> = {
  engine: SnookerEngine,
  picture: { width: 1774, height: 887, cloth: '#128a48' },
  skin,
  targets: (balls, { phase }) => SnookerEngine.targets({ balls, phase }),

  mayPlace: (balls, _, { x, y }) => SnookerEngine.validCue({ balls }, x, y, true),
  nearestAllowed(_, at) {
    const x = Math.min(BAULK, at.x);
    const far = Math.max(1, Math.hypot(x - BAULK, at.y - CY) / DR);
    return { x: Math.max(geo.X0 + R, BAULK + (x - BAULK) / far), y: CY + (at.y - CY) / far };
  },
  drawZone(pen) {
    pen.beginPath();
    pen.arc(BAULK, CY, DR, Math.PI / 2, -Math.PI / 2);
    pen.closePath();
    pen.fillStyle = 'rgb(255 255 255 / .12)';
    pen.fill();
    pen.lineWidth = 3;
    pen.strokeStyle = 'rgb(255 255 255 / .7)';
    pen.stroke();
  },
  spot: { x: BAULK - 50, y: CY },
  spots: Array.from({ length: 60 }, (_, k) => ({
    x: BAULK - 20 - 22 * (k % 6),
    y: CY + 28 * (Math.floor(k / 6) - 5),
  })),
  start: { x: BAULK - 50, y: CY + 70 },
  openingPower: ({ shots }) => (shots === 0 ? 0.45 : undefined),

  openingNotice: name => (name === undefined ? 'Tu deschizi partida!' : `Deschide ${name}`),
  shotNotice({ seat, foul, pen, pts }, { me, seats, game }) {
    if (foul) {
      const gains = 1 - seat === me ? 'tine' : seats[1 - seat]?.name || 'adversarul';
      return [`Greșeală: ${foul} · ${pen} puncte pentru ${gains}`, 3200];
    }
    if (!pts) return undefined;
    const scored = `+${points(pts)}`;
    const who = seat === me ? '' : ` pentru ${seats[seat]?.name || 'Adversarul'}`;
    // After the end of the match, the state no longer contains the game, so the break is unknown.
    return [scored + who + (game ? ` · break ${game.brkPts}` : ''), 1600];
  },
  turn: name => `La lovitură: ${name ?? 'tu'}`,
  task({ inHand, phase, target }) {
    if (inHand) return 'Albă în mână: trage bila albă în „D”, ochește și LOVEȘTE';
    const ball = { red: 'roșie', color: 'colorată (oricare)', seq: NAME[target] }[phase];
    return `Rândul tău: lovește întâi o bilă ${ball}`;
  },
  line(host, seat, { scores, best }) {
    const most = best[seat] ? ` · cel mai bun break ${best[seat]}` : '';
    const text = `${points(scores[seat])}${most}`;
    redraw(host, text, () => [text]);
  },
  standing: (seat, { scores }) => ({ count: scores[seat] }),
  show({ phase, game: view }, near) {
    setText(need('sc0'), view?.scores[near] ?? 0);
    setText(need('sc1'), view?.scores[1 - near] ?? 0);
    setText(
      need('scMid'),
      view ? `${view.reds} ${view.reds === 1 ? 'ROȘIE' : 'ROȘII'}` : 'SNOOKER',
    );
    const playing = phase === 'playing' ? view : undefined;
    const on = playing && markOn(playing);
    const asked = playing && ballOn(playing);
    const brk = playing?.brkPts;
    redraw(need('sBreak'), [asked, brk], () =>
      playing
        ? [
            `Break: ${brk} · cerută: ${asked} `,
            ...(on ? [on] : colours).map(n => ballMark(skin(n))),
          ]
        : [],
    );
    need('duelOn').hidden = !playing;
    redraw(need('duelOn'), [asked, brk], () =>
      playing ? [ballMark(skin(on ?? BLACK)), `${asked} · break ${brk}`] : [],
    );
  },
};
