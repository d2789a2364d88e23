# What ./play and ./test share. Nothing is restored, built or installed anew while nothing has changed.

game=build/game/Tillory builder=build/bin/ContentBuilder/release
mkdir -p build
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_CLI_UI_LANGUAGE=en

command -v dotnet >/dev/null || { echo "Tillory needs the .NET 10 SDK, and there is no \"dotnet\" on this machine: https://dotnet.microsoft.com/download" >&2; exit 1; }

# need_packages NAME...: installs system packages where that is possible without asking anybody.
need_packages() {
    command -v dpkg-query >/dev/null || return 0
    local missing=() sudo=
    for name in "$@"; do dpkg-query -W -f '${Status}' "$name" 2>/dev/null | grep -q ' installed$' || missing+=("$name"); done
    [ ${#missing[@]} -eq 0 ] && return 0
    if [ "$(id -u)" -ne 0 ]; then
        sudo -n true 2>/dev/null || { echo "Going on without ${missing[*]}: only an administrator can install packages." >&2; return 0; }
        sudo=sudo
    fi
    echo "Installing ${missing[*]} ..."
    # Another one may be installing just now, as systems do by themselves after they start.
    { $sudo apt-get -q update; $sudo env DEBIAN_FRONTEND=noninteractive apt-get -q -o DPkg::Lock::Timeout=600 install -y --no-install-recommends "${missing[@]}"; } >build/apt.log 2>&1 \
        || echo "Going on without ${missing[*]}: they could not be installed, see build/apt.log." >&2
}

# changed STAMP PATH...: whether anything there is newer than the stamp.
changed() { [ ! -e "$1" ] || [ -n "$(find "${@:2}" -newer "$1" -print -quit)" ]; }

# build_code PROJECT...: these and what they stand on; without any, everything. "restore=--no-restore" is quicker where their packages are there.
build_code() {
    local what=Tillory.slnx stamp=build/code.stamp inputs=(src tools Tillory.slnx Directory.Build.props Directory.Packages.props)
    [[ $# -gt 0 && $* != *tests/* ]] || inputs+=(tests bench)
    changed "$stamp" "${inputs[@]}" || return 0
    if [ $# -gt 0 ]; then
        what=build/$(basename "$1").slnf stamp=build/$(basename "$1").stamp
        changed "$stamp" "${inputs[@]}" || return 0
        local projects=
        for project in "$@"; do projects+="${projects:+, }\"$project/$(basename "$project").csproj\""; done
        echo "{ \"solution\": { \"path\": \"../Tillory.slnx\", \"projects\": [$projects] } }" >"$what"
    fi
    echo "Building the game ..."
    touch "$stamp.next"
    dotnet build "$what" ${restore-} -c Release -v q -nologo >build/code.log 2>&1 || {
        grep -E 'error' build/code.log | sort -u >&2
        echo "The game cannot be built, see above." >&2
        exit 1
    }
    mv "$stamp.next" "$stamp"
}

# build_content: what has changed below assets, or since the code that it names. The builder's code must stand already.
build_content() {
    changed build/content.stamp assets "$builder" || return 0
    touch build/content.next
    # The letters of all texts are drawn from these when the content is built.
    need_packages fonts-dosis fonts-noto-core fonts-noto-cjk
    dotnet "$builder/Tillory.ContentBuilder.dll" assets build/content || {
        echo "The content cannot be built, see above." >&2
        exit 1
    }
    mv build/content.next build/content.stamp
}

# build_game: the program, its tests and its content.
build_game() {
    build_code
    build_content
}
