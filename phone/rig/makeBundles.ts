import type { Os } from './handset';
import { makeBundle } from './makeBundle';

const systems: Os[] = ['android', 'ios'];

/** Before the roads: the bundles of the systems that the command names, or of both. */
export default async function makeBundles(): Promise<void> {
  const named = systems.filter((os) => new RegExp(`--project[= ]${os}`).test(process.argv.join(' ')));
  await Promise.all((named.length > 0 ? named : systems).map((os) => makeBundle(os)));
}
