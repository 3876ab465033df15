# What a browser loads: build-phone/page. It is made of the parts that are built first.
set(PAGE ${CMAKE_BINARY_DIR}/page)
set(PARTS ${CMAKE_BINARY_DIR}/parts)
set(TEMPLATES ${CMAKE_SOURCE_DIR}/web)

# What the window library and the game call of Emscripten's own JavaScript; a file, because a $ never gets through to a command.
file(CONFIGURE OUTPUT generated/called.json CONTENT [=[["$autoResumeAudioContext", "$dynCall", "$stringToNewUTF8"]]=] @ONLY)
set_target_properties(quarnfell PROPERTIES OUTPUT_NAME game RUNTIME_OUTPUT_DIRECTORY ${PARTS})
target_link_options(quarnfell PRIVATE -sENVIRONMENT=web -sFORCE_FILESYSTEM=1 -sMAX_WEBGL_VERSION=1
    -sALLOW_MEMORY_GROWTH=1 -sINITIAL_MEMORY=268435456 -sTOTAL_STACK=4194304
    -sEXPORTED_RUNTIME_METHODS=ccall
    -sDEFAULT_LIBRARY_FUNCS_TO_INCLUDE=@${CMAKE_BINARY_DIR}/generated/called.json)

# For comparing its battles with the desktop's, in node.
target_link_options(battle PRIVATE -sENVIRONMENT=node -sNODERAWFS=1 -sEXIT_RUNTIME=1 -sALLOW_MEMORY_GROWTH=1
    -sTOTAL_STACK=4194304 -sDEFAULT_LIBRARY_FUNCS_TO_INCLUDE=@${CMAKE_BINARY_DIR}/generated/called.json)

# The game's own files and its fonts, which a phone doesn't have.
file(GLOB_RECURSE ASSETS CONFIGURE_DEPENDS assets/*)
set(FONTS)
foreach(font quicksand/Quicksand comfortaa/Comfortaa dejavu/DejaVuSans)
    get_filename_component(name ${font} NAME)
    list(APPEND FONTS /usr/share/fonts/truetype/${font}-Bold.ttf@/assets/fonts/${name}-Bold.ttf)
    add_notices_of(/usr/share/fonts/truetype/${font}-Bold.ttf)
endforeach()
file(CONFIGURE OUTPUT generated/last CONTENT . @ONLY)  # one byte, by which page.js sees that all of files.data has come
add_custom_command(OUTPUT ${PARTS}/files.js ${PARTS}/files.data
    COMMAND python3 ${EMSCRIPTEN_ROOT_PATH}/tools/file_packager.py files.data --no-node --js-output=files.js
            --preload ${CMAKE_SOURCE_DIR}/assets@/assets ${FONTS} ${CMAKE_BINARY_DIR}/generated/last@/last
    WORKING_DIRECTORY ${PARTS} DEPENDS ${ASSETS} VERBATIM)

# The icon shows the cook as he is drawn in the game.
set(COOK_FILE assets/characters/cook.svg)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${COOK_FILE})
file(READ ${COOK_FILE} COOK)
string(REGEX REPLACE "^<svg[^>]*>|</svg>[ \n]*$" "" COOK "${COOK}")
configure_file(${TEMPLATES}/icon.svg.in icon.svg @ONLY)
set(PICTURES)
foreach(size 192 512)
    list(APPEND PICTURES ${PARTS}/icon-${size}.png)
    add_custom_command(OUTPUT ${PARTS}/icon-${size}.png DEPENDS ${CMAKE_BINARY_DIR}/icon.svg
        COMMAND rsvg-convert -w ${size} ${CMAKE_BINARY_DIR}/icon.svg -o ${PARTS}/icon-${size}.png)
endforeach()

# The Android package has the page's name and the game's version.
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${TEMPLATES}/page/game.webmanifest.in)
file(READ ${TEMPLATES}/page/game.webmanifest.in PAGE_MANIFEST)
string(JSON PAGE_NAME GET ${PAGE_MANIFEST} name)
configure_file(android/AndroidManifest.xml.in AndroidManifest.xml @ONLY)

list(APPEND NOTICES /usr/share/common-licenses/Apache-2.0)  # to which some of them refer

# Last comes the page itself, since it names the version of the parts.
file(GLOB PAGE_FILES CONFIGURE_DEPENDS ${TEMPLATES}/page/*)
add_custom_command(OUTPUT ${PAGE}/worker.js DEPENDS quarnfell ${PARTS}/files.js ${PICTURES} ${PAGE_FILES} ${NOTICES} ${TEMPLATES}/finish-page.cmake
    COMMAND ${CMAKE_COMMAND} -DTEMPLATES=${TEMPLATES}/page -DPARTS=${PARTS} -DPAGE=${PAGE} "-DNOTICES=${NOTICES}" -P ${TEMPLATES}/finish-page.cmake VERBATIM)
add_custom_target(page ALL DEPENDS ${PAGE}/worker.js)
