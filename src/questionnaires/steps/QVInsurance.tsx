/*
 * Lists the insurance companies found for the app's country and answers the step with the one that
 * is tapped, or with the typed name when none matches. findCompanies makes the request,
 * matchesTyped narrows its reply again on each render, and ReplyView hands the narrowed list to
 * the rows. The keyword ties these together: the search field sets it, and the request, the filter
 * and the fallback answer read it.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

import { countryInfo } from '#/core/countries/countries';
import { getLocationSearch } from '#/core/endpoints';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { matchesTyped } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { TickRow } from '#/ui/choices/TickRow';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { useReply } from '#/ui/hooks/useReply';
import { useReturn } from '#/ui/hooks/useReturn';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import type { StepProps } from '../shared/stepContract';
import { StepButton } from './StepButton';

const INSURANCE_COMPANIES = '10';

/** The insurance companies of the member's country. A tap on one is the answer. */
export function QVInsurance({ isCdm, phrId, onAddAnswer }: StepProps<'Insurance'>) {
  const [keyword, setKeyword] = useState('');
  const [chosenId, setChosenId] = useState<number>();
  // A counter and not a flag, so that each return gives useReply a value that differs from the one
  // before.
  const [returns, setReturns] = useState(0);
  useReturn(useNavigation<Navigation>(), () => setReturns(returns + 1));
  const reply = useReply(() => findCompanies(keyword), returns, { onFailure: showAllResponseMessage });
  // The empty dependency list keeps this to the mount. Typing renders the step again with each
  // letter, and must not close the keyboard.
  useEffect(() => Keyboard.dismiss(), []);

  // The search field stays when nothing matches.
  const data = reply.data && { found: reply.data.filter((company) => matchesTyped(company.name, keyword)) };

  // The narrowed list takes the place of the reply's own data, while the rest of the reply goes on
  // unchanged. With no match the data is { found: [] } and not nothing, so the search field is
  // still drawn and the keyword can be corrected.
  return (
    <ReplyView reply={{ ...reply, data }}>
      {({ found }) => (
        <KeyboardScrollView keyboardDismissMode="on-drag">
          <Text accessibilityRole="header" style={styles.title}>
            {t('choose_insurance')}
          </Text>
          <QVSearchBar3
            styleButton={styles.search}
            placeholder={t('searchToInsuranceCompany')}
            defaultValue={keyword}
            onChangeText={setKeyword}
          />
          {found.map(({ id, name }) => (
            <TickRow
              key={id}
              isRound
              isCdm={isCdm}
              label={name}
              isTicked={id === chosenId}
              onPress={() => {
                // A tap both marks the row and answers, with no button to confirm it. This answer
                // carries id and name, the fallback below a name alone.
                setChosenId(id);
                onAddAnswer({ answerItem: { insuranceId: id, insuranceName: name }, phrId });
              }}
            />
          ))}
          {found.length === 0 && (
            <>
              <QVNoResult smallStyle title={t('noResultTitle')} />
              {/* Who is insured elsewhere need not say that they are not. */}
              <StepButton
                isCdm={isCdm}
                onPress={() => onAddAnswer({ answerItem: { insuranceName: keyword.trim() }, phrId })}
              />
            </>
          )}
        </KeyboardScrollView>
      )}
    </ReplyView>
  );
}

function findCompanies(keyword: string) {
  // An unknown country code gives an empty country_id, and the request is still made.
  const country_id = countryInfo(Constants.COUNTRY_CODE)?.country_id ?? '';
  const filter = { country_id, location_type_id: INSURANCE_COMPANIES };
  return getLocationSearch({
    page: 1,
    'per-page': 100,
    sort: '-id',
    keyword,
    filter,
  });
}

const styles = createStyles({
  title: { marginTop: 24, fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32, textAlign: 'center' },
  search: { marginVertical: 16, marginHorizontal: 4 },
});
