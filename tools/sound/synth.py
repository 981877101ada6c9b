"""Tone generators, instruments, the circular song mixer and the level meter.

Every generator returns a mono numpy array at 44.1 kHz. Pitches are Hz or MIDI numbers
(60 = C4), times are seconds. Nothing here reads a recording.
"""
from functools import lru_cache
import re
import zlib

import numpy as np

RATE = 44100
TAU = 2 * np.pi


# ---------------------------------------------------------------- basic tools

def dice(name):
    """A random generator that always rolls the same numbers for the same name."""
    return np.random.default_rng(zlib.crc32(name.encode()))


@lru_cache(None)
def quick(size):
    """The next length whose Fourier transform is fast (only factors 2, 3, 5 and 7)."""
    while True:
        rest = size
        for factor in (2, 3, 5, 7):
            while rest % factor == 0:
                rest //= factor
        if rest == 1:
            return size
        size += 1


def clock(seconds):
    return np.arange(int(round(seconds * RATE))) / RATE


def hz(midi):
    return 440.0 * 2 ** ((midi - 69) / 12)


def curve(seconds, *points, soft=.01):
    """A line through (time, value) points with its corners rounded over `soft` seconds."""
    line = np.interp(clock(seconds), *zip(*points))
    width = int(soft * RATE) | 1
    if width > 2:
        window = np.hanning(width + 2)[1:-1]
        padded = np.pad(line, width // 2, mode="edge")
        size = quick(len(padded) + width)
        line = np.fft.irfft(np.fft.rfft(padded, size) * np.fft.rfft(window / window.sum(), size), size)
        line = line[width - 1:width - 1 + int(round(seconds * RATE))]
    return line


def hit(seconds, attack, decay):
    """Envelope of something struck: quick rise, exponential fall."""
    t = clock(seconds)
    return (1 - np.exp(-t / attack)) * np.exp(-t / decay)


def tone(pitch):
    """Sine wave that follows a pitch curve."""
    return np.sin(TAU * np.cumsum(pitch) / RATE)


def drift(size, speed, rng):
    """Slow random wandering, about -1 to 1; `speed` is its fastest movement in Hz."""
    steps = max(4, int(size / RATE * speed) + 3)
    return np.interp(np.linspace(0, steps - 1, size), np.arange(steps), rng.uniform(-1, 1, steps))


def hiss(seconds, centre, width, rng):
    """Band of noise around `centre` Hz (a number or a curve), loudness 1."""
    length = int(round(seconds * RATE))
    size = quick(length)
    freq = np.fft.fftfreq(size, 1 / RATE)
    band = np.fft.ifft(np.fft.fft(rng.normal(size=size) + 1j * rng.normal(size=size)) *
                       np.exp(-(freq / (width * .6)) ** 2))
    wave = (band[:length] * np.exp(1j * TAU * np.cumsum(np.broadcast_to(centre, length)) / RATE)).real
    return wave / (np.sqrt(np.mean(wave ** 2)) + 1e-12)


def sieve(wave, low=None, high=None, order=2):
    """Causal filter: cut below `low` Hz and above `high` Hz. Wraps round, so loops stay seamless."""
    freq = np.fft.rfftfreq(len(wave), 1 / RATE)
    gain = np.ones(len(freq), complex)
    if high:
        gain /= (1 + 1j * freq / high) ** order
    if low:
        gain *= (1j * freq / low / (1 + 1j * freq / low)) ** order
    return np.fft.irfft(np.fft.rfft(wave) * gain, len(wave))


def layer(seconds, *parts):
    """Lay (start, volume, wave) parts over each other."""
    out = np.zeros(int(round(seconds * RATE)))
    for start, volume, wave in parts:
        begin = int(start * RATE)
        piece = wave[:max(0, len(out) - begin)]
        out[begin:begin + len(piece)] += volume * piece
    return out


def even(wave):
    """Bring the loudest twentieth of a second to loudness 1, so volumes compare."""
    size = min(len(wave), RATE // 20)
    power = np.cumsum(np.concatenate([[0], wave ** 2]))
    return wave / np.sqrt(np.max(power[size:] - power[:-size]) / size + 1e-12)


def air(wave, seconds=.35, wet=.12, name="air"):
    """A touch of small-room reverb for effects."""
    rng, t = dice(name), clock(seconds)
    room = sieve(rng.normal(size=len(t)) * np.exp(-t * 6 / seconds), 300, 4500)
    room /= np.sqrt(np.sum(room ** 2))
    size = quick(len(wave) + len(room))
    return np.pad(wave, (0, size - len(wave))) + \
        wet * np.fft.irfft(np.fft.rfft(wave, size) * np.fft.rfft(room, size), size)


# ---------------------------------------------------------------- voices

def resonance(freq, centre, width, first):
    """How much a mouth lets through: the first resonance also passes what lies below it."""
    if first:
        return centre * width / np.sqrt((centre ** 2 - freq ** 2) ** 2 + (freq * width) ** 2)
    return 1 / (1 + ((freq - centre) / (width * .7)) ** 2)


def voice(seconds, pitch, mouth, rng, tilt=.8, shake=.012, breath=.03, top=6500):
    """A throat and a mouth: harmonics of `pitch` shaped by resonances.

    mouth: (centre Hz, width Hz, strength) for each resonance, numbers or curves.
    tilt: how fast overtones fade (buzzy .3, soft 1.3); shake: random pitch wobble.
    """
    size = int(round(seconds * RATE))
    pitch = np.broadcast_to(pitch, size) * (1 + shake * drift(size, 40, rng))
    turn = TAU * np.cumsum(pitch) / RATE
    wave = np.zeros(size)
    for number in range(1, int(top / pitch.min()) + 1):
        freq = number * pitch
        gain = sum(g * resonance(freq, f, w, order == 0) for order, (f, w, g) in enumerate(mouth))
        gain = gain * np.clip((top - freq) / (top * .25), 0, 1)
        wave += gain * number ** -tilt * np.sin(number * turn)
    wave /= np.sqrt(np.mean(wave ** 2)) + 1e-12
    for centre, width, strength in mouth:
        wave += breath * strength * hiss(seconds, centre, np.mean(width) * 1.5, rng)
    return wave


# ---------------------------------------------------------------- instruments

@lru_cache(None)
def bars(midi, seconds, kind="marimba"):
    """Struck bars and bells: (overtone ratio, strength, ring time in seconds at middle C)."""
    modes, knock = {
        "marimba": (((1, 1, .55), (3.94, .30, .14), (9.3, .12, .05)), .14),
        "celesta": (((1, 1, 1.1), (2.005, .14, .6), (4.0, .20, .30), (7.1, .07, .10)), .05),
        "glock": (((1, 1, 1.3), (2.76, .22, .45), (5.4, .08, .15)), .03),
        "wood": (((1, 1, .06), (2.4, .4, .03), (4.1, .15, .015)), .12),
    }[kind]
    freq, t = hz(midi), clock(seconds)
    wave = np.zeros(len(t))
    for ratio, strength, ring in modes:
        if freq * ratio < 11000:
            ring *= (262 / freq) ** .45
            wave += strength * np.sin(TAU * freq * ratio * t) * np.exp(-t / ring)
    wave *= 1 - np.exp(-t / .0012)
    wave += knock * hiss(seconds, min(2200, freq * 2.5), 900, dice(f"{kind}{midi}")) * \
            hit(seconds, .001, .007)
    return even(wave * np.clip((seconds - t) / .05, 0, 1))


@lru_cache(None)
def string(midi, seconds, kind="guitar"):
    """Plucked string: each overtone rings for its own time, two slightly different planes beat."""
    spot, dark, ring, life, pick = {   # place of the pluck, fading of overtones, ring time, top, noise
        "guitar": (.21, 1.15, 1.4, 3000, .08),
        "ukulele": (.28, 1.10, .55, 3200, .09),
        "harp": (.36, 1.45, 2.2, 2600, .03),
        "banjo": (.13, .95, .45, 3200, .08),
        "bass": (.28, 1.25, 1.1, 900, .04),
        "muted": (.27, 1.15, .22, 2000, .09),
    }[kind]
    freq, t = hz(midi), clock(seconds + .12)
    wave = np.zeros(len(t))
    for number in range(1, int(7000 / freq) + 1):
        partial = freq * number * np.sqrt(1 + 4e-5 * number ** 2)
        strength = abs(np.sin(np.pi * number * spot)) * number ** -dark
        fall = ring * (196 / freq) ** .35 / (1 + (partial / life) ** 1.4)
        size = min(len(t), int(fall * 8 * RATE))
        s = t[:size]
        wave[:size] += strength * (np.sin(TAU * partial * s) * np.exp(-s / fall) +
                                   .35 * np.sin(TAU * partial * 1.0007 * s) * np.exp(-s / fall / 1.6))
    wave *= 1 - np.exp(-t / .0015)
    wave += pick * hiss(seconds + .12, 1700, 900, dice(f"{kind}{midi}")) * hit(seconds + .12, .001, .009)
    return even(wave * np.clip((seconds + .12 - t) / .12, 0, 1) ** 2)


PIPES = {   # strengths of the overtones, breath, vibrato in cents, attack in seconds
    "flute": ((1, .42, .22, .10, .05, .025, .01), .060, 13, .055),
    "whistle": ((1, .07, .03), .035, 18, .045),
    "clarinet": ((1, .04, .42, .05, .24, .04, .11, .03, .04), .018, 6, .045),
    "accordion": ((1, .60, .42, .28, .19, .13, .08, .05, .03), .004, 0, .030),
    "trumpet": ((1, .95, .75, .52, .33, .20, .12, .06, .03), .010, 9, .028),
}


def pipe(notes, kind, rng):
    """One breath of a wind instrument. notes: (start, seconds, midi, volume), each joined to the next."""
    overtones, breath, vibrato, attack = PIPES[kind]
    seconds = notes[-1][0] + notes[-1][1] + .12
    heights, power, sway = [], [(0, 0)], [(0, 0)]
    for index, (start, length, midi, volume) in enumerate(notes):
        heights += [(start, midi), (start + length - .001, midi)]
        end = start + length
        power += [(start + attack, volume), (start + length * .6, volume * .93), (end - .03, volume * .8)]
        power += [(end, volume * .45)] if index < len(notes) - 1 else [(end + .09, 0)]
        sway += [(start + .18, 0), (start + max(.2, min(.5, length - .03)), 1 if length > .35 else .2),
                 (end, 0)]
    heights.insert(0, (0, heights[0][1] - .3))
    heights[1] = (.05, heights[1][1])
    power.sort(), sway.sort()
    pitch = curve(seconds, *heights, soft=.022)
    power = np.clip(curve(seconds, *power, soft=.02), 0, None)
    beat = np.sin(TAU * np.cumsum(5.1 + .4 * drift(len(pitch), 3, rng)) / RATE)
    sway = curve(seconds, *sway, soft=.05) * beat
    wave = np.zeros(len(pitch))
    for detune in ((-7, 6) if kind == "accordion" else (0,)):
        freq = hz(pitch + (vibrato * sway + detune + 2 * drift(len(pitch), 6, rng)) / 100)
        turn = TAU * np.cumsum(freq) / RATE
        for number, strength in enumerate(overtones, 1):
            shade = np.clip((7500 - number * freq) / 2500, 0, 1)
            apart = np.pi * number * (number - 1) / len(overtones)      # staggered starts keep peaks low
            wave += strength * shade * power ** (1 + .25 * (number - 1)) * np.sin(number * turn + apart)
    wave *= 1 + .06 * sway
    puff = np.clip(np.gradient(power) * RATE * .05, 0, 1.5)
    noise = hiss(seconds, freq * 2, 500, rng) + .5 * hiss(seconds, 4500, 2500, rng)
    return wave + breath * noise * (power + puff)


@lru_cache(None)
def pad(midi, seconds, name="left"):
    """A soft bowed section holding one note."""
    rng, t = dice(f"{name}{midi}"), clock(seconds + .6)
    wave = np.zeros(len(t))
    for player in range(3):
        freq = hz(midi + rng.uniform(-.07, .07) +
                  .05 * np.sin(TAU * (4.6 + .5 * player) * t + rng.uniform(0, 6)))
        turn = TAU * np.cumsum(freq) / RATE + rng.uniform(0, 6)
        for number in range(1, int(min(14, 3200 / hz(midi))) + 1):
            wave += number ** -1.5 * np.sin(number * turn)
    shape = np.interp(t, [0, .35, seconds, seconds + .6], [0, 1, .85, 0])
    return even(wave * np.sin(shape * np.pi / 2) ** 2)


@lru_cache(None)
def drum(kind, take=0):
    """Soft percussion; `take` gives slightly different hits."""
    rng = dice(f"{kind}{take}")
    if kind == "kick":
        return even(tone(curve(.3, (0, 130), (.03, 72), (.3, 52))) * hit(.3, .003, .09) +
                    .12 * hiss(.3, 500, 400, rng) * hit(.3, .001, .012))
    if kind == "brush":
        return even(hiss(.28, 3000, 2200, rng) * (hit(.28, .006, .05) + .25 * hit(.28, .03, .09)) +
                    .35 * hiss(.28, 420, 250, rng) * hit(.28, .003, .035))
    if kind == "sweep":
        return even(hiss(.45, curve(.45, (0, 2600), (.25, 3800), (.45, 2800)), 1500, rng) *
                    np.sin(np.pi * clock(.45) / .45) ** 2)
    if kind == "shaker":
        return even(hiss(.11, 5600, 2200, rng) * np.sin(np.pi * np.minimum(clock(.11) / .11, 1) ** .6) ** 2)
    if kind == "block":
        return bars(83 + take % 2 * 5, .18, "wood")
    if kind == "clap":
        grains = sum(np.roll(hit(.22, .001, .011), int(s * RATE)) for s in (0, .011, .023))
        return even(hiss(.22, 1500, 1100, rng) *
                    (grains + .5 * np.roll(hit(.22, .002, .05), int(.03 * RATE))) *
                    np.clip((.22 - clock(.22)) / .05, 0, 1))
    if kind in ("tambourine", "sleigh"):
        t, wave = clock(.3), np.zeros(len(clock(.3)))
        for start in ((0, .012) if kind == "tambourine" else (0, .018, .034, .05)):
            for _ in range(9):
                ring = rng.uniform(3800, 8200) if kind == "tambourine" else rng.uniform(3000, 6400)
                s = np.clip(t - start, 0, None)
                wave += rng.uniform(.3, 1) * np.sin(TAU * ring * s) * np.exp(-s / rng.uniform(.02, .06))
        return even(sieve(wave, None, 7000, 1) * np.clip((.3 - t) / .08, 0, 1) * (1 - np.exp(-t / .002)))
    if kind in ("low", "high"):         # hand drum
        base = 96 if kind == "low" else 188
        return even(tone(curve(.4, (0, base * 1.5), (.03, base), (.4, base * .94))) * hit(.4, .002, .11) +
                    .3 * tone(curve(.4, (0, base * 2.6), (.4, base * 2.4))) * hit(.4, .002, .04) +
                    .12 * hiss(.4, 900, 600, rng) * hit(.4, .001, .015))
    raise ValueError(kind)


# ---------------------------------------------------------------- written music

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11),
          "sus": (0, 5, 7), "dim": (0, 3, 6, 9), "m6": (0, 3, 7, 9), "add9": (0, 2, 4, 7)}


