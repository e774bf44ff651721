import '../../screens/match/pool/pool.css';
import './snooker.css';
import '../../screens/match/board.css';
import { SnookerEngine } from '../../../logic/pool/snooker.ts';
import { startPool } from '../../screens/match/pool/start.ts';
import { snooker } from './game.ts';

const lobbyLine = ({ reds }: { reds?: number }) => `Partidă cu ${reds || 15} roșii`;

startPool({ game: 'snooker', title: 'Snooker', Engine: SnookerEngine, lobbyLine }, snooker);
