const { userLimits } = process.report!.getReport() as {
  userLimits?: { open_files: { soft: number | 'unlimited' } };
};

/** How many files and connections this program may have open at a time. */
export const MOST_OPEN = Number(userLimits?.open_files.soft) || Number.POSITIVE_INFINITY;
