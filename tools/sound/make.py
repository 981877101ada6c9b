#!/usr/bin/python3
"""Makes the sounds in assets/sounds and sets how loud each effect is played there. README.md tells more.

    ./make.py                 all sounds
    ./make.py button cow      only sounds whose name contains one of these words

One function per effect; its name is the file name, its docstring says when it is heard.
Songs are in music.py, tone generators in synth.py. The same code gives the same files.
"""
import json
import subprocess
import sys
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import numpy as np

from music import SONGS
from synth import (RATE, air, bars, clock, curve, dice, drift, even, hiss, hit, hz, layer, loudness, pipe,
                   sieve, string, tone, voice)

SOUNDS = Path(__file__).resolve().parents[2] / "assets/sounds"
EFFECTS = {}        # name -> (function, group, loops)
# How loud each group is heard, in LUFS of its loudest 0.4 s. Music is at -26 in the mean.
GROUPS = {"bed": -29, "tick": -27, "touch": -20, "farm": -18, "accent": -18, "prize": -15}


def effect(group, loops=False):
    def keep(function):
        EFFECTS[function.__name__] = (function, group, loops)
        return function
    return keep


# ---------------------------------------------------------------- touch

@effect("touch")
def button(rng):
    """Any button"""
    pop = tone(curve(.1, (0, 420), (.035, 640), (.1, 600), soft=.006)) * hit(.1, .002, .022)
    return layer(.12, (0, 1, pop), (0, .25, hiss(.02, 1500, 700, rng) * hit(.02, .001, .004)))


@effect("tick")
def typing_tick(rng):
    """Each few letters of a speech bubble"""
    return tone(curve(.045, (0, 760), (.045, 620))) * hit(.045, .0015, .008) + \
        .12 * hiss(.045, 2200, 900, rng) * hit(.045, .001, .004)


@effect("touch")
def window_open(rng):
    """A window opens"""
    rush = hiss(.26, curve(.26, (0, 500), (.2, 1700), (.26, 1900)), 500, rng) * \
        np.sin(np.pi * clock(.26) / .26) ** 2
    pop = tone(curve(.16, (0, 300), (.05, 520), (.16, 500))) * hit(.16, .004, .035)
    return air(layer(.34, (0, .28, rush), (.13, 1, pop), (.13, .25, bars(79, .2))), .2, .08)


@effect("touch")
def window_close(rng):
    """A window closes"""
    rush = hiss(.2, curve(.2, (0, 1500), (.2, 450)), 450, rng) * np.sin(np.pi * clock(.2) / .2) ** 2
    pop = tone(curve(.14, (0, 470), (.06, 270), (.14, 250))) * hit(.14, .003, .03)
    return air(layer(.28, (0, .28, rush), (.07, 1, pop)), .2, .08)


@effect("touch")
def not_enough_money(rng):
    """A price the player cannot pay"""
    return air(layer(.4, (0, .9, bars(69, .14)), (.13, 1, bars(64, .22)),
                     (0, .4, bars(76, .1, "wood")), (.13, .4, bars(71, .1, "wood"))), .2, .06)


@effect("touch")
def card_flip(rng):
    """A card turns over"""
    slide = hiss(.12, curve(.12, (0, 1500), (.12, 3200)), 1300, rng) * np.sin(np.pi * clock(.12) / .12) ** 3
    snap = hiss(.06, 1900, 1300, rng) * hit(.06, .001, .009) + \
        .8 * tone(curve(.06, (0, 420), (.06, 260))) * hit(.06, .001, .012)
    return layer(.24, (0, .45, slide), (.105, 1, snap))


# ---------------------------------------------------------------- farm life

@effect("farm")
def production(rng):
    """Goods are ready"""
    pop = tone(curve(.12, (0, 330), (.05, 560), (.12, 540))) * hit(.12, .003, .025)
    return air(layer(.55, (0, .8, pop), (.05, .7, bars(74, .3)), (.13, .9, bars(79, .4)),
                     (.13, .12, bars(91, .4, "glock"))), .3, .12)


