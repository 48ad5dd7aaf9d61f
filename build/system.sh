# What the game needs of the system. Sourced by play and test.

need_sdk() {
  command -v dotnet >/dev/null && dotnet --list-sdks | grep -q '^10\.' && return
  echo "The .NET 10 SDK is missing: install the package dotnet-sdk-10.0 or take it from the .NET site."
  return 1
}

# Checks for the libraries and installs what is missing, where that is allowed.
need_libraries() {
  local missing=()
  has() { ldconfig -p 2>/dev/null | grep -q "$1" || ls /usr/lib/*/"$1"* >/dev/null 2>&1; }
  has libfontconfig.so.1 || missing+=(libfontconfig1)
  has libGL.so.1 || missing+=(libgl1 libgl1-mesa-dri)
  has libEGL.so.1 || missing+=(libegl1)
  if [ -z "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; then
    command -v Xvfb >/dev/null || missing+=(xvfb)
  fi
  [ ${#missing[@]} -eq 0 ] && return
  if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
    echo "Installing ${missing[*]}."
    { apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -qq -y "${missing[@]}"; } >/dev/null 2>&1 && return
  fi
  echo "Please install these packages first: ${missing[*]}"
  return 1
}

# Runs a command on the display there is, or on a virtual one.
with_display() {
  if [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; then
    "$@"
    return
  fi
  echo "There is no display: a virtual one is used."
  local number=90 code
  while [ -e "/tmp/.X$number-lock" ]; do number=$((number + 1)); done
  Xvfb ":$number" -screen 0 1920x1080x24 +extension GLX >/dev/null 2>&1 &
  local server=$!
  for _ in $(seq 50); do [ -e "/tmp/.X11-unix/X$number" ] && break; sleep 0.1; done
  DISPLAY=":$number" "$@"
  code=$?
  kill "$server" 2>/dev/null
  return $code
}
