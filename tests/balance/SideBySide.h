#pragma once
#include <functional>
#include <iosfwd>
#include <string>
#include <vector>

// Runs each job in a process of its own, since a process holds one world: as many at a time as the machine
// has cores, or as JOBS in the environment says. What they return goes to `out`, in the order of the jobs.
// False when one of them crashed. To be called before the engine has run in this process.
bool RunSideBySide(const std::vector<std::function<std::string()>>& jobs, std::ostream& out);
