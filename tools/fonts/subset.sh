#!/usr/bin/env bash
# Cuts the Chinese font down to the characters that the texts need. Run it when ViewsTest reports missing ones.
# Needs Debian's packages fonts-noto-cjk and python3-fonttools.
set -euo pipefail
cd "$(dirname "$0")/../.."

letters=$(mktemp)
trap 'rm -f "$letters"' EXIT
cat assets/texts/texts.csv > "$letters"
printf '（）《》；％￥₩₹₽₺₫฿' >> "$letters"  # characters that may occur in prices and in texts from a server
/usr/bin/python3 -m fontTools.subset /usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc --font-number=2 \
    --text-file="$letters" --layout-features='' --output-file=assets/fonts/NotoSansSC-Bold-subset.otf
