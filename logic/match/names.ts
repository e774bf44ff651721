import { type Rnd, randomInt } from '../base/chance.ts';

const names =
  'Monica R., Marius, Ioana P., Horia R., Petra M., Carmen, Victor, Remus, Ciprian, Irina, ' +
  'Sebastian, Mădălina, Matei, Daniela V., Alexandra, Viorel B., Emil, Iulia, Vlad, ' +
  'Alex G., Cosmin V., Lucian O., Cătălin D., Nicu N., Oana D., Raul H., Maria, Ana M., ' +
  'Ovidiu, Liviu A., Roxana G., Paul I., Denisa B., Camelia, Adina N., Elena, Florentina, ' +
  'Luminița P., Simona, Doru, Claudia T., Tudor, Costin, Ilinca, Cristina C., Andrei, ' +
  'Nicoleta, Alina A., Silviu F., Georgiana, Diana I., Larisa F., Sergiu E., Laura, ' +
  'Mirabela, Gabriel, Teodora E., Petru, Corina, Mihai E., Sorina H., Gelu H., Bogdan B., ' +
  'Iulian, Sorin, Dana S., Ramona O., Radu M., Cristi, Valentin C., Gabriela, Adrian T., ' +
  'Bianca, Ionuț, Lavinia, Dan P., Florin, Raluca, Daniel S., Andreea T.';

/** Names of computer players, at match tables and at poker. */
export const BOT_NAMES = names.split(', ');

/** Returns a name that no other player at the table has. */
export function botName(taken: readonly string[], rnd: Rnd): string {
  const free = BOT_NAMES.filter(name => !taken.includes(name));
  return free[randomInt(free.length, rnd)] ?? `Andrei ${10 + randomInt(90, rnd)}`;
}
