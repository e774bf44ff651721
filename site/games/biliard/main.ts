/*
 * Starts the shared pool screen with the billiards engine and the eight-ball description, after
 * loading the styles.
 */
import '../../screens/match/pool/pool.css';
import './biliard.css';
import '../../screens/match/board.css';
import { BiliardEngine } from '../../../logic/pool/biliard.ts';
import { startPool } from '../../screens/match/pool/start.ts';
import { eightBall } from './game.ts';

startPool({ game: 'biliard', title: 'Biliard', Engine: BiliardEngine }, eightBall);
