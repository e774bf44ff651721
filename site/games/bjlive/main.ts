import '../../blackjack/blackjack.css';
import '../../casino/studio.css';
import './bjlive.css';
import { startBlackjack } from '../../blackjack/screen.ts';

void startBlackjack();
