# The libraries that Debian has for its own computers only, built for the browser from its sources. They carry the
# names under which CMakeLists.txt knows the installed ones.
enable_language(C)
set(FROM ${CMAKE_BINARY_DIR}/sources)

# Exceptions are the browser's own, which is quicker, and smaller by a third.
add_compile_options(-fwasm-exceptions)
add_link_options(-fwasm-exceptions)

# Emscripten's own optimiser takes a minute for each link, and makes nothing quicker after the compiler's.
add_link_options(-O1)

# What the page contains of others goes with the notices that they ask for. A build ends without one.
set(NOTICES)
function(add_notices_of)  # installed files
    foreach(file ${ARGN})
        execute_process(COMMAND dpkg-query -S ${file} OUTPUT_VARIABLE package COMMAND_ERROR_IS_FATAL ANY)
        string(REGEX REPLACE "[:,].*" "" package ${package})
        list(APPEND NOTICES /usr/share/doc/${package}/copyright)
    endforeach()
    set(NOTICES ${NOTICES} PARENT_SCOPE)
endfunction()

function(add_source_library name)
    cmake_parse_arguments(PARSE_ARGV 1 THE "" "FOLDER" "SOURCES;FOR_ALL;OWN;DEFINE")
    set(NOTICES ${NOTICES} ${FROM}/${THE_FOLDER}/debian/copyright PARENT_SCOPE)
    list(TRANSFORM THE_SOURCES PREPEND ${FROM}/${THE_FOLDER}/)
    file(GLOB sources ${THE_SOURCES})
    add_library(${name} STATIC ${sources})
    list(TRANSFORM THE_FOR_ALL PREPEND ${FROM}/${THE_FOLDER}/)
    list(TRANSFORM THE_OWN PREPEND ${FROM}/${THE_FOLDER}/)
    # Not as system folders: those come after Emscripten's, which has an SDL of long ago.
    target_include_directories(${name} PUBLIC ${THE_FOR_ALL} PRIVATE ${THE_OWN})
    target_compile_definitions(${name} PRIVATE ${THE_DEFINE})
    target_compile_options(${name} PRIVATE -w)
endfunction()

# Headers that serve as they are, out of folders that would not.
set(HEADERS ${CMAKE_BINARY_DIR}/headers)
function(link_headers)
    foreach(header ${ARGN})
        get_filename_component(name ${header} NAME)
        file(CREATE_LINK ${header} ${HEADERS}/${name} SYMBOLIC)
    endforeach()
endfunction()
function(include_for_cxx)  # folders
    foreach(folder ${ARGN})
        include_directories(SYSTEM $<$<COMPILE_LANGUAGE:CXX>:${folder}>)
    endforeach()
endfunction()
file(MAKE_DIRECTORY ${HEADERS})
set(INSTALLED_HEADERS /usr/include/nlohmann /usr/include/stb)
add_notices_of(${INSTALLED_HEADERS} ${EMSCRIPTEN_ROOT_PATH}/emcc.py)
link_headers(${INSTALLED_HEADERS})
include_for_cxx(${CMAKE_SOURCE_DIR}/web/cxx ${HEADERS})

