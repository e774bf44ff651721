import '../../blackjack/blackjack.css';
import './bj21.css';
import { startBlackjack } from '../../blackjack/screen.ts';

void startBlackjack();
