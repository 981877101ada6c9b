#!/usr/bin/env python3
"""Reports each file that builds only by luck: check_alone.py BUILD_FOLDER

Several files are compiled as one, so a forgotten include stays hidden as long as a neighbour has it. This script
checks the syntax of single files: those that changed since the main branch, and those that lost an include by that.
On the main branch itself it takes the files of the latest changes, as long as they aren't too many: a large change was
checked on its own branch.
"""

import json
import os
import re
import shlex
import shutil
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
SOURCES = ["--", "*.h", "*.cpp"]
INCLUDE = re.compile(r'(?:\w+:)?([^:]+):\s*#\s*include\s*[<"]([^>"]+)')
ERROR = re.compile(r"^.*error: .*$", re.M)
ENOUGH = 120  # files to check on the main branch; each takes a core more than a second
NOTHING_CHECKED = 77  # the exit code that ctest counts as skipped


def git(*words):
    if not shutil.which("git"):
        return []
    done = subprocess.run(["git", *words], cwd=ROOT, capture_output=True, text=True)
    return done.stdout.splitlines() if done.returncode == 0 else []


def changed_since(commit):
    new = git("ls-files", "--others", "--exclude-standard", *SOURCES)
    return {name for name in git("diff", "--name-only", commit, *SOURCES) + new if (ROOT / name).exists()}


def find_base():
    """The commit to compare with; none if git is missing or doesn't know these files."""
    head, branch = git("rev-parse", "HEAD"), git("branch", "--show-current")
    for main in ("main", "origin/main"):
        common = git("merge-base", "HEAD", main)
        if common and (common != head or branch not in ([], ["main"])):
            return common[0]
    base = None
    for commit in git("rev-list", "--first-parent", "--max-count=50", "--skip=1", "HEAD"):
        if len(changed_since(commit)) > ENOUGH:
            break
        base = commit
    if head and not base:
        print("Git has no history here, or only a large change, so only edited files are compiled alone.")
        return head[0]
    return base


def includes(where):
    """For each file, everything that it includes, directly or not."""
    direct = {}
    for line in git("grep", "-E", "-e", r"^\s*#\s*include", where, *SOURCES):
        file, name = INCLUDE.match(line).groups()
        beside = os.path.normpath(os.path.join(os.path.dirname(file), name))
        direct.setdefault(file, set()).add(beside if (ROOT / beside).exists() else f"src/{name}")
    found = {file: set() for file in direct}
    for file, seen in found.items():
        ahead = [file]
        while ahead:
            new = direct.get(ahead.pop(), set()) - seen
            seen |= new
            ahead += new
    return found


def compiler(build):
    """The compile command of the tests that play the game: it has the paths of all outside libraries."""
    commands = (one["command"] for one in json.loads((build / "compile_commands.json").read_text()))
    return shlex.split(next(command for command in commands if "/test-play.dir/" in command).split(" -o ")[0])


def main():
    base = find_base()
    if not base:
        print("Git knows no earlier state of these files, so none was compiled alone.")
        return NOTHING_CHECKED
    before, now = includes(base), includes("--untracked")
    files = sorted(changed_since(base) | {file for file in now if before.get(file, set()) - now[file]})
    command = [*compiler(Path(sys.argv[1])), "-w", "-fsyntax-only", "-fno-caret-diagnostics"]
    command += ["-x", "c++", "/dev/null", "-include"]  # #pragma once needs a file that is included
    with ThreadPoolExecutor(os.cpu_count()) as pool:
        run = lambda file: subprocess.run([*command, ROOT / file], cwd=ROOT, capture_output=True, text=True)
        results = list(pool.map(run, files))
    faults = {}
    for file, result in zip(files, results):
        if result.returncode != 0:
            faults.setdefault(ERROR.search(result.stderr)[0].removeprefix(f"{ROOT}/"), file)
    for fault, file in faults.items():
        print(fault, "" if fault.startswith(file) else f"(when {file} is compiled alone)")
    print(f"{len(files)} files were compiled alone.")
    return len(faults) > 0


if __name__ == "__main__":
    sys.exit(main())
