#!/usr/bin/env python3
"""Reports each class that describes itself but that no scope would make or find, which the compiler can't notice."""

import re
import sys
from pathlib import Path

SRC = Path(__file__).resolve().parent.parent / "src"
files = {path: path.read_text("utf-8") for path in sorted(SRC.rglob("*.*")) if path.suffix in (".h", ".cpp")}
source = "\n".join(files.values())


def names(pattern):
    """The names of the classes between such angle brackets, without their namespaces."""
    return {name for found in re.findall(pattern, source) for name in re.findall(r"\w+(?!\w|::)", found)}


bases = {name: re.findall(r"public (?:\w+::)*(\w+)", heads)
         for name, heads in re.findall(r"^(?:class|struct) (\w+)(?: final)? : ([^{;]+)\{", source, re.M)}


def all_bases(name):
    return {one for base in bases.get(name, ()) for one in (base, *all_bases(base))}


listed = names(r"\b(?:Add|Line|TypeOf)<([^;()]+)>\(")
known_by_themselves = names(r"using KnownAs = ([^;]+);")
found_together = names(r"\bEvery<([\w:]+)>") - known_by_themselves
breaches = []
for path, text in files.items():
    for name, description in re.findall(r"^Type Describe<(?:\w+::)*(\w+)>\(\) \{(.*?)^\}", text, re.M | re.S):
        place = f"{path.relative_to(SRC)}: {name}"
        if name not in listed:
            breaches.append(f"{place} stands in no list, such as its room's Classes.cpp, so nobody makes it")
        said = " ".join(re.findall(r"\bIs<([^()]+)>\(", description))
        for base in sorted(all_bases(name) & found_together - set(re.findall(r"\w+", said))):
            breaches.append(f"{place} doesn't say Is<{base}>, so it isn't among them")
print("\n".join(breaches))
sys.exit(bool(breaches))
