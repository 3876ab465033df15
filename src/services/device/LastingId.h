#pragma once
#include <string>

// An id that nobody can guess, drawn at the first request and kept in the preferences under the key.
std::string LastingId(const std::string& key);
