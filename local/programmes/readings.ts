/*
 * Turns measurements into lab results that carry a short verdict such as 'normal' or 'elevated'. A
 * submitted form is checked first and then judged; the sample series skip the checks but go
 * through the same judging and the same `labResult`. The lab id picks the rule, as a blood
 * pressure is a pair like 148/92 and other readings are single numbers.
 */
import { now } from '../clock';
import { lab } from '../data/labs';
import { labRecord, labResult } from '../data/records';
import { DAY, dayText, momentText } from '../dates';
import type { Row } from '../query';
import { refuseFields, text } from '../reply';
import type { Lab } from '../types';

const BLOOD_SUGAR = 302;
const WEIGHT = 304;
const BLOOD_PRESSURE = 345;
const FASTING = 1;
const AFTER_A_MEAL = 2;

/**
 * The first match wins, and one of the two numbers is enough to reach a class. 148/92 is stage 2,
 * 118/85 is stage 1 by its second number alone, and 126/78 falls through to 'elevated'.
 */
function pressureClass(systolic: number, diastolic: number): string {
  if (systolic <= diastolic) return 'wrong reading';
  if (systolic > 180 || diastolic > 120) return 'hypertensive - crisis';
  if (systolic >= 140 || diastolic >= 90) return 'High BP - stage 2';
  if (systolic >= 130 || diastolic >= 80) return 'High BP - stage 1';
  if (systolic < 90 || diastolic < 60) return 'Hypotensive';
  return systolic >= 120 ? 'elevated' : 'normal';
}

/** By the usual targets of an adult with diabetes. */
function sugarClass(value: number, tagId: number): string {
  if (value < 54 || value > 300) return 'warning';
  if (value < 70) return 'below normal';
  // A fasting 130 is still normal and 131 is not. Any other tag, or none, gets the limit of 180.
  return value > (tagId === FASTING ? 130 : 180) ? 'up normal' : 'normal';
}

function readingMessage({ qvo_lab_id, result, condition_tag_id }: Row): string {
  // '148/92' becomes 148 and 92, while '84.8' leaves the second number at 0.
  const [first = 0, second = 0] = String(result).split('/').map(Number);
  if (Number(qvo_lab_id) === BLOOD_PRESSURE) return pressureClass(first, second);
  return Number(qvo_lab_id) === BLOOD_SUGAR ? sugarClass(first, Number(condition_tag_id)) : 'normal';
}

/** A lab result as the server keeps it. A tracker takes only numbers, and only its own conditions. */
export function acceptedResult(id: number, form: Row): Row {
  const labId = Number(form.qvo_lab_id);
  const test = lab(labId);
  if (!form.result) refuseFields({ result: text('النتيجة مطلوبة.', 'The result is missing.') });

  // '84', '84.8' and '.5' pass as single numbers; '84.' and a signed number do not.
  const shape = labId === BLOOD_PRESSURE ? /^\d+\/\d+$/ : /^\d*\.?\d+$/;
  if (test?.is_tracker && !shape.test(String(form.result))) {
    refuseFields({ result: text('القراءة غير صحيحة.', 'This is not a valid reading.') });
  }
  // A missing tag gives NaN, which is falsy like 0, so both skip the check.
  const tagId = Number(form.condition_tag_id);
  if (tagId && !test?.conditionTags.some((tag) => tag.tag_id === tagId)) {
    refuseFields({ condition_tag_id: text('الحالة غير معروفة.', 'There is no such condition.') });
  }
  // The form is spread first, so the time and verdict set below win over fields of the same name
  // in it.
  return labResult(id, labId, {
    ...form,
    // The health record's form asks for none.
    unit: form.unit ?? '',
    created_at: momentText(now()),
    readingMessage: readingMessage(form),
  });
}

/** Two weeks of a man with diabetes and a high blood pressure, up to yesterday. */
export function sampleReadings(newId: () => number): Lab[] {
  const daily = (
    [hour, minute]: [number, number],
    results: (number | string)[],
    condition_tag_id?: number,
    everyDays = 1,
  ) =>
    results.map((result, place) => {
      // The last result is yesterday's. Five pressures three days apart begin 1 + 4 * 3 = 13 days
      // ago.
      const day = new Date(now() - (1 + (results.length - 1 - place) * everyDays) * DAY);
      // By the clock of this machine, which is also the member's.
      const taken = day.setHours(hour, minute, 0, 0);
      return {
        result: String(result),
        condition_tag_id,
        lab_date: dayText(taken),
        created_at: momentText(taken),
      };
    });

  // The sort merges the fasting and after-meal series, which arrive one behind the other. It
  // compares text, so it relies on `momentText` giving text that sorts by time.
  const tracker = (qvo_lab_id: number, rows: ReturnType<typeof daily>) => {
    const results = rows
      .sort((one, other) => one.created_at.localeCompare(other.created_at))
      .map((row) =>
        labResult(newId(), qvo_lab_id, { ...row, readingMessage: readingMessage({ ...row, qvo_lab_id }) }),
      );
    return labRecord(newId(), qvo_lab_id, undefined, results);
  };

  return [
    tracker(BLOOD_SUGAR, [
      ...daily([7, 5], [162, 155, 149, 158, 143, 138, 146, 134, 141, 126, 152, 118, 131, 112], FASTING),
      ...daily([15, 40], [214, 198, 205, 187, 192, 176, 183, 169, 188, 172, 164], AFTER_A_MEAL),
    ]),
    tracker(BLOOD_PRESSURE, daily([8, 15], ['148/92', '142/88', '138/86', '134/84', '126/78'], undefined, 3)),
    tracker(WEIGHT, daily([6, 50], ['85.6', '85.1', '85.3', '84.8', '84.4', '84'], undefined, 2)),
  ];
}
