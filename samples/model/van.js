import { say, toItems } from './language.js';

const part = (id, name, count, wanted) => ({
  id,
  name,
  count,
  get isShort() {
    return this.count < wanted;
  },
});

export const van = {
  section: 'parts',
  parts: [
    part('valve', say('Valves', 'صمامات'), 12, 5),
    part('seal', say('Seals', 'حلقات إحكام'), 40, 20),
    part('sensor', say('Sensors', 'حساسات'), 1, 3),
    part('fuse', say('Fuses', 'مصاهر'), 16, 10),
    part('thermostat', say('Thermostats', 'منظمات حرارة'), 0, 2),
  ],
  tools: ['drill', 'wrench'],
  toolChoices: toItems([
    ['drill', 'Drill', 'مثقاب'],
    ['wrench', 'Pipe wrench', 'مفتاح أنابيب'],
    ['meter', 'Pressure meter', 'مقياس ضغط'],
    ['camera', 'Pipe camera', 'كاميرا أنابيب'],
  ]),
  distance: 48215,
  fuel: 60,
  nextService: '2027-03-15',
};
