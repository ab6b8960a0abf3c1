import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { trackEvent } from '#/core/analytics';
import { goBack, navigate } from '#/core/navigation';
import type { Vaccine } from '#/core/records/children';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { usePerson } from '#/phr/shared/usePerson';
import { PersonCarousel } from '#/phr/shared/views/PersonCarousel';
import { AddRow } from '#/ui/buttons/AddRow';
import { useLatest } from '#/ui/hooks/useLatest';
import { useToday } from '#/ui/hooks/useToday';
import { ReplyView } from '#/ui/status/ReplyView';
import { ChildPage } from '../child/ChildPage';
import { ageInDays } from '../child/childAge';
import { useChildren } from '../child/useChildren';
import { useLateScroll } from '../child/useLateScroll';
import { QVNoChildFound } from '../tools/QVNoChildFound';
import { KindSwitch } from './KindSwitch';
import { PreviousVaccine } from './PreviousVaccine';
import { divided, doseOf, type VaccineKind } from './schedule';
import { NextVaccineBanner, UpcomingVaccine } from './upcoming';
import { useVaccinations } from './useVaccinations';

type Params = {
  /** Without one: the member's first child. */
  phr?: PhrPerson;
  /** The child that a notice is about. It wins over `phr`. */
  notificationPhrID?: PhrId;
  /** Brings the upcoming vaccines into sight. */
  scrollTo?: boolean;
};

/** Which vaccines a child has received and when, and which are still ahead. */
export function QVVaccinationBook({ route }: ScreenProps<Params>) {
  const { phr, notificationPhrID, scrollTo = false } = route.params ?? {};
  const [first] = useChildren();
  const givenId = notificationPhrID || phr?.phr_id;
  const firstId = givenId ?? first?.phr_id;
  useEffect(() => void trackEvent('Screen Presented', { page: 'Vaccination Book' }), []);

  // Another notice can lead to the open screen. Who is first may change while she looks at another child.
  if (firstId) return <Book key={givenId} firstId={firstId} scrollTo={scrollTo} />;
  return (
    <ChildPage title={t('VaccinationNotebook')} onBack={goBack}>
      <QVNoChildFound />
    </ChildPage>
  );
}

function Book({ firstId, scrollTo }: { firstId: PhrId; scrollTo: boolean }) {
  const { bottom } = useSafeAreaInsets();
  const children = useChildren();
  const [phrId, setPhrId] = useState(firstId);
  const [kind, setKind] = useState<VaccineKind>('VaccinationRequired');
  const [openId, setOpenId] = useState<number>();
  const close = () => setOpenId(undefined);
  // The next may have been opened meanwhile.
  const closeSaved = (id: number) => setOpenId((open) => (open === id ? undefined : open));
  const { schedule, record, save, isSaving } = useVaccinations(phrId, closeSaved);
  const day = useToday();
  const listed = usePerson(phrId);
  const isListed = listed !== undefined;
  const showFirst = useEffectEvent(() => setPhrId(firstId));
  // Another phone may delete the child on show.
  useEffect(() => {
    if (!isListed) showFirst();
  }, [isListed]);
  const child = record.data ?? listed;
  const { scrollView, content, target } = useLateScroll(scrollTo && schedule.data !== undefined && 'opened');

  const showChild = (one?: PhrPerson) => {
    close();
    if (one?.phr_id) setPhrId(one.phr_id);
  };
  const showKind = (one: VaccineKind) => {
    close();
    setKind(one);
  };
  const latestChildren = useLatest(children);
  const showNewest = () => {
    showChild(latestChildren.current.at(-1));
    scrollView.current?.scrollTo({ y: 0 });
  };

  const age = child?.date_of_birth ? ageInDays(child, day) : Number.NaN;
  // A record that is missing or out of date would call a received vaccine missed.
  const known = record.failure ? undefined : record.data;
  const { previous, upcoming, next } = divided(schedule.data ?? [], kind, age);

  const rowToDate = (vaccine: Vaccine, owner: PhrPerson) => {
    const id = vaccine.qvo_vaccine_calculator_configuration_id;
    const dose = doseOf(vaccine, owner.phrVaccinations ?? []);
    return (
      <PreviousVaccine
        key={id}
        vaccine={vaccine}
        kind={kind}
        child={owner}
        dose={dose}
        isOpen={id === openId}
        isBusy={isSaving || record.isLoading || record.isOld}
        onToggle={() => setOpenId(id === openId ? undefined : id)}
        onDate={(date) => save(vaccine, date, dose)}
      />
    );
  };

  return (
    <ChildPage title={t('VaccinationNotebook')} child={child} onBack={goBack}>
      <ReplyView reply={schedule}>
        {() => (
          <ScrollView ref={scrollView}>
            <View ref={content} collapsable={false} style={[styles.column, { paddingBottom: bottom + 16 }]}>
              <View style={styles.edgeToEdge}>
                <PersonCarousel persons={children} shownId={phrId} onChoose={showChild} />
              </View>
              {next?.drug?.name ? <NextVaccineBanner vaccine={next} kind={kind} /> : null}
              <KindSwitch value={kind} onChange={showKind} />
              {previous.length > 0 && <SectionTitle>{t('previousVaccinationsList')}</SectionTitle>}
              {known && previous.map((vaccine) => rowToDate(vaccine, known))}
              {!known && (
                <View>
                  <ReplyView reply={{ ...record, data: undefined }}>{() => null}</ReplyView>
                </View>
              )}
              {upcoming.length > 0 && (
                <View ref={target} collapsable={false} style={styles.upcoming}>
                  <SectionTitle>{t('upcomingVaccinationsL')}</SectionTitle>
                  {upcoming.map((vaccine) => (
                    <UpcomingVaccine
                      key={vaccine.qvo_vaccine_calculator_configuration_id}
                      vaccine={vaccine}
                      kind={kind}
                      isNext={vaccine === next}
                    />
                  ))}
                </View>
              )}
              <AddRow
                label={t('phr_list_add_child')}
                onPress={() => navigate('QVAddEditPHRPerson', { refreshData: showNewest })}
              />
            </View>
          </ScrollView>
        )}
      </ReplyView>
    </ChildPage>
  );
}

const styles = createStyles({
  column: { gap: 12, padding: 16 },
  edgeToEdge: { marginHorizontal: -16 },
  upcoming: { gap: 12, paddingTop: 16 },
});
