import { list } from '../../../logic/base/input.ts';
import { device } from '../../base/storage.ts';

const KEY = 'vq_recent';

/** Puts a game first in this device's list of recently played games. */
export function rememberGame(id: string): void {
  const others = list(device.readJson(KEY)).filter(each => typeof each === 'string' && each !== id);
  device.writeJson(KEY, [id, ...others].slice(0, 8));
}
