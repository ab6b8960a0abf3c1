/**
 * The figures that texts give as medical advice, by the names that stand in {{…}} there. A doctor has to approve each
 * change.
 */
export const medicalFigures = {
  /** So many minutes after taking sugar, a low blood sugar is measured again. */
  lowSugarWait: '15',
};

/** For so long after its time, the app asks whether a dose was taken, or a child fed. A doctor has to approve these too. */
export const HOURS_TO_ASK_ABOUT_DOSE = 4;
export const HOURS_TO_ASK_ABOUT_FEEDING = 2;
/** Earlier than this before its time, no dose can be recorded. */
export const HOURS_TO_ANSWER_EARLY = 1;

/** In mmHg: from either on, a doctor must be called at once. */
export const dangerousPressure = { usual: [180, 120], inPregnancy: [160, 110] } as const;

/** In mg/dL: below the first, sugar must be taken at once, and from the second on, a doctor must be called. */
export const dangerousSugar = { low: 70, high: 300 };
