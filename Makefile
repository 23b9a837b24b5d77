# The project's commands. Each works alone on a fresh Debian machine: what is missing is installed first.
.PHONY: run test build bench format packages

run: build
	build/release/cinderhold $(ARGS)

build: packages
	@[ -f build/release/build.ninja ] || cmake --preset release >/dev/null
	@cmake --build --preset release

# Tests run with the address, undefined-behaviour and leak checkers.
test: packages
	@[ -f build/debug/build.ninja ] || cmake --preset debug >/dev/null
	@cmake --build --preset debug
	@ctest --test-dir build/debug --output-on-failure --parallel $$(nproc) --no-tests=error

bench: build
	build/release/bench/cinderhold_bench $(ARGS)

format: packages
	@git ls-files '*.h' '*.cpp' | xargs clang-format-19 -i

packages:
	@tools/install-packages.sh