# In place of Emscripten's own C++ library, where that is too old.
if(EXISTS ${FROM}/llvm-toolchain-16)
    link_headers(${EMSCRIPTEN_SYSROOT}/include/c++/v1/cxxabi.h ${EMSCRIPTEN_SYSROOT}/include/c++/v1/__cxxabi_config.h)
    include_for_cxx(${CMAKE_SOURCE_DIR}/web/cxx-16 ${FROM}/llvm-toolchain-16/libcxx/include)
    add_compile_options($<$<COMPILE_LANGUAGE:CXX>:-nostdinc++>)
    set(CXX_SOURCES *.cpp ryu/*.cpp filesystem/*.cpp experimental/memory_resource.cpp)
    list(TRANSFORM CXX_SOURCES PREPEND libcxx/src/)
    add_source_library(cxx FOLDER llvm-toolchain-16 OWN libcxx/src SOURCES ${CXX_SOURCES}
        DEFINE LIBCXX_BUILDING_LIBCXXABI=1 _LIBCPP_BUILDING_LIBRARY)
    get_target_property(sources cxx SOURCES)
    list(FILTER sources EXCLUDE REGEX int128)
    set_target_properties(cxx PROPERTIES SOURCES "${sources}" UNITY_BUILD ON UNITY_BUILD_BATCH_SIZE 0)
    list(FILTER sources INCLUDE REGEX "/(mutex|mutex_destructor|condition_variable_destructor|regex|strstream)\\.cpp$")
    set_source_files_properties(${sources} PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)
    link_libraries(cxx)
else()
    # The newer compiler warns of what the JSON library keeps for its older users, although that lies in a system folder.
    add_compile_options(-Wno-deprecated-declarations)
endif()

set(SDL_FOLDERS . atomic audio audio/emscripten audio/disk audio/dummy cpuinfo dynapi events file filesystem/emscripten
    haptic haptic/dummy hidapi joystick joystick/emscripten joystick/virtual libm loadso/dlopen locale locale/emscripten
    misc misc/emscripten power power/emscripten render render/opengles2 render/software sensor sensor/dummy stdlib thread
    thread/generic timer timer/unix video video/emscripten video/dummy video/offscreen video/yuv2rgb)
list(TRANSFORM SDL_FOLDERS REPLACE "(.+)" "src/\\1/*.c")
add_source_library(sdl FOLDER libsdl2 SOURCES ${SDL_FOLDERS} FOR_ALL include)

add_source_library(sdl_image FOLDER libsdl2-image SOURCES IMG*.c src/IMG*.c FOR_ALL . include
    DEFINE LOAD_SVG LOAD_PNG LOAD_JPG USE_STBIMAGE SDL_IMAGE_SAVE_PNG=1)
add_source_library(sdl_mixer FOLDER libsdl2-mixer FOR_ALL include OWN src src/codecs
    SOURCES src/*.c src/codecs/load_*.c src/codecs/music_ogg*.c src/codecs/music_wav.c src/codecs/mp3utils.c
    DEFINE MUSIC_WAV MUSIC_OGG OGG_USE_STB)

# Of the kinds of fonts only the one that the game brings.
file(CONFIGURE OUTPUT generated/font_kinds.h CONTENT [[
FT_USE_MODULE( FT_Module_Class, autofit_module_class )
FT_USE_MODULE( FT_Driver_ClassRec, tt_driver_class )
FT_USE_MODULE( FT_Module_Class, psnames_module_class )
FT_USE_MODULE( FT_Module_Class, sfnt_module_class )
FT_USE_MODULE( FT_Renderer_Class, ft_smooth_renderer_class )
]])
set(FONT_SOURCES bbox bitmap debug glyph init system mm stroke synth fstype gasp base)
list(TRANSFORM FONT_SOURCES REPLACE "(.+)" "src/base/ft\\1.c")
add_source_library(freetype FOLDER freetype FOR_ALL include
    SOURCES ${FONT_SOURCES} src/autofit/autofit.c src/gzip/ftgzip.c src/psnames/psnames.c src/sfnt/sfnt.c
            src/smooth/smooth.c src/truetype/truetype.c
    DEFINE FT2_BUILD_LIBRARY "FT_CONFIG_MODULES_H=<generated/font_kinds.h>")
target_include_directories(freetype PRIVATE ${CMAKE_BINARY_DIR})
add_source_library(sdl_ttf FOLDER libsdl2-ttf SOURCES SDL_ttf.c FOR_ALL .)
target_link_libraries(sdl_image PUBLIC sdl)
target_link_libraries(sdl_mixer PUBLIC sdl)
target_link_libraries(sdl_ttf PUBLIC sdl freetype)
add_library(all_of_sdl INTERFACE)
target_link_libraries(all_of_sdl INTERFACE sdl_image sdl_mixer sdl_ttf)
add_library(PkgConfig::SDL ALIAS all_of_sdl)

add_source_library(sqlite FOLDER sqlite3 SOURCES sqlite3.c FOR_ALL .
    DEFINE SQLITE_THREADSAFE=0 SQLITE_OMIT_LOAD_EXTENSION)
add_library(PkgConfig::SQLITE ALIAS sqlite)
add_source_library(pugixml FOLDER pugixml SOURCES src/pugixml.cpp FOR_ALL src)
add_library(PkgConfig::PUGIXML ALIAS pugixml)
file(GLOB_RECURSE BOX_SOURCES RELATIVE ${FROM}/box2d ${FROM}/box2d/src/*.cpp)
add_source_library(box2d FOLDER box2d SOURCES ${BOX_SOURCES} FOR_ALL include OWN src)
set_target_properties(box2d PROPERTIES UNITY_BUILD ON UNITY_BUILD_BATCH_SIZE 0)
add_library(box2d::box2d ALIAS box2d)

add_library(nlohmann_json INTERFACE)
add_library(nlohmann_json::nlohmann_json ALIAS nlohmann_json)
