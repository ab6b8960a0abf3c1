import { crashReports } from '#/platform/vendors/crashReports';

/** Runs a step whose failure is reported and stops nothing else. An error out of a timer ends the app on a phone. */
export async function guarded(step: () => unknown): Promise<void> {
  try {
    await step();
  } catch (error) {
    crashReports.recordError(error instanceof Error ? error : new Error(String(error)));
  }
}
