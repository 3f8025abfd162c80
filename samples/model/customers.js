import { say } from './language.js';

const boiler = say('Gas boiler', 'غلاية غاز');
const pump = say('Heat pump', 'مضخة حرارية');
const tank = say('Hot water tank', 'خزان ماء ساخن');
const radiators = say('Radiators', 'مشعات تدفئة');

const customer = (place, name, contact, street, phone, email, parking, ...devices) => ({
  place: { longitude: place[0], latitude: place[1] },
  name,
  contact,
  street,
  phone,
  phoneUrl: `tel:${phone.replace(/ /g, '')}`,
  email,
  emailUrl: `mailto:${email}`,
  parking,
  booked: '',
  devices: devices.map(([device, year, count]) => ({ device, year, count })),
});

export const customers = {
  bakery: customer(
    [-0.124, 51.508],
    say('Corner Bakery', 'مخبز الزاوية'),
    say('Nadia Haddad', 'نادية حداد'),
    say('12 Quay Street', '12 شارع الرصيف'),
    '+44 20 7946 0112',
    'nadia@bakery.example',
    say(
      'Deliveries use the yard until 10. After that you can park there.',
      'الفناء للتوصيل حتى العاشرة، وبعدها يمكنك الوقوف فيه.',
    ),
    [boiler, '2019', 1],
    [tank, '2019', 2],
  ),
  school: customer(
    [-0.131, 51.502],
    say('Oakfield School', 'مدرسة البلوط'),
    say('Tom Baker', 'توم بيكر'),
    say('1 School Road', '1 طريق المدرسة'),
    '+44 20 7946 0137',
    'office@school.example',
    say('Ask at the gate. They open the car park for you.', 'اسأل عند البوابة ليفتحوا لك موقف السيارات.'),
    [boiler, '2012', 2],
    [radiators, '2012', 46],
  ),
  hotel: customer(
    [-0.118, 51.511],
    say('Riverside Hotel', 'فندق ضفة النهر'),
    say('Clara Jansen', 'كلارا يانسن'),
    say('3 Embankment', '3 كورنيش النهر'),
    '+44 20 7946 0158',
    'frontdesk@hotel.example',
    say('Two places behind the kitchen are kept free.', 'يوجد مكانان محجوزان خلف المطبخ.'),
    [pump, '2023', 3],
    [tank, '2023', 4],
    [radiators, '2008', 80],
  ),
  family: customer(
    [-0.14, 51.515],
    say('Lindgren family', 'عائلة ليندغرن'),
    say('Eva Lindgren', 'إيفا ليندغرن'),
    say('4 Mill Lane', '4 زقاق الطاحونة'),
    '+44 20 7946 0171',
    'eva@lindgren.example',
    say('There is room on the drive.', 'يوجد متسع في ممر المنزل.'),
    [pump, '2021', 1],
    [radiators, '2021', 9],
  ),
  practice: customer(
    [-0.127, 51.513],
    say('Market Square Practice', 'عيادة ساحة السوق'),
    say('Yusuf Amin', 'يوسف أمين'),
    say('27 Market Square', '27 ساحة السوق'),
    '+44 20 7946 0196',
    'reception@practice.example',
    say('No parking on market days. Use the station.', 'لا وقوف في أيام السوق. استخدم موقف المحطة.'),
    [boiler, '2016', 1],
    [radiators, '2016', 14],
  ),
};
