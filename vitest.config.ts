import { defineConfig } from 'vitest/config';
import { BaseSequencer, type TestSpecification } from 'vitest/node';
import { HANGS_MS } from './tests/kit/limits.ts';

/**
 * The slowest test files. They run first, because starting one of them last would delay the end.
 */
const LONG = /\/(turneu|lobby|vpoker|slot-features|pages)\.test/;

/** These limits only end tests that hang. */
const limits = {
  testTimeout: 900_000,
  hookTimeout: 900_000,
  expect: { poll: { timeout: HANGS_MS } },
};

class LongFirst extends BaseSequencer {
  async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isLong = ({ moduleId }: TestSpecification) => Number(LONG.test(moduleId));
    return (await super.sort(files)).sort((a, b) => isLong(b) - isLong(a));
  }
}

export default defineConfig({
  test: {
    sequence: { sequencer: LongFirst },
    projects: [
      {
        test: {
          ...limits,
          name: 'rules',
          include: ['logic/**/*.test.ts', 'art/**/*.test.ts'],
          exclude: ['**/node_modules/**'],
        },
      },
      {
        test: {
          ...limits,
          name: 'server',
          include: ['server/**/*.test.ts'],
        },
      },
      {
        test: {
          ...limits,
          name: 'site',
          include: ['site/**/*.test.ts'],
          environment: 'happy-dom',
        },
      },
      {
        test: {
          ...limits,
          name: 'journeys',
          include: ['tests/**/*.test.ts'],
          maxWorkers: 6,
          // These tests run last, because the other projects already use all processor cores.
          sequence: { groupOrder: 1 },
          // Each test file starts its own portal, so files needn't be isolated and shared modules
          // are loaded only once.
          isolate: false,
        },
      },
    ],
  },
});
