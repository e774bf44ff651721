import './embers.ts';
import '../../slots/main.ts';
