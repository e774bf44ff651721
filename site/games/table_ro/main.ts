import '../table/main.ts';
import './wood.css';
