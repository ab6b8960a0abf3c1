import type { SampleName } from '../local/data/members';
import type { World } from '../local/world';
import type { RouteName } from '../src/core/routes';
import { accountSamples } from './samples/account';
import { childSamples } from './samples/child';
import { clinicSamples } from './samples/clinics';
import { communitySamples } from './samples/community';
import { contentSamples } from './samples/content';
import { dietSamples } from './samples/diets';
import { directorySamples } from './samples/directory';
import { callSamples, followUpSamples } from './samples/doctor/calls';
import { chatSamples } from './samples/doctor/chat';
import { consultationStartSamples } from './samples/doctor/consultationStart';
import { patientSamples } from './samples/doctor/patient';
import { popupSamples } from './samples/doctor/popups';
import { questionSamples } from './samples/doctor/questions';
import { lookupSamples } from './samples/lookup';
import { orderSamples } from './samples/orders';
import { paymentSamples } from './samples/payments';
import { phrSamples } from './samples/phr';
import { pregnancySamples } from './samples/pregnancy';
import { programmeSamples } from './samples/programmes';
import { questionnaireSamples } from './samples/questionnaires';
import { recordSamples } from './samples/records';
import { reminderSamples } from './samples/reminders';
import type { Edition, Sample, Visitor } from './samples/sample';
import { settingsSamples } from './samples/settings';
import { shellSamples } from './samples/shell';
import { shopSamples } from './samples/shop';
import { subscriptionInfoSamples } from './samples/subscriptionInfo';
import { subscriptionSamples } from './samples/subscriptions';
import { toolSamples } from './samples/tools';
import { trackerSamples } from './samples/trackers';
import { uiSamples } from './samples/ui';

/** How each route is opened when every screen is visited, in the browser and in the phone bundles. */
export const routeSamples: Record<RouteName, Sample | Sample[]> = {
  ...shellSamples,
  ...uiSamples,
  ...accountSamples,
  ...consultationStartSamples,
  ...patientSamples,
  ...phrSamples,
  ...pregnancySamples,
  ...orderSamples,
  ...questionnaireSamples,
  ...programmeSamples,
  ...reminderSamples,
  ...childSamples,
  ...dietSamples,
  ...trackerSamples,
  ...toolSamples,
  ...subscriptionInfoSamples,
  ...recordSamples,
  ...questionSamples,
  ...communitySamples,
  ...popupSamples,
  ...contentSamples,
  ...lookupSamples,
  ...directorySamples,
  ...clinicSamples,
  ...settingsSamples,
  ...shopSamples,
  ...chatSamples,
  ...paymentSamples,
  ...followUpSamples,
  ...callSamples,
  ...subscriptionSamples,
};

export const usualMember: Record<Edition, SampleName> = { main: 'sara', pregnancy: 'mona' };

export type Visit = {
  route: RouteName;
  /** The route, with the sample's name where it has one: `QVAttachmentView.picture`. */
  title: string;
  as: Visitor;
  isWordless: boolean;
  isWaiting: boolean;
  isOneWay: boolean;
  isPanel: boolean;
  repeats: boolean;
  action?: Sample['action'];
  after?: RouteName;
  /** Prepares the world for the screen, and gives the screen's parameters. */
  setUp(service: { world: World; url: string }): object | undefined;
};

/** Every sample that an edition can open, in the table's order. */
export function visitsOf(edition: Edition): Visit[] {
  return Object.entries(routeSamples).flatMap(([route, row]) =>
    [row]
      .flat()
      .filter((sample) => (sample.edition ?? edition) === edition)
      .map((sample) => visitOf(route as RouteName, sample, usualMember[edition])),
  );
}

function visitOf(route: RouteName, sample: Sample, usual: SampleName): Visit {
  const {
    name,
    as = usual,
    isWordless = false,
    isWaiting = false,
    isOneWay = false,
    isPanel = false,
    repeats = false,
  } = sample;
  return {
    route,
    title: name ? `${route}.${name}` : route,
    as,
    isWordless,
    isWaiting,
    isOneWay,
    isPanel,
    repeats,
    action: sample.action,
    after: sample.after,
    setUp({ world, url }) {
      const setting = { world, url, member: world.sample[as === 'guest' ? usual : as] };
      sample.prepare?.(setting);
      return sample.params?.(setting);
    },
  };
}
