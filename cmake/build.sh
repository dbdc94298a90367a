# Shared by ./play and ./test: installs what is missing, configures and builds.
# Usage: build CONFIG TARGET...   (CONFIG: release or checked)
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

install_packages() {
  local wanted missing root=""
  wanted=$(grep -v '^#' packages.txt)
  # shellcheck disable=SC2086
  missing=$(comm -23 <(sort <<<"$wanted") \
    <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' $wanted 2>/dev/null | sed -n 's/^installed //p' | sort -u))
  [ -n "$missing" ] || return 0
  echo "Installing: $(tr '\n' ' ' <<<"$missing")"
  [ "$(id -u)" = 0 ] || root=sudo
  $root apt-get update -qq
  # shellcheck disable=SC2086
  $root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >/dev/null
}

build() {
  local config=$1
  shift
  install_packages
  [ -f "build/$config/build.ninja" ] || cmake -S . -B "build/$config" -G Ninja -DCONFIG="$config" >/dev/null
  cmake --build "build/$config" --target "$@" -- $([ -t 2 ] || echo --quiet)  # who waits at a terminal sees how far it is
}
