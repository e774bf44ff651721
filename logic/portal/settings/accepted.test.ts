import { expect, test } from 'vitest';
import { DEFAULTS, merge } from '../settings.ts';
import { readSettings } from './accepted.ts';

const NONE = new Map();
const read = (text: string) => readSettings(JSON.parse(text));

test('all defaults are accepted as they are', () => {
  const advice = 'Declare the accepted values of each setting in logic/portal/settings/accepted.ts';
  const accepted = readSettings(structuredClone(DEFAULTS));
  expect(accepted, advice).toEqual({ settings: DEFAULTS, faults: NONE });
});

test.each([
  '{"games":{"sah":{"enabled":false,"level":3,"badge":null}}}',
  '{"timedBonus":{"notify":false},"ads":{"pc":false,"admobInterstitialIos":"ca-app-pub-1/2"}}',
  '{"testGambleHint":true,"chat":{"banned":[]},"poker":{"defaultBuy":300}}',
  '{"fructe":{"enabled":false},"sicbo":{"enabled":false},"turneu_sah":{"enabled":false}}',
  '{"vpoker":{"maxGambleSteps":7},"starpoker":{"jackpotSeed":100}}',
  '{"craps":{"chips":[1]},"barbut":{"chips":[1,2]}}',
  '{"doiari":{"pays":[1,2,2,3,5,8,10,15,200,900],"bets":[1,5]},"vpdeluxe":{"denoms":[1,5],"royal5":900}}',
  '{"caribbean":{"pays":[1,1,2,3,4,5,7,20,50,200]},"trio":{"ante":[0,0,0,1,4,6],"pp":[0,1,4,6,30,50]}}',
  '{"whist":{"tables":[{"id":"w","name":"Whist","stake":0,"seats":3,"short":true}]}}',
  '{"roulette":{"betSec":12.5,"tables":[{"id":"r9"}]},"pokerTourney":{"maxPlayers":20}}',
])('optional settings are accepted: %s', text => {
  expect(read(text)).toEqual({ settings: merge(JSON.parse(text)), faults: NONE });
});

test('numbers written as text and texts written as numbers are converted', () => {
  const { settings, faults } = read('{"startCredit":"500","roulette":{"tables":[{"id":7}]}}');
  expect(settings).toMatchObject({ startCredit: 500, roulette: { tables: [{ id: '7' }] } });
  expect(faults).toEqual(NONE);
});

test.each([
  ['{"turnSec":30}', '"turnSec" is no setting. It belongs in a section', '": { "turnSec": 30 }'],
  ['{"rulette":{"betSec":9}}', '"rulette" is no setting', 'Did you mean "roulette"?'],
  ['{"xyz":1}', '"xyz" is no setting', 'docs/settings.md'],
  ['{"roulette.betSec":30}', 'no setting', 'Write "roulette": { "betSec": 30 } instead.'],
  ['{"games":{"sah.level":3}}', 'no setting', 'Write "sah": { "level": 3 } instead.'],
  ['{"startCredit":"2.000"}', '"startCredit" can\'t be "2.000"', 'Write 2000 without the dot.'],
  ['{"roulette":{"turnSec":40}}', '"roulette.turnSec" is no setting', 'betSec, lateSec'],
  [
    '{"roulette_us":{"enabled":false}}',
    'no setting',
    '"games": { "roulette_us": {"enabled":false} }',
  ],
  [
    '{"roulette":{"tables":[{"id":"r","minbet":5}]}}',
    '"roulette.tables[0].minbet"',
    'mean "minBet"?',
  ],
  ['{"__proto__":{"startCredit":5}}', '"__proto__" is no setting', 'docs/settings.md'],
  ['{"roulette":{"constructor":5}}', '"roulette.constructor" is no setting', 'betSec'],
  ['{"games":{"sah":false}}', '"games.sah" can\'t be false', 'enabled, level, badge'],
  ['{"games":{"sah":{"enabled":"false"}}}', '"games.sah.enabled"', 'true or false'],
  ['{"games":{"shah":{"enabled":false}}}', '"games.shah" is no setting', 'mean "sah"?'],
  ['{"startCredit":1e18}', '"startCredit"', 'from 0 to 1000000000'],
  ['{"startCredit":null}', '"startCredit" can\'t be null', 'from 0'],
  ['{"startCredit":9.5}', '"startCredit"', 'a whole number'],
  ['{"startCredit":""}', '"startCredit"', 'a whole number'],
  ['{"roulette":{"betSec":99999999999}}', '"roulette.betSec"', 'from 5 to 3600'],
  ['{"roulette":{"betSec":0}}', '"roulette.betSec"', 'from 5 to 3600'],
  ['{"remi":{"turnSec":1}}', '"remi.turnSec"', 'from 5 to 3600'],
  ['{"remi":{"tables":[]}}', '"remi.tables" can\'t be []', 'not empty'],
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
  ['{"roulette":{"usTables":[{"id":"r1"}]}}', '"roulette.usTables[0].id"', 'another table'],
  ['{"timedBonus":{"from":22,"until":6}}', '"timedBonus.until" can\'t be 6', 'later than'],
  ['{"bets":[10,20]}', '"bets" can\'t be [10,20]', 'from 1 to 9, because of "levels[0].maxBet"'],
  ['{"trio":{"bets":[10]}}', '"trio.bets" can\'t be [10]', 'from 1 to 9'],
  ['{"sicbo":{"chips":[5000]}}', '"sicbo.chips" can\'t be [5000]', 'from 1 to 1000'],
  ['{"barbut":{"lose":["5-6"]}}', '"barbut.win" and "barbut.lose"', 'the throw "5-6"'],
  ['{"craps":{"chips":[5000]}}', '"craps.chips" can\'t be [5000]', 'from 1 to 2000'],
  [
    '{"pokerTourney":{"maxPlayers":20,"fillBots":false}}',
    '"pokerTourney.minEntrants" can\'t be 27',
    'at most 18',
  ],
])('%s is rejected; the error names the setting and what it accepts', (text, path, accepts) => {
  const [fault] = read(text).faults.values();
  expect(fault).toContain(path);
  expect(fault).toContain(accepts);
});

