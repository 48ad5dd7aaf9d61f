# What the game needs of the system. Sourced by play and test.

# How to install packages, ready to copy.
tell_to_install() {
  if command -v apt-get >/dev/null; then echo "  $([ "$(id -u)" = 0 ] || echo "sudo ")apt install $*"; else echo "  $*"; fi
}

has_sdk() {
  command -v dotnet >/dev/null && dotnet --list-sdks | grep -q '^10\.'
}

# Not every system has a package of the SDK. The script of its vendor needs none, and puts it where no path leads.
need_sdk() {
  has_sdk && return
  PATH=${HOME:-}/.dotnet:$PATH
  has_sdk && return
  echo "Please install the .NET 10 SDK:"
  if apt-cache show dotnet-sdk-10.0 >/dev/null 2>&1; then
    tell_to_install dotnet-sdk-10.0
  else
    command -v wget >/dev/null || tell_to_install wget ca-certificates
    echo "  wget -qO- https://dot.net/v1/dotnet-install.sh | bash /dev/stdin --channel 10.0"
  fi
  return 1
}

has_library() {
  PATH=$PATH:/sbin ldconfig -p 2>/dev/null | grep -F "$1" >/dev/null || compgen -G "/usr/lib/*/$1*" >/dev/null
}

# The name of ICU's package carries a version, which is another one in each release of the system.
icu_package() {
  apt-cache search --names-only '^libicu[0-9]+$' 2>/dev/null | cut -d' ' -f1 | sort -V | tail -1 | grep . || echo libicu-dev
}

# The packages that are missing. With the argument "virtual" a virtual display is needed as well, with "pointer" behind
# it a tool that moves the mouse there.
missing_packages() {
  has_library libicuuc.so || icu_package
  local library package
  while read -r library package; do
    has_library "$library" || echo "$package"
  done <<'LIBRARIES'
libssl.so openssl
libfontconfig.so.1 libfontconfig1
libGL.so.1 libgl1
libEGL.so.1 libegl1
libX11.so.6 libx11-6
libXext.so.6 libxext6
libXcursor.so.1 libxcursor1
libXi.so.6 libxi6
libXfixes.so.3 libxfixes3
libXrandr.so.2 libxrandr2
LIBRARIES
  if [ "$1" = virtual ]; then
    command -v Xvfb >/dev/null || echo xvfb
  fi
  if [ "${2:-}" = pointer ]; then
    command -v xdotool >/dev/null || echo xdotool
  fi
}

# Runs apt-get, and waits while somebody else installs. What it has to say is in the variable "said".
apt() {
  local waits
  until said=$(LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -qq "$@" 2>&1 >/dev/null); do
    grep -qE 'Could not get lock|Unable to (acquire|lock)' <<<"$said" || return 1
    [ -n "${waits:-}" ] || echo "Somebody else is installing packages: waiting for that to end."
    waits=yes
    sleep 2
  done
}

# Installs what is missing where that is allowed, and else says what to install.
need_packages() {
  local missing said=
  missing=$(missing_packages "$@" | xargs)
  if [ -n "$missing" ] && [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
    apt update
    missing=$(missing_packages "$@" | xargs)
    [ -z "$missing" ] && return
    echo "Installing $missing."
    # shellcheck disable=SC2086
    apt install -y --no-install-recommends $missing && return
    grep -m1 '^E: ' <<<"$said"
  fi
  [ -z "$missing" ] && return
  echo "Please install what the game needs of the system:"
  tell_to_install "$missing"
  return 1
}

# Looks for all of it before it gives up, so that a newcomer reads at once what to install.
need_all() {
  need_packages "$@"
  local code=$?
  need_sdk && return $code
}

# Builds without a word unless something is wrong. The projects wait for each other anyway: more build processes only cost their start.
# Returns 1 when the code can't be built, and 2 when nothing can be built here.
build() {
  local said
  mkdir -p artifacts 2>/dev/null
  [ -w artifacts ] || { echo "Nothing can be built here: the folder '$PWD' can't be written to."; return 2; }
  {
    flock -n 9 || { echo "Another build is under way here: waiting for that to end."; flock 9; }
    echo "Building."
    said=$(dotnet build "$@" -m:1 --nologo -v quiet -tl:off 2>&1 9>&-)
  } 9>artifacts/lock || {
    grep -q 'error NU1301' <<<"$said" || { echo "$said"; return 1; }
    echo "Nothing can be built here: the game's packages can't be fetched. Is there a network?"
    return 2
  }
  # A pinned package that can't be had is replaced by a later one: that is no reason to stop, but one to know.
  grep -oE 'NU1603: [^[]*' <<<"$said" | sort -u
  compgen -G 'artifacts/fonts/*.ttf' >/dev/null && return
  if command -v npm >/dev/null; then
    echo "The fonts could not be fetched from npm's registry: the system's are used until the next build gets them."
  else
    echo "Please install npm, which fetches the fonts: the system's are used until then."
    tell_to_install npm
  fi
}

# A variable that names a display of this machine may have outlived it, as in a container.
has_display() {
  [ -n "${WAYLAND_DISPLAY:-}" ] && (cd "${XDG_RUNTIME_DIR:-/}" 2>/dev/null && [ -S "$WAYLAND_DISPLAY" ]) && return
  case ${DISPLAY:-} in
    "") return 1 ;;
    :*) local socket=/tmp/.X11-unix/X${DISPLAY#:}
        socket=${socket%.[0-9]*}
        [ -S "$socket" ] || grep -q "@$socket\$" /proc/net/unix ;;
  esac
}

# Runs a command on a virtual display, which ends with it. Who ends this script ends the command. Without the key in that file, no
# other user of the machine can see the display or press its keys. It belongs to no desktop, whatever this script was started from.
on_virtual_display() {
  local number server command key
  key=$(mktemp)
  { printf '\377\377\0\0\0\0\0\22MIT-MAGIC-COOKIE-1\0\20'; head -c 16 /dev/urandom; } >"$key"
  exec 3< <(exec Xvfb -displayfd 1 -auth "$key" -screen 0 1920x1080x24 +extension GLX -noreset 2>/dev/null)
  server=$!
  read -r number <&3 || { echo "The virtual display does not start: please install the package xvfb anew."; return 1; }
  DISPLAY=":$number" XAUTHORITY=$key SDL_VIDEO_DRIVER=x11 XDG_CURRENT_DESKTOP='' DESKTOP_SESSION='' "$@" &
  command=$!
  trap 'kill "$command"; wait "$command"' INT TERM HUP
  wait "$command"
  local code=$?
  kill "$server" 2>/dev/null
  rm -f "$key"
  return $code
}
