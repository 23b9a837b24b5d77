# The project's commands. Each works alone on a fresh Debian machine: what is missing is installed first.
.PHONY: run test debugger test-release whole look walk portraits films scenery texts-out texts-in build debug bench format packages

run: build
	build/release/cinderhold $(ARGS)

build: packages
	@[ -f build/release/build.ninja ] || cmake --preset release >/dev/null
	@cmake --build --preset release

# Tests run with the address, undefined-behaviour and leak checkers. T=game/home/stations runs the tests of one folder.
test: debug
ifdef T
	@cmake --build --preset debug --target test_$(subst /,_,$(T))
	@build/debug/tests/test_$(subst /,_,$(T)) $(ARGS)
else
	@cmake --build --preset debug
	@ctest --test-dir build/debug --output-on-failure --parallel $$(nproc) --no-tests=error
endif

# The same tests in gdb: make debugger T=game/home/stations SEE=game/home. It shows the variables of that folder of src/,
# of all others only lines. What is built afterwards is as before.
debugger: packages
	@cmake --preset debug -DSEE=$(SEE) >/dev/null
	@cmake --build --preset debug --target test_$(subst /,_,$(T))
	@ASAN_OPTIONS=detect_leaks=0 gdb --args build/debug/tests/test_$(subst /,_,$(T)) $(ARGS); \
		cmake --preset debug -DSEE= >/dev/null

# A newcomer plays the quest line in the optimised build, which is what players get.
test-release: build
	@cmake --build --preset release --target test_game_tasks
	@build/release/tests/test_game_tasks --gtest_filter='QuestPlay.*' --gtest_brief=1
	@CINDERHOLD_UNTIL=task_first_boss build/release/tests/test_game_tasks --gtest_filter='WholeGame.*' --gtest_brief=1

# Plays the game from the landing on, for somebody who comes back every day: make whole UNTIL=task_door_one. KEEP=/tmp/at
# keeps what is stored at the beginning of each quest, FROM=/tmp/at/task_td_7 goes on there, HELP=2 wins what is lost twice.
whole: build
	@cmake --build --preset release --target test_game_tasks
	@CINDERHOLD_UNTIL=$(or $(UNTIL),end) CINDERHOLD_KEEP=$(KEEP) CINDERHOLD_FROM=$(FROM) CINDERHOLD_HELP=$(HELP) \
		build/release/tests/test_game_tasks --gtest_filter='WholeGame.*' --gtest_brief=1

# Draws the home scene: make look AT=-10,8 GIVE=Wood:30,Coins:5 SECONDS=5 TO=/tmp/home.png. All are optional.
look: debug
	@cmake --build --preset debug --target test_content
	@LOOK=1 build/debug/tests/test_content --gtest_filter=Look.AtTheGame --gtest_brief=1

# Draws the hero's walk through the camp, a picture each second: make walk SCREEN=1280x960 TO=/tmp/walk. WAY="-10,5 12,0"
# leads her elsewhere, AT=40,0 lets her begin behind a closed gate.
walk: debug
	@cmake --build --preset debug --target test_content
	@WALK=1 build/debug/tests/test_content --gtest_filter=Look.AlongHerWay --gtest_brief=1

# Draws the crew's cards after their figures.
portraits: debug
	@cmake --build --preset debug --target test_content
	@PORTRAITS=1 build/debug/tests/test_content --gtest_filter=Portraits.* --gtest_brief=1

# Makes the films of content/Films out of their scenes. FILM=Landing makes only that one.
films: debug
	@cmake --build --preset debug --target test_content
	@FILMS=1 build/debug/tests/test_content --gtest_filter=Films.* --gtest_brief=1

# Scatters a land's plants and stones, clear of all that the raids of PLAN have on their ground. SEED=2 scatters others.
# make scenery LAND=Sunder PLAN='content/Raids/Grounds/td_b1_[258].json' TO=content/Raids/Places/SunderBanks.json
scenery: packages
	@node tools/scenery/scatter.mjs "$(LAND)" "$(TO)" "$(or $(SEED),1)" $(PLAN)

# Texts for the translators: build/CSVLocalization_....csv opens in any spreadsheet, and build/characters.txt tells which
# characters the fonts need. What comes back goes home with make texts-in FILE=...
texts-out: debug
	@cmake --build --preset debug --target test_game_localization
	@TEXTS_OUT=build build/debug/tests/test_game_localization --gtest_filter=TextTables.GoOut --gtest_brief=1
texts-in: debug
	@cmake --build --preset debug --target test_game_localization
	@TEXTS_IN="$(FILE)" build/debug/tests/test_game_localization --gtest_filter=TextTables.ComeHome --gtest_brief=1

debug: packages
	@[ -f build/debug/build.ninja ] || cmake --preset debug >/dev/null

bench: build
	SDL_NO_SIGNAL_HANDLERS=1 build/release/bench/cinderhold_bench $(ARGS)

format: packages
	@git ls-files '*.h' '*.cpp' | xargs clang-format-19 -i

packages:
	@tools/install-packages.sh
