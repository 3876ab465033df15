// probe [SCRIPT [FOLDER]]: runs the steps of a file, or of the standard input; see Probe.h. Progress is kept
// only in a folder that is named.
#include <fstream>
#include <iostream>
#include <sstream>

#include "probe/Probe.h"

int main(int count, char** arguments) {
    std::ostringstream script;
    if (count > 1) {
        std::ifstream file(arguments[1]);
        if (!file) {
            std::cerr << "There is no script " << arguments[1] << "\n";
            return 2;
        }
        script << file.rdbuf();
    } else {
        script << std::cin.rdbuf();
    }
    return Probe(count > 2 ? arguments[2] : "").DoAll(script.str()) ? 0 : 1;
}