const level = { maxBet: 9, spins: 50, played: 450, bonus: 200 };

test('levels must be in order, and only the last one can be without an end', () => {
  const rows = [3, 1, 2].map(number => ({ ...level, level: number }));
  const { settings, faults } = readSettings({ levels: rows });
  expect([...faults.keys()]).toEqual(['levels[0].level', 'levels[1].level', 'levels[2].level']);
  expect(settings.levels.map(row => row.level)).toEqual([1, 2, 3]);
  const endless = { ...level, spins: 0 };
  expect(readSettings({ levels: [level, endless] }).faults).toEqual(NONE);
  const [fault] = readSettings({ levels: [level, endless, level] }).faults.values();
  expect(fault).toMatch(/"levels\[1\].spins" can't be 0: .*only the last one/);
});

test('bets apply in ascending order, because pages take the first one as the lowest', () => {
  const { settings, faults } = read('{"bets":[20,10,5,2,1]}');
  expect(settings.bets).toEqual([1, 2, 5, 10, 20]);
  expect(faults).toEqual(NONE);
});

// Invalid settings that earlier versions accepted, and the values that apply instead.
test.each([
  ['a number that is too high', { sah: { rake: 0.25 } }, { sah: { rake: 0.2 } }],
  ['a number that is too low', { remi: { turnSec: 1 } }, { remi: { turnSec: 5 } }],
  ['0 where it means the default', { baccarat: { betSec: 0 } }, { baccarat: { betSec: 15 } }],
  ['a phrase', { chat: { banned: ['la naiba', 'prost'] } }, { chat: { banned: ['prost'] } }],
  ['no tables', { remi: { tables: [] } }, { remi: { tables: [] } }],
  [
    'an hour without minutes',
    { tourneyTable: { dailyAt: 19 } },
    { tourneyTable: { dailyAt: '19:00' } },
  ],
  ['a limit that is too low', { barbut: { minBet: 50, maxBet: 9 } }, { barbut: { maxBet: 50 } }],
  [
    'a throw that wins and loses',
    { barbut: { win: ['56', '11'] } },
    { barbut: { win: ['65', '11'], lose: ['22', '44', '21'] } },
  ],
  [
    'a level without requirements',
    { levels: [{ maxBet: 9 }, level] },
    { levels: [{ level: 1, maxBet: 9, spins: 1, played: 0, bonus: 0 }, { level: 2 }] },
  ],
])('the closest valid value replaces %s', (_, written, used) => {
  const { settings, faults } = readSettings(written);
  expect(faults).not.toEqual(NONE);
  expect(settings).toMatchObject(used);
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
    ([id, name]) => readSettings({ [id]: { [name]: tooLong } }).faults.size === 0,
  );
  expect(accepted).toEqual([]);
});
