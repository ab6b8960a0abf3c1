import { useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getPhrData } from '#/core/endpoints';
import { popToTop } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { recordExpansions } from '#/phr/shared/recordExpansions';
import { switchToPregnancyPage } from '#/phr/shared/switchToPhr';
import { usePerson } from '#/phr/shared/usePerson';
import { useReply } from '#/ui/hooks/useReply';
import { useToday } from '#/ui/hooks/useToday';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Spinner } from '#/ui/status/Spinner';
import { readChosenChild } from '../shared/chosenChild';
import { ageInDays, ageTag } from './childAge';
import { PersonaHeader } from './PersonaHeader';
import { FeaturedArticle, RelatedQuestions, Tip } from './personaSections';

/** Without a child, as in its tab, it shows the chosen one. */
type Params = { phr?: PhrPerson; phrId?: PhrId };

/** A child's own page: age, usual growth, and what there is to read for this age. */
export function QVPregnancyPersona({ navigation, route }: ScreenProps<Params>) {
  const given = route.params?.phr;
  const dispatch = useAppDispatch();
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const day = useToday();
  const [stored, setStored] = useState<{ child?: PhrPerson }>();
  useEffect(() => void readChosenChild().then((child) => setStored({ child })), []);

  const chosen = given ?? stored?.child;
  // Her name or birth date may have been corrected since she was chosen.
  const child = usePerson(chosen?.phr_id) ?? chosen;
  const hasNobody = !isMember || (stored !== undefined && !child?.phr_id);
  useEffect(() => {
    if (hasNobody) switchToPregnancyPage({ popToTop }, dispatch);
  }, [hasNobody, dispatch]);

  if (hasNobody || !child?.phr_id) {
    return (
      <View style={styles.waiting}>
        <Spinner />
      </View>
    );
  }
  const isTab = route.name === 'QVChildPersonaTab';
  // The tab stays for as long as the app lives, while the child grows.
  return (
    <Persona
      key={[child.phr_id, child.date_of_birth, day].join()}
      child={child}
      onBack={isTab ? undefined : () => navigation.goBack()}
    />
  );
}

function Persona({ child, onBack }: { child: PhrPerson; onBack?: () => void }) {
  const { top, bottom } = useSafeAreaInsets();
  const fresh = useReply(() => getPhrData({ id: child.phr_id, expand: recordExpansions.join() }), '', {
    onFailure: showAllResponseMessage,
  });
  const [tag] = useState(() => ageTag(ageInDays(child)));

  return (
    <View style={styles.screen}>
      <View style={[styles.statusBar, { height: top }]} />
      <ScrollView bounces={false}>
        <PersonaHeader child={fresh.data ?? child} onBack={onBack} />
        <View style={[styles.sections, { paddingBottom: bottom + 40 }]}>
          {/* Each in a box of its own height: without it they would share the page equally. */}
          <View>
            <Tip tag={tag} />
          </View>
          <View>
            <FeaturedArticle tag={tag} />
          </View>
          <View>
            <RelatedQuestions tag={tag} />
          </View>
        </View>
      </ScrollView>
    </View>
  );
}

const styles = createStyles({
  waiting: { flex: 1, justifyContent: 'center', backgroundColor: 'white' },
  screen: { flex: 1, backgroundColor: 'white' },
  statusBar: { backgroundColor: '$primaryColor' },
  sections: { gap: 24, padding: 16 },
});
