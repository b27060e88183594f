#!/bin/sh
exec node "$(dirname "$(readlink -f "$0")")/start.mjs" "$@"
