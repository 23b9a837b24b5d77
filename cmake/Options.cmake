# Compiler and linker options that every target shares.
add_library(cinderhold_options INTERFACE)

target_compile_options(cinderhold_options INTERFACE
    -Wall -Wextra -Wpedantic -Wnon-virtual-dtor -Woverloaded-virtual -Wno-unused-parameter -Wno-missing-field-initializers
    # The rules of the game count on 32-bit floats in the order written.
    -ffp-contract=off
    -fPIC -pthread
    -fdiagnostics-color -fmacro-backtrace-limit=1
    # A missing include is told once, not twenty times.
    -ferror-limit=3)
# What is linked but not used costs each start time: the libraries for videos are opened with the first one.
target_link_options(cinderhold_options INTERFACE -fuse-ld=lld -Wl,--as-needed)

option(CINDERHOLD_SANITIZE "Build with the address and undefined-behaviour checkers" OFF)
if(CINDERHOLD_SANITIZE)
    set(sanitizers -fsanitize=address,undefined -fno-sanitize=vptr,function -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
    target_compile_options(cinderhold_options INTERFACE ${sanitizers})
    target_link_options(cinderhold_options INTERFACE ${sanitizers})
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # Relative paths and a summary of the precompiled header let every checkout on the machine share one cache.
    set(CMAKE_CXX_COMPILER_LAUNCHER env
        CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
        "CCACHE_IGNOREOPTIONS=-fmacro-backtrace-limit=* -ferror-limit=*"
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()
