// Only the compiler reads this file. Each marked line is a slip that it must refuse; the others must pass.
import { createNewPhr, getMemberInfo, getPhrData, getPhrList } from '#/core/endpoints';
import { events, useEvent } from '#/core/events';
import { navigate, navigationNavigate, navigationReset, selectTab } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import type { Moment, PlaceTime } from '#/core/records/moments';
import type { Navigation, RouteScreens } from '#/core/routes';
import { saveInChain } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { formatDate } from '#/core/time/dates';
import { localMoment } from '#/core/time/moments';
import { changePerson } from '#/phr/shared/changePerson';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { QVImage } from '#/ui/icons/QVImage';
import { iconNamed } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

export function routeSlips(navigation: Navigation) {
  navigate('QVChangeEmail');
  navigation.navigate('QVPHRHome', { phrId: 1 });
  navigationReset('moreTab', { routes: [{ name: 'QVWebView', params: { url: '' } }] });
  // @ts-expect-error: no such route
  navigate('QVPhrHome');
  // @ts-expect-error: no such parameter
  navigate('QVPHRHome', { phr_id: 1 });
  // @ts-expect-error: the address is missing
  navigate('QVWebView');
  // @ts-expect-error: a screen of the shell takes nothing
  navigate('QVNotificationCenter', { filter: 1 });
  // @ts-expect-error: no such parameter
  navigation.navigate('QVPHRHome', { phr_id: 1 });
  // @ts-expect-error: the address is missing
  navigation.push('QVWebView');
  // @ts-expect-error: an address is a text
  navigation.replace('QVWebView', { url: 1 });
  // @ts-expect-error: no such route
  navigation.popTo('QVFamilyList');
  // @ts-expect-error: no such route
  Constants.navigator?.navigate('QVPhrHome');
  // @ts-expect-error: no such parameter
  navigationNavigate('QVMenuTab', { name: 'QVPHRHome', params: { phr_id: 1 } });
  // @ts-expect-error: the address is missing
  navigationReset('moreTab', { routes: [{ name: 'QVWebView' }] });
  // @ts-expect-error: no such tab
  selectTab('QVMenu');
  // @ts-expect-error: a screen whose route has no options
  return { QVPhrHome: () => () => null } satisfies RouteScreens;
}

export function useEventSlips() {
  events.emit('handleAutoLogin');
  events.emit('handleAutoLogin', 'link');
  // @ts-expect-error: no such event
  events.emit('countryChanged');
  // @ts-expect-error: half a payload
  events.emit('deleteItemListener', {});
  // @ts-expect-error: no payload
  events.emit('ChatClosed');
  // @ts-expect-error: no such field
  useEvent('ChatClosed', (chat) => chat.consultationId);
  // @ts-expect-error: this one may come without its payload
  events.on('changeInterests', (chosen) => chosen.length);
}

export async function replySlips() {
  (await getPhrList()).data?.[0]?.phr_id;
  // @ts-expect-error: the reply is a list
  (await getPhrList()).data?.phr_id;
  // @ts-expect-error: no such field
  (await getMemberInfo({})).data?.firstName;
  // @ts-expect-error: the row says what comes back, not its caller
  getPhrData<Member>({ id: 1 });
  // @ts-expect-error: the path wants an `id`
  getPhrData({ phrId: 1 });
  // @ts-expect-error: an earlier child may have arrived in place of this one
  (await createNewPhr({ name: 'Yousef' })).data?.phr_id;
}

export function momentSlips(asked: Moment, booked: PlaceTime, birthDate: string) {
  formatDate(localMoment(asked), 'HH:mm');
  // @ts-expect-error: it would be read as the phone's time
  formatDate(asked, 'HH:mm');
  // @ts-expect-error: so would this
  Date.parse(asked);
  // @ts-expect-error: its day is not always the phone's
  asked.slice(0, 10);
  // @ts-expect-error: a day has no hour
  localMoment(birthDate);
  // @ts-expect-error: an hour at a place is no moment in UTC
  localMoment(booked);
  // @ts-expect-error: nor one of the phone's
  formatDate(booked, 'HH:mm');
  // @ts-expect-error: it is in UTC, and no text
  return <Text>{asked}</Text>;
}

export function recordSlips(person: PhrPerson) {
  const { phr_id, ...others } = person;
  changePerson(phr_id, { height: 170, lists: { allergy: 'none' } });
  // @ts-expect-error: a whole record
  changePerson(phr_id, person);
  // @ts-expect-error: nor with a change
  changePerson(phr_id, { ...person, height: 170 });
  // @ts-expect-error: nor without its id
  changePerson(phr_id, others);
  // @ts-expect-error: a "no" without a look at the list
  changePerson(phr_id, { having_allergy: 'no' });
  // @ts-expect-error: nor by a name that is put together
  changePerson(phr_id, { [`having_${others.name}`]: 'no' });
}

export function textSlips(fromServer: string) {
  t(fromServer);
  t(`phr_${fromServer}`);
  t(pregnancyValue('yes', 'no'));
  // @ts-expect-error: no such key
  t('deletePHR');
  // @ts-expect-error: one of two
  t(fromServer ? 'yes' : 'noo');
  // @ts-expect-error: one edition's
  t(pregnancyValue('yes', 'noo'));
}

export function iconSlips(fromServer: string) {
  return [
    <QVImage key="server's" source={iconNamed(fromServer)} />,
    // @ts-expect-error: no such icon
    <QVImage key="own" source="ic_pluss" />,
    // @ts-expect-error: nor where a control hands it on
    <MenuRow key="handed on" icon="ic_pluss" label="" onPress={() => {}} />,
  ];
}

export function storedEntrySlips(consultationId: number) {
  keyValue.get(`waitingRoomTimeStamp_${consultationId}`);
  // @ts-expect-error: nobody has said whose it is
  keyValue.set('lastSymptom', 'cough');
  // @ts-expect-error: the same in the fast store
  storage.set('lastSymptom', 'cough');
  // @ts-expect-error: a secret that no logout would remove
  saveInChain('pharmacyToken', 'member', 'token');
}
