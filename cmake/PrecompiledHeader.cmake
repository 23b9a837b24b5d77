# One precompiled header for all targets: standard headers and nothing of our own, so that it hardly ever changes.
# Built by hand instead of by target_precompile_headers, whose absolute paths would keep checkouts from sharing a cache.
set(PRECOMPILED_HEADER ${CMAKE_SOURCE_DIR}/src/Precompiled.h)
string(TOUPPER "${CMAKE_BUILD_TYPE}" kind)
separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${kind}}")

add_custom_command(OUTPUT Precompiled.pch
    COMMAND ${CMAKE_CXX_COMPILER} ${flags} -std=c++23 $<TARGET_PROPERTY:cinderhold_options,INTERFACE_COMPILE_OPTIONS>
            -Xclang -fno-pch-timestamp -x c++-header ${PRECOMPILED_HEADER} -o Precompiled.pch
    DEPENDS ${PRECOMPILED_HEADER}
    COMMENT "Precompiling the standard headers"
    COMMAND_EXPAND_LISTS VERBATIM)
add_custom_target(precompiled_header DEPENDS Precompiled.pch)

# ccache reads this summary instead of the binary, which differs between checkouts.
file(SHA256 ${PRECOMPILED_HEADER} summary)
file(WRITE ${CMAKE_BINARY_DIR}/Precompiled.pch.sum "${summary} ${CMAKE_CXX_COMPILER_VERSION}")

function(use_precompiled_header target)
    add_dependencies(${target} precompiled_header)
    target_compile_options(${target} PRIVATE -Xclang -fno-pch-timestamp -include-pch Precompiled.pch)
endfunction()
