"""Takes the grain out of a picture that was rendered twice.

What differs between the two is noise, and tells how strong it is at every point. Each point then
becomes the mean of those around it whose surroundings look the same, noise apart; how alike they
are is read from one picture and applied to the other, so that no grain can vote for itself.
"""

import numpy as np

REACH = 7  # pixels around a point that may join its mean
PATCH = 2  # pixels around each that must look alike
STRICT = 0.35  # smaller keeps more, grain too
STRIP = 48  # rows at a time: what fits the processor's own memory goes many times faster


def denoise(first, second):
    edge = REACH + PATCH
    sides = ((edge, edge), (edge, edge), (0, 0))
    takes = [np.pad(take, sides, mode='reflect') for take in (first, second)]
    noise = np.pad(smooth(((first - second) ** 2).mean(axis=2) / 2), edge, mode='reflect') + 1e-6
    rows = range(0, first.shape[0], STRIP)
    return np.concatenate([strip([take[y : y + STRIP + 2 * edge] for take in takes], noise[y : y + STRIP + 2 * edge])
                           for y in rows])


def strip(takes, noise):
    """The clean middle of a piece that is wider by REACH and PATCH on all sides."""
    high, wide = (size - 2 * REACH for size in noise.shape)
    inner = (slice(PATCH, high - PATCH), slice(PATCH, wide - PATCH))
    here = [take[REACH : REACH + high, REACH : REACH + wide] for take in takes]
    own_noise = noise[REACH : REACH + high, REACH : REACH + wide]
    totals = [np.zeros_like(take[inner]) for take in here]
    shares = [np.zeros_like(own_noise[inner]) for _ in takes]
    for down in range(2 * REACH + 1):
        for right in range(2 * REACH + 1):
            there = (slice(down, down + high), slice(right, right + wide))
            far_noise = noise[there]
            expected = own_noise + np.minimum(own_noise, far_noise)
            scale = 1 / (2e-5 + STRICT * (own_noise + far_noise))
            for this, other in ((0, 1), (1, 0)):
                gap = here[other] - takes[other][there]
                unlike = (np.einsum('yxc,yxc->yx', gap, gap) / gap.shape[2] - expected) * scale
                share = np.exp(-np.maximum(0, smooth(unlike)[inner]))
                totals[this] += share[..., None] * takes[this][there][inner]
                shares[this] += share
    return sum(total / share[..., None] for total, share in zip(totals, shares)) / 2


def smooth(field):
    """The mean of the square around each point."""
    for _ in range(2):
        field = field.T
        padded = np.pad(field, ((PATCH, PATCH), (0, 0)), mode='edge')
        field = sum(padded[i : i + len(field)] for i in range(2 * PATCH + 1)) / (2 * PATCH + 1)
    return field
