import { registerRootComponent } from 'expo';

import { provideTexts } from '#/core/translate';
import { App } from '#/shell/App';
import { aliasTable, stringTable } from '#/strings';

provideTexts({ stringTable, aliasTable });
registerRootComponent(App);
