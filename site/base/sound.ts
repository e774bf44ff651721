import { rootHref } from './addresses.ts';
import { whenIdle } from './idle.ts';
import { scope } from './scope.ts';

// Sounds are decoded once and played from memory, because audio elements start late on phones and
// leave gaps in loops. Browsers keep a page silent until the player touches it: sounds requested
// before that are dropped, but loops start with the first touch.

export interface Playing {
  stop(): void;
}

interface PlayOptions {
  volume?: number;
  /** Playback speed; 1 is the recorded pitch. */
  rate?: number;
  loop?: boolean;
}

const SILENT: Playing = { stop() {} };
const buffers = new Map<string, Promise<AudioBuffer | null>>();
const loops = new Set<Playing>();
let context: AudioContext | undefined;
/** True if this module has suspended the audio output, false if the browser has. */
let suspendedByPage = false;
let suspendTimer: ReturnType<typeof setTimeout> | undefined;
/** Maximum duration of a sound that isn't a loop. */
const MAX_SOUND_MS = 10_000;

/** Returns whether the player wants sound; true on pages that don't load the account module. */
export const soundOn = (): boolean => scope.VeskProfile?.get().sound !== false;

/** Returns the page's audio output; undefined if the device has none. */
export function audio(): AudioContext | undefined {
  if (!context && typeof AudioContext !== 'undefined') {
    context = new AudioContext({ latencyHint: 'interactive' });
    for (const event of ['pointerdown', 'touchend', 'keydown'])
      addEventListener(event, resumeOutput, { capture: true, passive: true });
    document.addEventListener('visibilitychange', () => {
      suspendWhileHidden();
      // iPhones interrupt the audio output for phone calls and other apps.
      const taken = (context?.state as string) === 'interrupted';
      if (!document.hidden && (suspendedByPage || taken)) void resumeOutput();
    });
  }
  return context;
}

async function resumeOutput(): Promise<void> {
  await context?.resume().catch(() => {});
  suspendedByPage = false;
}

/**
 * Suspends the audio output of a hidden page after its last sound: even silent output uses battery.
 */
function suspendWhileHidden(): void {
  clearTimeout(suspendTimer);
  if (!document.hidden) return;
  suspendTimer = setTimeout(() => {
    if (loops.size > 0) suspendWhileHidden();
    else if (context?.state === 'running') {
      suspendedByPage = true;
      void context.suspend();
    }
  }, MAX_SOUND_MS);
}

/**
 * Returns the audio output for a sound that starts now. Returns undefined before the player has
 * touched the page: the sounds would pile up and all play at once later.
 */
export function openOutput(): AudioContext | undefined {
  const output = audio();
  suspendWhileHidden();
  if (suspendedByPage) void resumeOutput();
  return suspendedByPage || output?.state === 'running' ? output : undefined;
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

/** Preloads sounds, so that each starts without delay when it is first played. */
export const loadSounds = (addresses: string[]): void =>
  whenIdle(() => {
    if (audio()) for (const address of addresses) void load(address);
  });

/**
 * Plays a sound file; `address` is relative to the site's root. The same sound can play several
 * times at once.
 */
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
      // Fades out quickly, because cutting off a sound wave causes an audible click.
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
  if (loop) stopWhenSoundOff(playing);
  return playing;
}

// Stops running loops when the player switches the sound off. Checks the setting regularly, because
// several windows can change it.
function stopWhenSoundOff(playing: Playing): void {
  loops.add(playing);
  if (loops.size > 1) return;
  const timer = setInterval(() => {
    if (!soundOn()) for (const each of [...loops]) each.stop();
    if (loops.size === 0) clearInterval(timer);
  }, 250);
}

export type TableSound = 'deal' | 'flip' | 'chip' | 'check' | 'fold' | 'turn' | 'win' | 'allin';

let tableFolder = 'games/poker/';

/** Sets the folder of the table sounds, for games that have their own set. */
export const useTableSounds = (folder: string): void => {
  tableFolder = folder;
};

export const tableSoundAt = (name: string): string => `${tableFolder}assets/snd/${name}.mp3`;

/** Plays one of the sounds that all game tables have. */
export const tableSound = (name: TableSound, options?: PlayOptions): Playing =>
  playSound(tableSoundAt(name), options);

interface Tone {
  hz: number;
  ms: number;
  volume?: number;
  shape?: OscillatorType;
  /** The pitch slides to this frequency. */
  toHz?: number;
  /** Fraction of the tone's duration that the slide takes. */
  slide?: number;
  /** Delay in milliseconds before the tone starts. */
  after?: number;
}

/** Plays a synthesised tone that fades out. */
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
