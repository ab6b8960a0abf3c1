import { text } from '../reply';

const SAMPLE_RATE = 16_000;
/** Every swell and beat below fits into it a whole number of times, so that it repeats without a seam. */
const SECONDS = 8;
const SAMPLES = SAMPLE_RATE * SECONDS;
const PEAK = 14_000;

/** The level at a moment, given in seconds. */
type Voice = (time: number) => number;

const wave = (hertz: number, time: number) => Math.sin(2 * Math.PI * hertz * time);

/** Noise. The nearer `depth` is to 1, the duller it sounds. */
function noise(depth: number): () => number {
  let level = 0;
  return () => {
    level = level * depth + (Math.random() * 2 - 1) * Math.sqrt(1 - depth ** 2);
    return level;
  };
}

/** A heart at rest: two thuds, 75 times a minute. */
function heartbeat(time: number): number {
  const thud = (since: number) => (since < 0 ? 0 : wave(90, since) * Math.exp(-since * 22));
  return thud(time % 0.8) + 0.7 * thud((time % 0.8) - 0.28);
}

const [hiss, rustle, rush, rumble] = [noise(0.2), noise(0.6), noise(0.9), noise(0.985)];

const tracks = {
  womb: {
    title: text('صوت الرحم', 'Womb'),
    voice: (t) => rumble() * (1 + 0.6 * wave(1.25, t)) + heartbeat(t),
  },
  heartbeat: { title: text('نبض القلب', 'Heartbeat'), voice: (t) => heartbeat(t) + 0.02 * rumble() },
  rain: {
    title: text('صوت المطر', 'Rain'),
    voice: () => rustle() + (Math.random() < 0.002 ? 2 * hiss() : 0),
  },
  waves: { title: text('أمواج البحر', 'Waves'), voice: (t) => rush() * (1 + 0.8 * wave(1 / SECONDS, t)) },
  fan: { title: text('مروحة', 'Fan'), voice: (t) => rush() * (1 + 0.15 * wave(18, t)) + 0.3 * wave(100, t) },
  hush: { title: text('وشوشة هادئة', 'Hush'), voice: (t) => hiss() * Math.abs(wave(0.25, t)) },
} satisfies Record<string, { title: unknown; voice: Voice }>;

export const whiteNoises = Object.entries(tracks).map(([name, { title }], place) => ({
  id: place + 1,
  title,
  imageMedia: { url: `/cdn/sounds/${name}.svg` },
  audioMedia: { url: `/cdn/sounds/${name}.wav` },
}));

/** The WAV file of a track: one channel of 16 bits. */
export function soundFile(name: string): Uint8Array<ArrayBuffer> | undefined {
  if (!Object.hasOwn(tracks, name)) return undefined;
  const voice: Voice = tracks[name as keyof typeof tracks].voice;
  const levels = Array.from({ length: SAMPLES }, (_, sample) => voice(sample / SAMPLE_RATE));
  const loudest = levels.reduce((most, level) => Math.max(most, Math.abs(level)), 0);

  const file = Buffer.alloc(44 + SAMPLES * 2);
  file.write('RIFF', 0);
  file.writeUInt32LE(36 + SAMPLES * 2, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(SAMPLE_RATE, 24);
  file.writeUInt32LE(SAMPLE_RATE * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(SAMPLES * 2, 40);
  for (const [sample, level] of levels.entries()) {
    file.writeInt16LE(Math.round((level / loudest) * PEAK), 44 + sample * 2);
  }
  return new Uint8Array(file);
}
