import { requireOptionalNativeModule } from 'expo';

const sinceStart = requireOptionalNativeModule<{ now(): number }>('TimeSinceStart');

/**
 * Milliseconds that nobody can set. Those in which the phone slept count too, which JavaScript's own count leaves out on
 * Android.
 */
export const steadyNow = (): number => sinceStart?.now() ?? performance.now();
