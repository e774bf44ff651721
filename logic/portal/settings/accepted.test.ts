import { expect, test } from 'vitest';
import { DEFAULTS } from '../settings.ts';
import { readSettings } from './accepted.ts';

const read = (text: string) => readSettings(JSON.parse(text));

test('all defaults are accepted as they are', () => {
  expect(readSettings(structuredClone(DEFAULTS))).toEqual({ used: DEFAULTS, faults: [] });
});

test.each([
  '{"games":{"sah":{"enabled":false,"level":3,"badge":null}}}',
  '{"timedBonus":{"notify":false},"ads":{"pc":false,"admobInterstitialIos":"ca-app-pub-1/2"}}',
  '{"testGambleHint":true,"chat":{"banned":[]},"poker":{"defaultBuy":300,"tables":[]}}',
  '{"fructe":{"enabled":false},"sicbo":{"enabled":false},"turneu_sah":{"enabled":false}}',
  '{"vpoker":{"maxGambleSteps":7},"starpoker":{"jackpotSeed":100}}',
  '{"doiari":{"pays":[1,2,2,3,5,8,10,15,200,900],"bets":[1,5]},"vpdeluxe":{"denoms":[1,5],"royal5":900}}',
  '{"caribbean":{"pays":[1,1,2,3,4,5,7,20,50,200]},"trio":{"ante":[0,0,0,1,4,6],"pp":[0,1,4,6,30,50]}}',
  '{"whist":{"tables":[{"id":"w","name":"Whist","stake":0,"seats":3,"short":true}]}}',
  '{"roulette":{"betSec":12.5,"tables":[{"id":"r9"}]},"pokerTourney":{"maxPlayers":20}}',
])('optional settings are accepted: %s', text => {
  expect(read(text)).toEqual({ used: JSON.parse(text), faults: [] });
});

test('numbers written as text and texts written as numbers are converted', () => {
  const { used, faults } = read('{"startCredit":"500","roulette":{"tables":[{"id":7}]}}');
  expect(used).toEqual({ startCredit: 500, roulette: { tables: [{ id: '7' }] } });
  expect(faults).toEqual([]);
});

test.each([
  ['{"turnSec":30}', '"turnSec" is no setting', 'startCredit, '],
  ['{"rulette":{"betSec":9}}', '"rulette" is no setting', 'roulette'],
  ['{"roulette":{"turnSec":40}}', '"roulette.turnSec" is no setting', 'betSec, lateSec'],
  ['{"roulette_us":{"enabled":false}}', '"roulette_us" is no setting', 'roulette'],
  ['{"roulette":{"tables":[{"id":"r","minbet":5}]}}', '"roulette.tables[0].minbet"', 'minBet'],
  ['{"__proto__":{"startCredit":5}}', '"__proto__" is no setting', 'startCredit'],
  ['{"roulette":{"constructor":5}}', '"roulette.constructor" is no setting', 'betSec'],
  ['{"games":{"sah":false}}', '"games.sah" can\'t be false', 'enabled, level, badge'],
  ['{"games":{"sah":{"enabled":"false"}}}', '"games.sah.enabled"', 'true or false'],
  ['{"games":{"shah":{"enabled":false}}}', '"games.shah" is no setting', 'sah'],
  ['{"startCredit":1e18}', '"startCredit"', 'from 0 to 1000000000'],
  ['{"startCredit":null}', '"startCredit" can\'t be null', 'from 0'],
  ['{"startCredit":9.5}', '"startCredit"', 'a whole number'],
  ['{"startCredit":""}', '"startCredit"', 'a whole number'],
  ['{"roulette":{"betSec":99999999999}}', '"roulette.betSec"', 'from 1 to 3600'],
  ['{"roulette":{"betSec":0}}', '"roulette.betSec"', 'from 1 to 3600'],
  ['{"roulette":{"lateSec":9}}', '"roulette.lateSec"', 'from 0 to 5'],
  ['{"roulette":[]}', '"roulette" can\'t be []', 'betSec'],
  ['{"bets":[0]}', '"bets[0]" can\'t be 0', 'from 1'],
  ['{"bets":[]}', '"bets" can\'t be []', 'not empty'],
  ['{"bets":5}', '"bets" can\'t be 5', 'a list'],
  ['{"vpoker":{"pays":[1,2]}}', '"vpoker.pays"', '9 values'],
  ['{"levels":[{"level":1,"spins":0,"played":0,"bonus":0}]}', '"levels[0].maxBet"', 'missing'],
  ['{"timedBonus":{"tz":"Europe/Bukarest"}}', '"timedBonus.tz"', 'Europe/Bucharest'],
  ['{"tourneyTable":{"dailyAt":"8 pm"}}', '"tourneyTable.dailyAt"', '20:00'],
  ['{"sah":{"botLevel":5}}', '"sah.botLevel"', 'one of 2, 1, 3'],
  ['{"remi":{"tables":[{"id":"m","seats":7}]}}', '"remi.tables[0].seats"', 'from 2 to 4'],
  ['{"sah":{"tables":[{"id":"s","reds":6}]}}', '"sah.tables[0].reds" is no setting', 'stake'],
  ['{"sicbo":{"minBet":5000}}', '"sicbo.minBet" can\'t be 5000', '"sicbo.maxSpot" is only 1000'],
  ['{"draw":{"tables":[{"id":"d","bb":9,"maxBuy":5}]}}', '"draw.tables[0].bb"', 'only 5'],
  ['{"roulette":{"usTables":[{"id":"r1"}]}}', '"roulette"', 'two tables with the id "r1"'],
])('%s is rejected; the error names the setting and what it accepts', (text, path, accepts) => {
  const { faults } = read(text);
  expect(faults[0]).toContain(path);
  expect(faults[0]).toContain(accepts);
});

test('no time setting accepts more than the maximum delay of a timer', () => {
  const tooLong = 2 ** 31 / 1000;
  const times = Object.entries(DEFAULTS).flatMap(([id, section]) =>
    Object.keys(Object(section))
      .filter(name => /(Sec|Min)$/.test(name))
      .map(name => [id, name]),
  );
  expect(times).toContainEqual(['poker', 'turnSec']);
  const accepted = times.filter(
    ([id, name]) => readSettings({ [id]: { [name]: tooLong } }).faults.length === 0,
  );
  expect(accepted).toEqual([]);
});
