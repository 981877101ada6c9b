#!/usr/bin/env bash
# Cuts the Chinese font down to the letters that the texts need. Run it when ViewsTest misses some.
# Needs Debian's packages fonts-noto-cjk and python3-fonttools.
set -euo pipefail
cd "$(dirname "$0")/../.."

letters=$(mktemp)
trap 'rm -f "$letters"' EXIT
cat assets/texts/texts.csv > "$letters"
printf '（）《》；％￥₩₹₽₺₫฿' >> "$letters"  # what prices and texts from a server may hold
/usr/bin/python3 -m fontTools.subset /usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc --font-number=2 \
    --text-file="$letters" --layout-features='' --output-file=assets/fonts/NotoSansSC-Bold-subset.otf