@effect("farm")
def coin_gain(rng):
    """Coins arrive"""
    def clink(pitch):
        t = clock(.35)
        ring = sum(s * np.sin(2 * np.pi * pitch * r * t) * np.exp(-t / d) for r, s, d in
                   ((1, 1, .07), (1.51, .55, .05), (2.27, .30, .03), (2.93, .12, .02)))
        return even(ring * (1 - np.exp(-t / .001)) + .1 * hiss(.35, 3000, 1500, rng) * hit(.35, .001, .003))
    return air(layer(.42, (0, .5, clink(1568)), (.055, .65, clink(1976)), (.12, 1, clink(1760)),
                     (.12, .35, bars(81, .25))), .2, .08)


@effect("farm")
def upgrade(rng):
    """A farm gains a level"""
    knock = bars(67, .15, "wood")
    notes = [(.05 + .07 * i, .6 + .08 * i, bars(n, .4)) for i, n in enumerate((67, 71, 74, 79))]
    return air(layer(.75, (0, .8, knock), *notes, (.26, .16, bars(91, .45, "glock"))), .3, .12)


@effect("bed", loops=True)
def cart_wheels(rng):
    """Under the rolling cart, loops"""
    size = 2.4
    t = clock(size)
    bump = 1 + .35 * np.sin(2 * np.pi * t / .8) + .2 * np.sin(2 * np.pi * t / .4 + 1)
    roll = hiss(size, 260, 170, rng) * bump + .22 * hiss(size, 900, 450, rng) * bump ** 2
    out = .42 * roll
    for turn in range(12):                                  # spokes and stones
        knock = even(hiss(.1, rng.uniform(420, 700), 200, rng) * hit(.1, .002, .014))
        out += np.roll(np.pad(knock, (0, len(t) - len(knock))),
                       int((turn * .2 + rng.uniform(0, .03)) * RATE)) * rng.uniform(.3, .6)
    for step in range(6):                                   # the donkey's hooves
        hoof = bars(64 + 3 * (step % 2), .16, "wood")
        out += .9 * np.roll(np.pad(hoof, (0, len(t) - len(hoof))),
                            int((step * .4 + .06 + .02 * (step % 2)) * RATE))
    return sieve(out, 90, 4000)


@effect("farm")
def train_whistle(rng):
    """The train arrives or leaves"""
    def toot(seconds):
        lift = curve(seconds, (0, -1.2), (.07, 0), (seconds - .12, 0), (seconds, -1.5), soft=.04)
        blow = curve(seconds, (0, 0), (.05, 1), (seconds - .13, .9), (seconds - .02, 0), (seconds, 0),
                     soft=.03)
        chord = 0
        for note, strength in ((67, 1), (71, .8), (74, .75), (76, .6)):
            pitch = hz(note + lift + .06 * drift(len(lift), 9, rng))
            chord = chord + strength * (tone(pitch) + .28 * tone(2 * pitch) + .13 * tone(3 * pitch))
        steam = hiss(seconds, 2300, 1300, rng) + .6 * hiss(seconds, 900, 500, rng)
        return (chord + .16 * steam) * blow
    return air(layer(1.2, (0, .85, toot(.32)), (.42, 1, toot(.75))), .6, .2)


# ---------------------------------------------------------------- prizes

@effect("prize")
def step_reached(rng):
    """A farm reaches a star step"""
    brass = lambda note, length: pipe([(0, length, note, 1)], "trumpet", rng)
    return air(layer(1.15, *[(0, .30, brass(n, .13)) for n in (62, 67, 71)],
                     *[(.17, .28, brass(n, .09)) for n in (62, 67, 71)],
                     *[(.30, .34, brass(n, .55)) for n in (67, 71, 74, 79)],
                     (.30, .30, bars(86, .7, "glock")), (.37, .26, bars(91, .7, "glock")),
                     (.30, .5, bars(55, .4))), .5, .18)


