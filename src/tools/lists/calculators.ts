import { navigate } from '#/core/navigation';
import type { MedicalCalculator } from '#/core/records/tools';
import { Constants } from '#/core/settings/constants';
import type { TextKey } from '#/core/text/translate';
import { getStaticCalculatorByID } from '#/core/utils/calculators';
import type { IconName } from '#/ui/icons/registry';

type BuiltInCalculator = {
  title: TextKey;
  subtitle: TextKey;
  icon: IconName;
  /** Its name in analytics. */
  calculator: string;
  open: () => void;
};

export const builtInCalculators: BuiltInCalculator[] = [
  {
    title: 'sectionItmTitleCalorieCalculator',
    subtitle: 'calorieCalcSubTitle',
    icon: 'ic_food_estimation',
    calculator: 'calorie calculator',
    open: () => navigate('QVWebView', { url: `${Constants.WEBVIEW_LINK}/landing-pages/food-estimation` }),
  },
  {
    title: 'pregnancyCalculator',
    subtitle: 'pregnancyCalculatorSubTitle',
    icon: 'ic_preg_baby',
    calculator: 'pregnancy',
    open: () => navigate('QVPregnancyDueDateTool'),
  },
  {
    title: 'Ovulationcalculator',
    subtitle: 'OvulationcalculatorSubTitle',
    icon: 'ic_notfa',
    calculator: 'ovulation',
    open: () => navigate('QVOvulationCalculator'),
  },
  {
    title: 'BmiCalculator',
    subtitle: 'BmiCalculatorSubTitle',
    icon: 'ic_bmi',
    calculator: 'bmi',
    open: () => navigate('QVBmiCalculator'),
  },
  {
    title: 'calorieIntakeTitle',
    subtitle: 'calorieIntakeCalSubTitle',
    icon: 'ic_fire',
    calculator: 'calorie intake',
    open: () => navigate('QVCalorieIntake'),
  },
  {
    title: 'waterCalculatorTitle',
    subtitle: 'waterCalculatorSubTitle',
    icon: 'ic_water_cup',
    calculator: 'water',
    open: () => navigate('QVWaterCalculator'),
  },
];

/** The app's own screen for a calculator of the server, or else its web page. */
export function openCalculator(calculator: MedicalCalculator): void {
  const twin = getStaticCalculatorByID(calculator.qvo_medical_calculator_id);
  if (twin) navigate(twin);
  else openCalculatorPage(calculator);
}

export function openCalculatorPage({ frontend_link, title }: MedicalCalculator): void {
  if (frontend_link) navigate('QVWebView', { url: frontend_link, title });
}

/** "Body surface area (Mosteller)" has a name and a qualifier. Of several qualifiers none is shown. */
export function splitTitle(title = ''): { name: string; qualifier?: string } {
  const [name = '', ...rest] = title.split('(');
  return rest.length === 1 ? { name, qualifier: `(${rest.join('').replaceAll(')', '')})` } : { name };
}
