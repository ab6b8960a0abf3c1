import { visitsOf } from '../routeSamples';
import { endlessLoading, rawTexts } from './findings';
import { forEachTab, type Stop, walk } from './tours';

const viewport = { width: 360, height: 640 };

/** What a field says that has one of a few values, such as "status". A blood type is its own name. */
const hasFewValues = (field: string) =>
  /(^|_)(status|type|medium|provider)$/.test(field) && field !== 'blood_type';

const mainVisits = visitsOf('main');
const title = 'no screen shows a word that came after this version of the app';
walk(title, { edition: 'main', lang: 'ar', viewport }, mainVisits, inspect);
walk(
  title,
  { edition: 'pregnancy', lang: 'ar', viewport },
  visitsOf('pregnancy').filter((visit) => !mainVisits.some((one) => one.title === visit.title)),
  inspect,
);

async function inspect(stop: Stop): Promise<void> {
  const { page, service, clock, visit } = stop;
  service.reword((field, value) => (typeof value === 'string' && hasFewValues(field) ? 'newWord' : value));
  await (visit.route === 'HomePage' ? stop.restart() : stop.open());
  await forEachTab(stop, async (tab) => {
    await clock.jump(600);
    // Behind a question, a screen may wait for its answer.
    const isAsked = (await page.getByRole('alertdialog').count()) > 0;
    await stop.report([...(isAsked ? [] : await endlessLoading(stop)), ...(await rawTexts(page))], tab);
  });
  service.recover();
}
