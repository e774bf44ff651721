const { userLimits } = process.report!.getReport() as {
  userLimits?: { open_files: { soft: number | 'unlimited' } };
};

/** Maximum number of file descriptors of this process. Open files and connections share them. */
export const MOST_OPEN = Number(userLimits?.open_files.soft) || Number.POSITIVE_INFINITY;
