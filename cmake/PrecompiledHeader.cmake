# One precompiled header for all targets of the same kind: standard headers and nothing of our own, so that it never
# has to be built again while we work.
set(PRECOMPILED_HEADER ${CMAKE_SOURCE_DIR}/src/Precompiled.h)

function(use_precompiled_header target)
    target_precompile_headers(${target} PRIVATE ${PRECOMPILED_HEADER})
    target_compile_options(${target} PRIVATE "SHELL:-Xclang -fno-pch-timestamp")
    # ccache reads this summary instead of the header's binary, which differs between checkouts.
    file(SHA256 ${PRECOMPILED_HEADER} header)
    file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.pch.sum "${header} ${CMAKE_CXX_COMPILER_VERSION}")
endfunction()