def step(name):
    return STEPS[name[0]] + name.count("#") - name[1:].count("b")


def tune(text, beats=4):
    """'G4 A4:.5 r:.5 | ...' -> [(beat, length, midi)]; every bar must add up."""
    notes, now = [], 0
    for number, bar in enumerate(text.split("|")):
        for word in bar.split():
            name, _, length = word.partition(":")
            length = float(length or 1)
            if name != "r":
                notes.append((now, length, step(name[:-1]) + 12 * int(name[-1]) + 12))
            now += length
        if abs(now - (number + 1) * beats) > 1e-6:
            raise ValueError(f"bar {number + 1} ends on beat {now}: {bar}")
    return notes


def harmony(text, beats=4):
    """'G Em7 C,D' -> [(beat, length, tones, bass)], one word per bar, commas share a bar."""
    chords = []
    for number, bar in enumerate(text.replace("|", " ").split()):
        names = bar.split(",")
        for place, name in enumerate(names):
            root, kind, _, bass = re.fullmatch(r"([A-G][#b]?)([a-z0-9]*)(/([A-G][#b]?))?", name).groups()
            tones = tuple((step(root) + offset) % 12 for offset in CHORDS[kind])
            chords.append((number * beats + place * beats / len(names), beats / len(names),
                           tones, step(bass or root) % 12))
    return chords