@effect("prize")
def reward(rng):
    """A prize is handed out"""
    run = [(.075 * i, .55 + .05 * i, string(n, .9, "harp")) for i, n in enumerate((67, 71, 74, 79, 83))]
    bells = [(.375 + .09 * i, v, bars(n, .7, "celesta"))
             for i, (n, v) in enumerate(((86, .7), (83, .4), (91, .6)))]
    return air(layer(1.3, *run, *bells, (.375, .4, string(55, .9, "harp"))), .6, .2)


@effect("prize")
def chest_open(rng):
    """A chest opens"""
    latch = layer(.16, (0, .6, bars(72, .08, "wood")), (.05, 1, bars(65, .1, "wood")))
    pitch = curve(.34, (0, 150), (.2, 235), (.34, 310)) * (1 + .05 * drift(int(.34 * RATE), 30, rng))
    creak = voice(.34, pitch / 2, ((620, 160, 1), (1250, 260, .5), (2100, 400, .15)), rng,
                  .35, .05, .05, 3500) * \
        np.sin(np.pi * clock(.34) / .34)
    glow = [(.48 + .055 * i, .34 + .03 * i, bars(n, .7, "celesta"))
            for i, n in enumerate((67, 74, 79, 83, 86, 91))]
    chord = [(.48, .22, string(n, .9, "harp")) for n in (55, 62, 71)]
    return air(layer(1.5, (0, .8, latch), (.13, .38, creak), *glow, *chord), .6, .22)


# ---------------------------------------------------------------- animals and places

def call(seconds, pitch, power, mouth, rng, **how):
    """One animal call: pitch and power are lists of (time, value)."""
    return voice(seconds, curve(seconds, *pitch), mouth, rng, **how) * \
        np.clip(curve(seconds, *power, soft=.008), 0, None)


@effect("accent")
def accent_chicken(rng):
    """Chicken farm"""
    def bok(pitch):
        return call(.1, ((0, pitch * .8), (.035, pitch * 1.15), (.1, pitch * .7)),
                    ((0, 0), (.012, 1), (.05, .7), (.09, 0), (.1, 0)),
                    ((curve(.1, (0, 650), (.04, 1050), (.1, 700)), 260, 1), (1900, 400, .5), (3000, 600, .2)),
                    rng, tilt=.65)
    size = .42
    gawk = call(size, ((0, 330), (.07, 420), (.15, 640), (.26, 600), (size, 420)),
                ((0, 0), (.02, .55), (.07, .45), (.14, 1), (.26, .75), (size - .02, 0), (size, 0)),
                ((curve(size, (0, 650), (.13, 1150), (size, 900)), 320, 1),
                 (curve(size, (0, 1500), (.15, 2100), (size, 1800)), 450, .5),
                 (3100, 700, .16)), rng, tilt=.65, shake=.03, breath=.07)
    return air(layer(1.0, (0, .7, bok(370)), (.16, .6, bok(350)), (.31, .75, bok(380)), (.48, 1, gawk)),
               .2, .06)


@effect("accent")
def accent_sheep(rng):
    """Sheep farm"""
    size = .95
    t = clock(size)
    flutter = np.sin(2 * np.pi * np.cumsum(curve(size, (0, 7), (size, 8.5))) / RATE)
    depth = curve(size, (0, 0), (.18, 1), (size, 1))
    pitch = curve(size, (0, 225), (.12, 285), (.5, 275), (size, 225)) * (1 + .035 * depth * flutter)
    lips = curve(size, (0, .05), (.05, .1), (.11, 1), (.7, .9), (size, .4))                     # b - aaa
    mouth = ((curve(size, (0, 280), (.09, 690), (.7, 660), (size, 480)), 150, 1),
             (curve(size, (0, 900), (.1, 1650), (size, 1450)), 220, .7 * lips), (2600, 350, .42 * lips),
             (3500, 500, .2 * lips))
    power = curve(size, (0, 0), (.04, .4), (.13, 1), (.6, .8), (size - .03, 0), (size, 0))
    return air(voice(size, pitch, mouth, rng, tilt=.55, breath=.03) * power * (1 + .38 * depth * flutter),
               .25, .07)


