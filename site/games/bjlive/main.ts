import '../../screens/casino/blackjack/blackjack.css';
import './bjlive.css';
import { startBlackjack } from '../../screens/casino/blackjack/screen.ts';

void startBlackjack();
