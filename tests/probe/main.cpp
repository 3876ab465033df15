// Runs a script of steps, from a file or the standard input; see Probe.h.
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
    return Probe().DoAll(script.str()) ? 0 : 1;
}
