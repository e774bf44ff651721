import { list } from '../../../logic/base/input.ts';
import { device } from '../../base/storage.ts';

const KEY = 'vq_recent';

/** Puts a game in front of those played last on this device. */
export function rememberGame(id: string): void {
  const others = list(device.readJson(KEY)).filter(each => typeof each === 'string' && each !== id);
  device.writeJson(KEY, [id, ...others].slice(0, 8));
}
