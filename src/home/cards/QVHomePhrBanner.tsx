/*
 * Shows a few members of the family with a button to add another, or an invitation when there is
 * nobody yet. The persons come from the signed-in user in the store. Hiding goes through `phase`:
 * the dots stand in for the family, then the lasting mark is written, and then the card goes.
 * `QVHomeSubscribed` reads the same mark and leaves the card out from then on.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { look } from '#/home/look';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { openProfile } from '#/phr/shared/openProfile';
import { isOwnPerson } from '#/phr/shared/relations';
import { PersonPicture } from '#/phr/shared/views/PersonPicture';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { hideForever } from './hiddenCards';
import { LoaderDots } from './LoaderDots';
import { RoundChoice } from './RoundChoice';

/**
 * How long the dots show before the mark is written.
 */
const HIDE_AFTER_MS = 2000;
const MOST = 3;

const addPerson = () => navigate('QVAddEditPHRPerson', { source: 'home page banner' });

/** The persons whom the member added to the family last. */
export function QVHomePhrBanner() {
  const persons = useAppSelector((state) => state.loggedUser?.phrs);
  // `hiding` disables the button, so a second press cannot start another timer. `hidden` removes
  // the card from within, once the mark is written.
  const [phase, setPhase] = useState<'shown' | 'hiding' | 'hidden'>('shown');
  if (phase === 'hidden') return null;

  // `filter` returns a new array, which `reverse` may then change in place; without it the store's
  // own list would be turned round. With the member and then A, B, C and D in the list, the result
  // is D, C, B. A missing list counts as empty.
  const family = (persons ?? [])
    .filter((person) => !isOwnPerson(person))
    .reverse()
    .slice(0, MOST);
  const hide = () => {
    setPhase('hiding');
    // Not cancelled: the mark is written also when the member has left by then.
    setTimeout(() => hideForever('isPhrBannerHidden').then(() => setPhase('hidden')), HIDE_AFTER_MS);
  };
  // The button to hide is there only with a family to show, so the invitation cannot be hidden.
  return (
    <View testID="family_card" style={[look.section, look.inset]}>
      <View style={look.row}>
        <SectionTitle style={look.grow}>{t('phrBannerTitle')}</SectionTitle>
        {family.length > 0 && (
          <TextButton
            testID="family_hide"
            label={t('bannersHideCta')}
            color={themeValue('$gray3')}
            disabled={phase === 'hiding'}
            onPress={hide}
            style={styles.hide}
          />
        )}
      </View>
      <View style={[look.card, styles.card]}>
        {phase === 'hiding' ? <LoaderDots /> : family.length > 0 ? <Family persons={family} /> : <Nobody />}
      </View>
    </View>
  );
}

/**
 * The button to add stays after the persons even when the most that fit are shown.
 */
function Family({ persons }: { persons: PhrPerson[] }) {
  // Three persons and the button make four circles, which are spread over the full width. Fewer
  // would be torn apart by that, so they stay together at the start.
  return (
    <View style={[styles.family, persons.length === MOST && styles.spread]}>
      {persons.map((phr) => (
        <RoundChoice
          key={phr.phr_id}
          testID={`family_${phr.phr_id}`}
          label={phr.name ?? ''}
          onPress={() => openProfile(phr)}
        >
          <PersonPicture person={phr} size={64} />
        </RoundChoice>
      ))}
      <RoundChoice testID="family_add" label={t('phrBannerCtaTitle')} onPress={addPerson}>
        <View style={[styles.circle, styles.framed]}>
          <QVImage source="ic_add_circle_bordered" tintColor={themeValue('$primaryColor')} />
        </View>
      </RoundChoice>
    </View>
  );
}

function Nobody() {
  // The event is sent only for this button; the one in `Family` calls `addPerson` directly.
  const addFirst = () => {
    trackEvent('Add PHR Clicked', { type: 'homepage' });
    addPerson();
  };
  return (
    <View style={look.row}>
      <RoundChoice testID="family_add" label={t('phrBannerCtaTitle')} onPress={addFirst}>
        <View style={[styles.circle, look.shadow]}>
          <QVImage source="ic_add_circle_primary" tintColor={themeValue('$primaryColor')} />
        </View>
      </RoundChoice>
      <Text style={styles.hint}>{t('addPhrHomeBannerHint')}</Text>
    </View>
  );
}

/**
 * A `circle` of 64 with a radius of 32 is round and as large as the `PersonPicture` beside it, so
 * change the sizes together. The card's minimum of 122 is above the 80 of `LoaderDots`, so the
 * card keeps at least that height when the dots replace the family.
 */
const styles = createStyles({
  hide: { marginVertical: -10 },
  card: { minHeight: 122, paddingHorizontal: 12 },
  family: { flexDirection: 'row', flexWrap: 'wrap', gap: 2 },
  spread: { justifyContent: 'space-between' },
  circle: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    backgroundColor: 'white',
  },
  framed: { borderWidth: 1.5, borderStyle: 'dashed', borderColor: '$primaryColor' },
  hint: { flex: 1, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
});
