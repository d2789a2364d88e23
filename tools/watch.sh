# What ./play --watch needs besides build.sh: the game runs, and what is saved meanwhile is seen in it. The game reads here what is wrong with a change.
notes=build/watch

# follow_content: builds what has changed below assets as soon as it is saved. While something is wrong with it, the game goes on with what it had.
follow_content() {
    # What was saved while the first content was built is still to come.
    touch -r build/content.stamp "$notes/built"
    touch "$notes/code"
    while [ -d "$notes" ]; do
        dotnet "$builder/Tillory.ContentBuilder.dll" assets build/content --for-game "$notes" || true
        # What is wrong may end with the content, or with code that knows a name which the builder did not.
        while [ -d "$notes" ]; do
            if changed "$notes/code" src tools; then
                touch "$notes/code"
                (restore=--no-restore build_code tools/ContentBuilder) && touch -d @0 "$notes/built"
            fi
            changed "$notes/built" assets && break
            sleep .3
        done
    done
}

# watch_game ARGUMENT...: plays until somebody closes the game. Code that cannot be changed while it runs starts it again where it was.
watch_game() {
    local line output watcher exited=
    if [[ $(ps -o args= -p "$(cat "$notes/pid" 2>/dev/null)" 2>/dev/null) == *play*--watch* ]]; then
        echo "./play --watch is open already, and two would change the same content. ./play --data FOLDER opens a game beside it." >&2
        return 1
    fi
    rm -rf "$notes"
    mkdir -p "$notes"
    echo $$ >"$notes/pid"
    export DOTNET_WATCH_RESTART_ON_RUDE_EDIT=true DOTNET_WATCH_SUPPRESS_EMOJIS=true
    exec {output}< <(exec dotnet watch --non-interactive --project src/Tillory run -- --content build/content --watch "$notes" "$@" 2>&1)
    watcher=$!
    follow_content &
    # The game ends itself without the folder.
    trap "kill $! $watcher 2>/dev/null; rm -rf $notes" EXIT
    trap exit INT TERM HUP
    while IFS= read -r line <&"$output"; do
        case $line in
        *": error "*) echo "${line#*"$PWD/"}" | tee -a "$notes/code.faults" ;;
        *" watch : File"*) rm -f "$notes/code.faults"; exited= ;;
        *"Fix the error"*)
            echo "$line"
            # No game is open to show it.
            rm -f "$notes/code.faults"
            # What was saved while the game was built has gone unseen, and may have ended the error.
            if changed "$notes/tried" src; then touch src/Tillory/Program.cs "$notes/tried"; fi
            ;;
        *"] Exited" | *"] Exited with error code 1") exited=yes ;;
        *"before restarting"*)
            [ -n "$exited" ] || continue
            # The game may have ended to be started again, which every saved file does.
            rm "$notes/again" 2>/dev/null || return 0
            echo "This change needs a new start ..."
            touch src/Tillory/Program.cs
            ;;
        "   at "* | "   --- "*) echo "$line" ;;
        "  "* | "" | "Build succeeded."* | "Time Elapsed"*) ;;
        *) echo "$line" ;;
        esac
    done
}
