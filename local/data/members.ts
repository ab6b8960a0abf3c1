/*
 * Defines the sample accounts, each set up for a different situation, such as an expired
 * subscription, an unverified phone or no phone. A fixed table holds the id, phone, email and
 * purpose of each, and complete member records are assembled from it on request. Assembly lays
 * down common defaults and then puts the account's own details over them. Changing an assembled
 * member doesn't alter the table.
 */
import { momentAgo, yearsAgo } from '../dates';
import type { Member } from '../types';
import { subscription } from './subscriptions';

/** Every sample member signs in with this one. */
export const samplePassword = 'welcome1';

/**
 * This union keys both `samples` and the result of `sampleMembers`, so a name added here won't
 * compile until both have an entry for it.
 */
export type SampleName =
  'sara' | 'omar' | 'lina' | 'mona' | 'huda' | 'khaled' | 'nour' | 'tariq' | 'sami' | 'dalia' | 'ali';

/**
 * The sample notifications refer to ids 101 and 104 by number, so renumbering here has to be
 * followed there. `phone` is null for an account that has none. `about` describes the account and
 * isn't copied to the member record.
 */
export const samples: Record<SampleName, { id: number; phone: string | null; email: string; about: string }> =
  {
    sara: {
      id: 101,
      phone: '962790000001',
      email: 'sara@example.com',
      about: 'subscribed, with a husband, two children and elderly parents, and records of every kind',
    },
    omar: {
      id: 102,
      phone: '966500000002',
      email: 'omar@example.com',
      about: 'subscription expired; buys in Saudi Arabia',
    },
    lina: { id: 103, phone: '962790000003', email: 'lina@example.com', about: 'new: phone not verified' },
    mona: {
      id: 104,
      phone: '962790000004',
      email: 'mona@example.com',
      about: 'subscribed, pregnant (week 24)',
    },
    huda: {
      id: 105,
      phone: '962790000005',
      email: 'huda@example.com',
      about: 'mother of four, never subscribed; buys in Jordan',
    },
    khaled: {
      id: 106,
      phone: null,
      email: 'khaled@example.com',
      about: "signed up with Google, no phone yet; adding omar's phone leads to merging the accounts",
    },
    nour: { id: 107, phone: '962790000007', email: 'nour@example.com', about: 'consultation limit reached' },
    tariq: { id: 108, phone: '962790000008', email: 'tariq@example.com', about: 'subscription suspended' },
    sami: {
      id: 109,
      phone: '962790000009',
      email: 'sami@example.com',
      about: 'a doctor, who may not use this app',
    },
    dalia: {
      id: 110,
      phone: '201000000010',
      email: 'dalia@example.com',
      about: 'never subscribed; buys in Egypt',
    },
    ali: {
      id: 111,
      phone: '9647700000011',
      email: 'ali@example.com',
      about: 'never subscribed; buys in Iraq',
    },
  };

/**
 * The four picked fields have no default in `account`, so each caller has to supply them. Any
 * other `Member` field may be given to replace its default.
 */
type Details = Partial<Member> & Pick<Member, 'first_name' | 'last_name' | 'gender' | 'date_of_birth'>;

/**
 * Details are spread last and win over everything above them, even values taken from `samples`.
 * `lina` depends on this: her phone would make `phone_verified` true, and her details set it back
 * to false. `khaled` needs no override, as his null phone already gives false. `sami` uses it to
 * change `member_type_id` from 1 to 2.
 */
const account = (name: SampleName, details: Details): Member => ({
  member_id: samples[name].id,
  member_type_id: 1,
  email: samples[name].email,
  phone: samples[name].phone,
  phone_verified: samples[name].phone !== null,
  password: samplePassword,
  vendors: {},
  country_id: 14,
  imageLink: null,
  registrationStatus: momentAgo(400),
  subscription: null,
  canAccessService: false,
  pendingFreeSubscription: null,
  interests: [],
  ...details,
});

/**
 * Each call builds new member objects with their own `vendors` and `interests`, so a caller may
 * change those without affecting the next call's result. The relative birth dates and registration
 * moments are also worked out again each time.
 */
export function sampleMembers(): Record<SampleName, Member> {
  // `canAccessService` isn't derived from `subscription`: `sara` and `mona` set both, while
  // `omar`, `nour` and `tariq` have a subscription and keep the default false. `omar` and `khaled`
  // share a family name, gender and birth date, in line with the merge described in `samples`.
  return {
    sara: account('sara', {
      first_name: 'سارة',
      last_name: 'حداد',
      gender: 'female',
      date_of_birth: yearsAgo(36, 40),
      imageLink: '/cdn/faces/woman-1.svg',
      vendors: { google: 'google-sara' },
      subscription: subscription(1),
      canAccessService: true,
      interests: [39, 20, 9],
    }),
    omar: account('omar', {
      first_name: 'عمر',
      last_name: 'ناصر',
      gender: 'male',
      date_of_birth: yearsAgo(41, 10),
      country_id: 45,
      subscription: subscription(2, 21),
    }),
    lina: account('lina', {
      first_name: 'لينا',
      last_name: 'عودة',
      gender: 'female',
      date_of_birth: yearsAgo(24, 100),
      phone_verified: false,
      registrationStatus: momentAgo(0, 1),
    }),
    mona: account('mona', {
      first_name: 'منى',
      last_name: 'السيد',
      gender: 'female',
      date_of_birth: yearsAgo(29, 200),
      imageLink: '/cdn/faces/woman-3.svg',
      subscription: subscription(1),
      canAccessService: true,
      interests: [17],
    }),
    huda: account('huda', {
      first_name: 'هدى',
      last_name: 'المصري',
      gender: 'female',
      date_of_birth: yearsAgo(38, 5),
      imageLink: '/cdn/faces/woman-2.svg',
      interests: [13, 20, 74],
    }),
    khaled: account('khaled', {
      first_name: 'خالد',
      last_name: 'ناصر',
      gender: 'male',
      date_of_birth: yearsAgo(41, 10),
      vendors: { google: 'google-khaled', apple: 'apple-khaled', facebook: 'facebook-khaled' },
    }),
    nour: account('nour', {
      first_name: 'نور',
      last_name: 'خليل',
      gender: 'female',
      date_of_birth: yearsAgo(31, 60),
      subscription: subscription(6),
    }),
    tariq: account('tariq', {
      first_name: 'طارق',
      last_name: 'منصور',
      gender: 'male',
      date_of_birth: yearsAgo(52, 12),
      subscription: subscription(4),
    }),
    sami: account('sami', {
      member_type_id: 2,
      first_name: 'سامي',
      last_name: 'الخطيب',
      gender: 'male',
      date_of_birth: yearsAgo(47, 30),
    }),
    dalia: account('dalia', {
      first_name: 'داليا',
      last_name: 'فهمي',
      gender: 'female',
      date_of_birth: yearsAgo(33, 80),
      country_id: 214,
    }),
    ali: account('ali', {
      first_name: 'علي',
      last_name: 'جاسم',
      gender: 'male',
      date_of_birth: yearsAgo(45, 20),
      country_id: 34,
    }),
  };
}
