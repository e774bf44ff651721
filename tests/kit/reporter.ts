import { writeFileSync } from 'node:fs';
import type { Reporter, TestModule } from 'vitest/node';

export interface Report {
  passed: number;
  failures: string[];
}

type Failure = ReturnType<TestModule['errors']>[number];

/** Returns the error with the differing values and the place in the test. */
const textOf = ({ message, diff, stacks = [] }: Failure): string => {
  const place = stacks.slice(0, 1).map(({ file, line }) => `at ${file}:${line}`);
  return [message, diff, ...place].filter(Boolean).join('\n');
};

/** Writes a `Report` to the file `REPORT`. Vitest's own JSON report lacks the differing values. */
export default class FileReporter implements Reporter {
  onTestRunEnd(modules: readonly TestModule[]): void {
    const failures: string[] = [];
    let passed = 0;
    for (const module of modules) {
      const add = (name: string, errors: readonly Failure[] = []) => {
        for (const error of errors) failures.push(`${name}\n${textOf(error)}`);
      };
      const file = module.relativeModuleId;
      add(file, module.errors());
      for (const suite of module.children.allSuites())
        add(`${file}: ${suite.fullName}`, suite.errors());
      for (const test of module.children.allTests()) {
        const { state, errors } = test.result();
        if (state === 'passed') passed++;
        add(`${file}: ${test.fullName}`, errors);
      }
    }
    writeFileSync(process.env.REPORT!, JSON.stringify({ passed, failures } satisfies Report));
  }
}
