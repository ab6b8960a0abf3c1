import type { Flag } from './values';

export type BabyGender = 'male' | 'female';

/** Whole weeks, the days beyond them, and the month that the mother is in. */
type PregnancyAge = { weeks: number; months: number; days: number };

/** The server's record, or an estimate that only this phone keeps. */
export type Pregnancy = {
  /** An estimate has none. */
  id?: number;
  /** Only an estimate has it. */
  pregnancyType?: 'fake';
  status?: 'active' | 'inactive';
  current_week?: number;
  approximate_age_of_pregnancy?: PregnancyAge;
  date_of_last_period_first_day?: string;
  expected_date_of_birth?: string;
  baby_gender?: BabyGender | '' | null;
  baby_image?: string;
  /** Of an estimate: the picture of its week, and when it was made, in milliseconds. */
  baby_size_image?: string;
  lastCheck?: string;
  /** Of one that has ended. */
  end_date?: string;
  childbirth?: string;
  miscarriage?: Flag;
};

/** A record may go on naming a pregnancy that is over. */
export const runningPregnancy = (person?: { phrPregnancy?: Pregnancy | null } | null) =>
  person?.phrPregnancy?.status === 'inactive' ? undefined : (person?.phrPregnancy ?? undefined);

export type PregnancyCalculation = {
  approximate_age_of_pregnancy: PregnancyAge;
  expected_date_of_birth: string;
  size_image?: string;
};

export type PregnancyWeek = {
  name?: string;
  /** A sentence that compares the baby with a seed, a fruit or a vegetable. */
  baby_size?: string | null;
  weight?: string | null;
  height?: string | null;
  size_image?: string | null;
  /** The thing that the baby is compared with. */
  shape_image?: string | null;
  video_url?: string | null;
  video_title?: string | null;
  /** These four are HTML. */
  mom_changes?: string | null;
  baby_changes?: string | null;
  nutrition?: string | null;
  cautions?: string | null;
  pregnancyWeekTags?: { tag_id: number }[];
};

export type WhiteNoiseTrack = {
  id: number;
  title: string;
  imageMedia?: { url?: string | null } | null;
  audioMedia?: { url?: string | null } | null;
};
