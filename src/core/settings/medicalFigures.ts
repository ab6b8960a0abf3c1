import type { TextKey } from '#/core/text/translate';

/**
 * The figures that texts give as medical advice, by the names that stand in {{…}} there. A doctor has to approve each
 * change.
 */
export const medicalFigures = {
  /** From this blood pressure on, a doctor must be called at once. */
  dangerousPressure: '180/120',
  dangerousPressureInPregnancy: '160/110',
  /** From this one on, a pregnant woman tells her doctor on the same day. */
  highPressureInPregnancy: '140/90',
  /** For so long after a birth, both hold for the mother. */
  weeksAfterBirth: '6',
  /** Who eats less in a day needs a doctor's supervision. */
  leastDailyCalories: '1200',
  /** So many minutes after taking sugar, a low blood sugar is measured again. */
  lowSugarWait: '15',
};

/** For so long after its time, the app asks whether a dose was taken, or a child fed. A doctor has to approve these too. */
export const HOURS_TO_ASK_ABOUT_DOSE = 4;
export const HOURS_TO_ASK_ABOUT_FEEDING = 2;
/** After this nobody is told that it is due: who takes the insulin of a meal now has no meal with it. */
export const HOURS_TO_BE_DUE = 1;
/** For so many months after a birth its day is told to doctors: a mother may breastfeed, and medicines depend on it. */
export const MONTHS_OF_BREASTFEEDING = 24;

/** For so many days, the alarms that were set before a doctor's advice are named beside it. */
export const DAYS_TO_TELL_OF_ADVICE = 7;

/** Doses that follow each other sooner than this share of an even distance are asked about: 8 AM may be meant as 8 PM. */
export const CLOSE_DOSES = 1 / 2;

/** A prescription for so many days may only say what a box holds. It is not taken for a shorter course than its alarm has. */
export const DAYS_OF_A_BOX = 28;

/** No HbA1c is above this, in per cent or in mmol/mol. A glucose meter's number may be. */
export const MOST_HBA1C = 150;

/** Before this age hardly a medicine is taken in tablets, and none are offered in its alarm. */
export const YEARS_TO_TABLETS = 6;

/** A vaccine that is not recorded is the next one until so many days past its day. A doctor knows which older ones are still given. */
export const DAYS_TO_CATCH_UP = 60;
/** Two doses of one vaccine that were given sooner after each other are asked about. */
export const DAYS_BETWEEN_DOSES = 21;
/** A late dose puts off the next one until so many days after it, at most. Where a vaccine needs longer, the nurse says so. */
export const DAYS_TO_NEXT_DOSE = 28;

/** For so many days after a period's first day no test can show a pregnancy. */
export const DAYS_TO_PREGNANCY_TEST = 21;

/** From so many days past her due date on, an expectant mother is advised to have a doctor look. */
export const DAYS_PAST_DUE_TO_BE_SEEN = 1;

/** An ultrasound moves a pregnancy by no more than so many days. */
export const DAYS_MOVED_BY_ULTRASOUND = 21;
/** From the middle of a pregnancy on it hardly moves it, and the day may be that of a planned caesarean. */
export const DAYS_MOVED_LATE = 7;
/** A last period that lies so many days after the recorded one is hardly a correction, but another pregnancy's. */
export const DAYS_TO_NEXT_PREGNANCY = 56;
/** One that begins it so many days before the end of the last pregnancy can still be right, since that day may be inexact. */
export const DAYS_BEFORE_LAST_END = 14;
/** No period comes sooner after a loss or a birth: what bleeds until then is that of the end itself. */
export const DAYS_TO_PERIOD = 21;

/** A child's weight is asked for again once it is older than this share of the child's life. */
export const WEIGHT_HOLDS = 1 / 10;
/** And that of a pregnant woman after so many days: a quick gain is a warning. */
export const DAYS_WEIGHT_HOLDS_IN_PREGNANCY = 28;
/** Newborns lose weight before they gain. By this age they have it back, as `newbornLosesWeight` says. */
export const DAYS_TO_REGAIN_WEIGHT = 14;
/** Within so many days, a baby who weighs less by up to this share may only have been put on other scales, or before a feed. */
export const SAME_WEIGHT = { days: 7, share: 0.03 };

/** The member is asked about a child's measure that is so many times what is usual at that age, or as far below it. */
export const UNUSUAL_FOR_CHILD = { height: 1.25, weight: 1.7 };
/** In the first two years no healthy child is so many times as heavy as is usual. A small baby's pounds are. */
export const TOO_HEAVY_FOR_BABY = 1.5;
/** And about an adult's that is beyond these, in centimetres and kilograms. */
export const USUAL_FOR_ADULT = { height: { least: 120, most: 215 }, weight: { least: 30, most: 180 } };
/** And about anybody's weight that is so many times the recorded one, or as far below it. */
export const UNUSUAL_CHANGE = 1.3;

