# The libraries behind the engine's facades. Their types stay inside the facades, so they are private to the engine.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)

pkg_check_modules(ENGINE_LIBS REQUIRED IMPORTED_TARGET
    sdl2 epoxy pangocairo pangoft2 cairo librsvg-2.0 bullet libcurl
    libavformat libavcodec libavutil libswscale libswresample)

# Debian ships Recast and Detour without a description for pkg-config.
find_path(RECAST_INCLUDE recastnavigation/Recast.h REQUIRED)

set(ENGINE_PUBLIC_LIBRARIES Threads::Threads)
set(ENGINE_PRIVATE_LIBRARIES PkgConfig::ENGINE_LIBS Recast Detour DetourCrowd)
