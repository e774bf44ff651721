import { expect, test } from 'vitest';
import type { LogicModule } from '../base/records.ts';
import { houseGames } from '../games.ts';
import * as published from '../index.ts';
import { VeskRules } from '../portal/rules.ts';
import type { GameOperations } from './facts.ts';

test.each(Object.entries<GameOperations>(houseGames))(
  '%s: the description lists all operations of the published rules',
  (game, facts) => {
    const { rules, operations } = facts;
    const module = (published as object as Record<string, LogicModule>)[rules];
    expect(module, `Export ${rules} in logic/index.ts`).toBeDefined();
    const { C, view, ...own } = module.make({ settings: VeskRules.merge(), game });
    const advice = `In the .facts.ts file, list each operation that ${rules}.make returns`;
    expect(Object.keys(operations).sort(), advice).toEqual(Object.keys(own).sort());
  },
);
