#pragma once
#include <cstdlib>
#include <filesystem>
#include <string>

// An empty folder that is gone at the end of the test.
struct TestFolder {
    TestFolder() {
        std::string name = (std::filesystem::temp_directory_path() / "quarnfell-XXXXXX").string();
        path = mkdtemp(name.data());
    }
    ~TestFolder() { std::filesystem::remove_all(path); }
    std::filesystem::path path;
};
