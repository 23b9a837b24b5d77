# Headers that are compiled once and stand before each source of a target, so that nobody includes them or what they
# include: Precompiled for the engine, Game for the game and its benchmarks, Test for the tests.
# Built by hand instead of by target_precompile_headers, whose absolute paths would keep checkouts from sharing a cache.
string(TOUPPER "${CMAKE_BUILD_TYPE}" kind)
separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${kind}}")
file(RELATIVE_PATH root ${CMAKE_BINARY_DIR} ${CMAKE_SOURCE_DIR})

foreach(header src/Precompiled.h src/game/Game.h tests/support/Test.h)
    cmake_path(GET header STEM name)
    set(compile ${CMAKE_CXX_COMPILER} ${flags} -std=c++23 $<TARGET_PROPERTY:cinderhold_options,INTERFACE_COMPILE_OPTIONS>
        -I${root}src -x c++-header ${root}${header})
    # ccache reads the summary, since the header itself differs between checkouts.
    add_custom_command(OUTPUT ${name}.pch ${name}.pch.sum
        COMMAND ${compile} -Xclang -fno-pch-timestamp -fpch-instantiate-templates -MD -MF ${name}.pch.d -o ${name}.pch
        COMMAND ${compile} -E -dD | sha256sum > ${name}.pch.sum
        DEPFILE ${name}.pch.d
        COMMENT "Precompiling ${header}"
        COMMAND_EXPAND_LISTS VERBATIM)
    add_custom_target(precompiled_${name} DEPENDS ${name}.pch)
endforeach()

function(use_precompiled_header target name)
    add_dependencies(${target} precompiled_${name})
    target_compile_options(${target} PRIVATE -Xclang -fno-pch-timestamp -include-pch ${name}.pch)
endfunction()
