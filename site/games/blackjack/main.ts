import '../../screens/casino/blackjack/blackjack.css';
import './blackjack.css';
import { startBlackjack } from '../../screens/casino/blackjack/screen.ts';

void startBlackjack();