@effect("accent")
def accent_cow(rng):
    """Cow farm"""
    size = 1.15
    lips = curve(size, (0, .06), (.17, .10), (.36, 1), (.80, .8), (size, .06), soft=.05)       # m - oo - m
    mouth = ((curve(size, (0, 240), (.16, 265), (.36, 460), (.85, 400), (size, 250)), 110, 1),
             (curve(size, (0, 700), (.2, 760), (.4, 980), (.85, 830), (size, 650)), 150, .75 * lips),
             (2250, 350, .3 * lips), (3300, 500, .12 * lips))
    return air(call(size, ((0, 118), (.2, 146), (.5, 174), (.8, 160), (size, 112)),
                    ((0, 0), (.08, .5), (.2, .6), (.38, 1), (.8, .85), (size - .04, 0), (size, 0)), mouth,
                    rng, tilt=.45, breath=.025), .3, .08)


@effect("accent")
def accent_bee(rng):
    """Bee farm"""
    size = 1.1
    pitch = curve(size, (0, 205), (.25, 232), (.45, 214), (.62, 246), (.85, 226), (size, 188), soft=.08)
    power = curve(size, (0, 0), (.22, .9), (.42, .55), (.62, 1), (.85, .6), (size - .04, 0), (size, 0),
                  soft=.08)
    wings = 1 + .22 * drift(len(pitch), 45, rng)
    return voice(size, pitch, ((520, 420, 1), (1200, 600, .7), (2700, 1000, .3)), rng, tilt=.45, shake=.015,
                 breath=.03, top=5000) * power * wings


@effect("accent")
def accent_duck(rng):
    """Duck farm"""
    def quack(size, pitch):
        bill = curve(size, (0, .1), (.05, 1), (size * .7, .8), (size, .2))                      # qu - a - ck
        mouth = ((curve(size, (0, 480), (.055, 1080), (size * .7, 950), (size, 640)), 170, 1),
                 (curve(size, (0, 1200), (.06, 1950), (size, 1500)), 260, .8 * bill), (2900, 450, .35 * bill),
                 (3900, 600, .1 * bill))
        return call(size, ((0, pitch * .92), (.04, pitch * 1.08), (size, pitch * .8)),
                    ((0, 0), (.015, .8), (.05, 1), (size * .7, .7), (size - .01, 0), (size, 0)), mouth, rng,
                    tilt=.3, shake=.03)
    return air(layer(.85, (0, 1, quack(.2, 235)), (.27, .85, quack(.17, 225)), (.5, .75, quack(.22, 215))),
               .2, .06)


@effect("accent")
def accent_pig(rng):
    """Pig farm"""
    def oink(size, lift):
        flap = .5 + .5 * np.sin(2 * np.pi * np.cumsum(curve(size, (0, 36), (size, 25))) / RATE)
        snort = (hiss(size, curve(size, (0, 600), (size, 1150)), 420, rng) +
                 .4 * hiss(size, 2100, 700, rng)) * \
            flap ** 2 * curve(size, (0, 0), (.02, 1), (.14, .7), (.2, 0), (size, 0))
        mouth = ((curve(size, (0, 480), (.12, 540), (.2, 350), (size, 300)), 120, 1),
                 (curve(size, (0, 850), (.12, 1050), (.21, 2050), (size, 1750)), 240, .8), (2800, 400, .25),
                 (3700, 500, .1))
        grunt = call(size, ((0, 135), (.1, 180), (.2, 270 * lift), (size, 225 * lift)),
                     ((0, 0), (.06, .4), (.13, 1), (.22, .8), (size - .03, 0), (size, 0)), mouth, rng,
                     tilt=.4, shake=.05, breath=.06)
        return grunt * (.7 + .3 * flap) + .8 * snort
    return air(layer(.85, (0, .9, oink(.33, 1)), (.42, 1, oink(.36, 1.08))), .2, .06)


