/** The four things that the service tells about every week. `key` is the field of the week that holds the text. */
export const weekContent = [
  {
    icon: 'ic_pregnancy_status',
    title: 'mom_status_title',
    desc: 'mom_status_desc',
    key: 'mom_changes',
    bgColor: '$yellow',
  },
  {
    icon: 'ic_pregnancy_baby',
    title: 'baby_status_title',
    desc: 'baby_status_desc',
    key: 'baby_changes',
    bgColor: '$pinkDark',
  },
  {
    icon: 'ic_nutrition',
    title: 'pregnancy_nutrition_title',
    desc: 'pregnancy_nutrition_desc',
    key: 'nutrition',
    bgColor: '$pink',
  },
  {
    icon: 'ic_alarm_new',
    title: 'pregnancy_warnings_title',
    desc: 'pregnancy_warnings_desc',
    key: 'cautions',
    bgColor: '$lightPink',
  },
] as const;

export type WeekBlock = (typeof weekContent)[number];
