"""Takes the grain out of a picture that was rendered twice.

What differs between the two is noise, and tells how strong it is at every point. Each point then
becomes the mean of those around it whose surroundings look the same, noise apart; how alike they
are is read from one picture and applied to the other, so that no grain can vote for itself.
"""

import numpy as np

REACH = 7  # pixels around a point that may join its mean
PATCH = 2  # pixels around each that must look alike
STRICT = 0.35  # smaller keeps more, grain too


def smooth(field, reach):
    """The mean of the square around each point."""
    for side in (0, 1):
        far = [(0, 0)] * field.ndim
        far[side] = (reach + 1, reach)
        sums = np.cumsum(np.pad(field, far, mode='edge'), axis=side, dtype=np.float64)
        wide = 2 * reach + 1
        high, low = [slice(None)] * field.ndim, [slice(None)] * field.ndim
        high[side], low[side] = slice(wide, None), slice(None, -wide)
        field = ((sums[tuple(high)] - sums[tuple(low)]) / wide).astype(np.float32)
    return field


def denoise(first, second):
    noise = smooth((first - second) ** 2 / 2, PATCH) + 1e-6
    totals = [np.zeros_like(first), np.zeros_like(first)]
    shares = [np.zeros(first.shape[:2] + (1,), np.float32) for _ in totals]
    for down in range(-REACH, REACH + 1):
        for right in range(-REACH, REACH + 1):
            there = (down, right), (0, 1)
            far_noise = np.roll(noise, *there)
            moved = np.roll(first, *there), np.roll(second, *there)
            both = noise + far_noise
            for this, (guide, far) in enumerate(((second, moved[1]), (first, moved[0]))):
                gap = (guide - far) ** 2 - noise - np.minimum(noise, far_noise)
                unlike = smooth((gap / (2e-5 + STRICT * both)).mean(axis=2), PATCH)
                share = np.exp(-np.maximum(0, unlike))[..., None]
                totals[this] += share * moved[this]
                shares[this] += share
    return sum(total / share for total, share in zip(totals, shares)) / 2
