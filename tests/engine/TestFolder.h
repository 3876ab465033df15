#pragma once
#include <cstdlib>
#include <filesystem>
#include <string>

// An empty folder that is gone at the end of the test.
struct TestFolder {
    explicit TestFolder(const std::filesystem::path& parent = std::filesystem::temp_directory_path()) {
        std::string name = (parent / "quarnfell-XXXXXX").string();
        path = mkdtemp(name.data());
    }
    ~TestFolder() { std::filesystem::remove_all(path); }
    std::filesystem::path path;
};
