import type { ConditionTag, TrackerLab } from '#/core/records/trackers';
import { meterLimits } from '#/core/settings/medicalFigures';
import { t } from '#/core/text/translate';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { askWhether, askWhich } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { leftToRight } from '#/ui/text/leftToRight';
import { MG_PER_MMOL, sugarUnit } from './readingAdvice';
import { isBloodPressure } from './trackers';

type Tracker = Pick<TrackerLab, 'qvo_lab_id' | 'min_result' | 'max_result'> & {
  unit?: string | null;
  /** As it was typed. */
  meterUnit?: string;
};

/** What a typed reading can mean: as its tracker keeps it, and as it is said to the member, who is asked unless it `isSure`. */
type Meaning = { result: string; said: string; isSure: boolean };

const MOST_DIGITS = 4;
const SYSTOLIC = { least: 60, most: 300 };
const DIASTOLIC = { least: 30, most: 200 };

/** How meters show the blood sugar: what one is in mg/dL, and which numbers can be on the display. */
const MOST_IN_MMOL = 33.9;
const onMeters = [
  {
    unit: 'mg/dL',
    typed: /mg|مل?[غج]/i,
    inMg: 1,
    shows: (value: number, isWhole: boolean) =>
      value < 1000 && (value > MOST_IN_MMOL || (isWhole && value >= 10)),
  },
  {
    unit: 'mmol/L',
    typed: /mol|مول/i,
    inMg: MG_PER_MMOL,
    shows: (value: number) => value >= 0.6 && value <= MOST_IN_MMOL,
  },
  {
    unit: 'g/L',
    typed: /(^|[^m])g\/l/i,
    inMg: 100,
    shows: (value: number) => value >= 0.1 && value <= 6,
  },
];

/** What a meter says instead of a number that is too low or too high for it. */
export const METER_WORDS = ['LO', 'HI'];

/** All that a typed reading can mean. Without a meaning, the problem says why. */
export function readTyped(typed: string, tracker: Tracker): { meanings: Meaning[]; problem?: string } {
  const text = convertToEnglishNum(typed).trim().toUpperCase();
  if (isBloodPressure(tracker.qvo_lab_id)) return readPressure(text);
  const isNumber = /^\d*\.?\d+$/.test(text) && text.replace('.', '').length <= MOST_DIGITS;
  if (sugarUnit(tracker.unit) && (isNumber || METER_WORDS.includes(text))) {
    const meanings = sugarMeanings(text, tracker);
    if (meanings.length) return { meanings };
  } else if (isNumber) {
    const least = Number(tracker.min_result);
    const most = Number(tracker.max_result);
    return least && most && (Number(text) < least || Number(text) > most)
      ? { meanings: [], problem: t('numberBetween', least, most) }
      : { meanings: [{ result: text, said: `${text} ${tracker.unit ?? ''}`, isSure: true }] };
  }
  return { meanings: [], problem: t('inputValidationError') };
}

/**
 * A meter's unit need not be the tracker's, and decides between sugar and insulin: so each counts that is possible. Of
 * what is beyond the tracker's limits, the limit is kept.
 */
function sugarMeanings(text: string, { unit, min_result, max_result, meterUnit = '' }: Tracker): Meaning[] {
  const kept = sugarUnit(unit);
  const fromMg = (mg: number) => (kept === 'mg' ? Math.round(mg) : Number((mg / MG_PER_MMOL).toFixed(1)));
  const least = Number(min_result) || fromMg(meterLimits.low);
  const most = Number(max_result) || fromMg(meterLimits.high);

  const meaning = (shown: string, value: number, isSure = false): Meaning => {
    if (isSure && value >= least && value <= most) return { result: text, said: leftToRight(shown), isSure };
    const [sign, result] = value < least ? ['≤', least] : value > most ? ['≥', most] : ['=', value];
    const said = leftToRight(`${shown} ${sign} ${result} ${unit}`);
    return { result: String(result), said, isSure: METER_WORDS.includes(text) };
  };
  if (text === 'LO') return [meaning(text, 0)];
  if (text === 'HI') return [meaning(text, Number.POSITIVE_INFINITY)];
  const value = Number(text);
  const possible = onMeters.filter(({ shows }) => shows(value, !text.includes('.')));
  const named = possible.filter(({ typed }) => typed.test(meterUnit));
  return (named.length ? named : possible).map((meter) => {
    const isKept = sugarUnit(meter.unit) === kept;
    return meaning(`${text} ${meter.unit}`, isKept ? value : fromMg(value * meter.inMg), isKept);
  });
}

function readPressure(text: string): ReturnType<typeof readTyped> {
  const [systolic, diastolic, ...rest] = text.split(/\s*[/\\-]\s*/);
  const upper = inFull(systolic, SYSTOLIC);
  const lower = inFull(diastolic, DIASTOLIC);
  if (!upper || !lower || rest.length) return { meanings: [], problem: t('pressureImpossible') };
  if (upper <= lower) return { meanings: [], problem: t('pressuresSwapped') };
  const result = `${upper}/${lower}`;
  const isSure = upper === Number(systolic) && lower === Number(diastolic);
  return { meanings: [{ result, said: leftToRight(result), isSure }] };
}

/** Many people say 14/9 for 140/90. */
function inFull(text = '', { least, most }: typeof SYSTOLIC): number | undefined {
  if (!/^[1-9]\d*(\.\d)?$/.test(text)) return undefined;
  const value = Number(text) < least ? Math.round(Number(text) * 10) : Number(text);
  return Number.isInteger(value) && value >= least && value <= most ? value : undefined;
}

/**
 * The reading as its tracker keeps it. Where it could be another than was typed, the member is asked: a digit may be
 * missing. Nothing when they would rather write it again.
 */
export async function settleReading(typed: string, tracker: Tracker): Promise<string | undefined> {
  const { meanings, problem } = readTyped(typed, tracker);
  const [only, other] = meanings;
  if (!only) return void QVAlert.show({ title: problem });
  if (other)
    return askWhich(
      t('whichUnitOnMeter', leftToRight(typed)),
      meanings.map(({ said, result }) => [said, result]),
    );
  const isMeant = only.isSure || (await askWhether({ title: t('isReadingMeant', only.said) }));
  return isMeant ? only.result : undefined;
}

/**
 * Under which condition a reading was taken. Nothing when the question is put away. Who is in danger is asked nothing, and
 * the doctor whom they call must find the reading.
 */
export async function askCondition(
  tags: ConditionTag[] | null | undefined,
  isDanger: boolean,
): Promise<Partial<ConditionTag> | undefined> {
  if (!tags?.length || isDanger) return {};
  return askWhich(
    t('chooseStatusCdm'),
    tags.map((tag) => [t(tag.tag_name), tag]),
  );
}
