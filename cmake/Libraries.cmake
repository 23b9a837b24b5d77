# The libraries behind the engine's facades. Their types stay inside the facades, so they are private to the engine.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)

set(engine_modules
    sdl2 epoxy pangocairo pangoft2 cairo librsvg-2.0 bullet libcurl
    libavformat libavcodec libavutil libswscale libswresample)
pkg_check_modules(ENGINE_LIBS REQUIRED IMPORTED_TARGET ${engine_modules})

# The game reports which versions it was built with.
set(versions "")
foreach(module IN LISTS engine_modules)
    string(APPEND versions ",\n    { \"moduleName\": \"${module}\", \"version\": \"${ENGINE_LIBS_${module}_VERSION}\" }")
endforeach()
string(SUBSTRING "${versions}" 1 -1 versions)
file(CONFIGURE OUTPUT ${CMAKE_SOURCE_DIR}/build/content/project/module_versions
    CONTENT "{ \"modules\": [${versions}\n] }\n")

# Debian ships Recast and Detour without a description for pkg-config.
find_path(RECAST_INCLUDE recastnavigation/Recast.h REQUIRED)

set(ENGINE_PUBLIC_LIBRARIES Threads::Threads)
set(ENGINE_PRIVATE_LIBRARIES PkgConfig::ENGINE_LIBS Recast Detour DetourCrowd)
