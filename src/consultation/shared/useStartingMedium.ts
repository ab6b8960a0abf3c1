import { startingMedium } from '#/consultation/start/startConsultation';
import { useTinyStore } from '#/ui/hooks/tinyStore';

/** The medium that was just chosen, until its first screen opens. */
export const useStartingMedium = (): string | null => useTinyStore(startingMedium);
