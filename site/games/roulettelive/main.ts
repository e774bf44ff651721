import '../../casino/room.css';
import '../../shell/topbar.css';
import '../../base/dome.css';
import '../../frame/game-windows.css';
import '../../casino/casino.css';
import '../roulette/roulette.css';
import '../../casino/studio.css';
import './live.css';
import { startRoulette } from '../roulette/screen.ts';
import { filmedLayout } from './layout.ts';
import { liveWheel } from './wheel.ts';

void startRoulette({ layout: filmedLayout, wheel: liveWheel });