/** For so long a low blood sugar is a reason to take sugar without measuring again. */
export const MINUTES_OF_LOW_SUGAR = 60;

/**
 * In mg/dL: below `low`, sugar must be taken at once. Below `veryLow`, somebody may be unable to swallow it. From `high` on,
 * a doctor must be called, and from `highInPregnancy` on a pregnant woman tells hers on the same day.
 */
export const dangerousSugar = { veryLow: 54, low: 70, highInPregnancy: 200, high: 300 };

/** In mg/dL: from these on, a blood sugar is too high for a pregnancy. `afterMeal` is an hour after it. */
export const highSugarInPregnancy = { fasting: 95, afterMeal: 140, twoHoursAfter: 120 };
/** And from these on, one is not normal without diabetes, though it be on target with it. `afterMeal` is two hours after it. */
export const raisedSugar = { fasting: 100, afterMeal: 140 };

/** Below this upper value, a doctor is asked now. Small children's is lower, and a baby's may be any. Without an age, it is an adult's. */
export const lowSystolic = (years = 10): number => (years < 1 ? 0 : Math.min(90, 70 + 2 * years));

/** From this age on, a blood pressure that is normal for adults is normal. Before, only a doctor can tell. */
export const YEARS_TO_ADULT_PRESSURE = 13;

/** Beyond these ages a blood pressure is judged without a look into the record for a pregnancy. */
export const YEARS_OF_PREGNANCY = { least: 12, most: 55 };

/** Until this hour of the night, a reading of the evening before is one of now: midnight makes no low blood sugar better. */
export const HOUR_OF_NEXT_DAY = 4;

/** For so many days, a dangerous blood pressure or a high blood sugar is a reason to measure again. */
export const DAYS_TO_MEASURE_AGAIN = 3;

/** In mg/dL: many meters show no number below the first or above the second, but "LO" or "HI". */
export const meterLimits = { low: 20, high: 600 };

type LastingDisease = {
  /** Of the international classification. */
  codes: RegExp;
  /** One of them stands in each name by which people have it on record, in either language. */
  words: RegExp;
  /** Diagnoses have English names alone. Those that most people have are said in the patient's language too. */
  name?: TextKey;
};

/** Diagnoses that are asked for whenever a doctor is. */
export const LASTING_DISEASES: LastingDisease[] = [
  { codes: /^C/, words: /cancer|carcinoma|tumou?r|leuk|lymphoma|سرطان|ورم|[اأ]ورام|لوكيميا/i },
  { codes: /^D5[5-8]/, words: /ana?emi|thalass|sickle|فقر الدم|[اأ]نيميا|[ثت]لاسيميا|منجلي|تفول/i },
  { codes: /^D6[6-8]/, words: /ha?emophil|bleed|clot|coag|نزف|نزيف|هيموفيليا|ناعور|تخثر/i },
  { codes: /^E0[0-7]/, words: /thyro|goit|درقي/i },
  { codes: /^E1[0-4]/, words: /diabet|سكر/i, name: 'staticDiseaseDiabetic' },
  { codes: /^G40/, words: /epilep|seizure|صرع|تشنج/i },
  { codes: /^I1/, words: /tension|pressure|vein|ضغط|[اأ]وردة/i, name: 'staticDiseaseHeartAndVein' },
  {
    codes: /^I(0[5-9]|[2-4]|5[01]|6|7[0-3])/,
    words: /heart|cardi|coronar|angina|stroke|vein|vessel|arter|قلب|شر[اي]|وريد|[اأ]وردة|جلط|سكتة/i,
    name: 'staticDiseaseHeartAndVein',
  },
  {
    codes: /^J4[1-7]/,
    words: /asthma|copd|bronch|lung|pulmon|respirat|ربو|رئ|تنفس|شعب/i,
    name: 'staticDiseaseChronicRespiratory',
  },
  { codes: /^K2[5-8]/, words: /ulcer|قرح/i },
  { codes: /^K5[01]/, words: /crohn|colitis|bowel|كرون|قولون|[اأ]معاء/i },
  { codes: /^K7[0-4]/, words: /liver|hepat|cirrho|كبد/i },
  { codes: /^M(0[5-8]|32)/, words: /rheum|arthrit|lupus|روماتي|مفاصل|ذئب/i },
  { codes: /^N18/, words: /kidney|renal|nephr|كلى|كلو|كلي/i, name: 'staticDiseaseKidneyDisease' },
];
