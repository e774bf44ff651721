import './plinko.ts';
import '../../slots/main.ts';
