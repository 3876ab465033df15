# Brings the page's own files beside what was built, and writes the worker, which knows them all. It and index.html are
# made last, as they name the version.
file(GLOB own ${TEMPLATES}/*)
list(FILTER own EXCLUDE REGEX "\\.in$")
file(COPY ${own} DESTINATION ${PAGE})

set(licences "Quarnfell contains fonts and libraries of others. These are their authors and licences, as Debian has
collected them; some lines speak of parts that only their makers need, and that are not in the game.
")
foreach(notice ${NOTICES})
    string(REGEX REPLACE "(/debian)?/copyright$" "" name ${notice})
    get_filename_component(name ${name} NAME)
    file(READ ${notice} text)
    string(APPEND licences "\n\n======== ${name}\n\n${text}")
endforeach()
file(WRITE ${PAGE}/licences.txt "${licences}")

file(GLOB files RELATIVE ${PAGE} ${PAGE}/*)
list(REMOVE_ITEM files worker.js index.html)
set(entries)
foreach(file ${files})
    file(SHA256 ${PAGE}/${file} hash)
    list(APPEND entries "'${file}': '${hash}'")
endforeach()
list(JOIN entries ", " FILES)
file(READ ${TEMPLATES}/index.html.in index)
string(SHA256 VERSION "${FILES}${index}")
string(SUBSTRING ${VERSION} 0 12 VERSION)
foreach(file index.html worker.js)
    configure_file(${TEMPLATES}/${file}.in ${PAGE}/${file} @ONLY)
endforeach()
file(TOUCH ${PAGE}/worker.js)