def spread(tones, floor):
    """The chord's notes in the octave above `floor`: neighbouring chords stay close together."""
    return sorted(floor + (note - floor) % 12 for note in tones)


class Song:
    """Mixer whose end runs on into its start, so that every tail and echo loops."""

    def __init__(self, name, bpm, bars, key, beats=4, swing=.5):
        self.size = round(bars * beats * 60 / bpm * RATE / 4096) * 4096     # a length that computes fast
        self.beat, self.swing, self.rng = self.size / RATE / bars / beats, swing, dice(name)
        self.parts, self.bar = {}, beats
        self.scale = {(step(key) + note) % 12 for note in (0, 2, 4, 5, 7, 9, 11)}

    def time(self, beat):
        whole, part = divmod(beat, 1)
        part = part * 2 * self.swing if part < .5 else self.swing + (part - .5) * 2 * (1 - self.swing)
        return (whole + part) * self.beat

    def put(self, part, beat, wave, volume=1, loose=.004, late=0):
        """Add one sound at a beat, up to a few milliseconds early or late like a player."""
        track = self.parts.setdefault(part, np.zeros(self.size))
        start = int((self.time(beat) + late + np.clip(self.rng.normal(0, loose), -.012, .012)) * RATE) % \
            self.size
        volume *= 1 + self.rng.uniform(-.06, .06)
        while len(wave):
            piece = wave[:self.size - start]
            track[start:start + len(piece)] += volume * piece
            wave, start = wave[len(piece):], 0

    def play(self, part, notes, sound, volume=1, shift=0, hold=None, **extra):
        """Struck or plucked notes. The first beat of a phrase and high notes speak a little louder."""
        for beat, length, midi in notes:
            seconds = round(max(length * self.beat, hold or 0), 2)
            accent = 1 + .10 * (beat % self.bar == 0) + .006 * (midi - 72)
            self.put(part, beat, sound(midi + shift, seconds, **extra), volume * accent)

    def sing(self, part, notes, kind, volume=1, shift=0):
        """A wind line: notes that touch are slurred in one breath of at most two bars."""
        breath = []
        for index, (beat, length, midi) in enumerate(notes):
            start = self.time(beat)
            breath.append((start, self.time(beat + length) - start, midi + shift,
                           .85 + .010 * (midi - 72) + .07 * (beat % 2 == 0)))
            last = index == len(notes) - 1 or notes[index + 1][0] > beat + length + .01
            if last or start - breath[0][0] > 8 * self.beat:
                first = breath[0][0]
                wave = pipe([(s - first, l, m, v) for s, l, m, v in breath], kind, self.rng)
                self.put(part, 0, wave, volume, .003, late=first)
                breath = []

    def mix(self, desk, hall=1.5, target=-16.0):
        """desk: part -> (volume dB, place -1 left .. 1 right, share of hall). Returns stereo."""
        dry, wet = np.zeros((2, self.size)), np.zeros((2, self.size))
        for part, (level, place, share) in desk.items():
            gain = 10 ** (level / 20)
            sides = np.array([np.cos((place + 1) * np.pi / 4), np.sin((place + 1) * np.pi / 4)])[:, None]
            dry += gain * sides * self.parts[part]
            wet += gain * share * (.35 * sides + .46) * self.parts[part]
        t = clock(hall)
        for side in (0, 1):
            rng = dice(f"hall{side}")
            room = (sieve(rng.normal(size=len(t)), 200, 2200) * np.exp(-t * 6.9 / hall) +
                    .5 * sieve(rng.normal(size=len(t)), 1500, 5000) * np.exp(-t * 13 / hall))
            room *= np.minimum(t / .012, 1)
            room = np.concatenate([np.zeros(int(.014 * RATE)), room / np.sqrt(np.sum(room ** 2))])
            dry[side] += np.fft.irfft(np.fft.rfft(wet[side]) * np.fft.rfft(room, self.size), self.size)
        # a little air
        out = np.array([sieve(side, 45, 16000, 1) + .5 * sieve(side, 3000, 16000, 1) for side in dry])
        out = press(out * 10 ** ((target - loudness(out)) / 20))
        for _ in range(3):
            out = limit(out * 10 ** ((target - loudness(out)) / 20))
        # cut in a quiet instant just before the first beat
        edge = np.sum(np.abs(out[:, -int(.04 * RATE):-int(.015 * RATE)]), axis=0)
        return np.roll(out, int(.04 * RATE) - np.argmin(edge), axis=1)


