import { rootHref } from './addresses.ts';
import { whenIdle } from './idle.ts';
import { scope } from './scope.ts';

// Sounds are decoded once and played from memory: audio elements lag on phones and leave a gap
// in loops. Browsers keep a page silent until its first touch, so what is asked for before that
// is dropped, except loops, which start with it.

export interface Playing {
  stop(): void;
}

interface PlayOptions {
  volume?: number;
  /** 1 is the recorded pitch. */
  rate?: number;
  loop?: boolean;
}

const SILENT: Playing = { stop() {} };
const buffers = new Map<string, Promise<AudioBuffer | null>>();
const loops = new Set<Playing>();
let context: AudioContext | undefined;
/** The page has put the output to sleep, and not the browser. */
let asleep = false;
let bedtime: ReturnType<typeof setTimeout> | undefined;
/** No sound but a loop lasts longer. */
const LONGEST_MS = 10_000;

/** The account stands a floor above, and not every page has it. */
export const soundOn = (): boolean => scope.VeskProfile?.get().sound !== false;

/** The page's audio output; undefined where the device has none. */
export function audio(): AudioContext | undefined {
  if (!context && typeof AudioContext !== 'undefined') {
    context = new AudioContext({ latencyHint: 'interactive' });
    for (const event of ['pointerdown', 'touchend', 'keydown'])
      addEventListener(event, wake, { capture: true, passive: true });
    document.addEventListener('visibilitychange', () => {
      sleepWhileHidden();
      // iPhones take the output away for a call or another app.
      const taken = (context?.state as string) === 'interrupted';
      if (!document.hidden && (asleep || taken)) void wake();
    });
  }
  return context;
}

async function wake(): Promise<void> {
  await context?.resume().catch(() => {});
  asleep = false;
}

/** Even silent the output costs battery, so a hidden page has none after its last sound. */
function sleepWhileHidden(): void {
  clearTimeout(bedtime);
  if (!document.hidden) return;
  bedtime = setTimeout(() => {
    if (loops.size > 0) sleepWhileHidden();
    else if (context?.state === 'running') {
      asleep = true;
      void context.suspend();
    }
  }, LONGEST_MS);
}

/**
 * The output for a sound that begins now; none before the page's first touch, when sounds would pile
 * up to be heard all at once.
 */
export function openOutput(): AudioContext | undefined {
  const output = audio();
  sleepWhileHidden();
  if (asleep) void wake();
  return asleep || output?.state === 'running' ? output : undefined;
}

function load(address: string): Promise<AudioBuffer | null> {
  const known = buffers.get(address);
  if (known) return known;
  const loading = fetch(rootHref(address))
    .then(reply => (reply.ok ? reply.arrayBuffer() : Promise.reject(reply.status)))
    .then(bytes => audio()?.decodeAudioData(bytes) ?? null)
    .catch(() => {
      buffers.delete(address);
      return null;
    });
  buffers.set(address, loading);
  return loading;
}

/** Fetches sounds ahead, so that the first one does not come late. */
export const loadSounds = (addresses: string[]): void =>
  whenIdle(() => {
    if (audio()) for (const address of addresses) void load(address);
  });

/** Plays a file by its address below the site's top folder; copies may overlap. */
export function playSound(
  address: string,
  { volume = 1, rate = 1, loop = false }: PlayOptions = {},
): Playing {
  const output = audio();
  if (!output || !soundOn()) return SILENT;
  const gain = output.createGain();
  gain.gain.value = volume;
  let source: AudioBufferSourceNode | undefined;
  let stopped = false;
  const playing: Playing = {
    stop() {
      stopped = true;
      loops.delete(playing);
      // Cut off in the middle of a wave it would click.
      gain.gain.setTargetAtTime(0, output.currentTime, 0.012);
      source?.stop(output.currentTime + 0.06);
    },
  };
  void load(address).then(buffer => {
    if (!buffer || stopped || !(openOutput() || loop)) return;
    source = output.createBufferSource();
    source.buffer = buffer;
    source.loop = loop;
    source.playbackRate.value = rate;
    source.connect(gain).connect(output.destination);
    source.start();
  });
  if (loop) watch(playing);
  return playing;
}

// The player may switch the sound off anywhere on the page while a loop runs.
function watch(playing: Playing): void {
  loops.add(playing);
  if (loops.size > 1) return;
  const timer = setInterval(() => {
    if (!soundOn()) for (const each of [...loops]) each.stop();
    if (loops.size === 0) clearInterval(timer);
  }, 250);
}

export type TableSound = 'deal' | 'flip' | 'chip' | 'check' | 'fold' | 'turn' | 'win' | 'allin';

let tableFolder = 'games/poker/';

/** A skin of a table brings its own sounds: from here on they come from this folder. */
export const useTableSounds = (folder: string): void => {
  tableFolder = folder;
};

export const tableSoundAt = (name: string): string => `${tableFolder}assets/snd/${name}.mp3`;

/** One of the sounds that all tables share. */
export const tableSound = (name: TableSound, options?: PlayOptions): Playing =>
  playSound(tableSoundAt(name), options);

interface Tone {
  hz: number;
  ms: number;
  volume?: number;
  shape?: OscillatorType;
  /** Slides to this pitch. */
  toHz?: number;
  /** The part of its length in which it slides. */
  slide?: number;
  /** Starts so many milliseconds from now. */
  after?: number;
}

/** A synthesised note that fades out. */
export function tone({
  hz,
  ms,
  volume = 0.1,
  shape = 'sine',
  toHz,
  slide = 1,
  after = 0,
}: Tone): void {
  const output = soundOn() && openOutput();
  if (!output) return;
  const start = output.currentTime + after / 1000;
  const end = start + ms / 1000;
  const voice = output.createOscillator();
  const gain = output.createGain();
  voice.type = shape;
  voice.frequency.setValueAtTime(hz, start);
  if (toHz) voice.frequency.exponentialRampToValueAtTime(toHz, start + (end - start) * slide);
  gain.gain.setValueAtTime(volume, start);
  gain.gain.exponentialRampToValueAtTime(0.0001, end);
  voice.connect(gain).connect(output.destination);
  voice.start(start);
  voice.stop(end);
}
