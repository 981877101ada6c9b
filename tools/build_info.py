#!/usr/bin/env python3
"""Writes down which build this is: build_info.py FILE VERSION MILESTONE [COMPILER FLAG ...]

A build server gives its job and build number in JOB_NAME and BUILD_NUMBER.
"""

import json
import os
import subprocess
import sys
from datetime import datetime, timezone

file, version, milestone, *flags = sys.argv[1:]
info = {
    "BuildTimestamp": datetime.now(timezone.utc).strftime("%Y-%m-%dT%H:%M:%SZ"),
    "BundleVersion": version,
    "BuildDefines": [flag[2:] for flag in flags if flag.startswith("-D")],
    "MilestoneCodename": milestone,
}
try:
    source = subprocess.run(["git", "describe", "--always", "--dirty"], capture_output=True, text=True)
    if source.returncode == 0:
        info["SourceCodeVersion"] = source.stdout.strip()
except FileNotFoundError:
    pass  # without git, the version of the sources is unknown
if job := os.environ.get("JOB_NAME"):
    info["BuildJob"] = job
if (number := os.environ.get("BUILD_NUMBER", "")).isdecimal():
    info["BuildNumber"] = int(number)
with open(file, "w", encoding="utf-8") as out:
    json.dump(info, out, indent=4)
