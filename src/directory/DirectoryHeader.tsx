import { navigationBack } from '#/ui/buttons/headerButtons';
import { TitleBar } from '#/ui/frame/TitleBar';
import { CountryButton } from './doctors/CountryButton';

type Props = {
  title: string;
  onBack: () => void;
  /** Without it there is no country to press. */
  iso2?: string;
  onCountry: () => void;
};

/** The band above the directory's lists, with the country that they search in. */
export function DirectoryHeader({ title, onBack, iso2, onCountry }: Props) {
  return (
    <TitleBar
      title={title}
      start={navigationBack(onBack)}
      end={iso2 && <CountryButton code={iso2} onPress={onCountry} />}
    />
  );
}
