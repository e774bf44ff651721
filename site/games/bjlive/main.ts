import '../../screens/casino/blackjack/blackjack.css';
import '../../screens/casino/studio.css';
import './bjlive.css';
import { startBlackjack } from '../../screens/casino/blackjack/screen.ts';

void startBlackjack();
