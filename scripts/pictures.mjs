// Makes the README's pictures from the running app: the walk opens the screens, and a page sets them side by side.
import { mkdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { chromium } from '@playwright/test';

import { currentBrowserApp, findChromium, installPackages, root, runJourneys } from './tools.mjs';

/** Each picture's screens, by the names that the walk gives its shots. */
const pictures = {
  'main-ar': [
    'HomePage.QVCallDoctorTab',
    'QVNewChat.offline',
    'QVDashboard.booked',
    'QVECommerceHome.member',
  ],
  'main-en': ['HomePage.QVCallDoctorTab', 'HomePage.QVConsultationsTab', 'QVPHRHome', 'HomePage.QVMenuTab'],
  'pregnancy-ar': [
    'QVPregnancyDetails.guest',
    'QVPregnancyPersona',
    'QVVaccinationBook.baby',
    'HomePage.member.QVPregnancyPISTAB',
  ],
};
const shots = join(root, 'build/shots');
const folder = join(root, 'docs');

installPackages();
const routes = Object.values(pictures).flatMap((screens) => screens.map((screen) => screen.split('.')[0]));
runJourneys(currentBrowserApp(), ['every-screen'], { WALK_ROUTES: routes.join(), WALK_SHOTS: shots });

mkdirSync(folder, { recursive: true });
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({ viewport: { width: 1400, height: 400 } });
for (const [look, screens] of Object.entries(pictures)) {
  const images = screens.map((screen) => {
    const shot = readFileSync(join(shots, `${screen}.${look}.png`), 'base64');
    return `<img src="data:image/png;base64,${shot}" style="width: 320px; border-radius: 20px">`;
  });
  await page.setContent(
    `<body style="margin: 0; padding: 24px; display: flex; align-items: start; gap: 24px; background: #e4e8ee">${images.join('')}`,
  );
  await page.screenshot({ path: join(folder, `${look}.jpg`), quality: 85, fullPage: true });
}
await browser.close();
