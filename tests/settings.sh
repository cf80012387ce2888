#!/usr/bin/env bash
# docs/server.md names each key that an operator can set: those of LiveConfig.txt, and the addresses in the defaults of
# the configuration that anything reads.
cd "$(dirname "$0")/.." || exit 1

live_keys() {
  grep -rl "game/LocalConfig.h" game --include="*.cpp" |
    xargs grep -ohE '(Configured|Get(String|Bool|Int|Float|Double)|Address|Key =)[ (]"[A-Za-z]+"|"[A-Za-z]+(Url|Key)"' \
      game/Online/ServerSettings.h |
    grep -oE '"[A-Za-z]+"' | tr -d '"'
}

addresses() {
  sed -nE 's/^ *f\("([A-Za-z]+(Url|URL|Email))", ([A-Za-z]+)\);/\1 \3/p' game/Setting/DefaultSettings.cpp |
    while read -r key field; do
      grep -rqw "$field" game --include='*.cpp' --exclude='DefaultSettings.cpp' && echo "$key"
    done
}

keys=$(live_keys; addresses)
status=0
for expected in apiUrl debugApi attributionToken reportsUrl faqUrl; do
  grep -qx "$expected" <<<"$keys" || { echo "$expected is no longer found in the code"; status=1; }
done
for key in $(sort -u <<<"$keys"); do
  grep -q "\`$key\`" docs/server.md || { echo "docs/server.md does not name $key"; status=1; }
done
exit $status
