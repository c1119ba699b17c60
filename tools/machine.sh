# For play, test and package: brings what a bare Debian or Ubuntu lacks, and a virtual screen where there is no real one.

export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

say() { echo "$*" >&2; }

may_install() {
    as_root=
    [ "$(id -u)" = 0 ] || { as_root=sudo && command -v sudo >/dev/null; }
}

# Once a run.
refresh_lists() {
    [ -z "$refreshed" ] && may_install || return 0
    refreshed=yes
    $as_root apt-get update -qq >&2 || say "The package lists can't be refreshed; trying with the old ones."
}

# need <package>...: installs those that are missing.
need() {
    command -v apt-get >/dev/null || return 0 # other systems use what they have
    missing=$(dpkg-query -W -f '${Package} ${Status}\n' "$@" 2>/dev/null | sed -n 's/ install ok installed$//p' | sort -u |
        { have=$(cat); for package in "$@"; do echo "$have" | grep -qx "$package" || echo "$package"; done; })
    [ -n "$missing" ] || return 0
    may_install || { say "Please install as root:" $missing; return 0; }
    say "Installing" $missing
    refresh_lists
    $as_root env DEBIAN_FRONTEND=noninteractive apt-get install -qq --no-install-recommends $missing </dev/null >&2 ||
        say "Not everything could be installed; going on without."
}

has_dotnet() { command -v dotnet >/dev/null && dotnet --list-sdks | grep -q '^10\.'; }

need_dotnet() {
    need ca-certificates openssl # the SDK can't fetch packages without
    has_dotnet && return
    # Microsoft's install script puts it here, where no path leads.
    if [ -x "$HOME/.dotnet/dotnet" ]; then
        export DOTNET_ROOT="$HOME/.dotnet" PATH="$HOME/.dotnet:$PATH"
        has_dotnet && return
    fi
    if command -v apt-get >/dev/null; then
        refresh_lists
        # Ubuntu has it, Debian hasn't.
        if apt-cache show dotnet-sdk-10.0 >/dev/null 2>&1; then need dotnet-sdk-10.0; fi
        has_dotnet && return
    fi
    say "Five Chairs needs the .NET 10 SDK, and this system's own packages don't have it."
    say "Please install it as https://dotnet.microsoft.com/download tells, then start this again."
    exit 1
}

window_packages="libgl1 libgl1-mesa-dri libx11-6 libxext6 libxcursor1 libxi6 libxrandr2 libxss1 libopenal1"

# What the window draws with.
need_window() {
    [ "$(uname)" = Linux ] || return 0
    need $window_packages
    [ -n "$DISPLAY$WAYLAND_DISPLAY" ] || need_screen
}

# A screen that nobody sees, for as long as this script runs.
need_screen() {
    need xvfb
    number=$(mktemp)
    Xvfb -displayfd 3 -screen 0 1920x1080x24 -nolisten tcp 3>"$number" >/dev/null 2>&1 &
    screen=$!
    trap 'kill $screen 2>/dev/null; rm -f "$number"' EXIT
    tries=0
    while [ ! -s "$number" ]; do
        tries=$((tries + 1))
        [ $tries -lt 100 ] && kill -0 $screen 2>/dev/null || { say "The virtual screen doesn't start; is xvfb installed?"; exit 1; }
        sleep 0.1
    done
    DISPLAY=:$(cat "$number")
    export DISPLAY
}
