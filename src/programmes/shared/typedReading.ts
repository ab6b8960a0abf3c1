import type { TrackerLab } from '#/core/records/trackers';
import { t } from '#/core/text/translate';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { askWhether, askWhich } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { leftToRight } from '#/ui/text/leftToRight';
import { MG_PER_MMOL, sugarUnit } from './readingAdvice';
import { isBloodPressure } from './trackers';

type Tracker = Pick<TrackerLab, 'qvo_lab_id' | 'min_result' | 'max_result'> & { unit?: string | null };

/** What a typed reading can mean: as its tracker keeps it, and as it is said to the member. */
type Meaning = { result: string; said: string; isAsTyped: boolean };

const MOST_DIGITS = 4;
const SYSTOLIC = { least: 60, most: 300 };
const DIASTOLIC = { least: 30, most: 200 };

/** A meter shows no smaller number in mg/dL, and nobody who lives has as large a one in mmol/L. */
const LEAST_IN_MG = 10;
const BEYOND_MMOL = 34;

/** All that a typed reading can mean. Without a meaning, the problem says why. */
export function readTyped(typed: string, tracker: Tracker): { meanings: Meaning[]; problem?: string } {
  const text = convertToEnglishNum(typed).trim();
  if (isBloodPressure(tracker.qvo_lab_id)) return readPressure(text);
  if (!/^\d*\.?\d+$/.test(text) || text.replace('.', '').length > MOST_DIGITS)
    return { meanings: [], problem: t('inputValidationError') };

  const least = Number(tracker.min_result);
  const most = Number(tracker.max_result);
  const isPossible = ({ result }: Meaning) =>
    !least || !most || (Number(result) >= least && Number(result) <= most);
  const meanings = numberMeanings(text, tracker.unit ?? '').filter(isPossible);
  return { meanings, problem: meanings.length ? undefined : t('numberBetween', least, most) };
}

/** A meter shows the blood sugar in its own unit, which need not be the tracker's. */
function numberMeanings(text: string, unit: string): Meaning[] {
  const kept = sugarUnit(unit);
  if (!kept) return [{ result: text, said: text, isAsTyped: true }];
  const value = Number(text);
  const isWhole = !text.includes('.');
  const meanings: Meaning[] = [];
  const add = (shown: string, converted: string) => {
    const isAsTyped = shown.startsWith(kept);
    const said = `${text} ${shown}`;
    meanings.push({
      result: isAsTyped ? text : converted,
      said: leftToRight(isAsTyped ? said : `${said} = ${converted} ${unit}`),
      isAsTyped,
    });
  };
  if (value >= BEYOND_MMOL || (isWhole && value >= LEAST_IN_MG))
    add('mg/dL', (value / MG_PER_MMOL).toFixed(1));
  if (value < BEYOND_MMOL) add('mmol/L', String(Math.round(value * MG_PER_MMOL)));
  return meanings;
}

function readPressure(text: string): ReturnType<typeof readTyped> {
  const [systolic, diastolic, ...rest] = text.split(/\s*[/\\-]\s*/);
  const upper = inFull(systolic, SYSTOLIC);
  const lower = inFull(diastolic, DIASTOLIC);
  if (!upper || !lower || rest.length) return { meanings: [], problem: t('pressureImpossible') };
  if (upper <= lower) return { meanings: [], problem: t('pressuresSwapped') };
  const result = `${upper}/${lower}`;
  const isAsTyped = upper === Number(systolic) && lower === Number(diastolic);
  return { meanings: [{ result, said: leftToRight(result), isAsTyped }] };
}

/** Many people say 14/9 for 140/90. */
function inFull(text = '', { least, most }: typeof SYSTOLIC): number | undefined {
  if (!/^[1-9]\d*(\.\d)?$/.test(text)) return undefined;
  const value = Number(text) < least ? Math.round(Number(text) * 10) : Number(text);
  return Number.isInteger(value) && value >= least && value <= most ? value : undefined;
}

/**
 * The reading as its tracker keeps it. Where it could be another than was typed, the member is asked, unless the form
 * `says` beside the field what the number means. Nothing when they would rather write it again.
 */
export async function settleReading(
  typed: string,
  tracker: Tracker,
  says = false,
): Promise<string | undefined> {
  const { meanings, problem } = readTyped(typed, tracker);
  const [only, other] = meanings;
  if (!only) return void QVAlert.show({ title: problem });
  if (other)
    return askWhich(
      t('whichUnitOnMeter'),
      meanings.map(({ said, result }) => [said, result]),
    );
  const isSure = says || only.isAsTyped || (await askWhether({ title: t('isReadingMeant', only.said) }));
  return isSure ? only.result : undefined;
}
