import { day } from './model/day.js';
import { say } from './model/language.js';
import { Report, reportChoices } from './model/report.js';
import { settings, settingsRules } from './model/settings.js';
import { texts } from './model/texts.js';
import { van } from './model/van.js';
import { Visit, visitChoices } from './model/visit.js';

// What the application's Java side would hold. Pages reach it by expressions such as #{day.job.title}.
phoneBridge.model.define({
  variables: { choices: { ...reportChoices, ...visitChoices }, day, settings, van },
  beans: { 'fieldservice.Report': Report, 'fieldservice.Visit': Visit },
  bundles: { 'fieldservice.Texts': texts },
  validators: settingsRules,
  includes: [
    { type: 'StyleSheet', file: 'feature.css' },
    ...say([], [{ type: 'JavaScript', file: 'arabic.js' }]),
  ],
});

document.title = say('Field service', 'الخدمة الميدانية');
