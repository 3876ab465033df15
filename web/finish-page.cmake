# Makes the page of its own files and what was built. Each version lies in a folder of its own, which only the files beside
# it name: so files of two versions never meet, whatever is being uploaded, or kept by a browser.
file(REMOVE_RECURSE ${PAGE})
set(folder ${PAGE}/new)
file(GLOB own ${TEMPLATES}/*)
list(FILTER own EXCLUDE REGEX "\\.in$")
file(COPY ${PARTS}/ ${own} DESTINATION ${folder})

set(licences "Quarnfell contains fonts and libraries of others. These are their authors and licences, as Debian has
collected them; some lines speak of parts that only their makers need, and that are not in the game.
")
foreach(notice ${NOTICES})
    string(REGEX REPLACE "(/debian)?/copyright$" "" name ${notice})
    get_filename_component(name ${name} NAME)
    file(READ ${notice} text)
    string(APPEND licences "\n\n======== ${name}\n\n${text}")
endforeach()
file(WRITE ${folder}/licences.txt "${licences}")

file(GLOB files RELATIVE ${folder} ${folder}/*)
set(entries)
foreach(file ${files})
    file(SHA256 ${folder}/${file} hash)
    list(APPEND entries "'${file}': '${hash}'")
endforeach()
list(JOIN entries ", " FILES)
file(READ ${TEMPLATES}/index.html.in index)
file(READ ${TEMPLATES}/game.webmanifest.in manifest)
string(SHA256 VERSION "${FILES}${index}${manifest}")
string(SUBSTRING ${VERSION} 0 12 VERSION)
file(RENAME ${folder} ${PAGE}/${VERSION})
foreach(file index.html game.webmanifest worker.js)
    configure_file(${TEMPLATES}/${file}.in ${PAGE}/${file} @ONLY)
endforeach()
