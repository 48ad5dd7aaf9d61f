# What the game needs of the system. Sourced by play, test and .ci/run.
sdk_script=https://dot.net/v1/dotnet-install.sh
fonts=$(dirname "${BASH_SOURCE[0]}")/../artifacts/fonts
# The SDK greets nobody here, and NuGet doesn't try for a quarter of an hour when there is no network.
export DOTNET_NOLOGO=1 NUGET_ENHANCED_MAX_NETWORK_TRY_COUNT=2

# How to install packages, ready to copy.
tell_to_install() {
  if command -v apt-get >/dev/null; then echo "  $([ "$(id -u)" = 0 ] || echo "sudo ")apt install $*"; else echo "  $*"; fi
}

# Waits until nobody else has the lock that is open as number 9.
take_turn() {
  flock -n 9 || { echo "$1: waiting for that to end."; flock 9; }
}

# Finds the SDK on the path, where the user's own variable leads, or where its vendor's script puts it. Programs that are started
# without "dotnet" look for the runtime in that variable.
has_sdk() {
  local before root
  for before in "" "${DOTNET_ROOT:+$DOTNET_ROOT:}" ~/.dotnet:; do
    root=$(PATH=$before$PATH; dotnet --list-sdks 2>/dev/null | sed -n 's|^10\.[^[]*\[\(.*\)/sdk\]$|\1|p' | tail -1)
    [ -n "$root" ] && export DOTNET_ROOT=$root PATH=$before$PATH && return
  done
  return 1
}

has_sdk_package() {
  apt-cache show dotnet-sdk-10.0 >/dev/null 2>&1
}

# The command that downloads to a file and says why it can't.
downloader() {
  if command -v curl >/dev/null; then echo "curl -fsSL -m 30 -o"; else echo "wget -T 15 -t 2 -O"; fi
}

# Puts the SDK into ~/.dotnet, which needs no rights. Its vendor's script works in a folder of its own, and the part by which an SDK is
# found moves out of there last: half of one is never taken for the whole, and gives way to the next try.
fetch_sdk() {
  local place=~/.dotnet new=~/.dotnet/new
  mkdir -p "$place" && {
    take_turn "Somebody else is fetching the .NET 10 SDK"
    has_sdk && return
    echo "Fetching the .NET 10 SDK into $place, which takes a few minutes."
    rm -rf "$new" && mkdir "$new" && $(downloader) "$new/install.sh" $sdk_script &&
      bash "$new/install.sh" --channel 10.0 --install-dir "$new/whole" --no-path &&
      "$new/whole/dotnet" msbuild -version >/dev/null &&
      mkdir -p "$place/sdk" && rm -rf "$place"/sdk/10.* &&
      mv "$new/whole/sdk" "$new" && cp -rlf "$new/whole/." "$place" && mv "$new"/sdk/10.* "$place/sdk"
    rm -rf "$new"
  } 9<"$place"
}

need_sdk() {
  has_sdk && return
  fetch_sdk
  has_sdk && return
  echo "Please install the .NET 10 SDK:"
  if has_sdk_package; then
    tell_to_install dotnet-sdk-10.0
  else
    echo "  $(downloader) ~/dotnet-install.sh $sdk_script && bash ~/dotnet-install.sh --channel 10.0"
  fi
  return 1
}

has_fonts() {
  # Quoted, since the folder's name may hold brackets.
  local files=("$fonts"/*.ttf)
  [ -e "${files[0]}" ]
}

has_library() {
  PATH=$PATH:/sbin ldconfig -p 2>/dev/null | grep -F "$1" >/dev/null || compgen -G "/usr/lib/*/$1*" >/dev/null
}

# The name of ICU's package carries a version, which is another one in each release of the system.
icu_package() {
  apt-cache search --names-only '^libicu[0-9]+$' 2>/dev/null | cut -d' ' -f1 | sort -V | tail -1 | grep . || echo libicu-dev
}

# The packages that are missing. With the argument "virtual" a virtual display is needed as well, with "pointer" behind
# it a tool that moves the mouse there. The SDK is one where the system has it, and else needs something that downloads it.
missing_packages() {
  if has_sdk; then :; elif [ "$(id -u)" = 0 ] && has_sdk_package; then
    echo dotnet-sdk-10.0
  else
    command -v curl wget >/dev/null || echo curl
  fi
  compgen -G '/etc/ssl/certs/ca-*' >/dev/null || echo ca-certificates
  has_fonts || command -v npm >/dev/null || echo npm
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

# Installs what is missing where that is allowed, and else says what to install. Returns 2 when that is no more than npm, without which
# there are no fonts but the system's.
need_packages() {
  local missing said=
  missing=$(missing_packages "$@" | xargs)
  if { [ -n "$missing" ] || ! has_sdk; } && [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
    echo "Looking for packages of the system."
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
  [ "$missing" = npm ] && return 2
  return 1
}

# Takes care of all of it before anything is built. Returns what need_packages does.
need_all() {
  need_packages "$@"
  local code=$?
  [ $code != 1 ] && need_sdk && return $code
}

# Builds without a word unless something is wrong. The projects wait for each other anyway: more build processes only cost their start.
# Returns 1 when the code can't be built, and 2 when nothing can be built here.
build() {
  local said
  mkdir -p artifacts 2>/dev/null
  [ -w artifacts ] || { echo "Nothing can be built here: the folder '$PWD' can't be written to."; return 2; }
  {
    take_turn "Another build is under way here"
    echo "Building."
    has_fonts || echo "What is missing of the game's libraries and fonts is fetched first, which can take a few minutes."
    said=$(dotnet build "$@" -m:1 --nologo -v quiet -tl:off 2>&1 9>&-)
  } 9>artifacts/lock || {
    grep -q 'error NU1301' <<<"$said" || { echo "$said"; return 1; }
    echo "Nothing can be built here: the game's packages can't be fetched. Is there a network?"
    return 2
  }
  # A pinned package that can't be had is replaced by a later one: that is no reason to stop, but one to know.
  grep -oE 'NU1603: [^[]*' <<<"$said" | sort -u
  has_fonts || ! command -v npm >/dev/null ||
    echo "The fonts could not be fetched from npm's registry: the system's are used until the next build gets them."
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
