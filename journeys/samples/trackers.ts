import { lab } from '../../local/data/labs';
import { asJson } from '../../local/reply';
import type { TrackerLab } from '../../src/core/records/trackers';
import type { Samples, Setting } from './sample';

const SARAS_FATHER = 1014;
const BLOOD_SUGAR = 302;
const BLOOD_PRESSURE = 345;
const sugar = { phrId: SARAS_FATHER, qvo_lab_id: BLOOD_SUGAR };

const sentLab = (id: number, { url }: Setting): TrackerLab => JSON.parse(asJson(lab(id), 'ar', url));

function entryOf(labId: number) {
  return (setting: Setting) => {
    const labToShow = sentLab(labId, setting);
    const unit = labToShow.labUnit?.unit;
    return { phrId: SARAS_FATHER, qvo_lab_id: labId, labToShow, question: 'enterTheTrack', unit };
  };
}

export const trackerSamples = {
  QVTracker: [
    { name: 'readings', as: 'sara', params: () => ({ phrId: SARAS_FATHER }) },
    { name: 'none', as: 'lina', params: ({ member }) => ({ phrId: member.member_id * 10 }) },
  ],
  QVFilter: {
    as: 'sara',
    params: (setting) => ({ ...sugar, tags: sentLab(BLOOD_SUGAR, setting).conditionTags ?? [] }),
  },
  QVFilterResult: [
    { name: 'found', as: 'sara', params: () => sugar },
    { name: 'none', as: 'sara', repeats: true, params: () => ({ ...sugar, to: '2020-01-01' }) },
  ],
  QVAddNewTrack: [
    { name: 'sugar', as: 'sara', params: entryOf(BLOOD_SUGAR) },
    { name: 'pressure', as: 'sara', params: entryOf(BLOOD_PRESSURE) },
  ],
} satisfies Samples;