def press(wave, above=-17, ratio=1.8):
    """Gentle bus compression that also wraps round."""
    power = np.mean(wave ** 2, axis=0)
    freq = np.fft.rfftfreq(len(power), 1 / RATE)
    slow = np.fft.irfft(np.fft.rfft(power) * np.exp(-(freq / 4) ** 2), len(power))
    level = 10 * np.log10(np.clip(slow, 1e-9, None))
    return wave * 10 ** (-np.clip(level - above, 0, None) * (1 - 1 / ratio) / 20)


def limit(wave, ceiling=-2.0):
    """Look-ahead limiter, wraps round."""
    step_size = 64
    peak = np.max(np.abs(wave), axis=0)
    peak = np.pad(peak, (0, -len(peak) % step_size)).reshape(-1, step_size).max(axis=1)
    gain = np.minimum(1, 10 ** (ceiling / 20) / (peak + 1e-9))
    gain = np.min([np.roll(gain, s) for s in range(-8, 9)], axis=0)
    gain = np.mean([np.roll(gain, s) for s in range(-6, 7)], axis=0)
    places = (np.arange(len(gain)) + .5) * step_size
    return wave * np.interp(np.arange(wave.shape[1]), places, gain, period=len(gain) * step_size)


# ---------------------------------------------------------------- meter

