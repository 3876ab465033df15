# Brings the page's own files beside what was built, and writes the worker, which knows them all.
file(GLOB own ${TEMPLATES}/*)
list(FILTER own EXCLUDE REGEX "\\.in$")
file(COPY ${own} DESTINATION ${PAGE})

# The page carries fonts and libraries of others, who ask that their notices go with them.
file(GLOB notices ${PAGE}/../sources/*/debian/copyright)
foreach(package fonts-quicksand fonts-comfortaa fonts-dejavu-core nlohmann-json3-dev emscripten)
    list(APPEND notices /usr/share/doc/${package}/copyright)
endforeach()
execute_process(COMMAND cat ${notices} OUTPUT_FILE ${PAGE}/licences.txt COMMAND_ERROR_IS_FATAL ANY)

file(GLOB files RELATIVE ${PAGE} ${PAGE}/*)
list(REMOVE_ITEM files worker.js)
set(entries)
foreach(file ${files})
    file(SHA256 ${PAGE}/${file} hash)
    list(APPEND entries "'${file}': '${hash}'")
endforeach()
list(JOIN entries ", " FILES)
string(SHA256 VERSION "${FILES}")
string(SUBSTRING ${VERSION} 0 12 VERSION)
configure_file(${TEMPLATES}/worker.js.in ${PAGE}/worker.js @ONLY)
file(TOUCH ${PAGE}/worker.js)
