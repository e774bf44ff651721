import '../../blackjack/blackjack.css';
import './blackjack.css';
import { startBlackjack } from '../../blackjack/screen.ts';

void startBlackjack();