@effect("accent")
def accent_ostrich(rng):
    """Ostrich farm"""
    def boom(size, pitch):
        return call(size, ((0, pitch * .85), (size * .3, pitch), (size, pitch * .82)),
                    ((0, 0), (size * .25, 1), (size * .6, .85), (size - .02, 0), (size, 0)),
                    ((curve(size, (0, 320), (size * .4, 500), (size, 320)), 160, 1), (900, 260, .7),
                     (1900, 400, .15)), rng, tilt=.6, breath=.04)
    clack = bars(81, .08, "wood")
    return air(layer(1.15, (0, .75, boom(.17, 165)), (.21, .8, boom(.17, 175)), (.43, 1, boom(.52, 205)),
                     (.98, .5, clack), (1.05, .4, clack)), .3, .1)


@effect("accent")
def accent_alpaca(rng):
    """Alpaca farm"""
    def hum(size, start, end):
        return call(size, ((0, start), (size * .45, start * .94), (size, end)),
                    ((0, 0), (.07, .9), (size * .6, 1), (size - .03, 0), (size, 0)),
                    ((420, 420, 1), (curve(size, (0, 950), (size, 1350)), 240, .75), (2400, 450, .35),
                     (3500, 600, .12)),
                    rng, tilt=.45, shake=.025, breath=.05) * \
            (1 + .12 * drift(int(round(size * RATE)), 22, rng))
    return air(layer(.85, (0, .7, hum(.24, 330, 318)), (.3, 1, hum(.5, 318, 452))), .25, .08)


@effect("accent")
def accent_deer(rng):
    """Deer farm"""
    def bleat(size, pitch):
        return call(size, ((0, pitch * .82), (size * .3, pitch * 1.06), (size, pitch * .72)),
                    ((0, 0), (.04, .8), (size * .4, 1), (size - .03, 0), (size, 0)),
                    ((curve(size, (0, 550), (size * .35, 980), (size, 620)), 260, 1),
                     (curve(size, (0, 1500), (size * .4, 1900), (size, 1500)), 320, .4)),
                    rng, tilt=.9, shake=.01, breath=.05, top=5000)
    hoof = [(s, v, bars(n, .12, "wood")) for s, v, n in ((0, .35, 67), (.09, .45, 70))]
    return air(layer(.95, *hoof, (.2, .9, bleat(.28, 500)), (.54, 1, bleat(.36, 470))), .35, .12)


@effect("accent")
def accent_unicorn(rng):
    """Unicorn farm"""
    size = .9
    shiver = np.sin(2 * np.pi * np.cumsum(curve(size, (0, 9), (size, 12))) / RATE)
    depth = curve(size, (0, 0), (.15, 1), (size, .8))
    pitch = curve(size, (0, 430), (.12, 690), (.3, 720), (.65, 520), (size, 330)) * (1 + .06 * depth * shiver)
    power = curve(size, (0, 0), (.06, .7), (.2, 1), (.6, .75), (size - .04, 0), (size, 0)) * \
        (1 + .3 * depth * shiver)
    neigh = voice(size, pitch, ((820, 350, 1), (1650, 400, .5), (2600, 500, .12)), rng, tilt=.8, shake=.02,
                  breath=.07, top=5200) * power
    stars = [(.3 + .075 * i, .34, bars(n, .5, "celesta")) for i, n in enumerate((79, 83, 86, 88, 91, 95))]
    return air(layer(1.15, (0, .75, neigh), *stars), .4, .18)


@effect("accent")
def accent_ambient(rng):
    """Any other building: a breeze and a songbird"""
    breeze = hiss(1.2, curve(1.2, (0, 450), (.6, 800), (1.2, 500), soft=.2), 350, rng) * \
        np.sin(np.pi * clock(1.2) / 1.2) ** 2
    def chirp(size, *pitch):
        return tone(curve(size, *pitch, soft=.012)) * np.sin(np.pi * clock(size) / size) ** 1.5
    song = ((.14, .7, chirp(.09, (0, 2100), (.09, 2700))), (.27, .8, chirp(.08, (0, 2750), (.08, 2250))),
            (.39, 1, chirp(.17, (0, 2200), (.06, 2900), (.12, 2500), (.17, 2650))),
            (.70, .5, chirp(.08, (0, 2450), (.08, 2050))),
            (.81, .55, chirp(.14, (0, 2050), (.07, 2500), (.14, 2200))))
    return air(layer(1.2, (0, .36, breeze), *song), .5, .2)


