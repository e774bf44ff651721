import './embers.ts';
import '../../screens/slots/main.ts';
