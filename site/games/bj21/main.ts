import '../../screens/casino/blackjack/blackjack.css';
import './bj21.css';
import { startBlackjack } from '../../screens/casino/blackjack/screen.ts';

void startBlackjack();