def weigh(wave):
    """The ear's weighting of ITU-R BS.1770 (a high shelf, then a low cut)."""
    turn = np.exp(-1j * TAU * np.fft.rfftfreq(wave.shape[-1], 1 / RATE) / RATE)
    gain, k = 1, np.tan(np.pi * 1681.974 / RATE)
    high, q = 10 ** (3.99984 / 20), .7071752
    mid, base = high ** .4996667, 1 + k / q + k * k
    gain = ((high + mid * k / q + k * k) + 2 * (k * k - high) * turn +
            (high - mid * k / q + k * k) * turn ** 2) / \
        (base + 2 * (k * k - 1) * turn + (1 - k / q + k * k) * turn ** 2)
    k, q = np.tan(np.pi * 38.13547 / RATE), .5003270
    base = 1 + k / q + k * k
    gain = gain * (1 - 2 * turn + turn ** 2) * base / \
        (base + 2 * (k * k - 1) * turn + (1 - k / q + k * k) * turn ** 2)
    return np.fft.irfft(np.fft.rfft(wave) * gain, wave.shape[-1])


def loudness(wave, loudest=False):
    """Integrated LUFS; with `loudest` the loudest 0.4 s, which suits short effects."""
    wave = np.atleast_2d(wave)
    length = quick(max(wave.shape[1], int(.4 * RATE)) + 1)
    wave = np.pad(wave, ((0, 0), (0, length - wave.shape[1])))
    power = np.cumsum(np.sum(weigh(wave) ** 2, axis=0))
    size, hop = int(.4 * RATE), int(.1 * RATE)
    blocks = np.array([(power[i + size] - power[i]) / size for i in range(0, len(power) - size, hop)]) + 1e-12
    if loudest:
        return -.691 + 10 * np.log10(blocks.max())
    blocks = blocks[blocks > 10 ** ((-70 + .691) / 10)]
    return -.691 + 10 * np.log10(blocks[blocks > blocks.mean() / 10].mean())
