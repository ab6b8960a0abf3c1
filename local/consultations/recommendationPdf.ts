/*
 * Turns a consultation's record into the bytes of an A4 document. sectionsOf chooses headings and
 * entries, which are flattened into lines; a heading without lines is left out. A line with an
 * Arabic letter goes to writeFromRight, and the others to pdfkit's own text flow. Both leave
 * page.y below what they wrote, so the two kinds can alternate.
 */
import { buffer } from 'node:stream/consumers';

import type { Drug, Recommendation } from '../data/recommendations';
import type { Row } from '../query';
import type { Text } from '../reply';

const MARGIN = 56;
/**
 * Must stay without the g flag, as test() would then remember its position from one line to the
 * next.
 */
const ARABIC = /[\u0600-\u06FF]/;
/**
 * The weight names both the folder and the file: 400Regular leads to
 * 400Regular/Tajawal_400Regular.ttf.
 */
const fontFile = (weight: string) =>
  require.resolve(`@expo-google-fonts/tajawal/${weight}/Tajawal_${weight}.ttf`);

type Wording = Text | string | undefined;
type Page = PDFKit.PDFDocument;

/** A consultation's recommendation on paper: in English, with what the doctor has said in both languages. */
export async function recommendationPdf(title: string, record: Row): Promise<Uint8Array<ArrayBuffer>> {
  const { default: Document } = await import('pdfkit');
  const page = new Document({ size: 'A4', margin: MARGIN, info: { Title: title } });
  page.registerFont('regular', fontFile('400Regular')).registerFont('bold', fontFile('700Bold'));
  page.font('bold').fontSize(22).fillColor('#00A797').text(`Qelvora - ${title}`);

  for (const [heading, entries] of sectionsOf(record)) {
    // A text in two languages becomes two lines, English first. An undefined or empty entry
    // becomes none.
    const lines = entries.flatMap((entry) =>
      typeof entry === 'object' ? [entry.en, entry.ar] : entry || [],
    );
    if (lines.length === 0) continue;
    // The margin is given again because writeFromRight moves pdfkit's x away from it.
    page.moveDown(0.8).font('bold').fontSize(13).fillColor('#00A797').text(heading, MARGIN);
    page
      .moveTo(MARGIN, page.y)
      .lineTo(page.page.width - MARGIN, page.y)
      .stroke('#D1D1D3');
    page.moveDown(0.5).font('regular').fontSize(12).fillColor('#171725');
    for (const line of lines) {
      if (ARABIC.test(line)) writeFromRight(page, line);
      else page.text(line, MARGIN, page.y, { lineGap: 3 });
    }
  }
  // The stream finishes only after end(), and buffer() waits for that finish.
  page.end();
  return new Uint8Array(await buffer(page));
}

function sectionsOf(record: Row): [heading: string, entries: Wording[]][] {
  const person = record.phr as Row;
  const doctor = record.location as { name_en?: string } | null;
  const info = (record.recommendationInfo ?? {}) as Recommendation;
  // A label disappears together with its value: a weight of 70 gives "Weight: 70 kg", a missing
  // one gives no line.
  const fact = (label: string, value: unknown, unit = '') =>
    value ? `${label}: ${value}${unit}` : undefined;
  return [
    [
      'Consultation',
      [
        fact('Number', record.consultation_id),
        fact('Date', record.date_added, ' UTC'),
        fact('Doctor', doctor?.name_en),
      ],
    ],
    [
      'Patient',
      [
        String(person.name),
        fact('Date of birth', person.date_of_birth),
        fact('Weight', person.weight, ' kg'),
        fact('National number', person.national_no),
      ],
    ],
    ["Doctor's note", [info.doctor_notes?.answer?.body]],
    ['Diagnosis', (info.diagnosis?.tags ?? []).map((one) => `${one.icd_10_code} ${one.name_en}`)],
    ['Allergies', (info.allergies?.tags ?? []).map((one) => one.name_en)],
    ['Medications', [...(info.fda_drugs?.tags ?? []).flatMap(drugLines), info.fda_drug?.answer?.body]],
    ['Lab tests', [...(info.lab_codes?.tags ?? []).map((one) => one.name_en), info.lab_codes?.answer?.body]],
    [
      'Imaging',
      [...(info.diagnostic_image?.tags ?? []).map((one) => one.name), info.diagnostic_image?.answer?.body],
    ],
    ['Referral', (info.doctorReferral?.data ?? []).map((one) => one.name_en)],
    ['Follow-up', [info.reminder && `In ${info.reminder.number_of_days} days`]],
  ];
}

/**
 * `place` is the index that flatMap passes, so numbering starts at 1. Missing parts leave no stray
 * commas: 500, "MG" and 5 days alone give "500 mg, for 5 days". Only the dosing is put in lower
 * case, not the drug's names.
 */
function drugLines(drug: Drug, place: number): Wording[] {
  const { fdaDrug, dosage, unit_of_dose, frequency, relation_with_food, duration } = drug;
  const dosing = [
    `${dosage} ${unit_of_dose}`.trim(),
    frequency,
    relation_with_food?.en,
    drug.route_of_administration,
    duration && `for ${duration} days`,
  ];
  return [
    `${place + 1}. ${fdaDrug.generic_name} (${fdaDrug.trade_name}): ${dosing.filter(Boolean).join(', ').toLowerCase()}`,
    drug.special_instructions,
  ];
}

/** The library joins the letters of an Arabic word, but sets words from the left. Latin ones keep their order. */
function writeFromRight(page: Page, line: string): void {
  // A run is one word with an Arabic letter, or a stretch of words without any. "قرص vitamin D
  // يوميا" gives three runs, with "vitamin D" kept whole. The lookahead stops a stretch before a
  // mixed word, which would otherwise be cut in two.
  const runs = line.match(/\S*[\u0600-\u06FF]\S*|[^\s\u0600-\u06FF]+(?: [^\s\u0600-\u06FF]+(?= |$))*/g) ?? [];
  const edge = page.page.width - MARGIN;
  const height = page.currentLineHeight() + 5;
  // Starts at the left margin and one line too high, so the first run never fits and is moved to
  // the right edge of the first line. No special case is needed for it.
  let x = MARGIN;
  let y = page.y - height;
  for (const run of runs) {
    const width = page.widthOfString(run);
    if (x - width < MARGIN) {
      x = edge;
      y += height;
    }
    // Checked after the change of line and before drawing, so a line that would cross the bottom
    // margin starts at the top of a new page.
    if (y + height > page.page.height - MARGIN) y = page.addPage().y;
    // x is the right end of the run, while pdfkit wants the left one. Without lineBreak: false it
    // could wrap the run by itself.
    page.text(run, x - width, y, { lineBreak: false });
    x -= width + page.widthOfString(' ');
  }
  // The next line or heading starts from here.
  page.y = y + height;
}
