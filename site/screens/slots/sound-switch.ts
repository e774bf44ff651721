import { VeskProfile } from '../../player/profile.ts';
import { silence } from './sounds.ts';
import { player } from './state.ts';

export function switchSound(): void {
  player.sound = player.sound === false;
  VeskProfile.save();
  if (!player.sound) silence();
}
