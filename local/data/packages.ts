/*
 * Describes the subscription packages on offer. A small design and a list of benefit keys go into
 * one builder, which fills in the constant settings and splits the bilingual texts into separate
 * Arabic and English fields. Benefits are written once and shared between packages by reference.
 */
import { type Text, text } from '../reply';

const benefits = {
  doctor: text('طبيب معك على مدار الساعة', 'A doctor at any hour'),
  mediums: text('مكالمة أو محادثة، دون موعد', 'Call or chat, with no appointment'),
  followUp: text('متابعة مع الطبيب نفسه', 'Follow-ups with the same doctor'),
  family: text('ملف صحي لكل أفراد العائلة', 'A health record for the whole family'),
  first: text('أولوية في غرفة الانتظار', 'First in the waiting room'),
  saving: text('توفير ثلاثة أشهر كل سنة', 'Three months saved every year'),
};

/**
 * `color` is six hex digits without the `#`, because it serves both as the background's file name
 * and, with `#` added, as two colours. A new colour therefore needs a background image of the same
 * name.
 */
type Design = { id: number; name: Text; about: Text; emblem: string; color: string };

/**
 * Attributes keep the order of `lines`. Their ids are the package id times ten plus the position,
 * so package 2 has 20, 21 and 22; an eleventh line would run into package 3's 30.
 */
const packageOf = ({ id, name, about, emblem, color }: Design, lines: (keyof typeof benefits)[]) => ({
  qvo_package_id: id,
  status: 'active',
  arabic_name: name.ar,
  english_name: name.en,
  arabic_description: about.ar,
  english_description: about.en,
  logo: `/cdn/emblems/${emblem}.svg`,
  background: `/cdn/packages/${color}.svg`,
  primary_color: `#${color}`,
  tabs_color: `#${color}`,
  text_color: '#FFFFFF',
  only_listing: 1,
  show_duration: 1,
  show_consultation_number: 1,
  packageAttributes: lines.map((line, index) => ({ id: id * 10 + index, body: benefits[line] })),
});

export const packages = {
  family: packageOf(
    {
      id: 2,
      name: text('باقة العائلة', 'Family package'),
      about: text('لك ولمن تحب، دون انتظار موعد', 'For you and the people you love'),
      emblem: 'people',
      color: '0B7F74',
    },
    ['doctor', 'family', 'followUp'],
  ),
  single: packageOf(
    {
      id: 3,
      name: text('باقة الفرد', 'Single package'),
      about: text('طبيبك متى احتجت إليه', 'Your doctor, whenever you need one'),
      emblem: 'stethoscope',
      color: '3E57B8',
    },
    ['doctor', 'mediums', 'followUp'],
  ),
  plus: packageOf(
    {
      id: 4,
      name: text('باقة الرعاية الكاملة', 'Full care package'),
      about: text('لمن يحتاج إلى متابعة دائمة', 'For those who need steady care'),
      emblem: 'heart-cardiogram',
      color: '7A3E9D',
    },
    ['doctor', 'first', 'family'],
  ),
  yearly: packageOf(
    {
      id: 5,
      name: text('باقة السنة', 'Year package'),
      about: text('سنة كاملة من راحة البال', 'A whole year of peace of mind'),
      emblem: 'award-ribbon',
      color: '9A5B12',
    },
    ['doctor', 'family', 'saving'],
  ),
};

/**
 * Follows the keys of `packages`, so adding a package there extends this type too.
 */
export type PackageName = keyof typeof packages;
