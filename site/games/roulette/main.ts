import '../../base/scene.css';
import '../../base/dome.css';
import '../../screens/casino/casino.css';
import './roulette.css';
import './drawn.css';
import { printedLayout } from './layout.ts';
import { rules } from './rules.ts';
import { startRoulette } from './screen.ts';
import { rouletteWheel } from './wheel.ts';

void startRoulette({ layout: printedLayout(rules), wheel: rouletteWheel });
