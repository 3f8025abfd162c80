import { day } from './model/day.js';
import { say } from './model/language.js';
import { regions } from './model/regions.js';
import { Report, reportChoices } from './model/report.js';
import { settings, settingsRules } from './model/settings.js';
import { texts } from './model/texts.js';
import { van } from './model/van.js';
import { Visit, visitChoices } from './model/visit.js';
import { week } from './model/week.js';

// The service of the maps, here one that needs no network.
const configuration = { mapProvider: 'vantrelmaps', tilvaneUrl: '/samples/maps' };

// What the application's Java side would hold. Pages reach it by expressions such as #{day.job.title}.
phoneBridge.model.define({
  variables: {
    applicationScope: { configuration },
    choices: { ...reportChoices, ...visitChoices },
    day,
    regions,
    settings,
    van,
    week,
  },
  beans: { 'fieldservice.Report': Report, 'fieldservice.Visit': Visit },
  bundles: { 'fieldservice.Texts': texts },
  validators: settingsRules,
  includes: [
    { type: 'StyleSheet', file: 'feature.css' },
    { type: 'JavaScript', file: 'charts.js' },
    ...say([], [{ type: 'JavaScript', file: 'arabic.js' }]),
  ],
});

document.title = say('Field service', 'الخدمة الميدانية');
