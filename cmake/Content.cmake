# Sounds and icons are described in content/project and rendered to build/content, which all build folders share; how, is
# told in tools/content/render.mjs. The network is needed for the first build only.
find_program(NODE node REQUIRED)
find_program(NPM npm REQUIRED)

set(fetched ${CMAKE_SOURCE_DIR}/node_modules/.package-lock.json)
add_custom_command(OUTPUT ${fetched}
    COMMAND ${NPM} ci --prefer-offline --no-audit --no-fund --silent
    DEPENDS ${CMAKE_SOURCE_DIR}/package.json ${CMAKE_SOURCE_DIR}/package-lock.json
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Fetching the packages that sounds and icons are made with")

file(GLOB descriptions CONFIGURE_DEPENDS
    ${CMAKE_SOURCE_DIR}/content/project/sounds/*.json ${CMAKE_SOURCE_DIR}/content/Dialogues/*.json
    ${CMAKE_SOURCE_DIR}/content/Dialogues/Lines/*.json ${CMAKE_SOURCE_DIR}/tools/content/*.mjs)
set(rendered ${CMAKE_SOURCE_DIR}/build/content/rendered.json)
add_custom_command(OUTPUT ${rendered}
    COMMAND ${NODE} ${CMAKE_SOURCE_DIR}/tools/content/render.mjs
    DEPENDS ${fetched} ${descriptions} ${CMAKE_SOURCE_DIR}/content/project/icons.txt
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Rendering sounds and icons")
add_custom_target(rendered_content ALL DEPENDS ${rendered})
