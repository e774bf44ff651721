import { blender } from '../solid/blender.ts';
import type { Work } from '../work.ts';

const ROOMS = { septica: 'terrace', septicaro: 'yard', s66: 'cafe' };

/** Pictures of the card games' tables, seen from directly above. */
export const cardRooms: Work[] = Object.entries(ROOMS).map(([game, room]) => ({
  to: `public/games/${game}/img/table.webp`,
  from: 'solid/objects/card_room.py',
  make: file => blender('bake.py', ['card_room', room, '--samples', '12'], file),
}));