# ---------------------------------------------------------------- files

def finish(wave, group, loops):
    """Trim silence, fade the ends, drop what no phone can play. Animals stay within 1.2 s."""
    if loops:
        return wave
    wave = sieve(np.pad(wave, (0, RATE // 10)), 70, None, 1)
    loud = np.flatnonzero(np.abs(wave) > .002 * np.abs(wave).max())
    wave = wave[max(0, loud[0] - 44):loud[-1] + 1]
    fade = min(len(wave) // 4, int(.02 * RATE))
    if group == "accent" and len(wave) > 1.19 * RATE:
        wave, fade = wave[:int(1.19 * RATE)], int(.15 * RATE)
    wave[:66] *= np.linspace(0, 1, 66)
    wave[-fade:] *= np.cos(np.linspace(0, np.pi / 2, fade)) ** 2
    return np.pad(wave, 130)     # 3 ms of silence for the encoder


def encode(name, wave, quality):
    wave = np.atleast_2d(wave)
    data = np.round(np.clip(wave, -1, 1) * 32767).astype("<i2").T.tobytes()
    return subprocess.run(["oggenc", "-Q", "-r", "-B16", f"-C{len(wave)}", f"-R{RATE}", f"-q{quality}",
                           "--serial", "1", "-t", name.replace("_", " "),
                           "-o", str(SOUNDS / f"{name}.ogg"), "-"],
                          input=data, check=True)


def decode(name):
    done = subprocess.run(["oggdec", "-Q", "-o", "-", str(SOUNDS / f"{name}.ogg")],
                          capture_output=True, check=True).stdout
    start = done.index(b"data") + 8
    samples = np.frombuffer(done[start:start + (len(done) - start) // 2 * 2], "<i2")
    return samples.reshape(-1, done[22]).T / 32768


def make(name):
    """Build, encode and measure one sound."""
    if name in SONGS:
        encode(name, SONGS[name](), 4)
        return name
    function, group, loops = EFFECTS[name]
    wave = finish(function(dice(name)), group, loops)
    gain = 10 ** (-3 / 20) / np.abs(wave).max()
    for _ in range(3):                                  # the encoder moves peaks a little: correct for it
        encode(name, wave * gain, 5)
        gain *= 10 ** (-3 / 20) / np.abs(decode(name)).max()
    return name


def set_volumes():
    """Measure the finished effects and write their volumes into sounds.json. The rest there stays."""
    file = SOUNDS / "sounds.json"
    table = json.loads(file.read_text())
    for name, (_, group, _) in EFFECTS.items():
        loud = loudness(np.repeat(decode(name), 2, axis=0), loudest=True)       # heard on both sides
        volume = min(1, round(10 ** ((GROUPS[group] - loud) / 20), 2))
        table["effects"][name] = {**table["effects"].get(name, {}), "volume": volume}
    file.write_text(lines(table) + "\n")


def lines(value, depth=0):
    """JSON with a line for each sound."""
    if depth == 2 or not isinstance(value, dict):
        return json.dumps(value)
    blanks = "    " * depth
    members = [f'{blanks}    "{name}": {lines(member, depth + 1)}' for name, member in value.items()]
    return "{\n" + ",\n".join(members) + f"\n{blanks}}}"


if __name__ == "__main__":
    words = sys.argv[1:]
    names = [name for name in (*SONGS, *EFFECTS) if not words or any(word in name for word in words)]
    with ProcessPoolExecutor() as workers:
        for done in workers.map(make, names):
            print(done)
    set_volumes()
