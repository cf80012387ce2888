#!/usr/bin/env bash
# A layer includes only itself and the layers below it.
cd "$(dirname "$0")/.." || exit 1

status=0
refuse() { grep -rnE "#include \"($2)/" "$1" && status=1; }

refuse engine 'game|server|program|tools|tests|bench'
refuse server 'game|program|tools|tests|bench'
refuse game 'server|program|tools|tests|bench'
exit $status
