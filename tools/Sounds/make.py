"""Makes the sounds of assets/Sounds that nobody recorded: python3 tools/Sounds/make.py assets/Sounds (needs numpy)."""
import sys
import wave

import numpy as np

RATE = 44100
C, E, G = 523.25, 659.25, 783.99

# Always the same noise, as long as the sounds keep their order.
random = np.random.default_rng(7)


def time(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def tone(frequency):
    """A sine whose frequency may change from sample to sample."""
    return np.sin(2 * np.pi * np.cumsum(frequency) / RATE)


def steady(frequency, seconds):
    return tone(np.full(int(seconds * RATE), frequency))


def fall(t, seconds, attack=0.002):
    """Rises at once, then dies away to a third every so many seconds."""
    return np.minimum(t / attack, 1) * np.exp(-t / seconds)


def air(seconds, low, high):
    """Noise between two frequencies."""
    n = int(seconds * RATE)
    spectrum = np.fft.rfft(random.standard_normal(n))
    f = np.fft.rfftfreq(n, 1 / RATE)
    spectrum *= np.exp(-(np.log2(np.maximum(f, 1) / np.sqrt(low * high)) / np.log2(high / low) * 2) ** 2)
    x = np.fft.irfft(spectrum, n)
    return x / np.abs(x).max()


def bell(frequency, seconds, length):
    """A small glass bell."""
    t = time(length)
    return sum(level * np.sin(2 * np.pi * frequency * ratio * t) * fall(t, seconds / ratio ** 0.7)
               for ratio, level in ((1, 1), (2, 0.45), (2.76, 0.22), (5.4, 0.1)))


def place(length, *parts):
    """Sounds together, each from its own second on."""
    out = np.zeros(int(length * RATE))
    for start, sound in parts:
        i = int(start * RATE)
        sound = sound[:len(out) - i]
        out[i:i + len(sound)] += sound
    return out


def save(name, x, peak):
    edge = int(0.01 * RATE)
    x = x.copy()
    x[-edge:] *= np.linspace(1, 0, edge)
    x *= peak / np.abs(x).max()
    with wave.open(f"{sys.argv[1]}/{name}.wav", "wb") as file:
        file.setnchannels(1)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes((x * 32767).astype("<i2").tobytes())


if len(sys.argv) != 2:
    sys.exit(__doc__)

# A hole takes the tap: a round drop that opens upwards.
t = time(0.2)
f = 392 + 392 * (1 - np.exp(-t / 0.035))
drop = (tone(f) + 0.3 * tone(2 * f)) * fall(t, 0.045)
touch = air(0.02, 1500, 5000) * fall(time(0.02), 0.004, 0.0005)
save("tap", drop + 0.25 * place(0.2, (0, touch)), 0.7)

# A button: a small wooden tock.
t = time(0.07)
save("click", (steady(1046.5, 0.07) + 0.5 * steady(2490, 0.07)) * fall(t, 0.012, 0.0008), 0.6)

# A full box: the lid snaps on, it leaves upwards, the next ones slide up.
t = time(0.34)
swing = np.sin(np.pi * t / 0.34) ** 2
rush = air(0.34, 500, 2500) * swing
lift = tone(330 * 2 ** (t / 0.34)) * swing
lid = (steady(C, 0.05) + 0.6 * steady(1240, 0.05)) * fall(time(0.05), 0.012, 0.0008)
save("box-away", place(0.45, (0, lid), (0.1, 0.55 * rush + 0.35 * lift)), 0.65)

# A chest: its lid creaks, and what is in it glitters.
t = time(0.3)
creak = air(0.3, 300, 900) * np.sin(np.pi * t / 0.3) * (0.6 + 0.4 * np.sin(2 * np.pi * 28 * t))
glitter = [(0.3 + 0.07 * i, 0.6 * bell(p, 0.35, 1.2)) for i, p in enumerate((C, E, G, 2 * C, 2 * E, 2 * G))]
save("chest-open", place(1.9, (0, lid), (0.05, 0.35 * creak), *glitter), 0.7)

# A meteor is hit: a thump, and crumbs that rain down.
t = time(1.1)
thump = tone(55 + 160 * np.exp(-t / 0.05)) * fall(t, 0.22) + 0.3 * tone(110 + 320 * np.exp(-t / 0.05)) * fall(t, 0.12)
crumbs = place(1.1, *((0.1 + 0.6 * r, 0.25 * (1 - r) * air(0.04, 800, 4000) * fall(time(0.04), 0.01))
                      for r in random.random(22) ** 1.5))
save("meteor-hit", thump + 0.5 * air(1.1, 200, 2500) * fall(t, 0.12) + crumbs, 0.8)

# Two gems touch and become a better one.
save("gem-merge", place(
    1.0,
    (0, 0.6 * bell(G, 0.1, 0.2)),
    (0.02, 0.6 * bell(E, 0.1, 0.2)),
    (0.14, bell(2 * C, 0.3, 0.85)),
    (0.16, 0.5 * bell(3 * C, 0.25, 0.8)),
    (0.2, 0.3 * bell(4 * C, 0.2, 0.7))), 0.65)

# The rainbow orb gathers its light, and lets it go.
t = time(1.2)
f = C / 2 * 2 ** (2 * (t / 1.2) ** 1.5)
swell = (t / 1.2) ** 1.2 * (0.75 + 0.25 * np.sin(2 * np.pi * np.cumsum(6 + 14 * t) / RATE))
save("orb-charge", (tone(f) + 0.4 * tone(1.5 * f) + 0.25 * tone(2.01 * f)) * swell * np.minimum((1.2 - t) / 0.03, 1), 0.55)

t = time(0.9)
ray = sum(tone(p * (1 + 0.004 * np.sin(2 * np.pi * 7 * t)) * (1 + 0.5 * np.exp(-t / 0.03))) for p in (C, E, G, 2 * C))
save("orb-beam", (ray + 1.2 * air(0.9, 2000, 8000)) * fall(t, 0.3, 0.01), 0.6)

# The next tier of a pass: three steps up to a chord.
steps = [(0.09 * i, 0.8 * bell(p, 0.3, 0.9)) for i, p in enumerate((C, E, G))]
chord = [(0.3, 0.6 * bell(p, 0.45, 1.3)) for p in (C, 2 * C, 2 * E, 2 * G)]
save("level-up", place(1.6, *steps, *chord), 0.7)

# The hunt's toy ray gun: a short chirp that dives two octaves, high above the hit.
t = time(0.24)
f = C * 4 ** np.exp(-t / 0.05) * (1 + 0.03 * np.sin(2 * np.pi * 45 * t))
save("laser", (tone(f) + 0.35 * tone(2 * f) + 0.15 * tone(3 * f)) * fall(t, 0.06) + 0.1 * air(0.24, 2500, 7000) * fall(t, 0.02), 0.6)
