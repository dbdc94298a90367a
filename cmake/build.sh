# Shared by ./play and ./test: installs what is missing, configures and builds.
# Usage: build CONFIG TARGET...   (CONFIG: release or checked)
set -euo pipefail
cd -P "$(dirname "${BASH_SOURCE[0]}")/.."

install() {
  apt-get update -qq &&
    DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "$@" >/dev/null
}

# Runs a function of this file. Where root has a password of his own, there may be no sudo, or one that refuses.
as_root() {
  local script status
  script="$(declare -f "$1"); \"\$@\""
  if [ "$(id -u)" = 0 ]; then
    "$@"
    return
  fi
  if command -v sudo >/dev/null; then
    sudo bash -c "$script" bash "$@" && return
    status=$?
    [ $status = 1 ] || return $status  # 1 is sudo's own
  fi
  [ -t 0 ] || return 1  # nobody could type the password
  echo "This needs root's password."
  su --login --shell /bin/bash --command "$script" - root bash "$@"
}

install_packages() {
  local wanted missing
  wanted=$(grep -v '^#' packages.txt)
  # shellcheck disable=SC2086
  missing=$(comm -23 <(sort <<<"$wanted") \
    <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' $wanted 2>/dev/null | sed -n 's/^installed //p' | sort -u) |
    tr '\n' ' ')
  [ -n "$missing" ] || return 0
  echo "Installing: $missing"
  # shellcheck disable=SC2086
  as_root install $missing && return
  echo "These packages are missing, and can't be installed from here. Please install them as root:
  apt-get install --no-install-recommends $missing" >&2
  exit 1
}

build() {
  local config=$1
  shift
  install_packages
  # A build names the place where it was made. Once the folder has moved, or is a copy, it is made anew.
  if ! [ -f "build/$config/build.ninja" ] ||
    ! [ "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "build/$config/CMakeCache.txt" 2>/dev/null)" -ef . ]; then
    rm -f "build/$config/build.ninja"  # or the next run would take the old one, if this fails
    cmake --fresh -S . -B "build/$config" -G Ninja -DCONFIG="$config" >/dev/null
  fi
  cmake --build "build/$config" --target "$@" -- $([ -t 2 ] || echo --quiet)  # who waits at a terminal sees how far it is
}
