/*
 * Supplies the sample clinics and a timeline of visits, medicines, tests and files for three
 * persons. Small builders give each kind of entry its shape, and sampleTimeline adds the person,
 * the clinic, the date and an id. Dates are counted back from the service's clock at the time of
 * the call, so the samples keep their age however late they are made.
 */
import { now } from '../clock';
import { location } from '../data/locations';
import { DAY, dayText } from '../dates';
import type { Row } from '../query';
import { type Text, text } from '../reply';

/**
 * The doctor decides two things: with one, the clinic gets the hospital picture and that doctor's
 * member id as first staff; without one, the diagnostics picture and null.
 */
const clinic = (id: number, name: Text, about: Text, doctor?: number) => ({
  id,
  name,
  about,
  avatar: `/cdn/topics/${doctor ? 'hospital' : 'diagnostics'}.svg`,
  firstStaff: doctor ? { qelvora_user_id: location(doctor)?.member_id } : null,
});

/**
 * The timeline entries name their clinic by these ids, so a changed id would part a clinic from
 * its records.
 */
export const clinics = [
  clinic(
    1,
    text('عيادة الياسمين', 'Yasmin Clinic'),
    text('نسائية وتوليد', 'Gynaecology and obstetrics'),
    2001,
  ),
  clinic(
    2,
    text('مركز قاسم للسكري', 'Qasem Diabetes Centre'),
    text('الغدد والسكري', 'Glands and diabetes'),
    2002,
  ),
  clinic(
    3,
    text('عيادة البراعم', 'Baraem Clinic'),
    text('طب الأطفال والتطعيم', 'Children and vaccinations'),
    2003,
  ),
  clinic(4, text('مركز الأفق للعيون', 'Ofoq Eye Centre'), text('فحص النظر والشبكية', 'Sight and retina')),
];

/**
 * Only the fields that the code reads by name are typed; the rest varies with the kind of entry
 * and stays open through Row.
 */
type TimelineRow = Row & {
  id: number;
  phr_id: number;
  facility_id: number;
  timeLineItemComments: Row[];
};

/**
 * A note and a video visit share type 2 and are told apart by comment_type.
 */
const note = (ar: string, en: string, attachments: Row[] = []) => ({
  time_line_item_type_id: 2,
  relativeModel: { comment_type: 'comment', comment: text(ar, en) },
  attachments,
});
const videoVisit = (link: string) => ({
  time_line_item_type_id: 2,
  relativeModel: { comment_type: 'video', comment: link },
});
/**
 * Only the name is required: vitamin D has a dose but no frequency or duration, and these stay
 * undefined.
 */
const drugs = (...rows: [name: Text, dose?: Text, frequency?: Text, duration?: Text][]) => ({
  time_line_item_type_id: 3,
  patientMedications: rows.map(([name, dose, frequency, duration]) => ({
    medication: { name },
    dose,
    frequency,
    duration,
  })),
});
const labs = (...names: Text[]) => ({
  time_line_item_type_id: 7,
  relativeModel: names.map((name) => ({ facilityLabTest: { name } })),
});
/**
 * Two entries hold this same object, so a change to it would show in both.
 */
const report = { id: 1, file_name: 'HbA1c.pdf', fileUrl: '/cdn/documents/lab-report.pdf' };

/** What the clinics have recorded of Sara, her son and Mona. */
export function sampleTimeline(): TimelineRow[] {
  // The facility is an id from clinics, and the third number is an age in days. Entries need not
  // be in order of date.
  const entries: [person: number, facility: number, daysAgo: number, content: Row][] = [
    [
      1010,
      2,
      12,
      note(
        'السكر التراكمي تحسّن. نستمر على العلاج نفسه مع المشي نصف ساعة يومياً.',
        'HbA1c has improved. Keep the same treatment, and walk for half an hour a day.',
        [report],
      ),
    ],
    [1010, 2, 45, videoVisit('https://meet.example.com/qasem-clinic')],
    [
      1010,
      2,
      12,
      drugs(
        [
          text('ميتفورمين', 'Metformin'),
          text('500 ملغ', '500 mg'),
          text('مرتين يومياً مع الطعام', 'twice a day with food'),
          text('3 أشهر', '3 months'),
        ],
        [text('فيتامين د', 'Vitamin D'), text('1000 وحدة', '1000 IU')],
      ),
    ],
    [1010, 2, 12, labs(text('السكر التراكمي', 'HbA1c'), text('وظائف الكلى', 'Kidney function'))],
    [1010, 2, 100, labs(text('دهون الدم', 'Lipid profile'))],
    [1010, 2, 14, { time_line_item_type_id: 13, attachments: [report] }],
    [
      1010,
      1,
      200,
      note('الفحص السنوي سليم. نلتقي بعد سنة.', 'The yearly check is normal. See you in a year.'),
    ],
    [
      1010,
      4,
      170,
      note('لا توجد تغيرات في الشبكية. يُعاد الفحص بعد سنة.', 'No changes in the retina. Repeat in a year.'),
    ],
    [
      1012,
      3,
      30,
      note(
        'النمو مناسب للعمر، والتطعيمات مكتملة.',
        'Growth fits his age, and the vaccinations are complete.',
      ),
    ],
    [
      1040,
      1,
      9,
      note(
        'نمو الجنين مناسب لعمر الحمل، والضغط طبيعي.',
        'The baby is growing as expected, and blood pressure is normal.',
      ),
    ],
    [
      1040,
      1,
      9,
      drugs([
        text('حديد مع حمض الفوليك', 'Iron with folic acid'),
        text('حبة', '1 tablet'),
        text('مرة يومياً', 'once a day'),
      ]),
    ],
    [1040, 1, 9, labs(text('فحص تحمّل السكر', 'Glucose tolerance test'), text('تعداد الدم', 'Blood count'))],
  ];
  // Two years of monthly checks, which make a second page.
  for (let month = 2; month < 24; month += 1)
    entries.push([
      1010,
      2,
      month * 30,
      note('متابعة شهرية: قراءات السكر مستقرة.', 'Monthly check: the readings are stable.'),
    ]);

  // The content is spread last so that its own attachments replace the empty default. Ids follow
  // the place: 12 written entries and 22 monthly ones give 8001 to 8034. Each item gets a new
  // comments array, since replies are pushed into it.
  return entries.map(([phr_id, facility_id, days, content], place) => ({
    id: 8001 + place,
    phr_id,
    facility_id,
    submitted_at: `${dayText(now() - days * DAY)} 10:30`,
    attachments: [],
    timeLineItemComments: [],
    ...content,
  }));
}
