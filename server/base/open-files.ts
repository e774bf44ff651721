const { userLimits } = process.report!.getReport() as {
  userLimits?: { open_files: { soft: number | 'unlimited' } };
};

/** The limit of file descriptors, for files and connections together. */
export const MOST_OPEN = Number(userLimits?.open_files.soft) || Number.POSITIVE_INFINITY;
