import '../../base/dome.css';
import '../../screens/casino/casino.css';
import '../roulette/roulette.css';
import '../../screens/casino/studio.css';
import './live.css';
import { startRoulette } from '../roulette/screen.ts';
import { filmedLayout } from './layout.ts';
import { liveWheel } from './wheel.ts';

void startRoulette({ layout: filmedLayout, wheel: liveWheel });
