#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "framework/data/savers/DataSaver.h"

namespace Utilities::Pattern::Data {

// All savers by id, and the storage behind them: one text for each saver, and the list of all ids ever used.
// A backup is one text that holds them all.
class DataSaverContainer {
public:
    static constexpr const char* NOTHING = "6597123654782136";  // the key of the list of ids
    // Where texts go: to the preferences, to files of their own, or to both. The files are read first.
    static inline bool USE_PREFERENCES = true;
    static inline bool USE_BINARY = false;

    // None, and an error in the log, for an id that is taken.
    static DataSaver* CreateSaver(const std::string& id,
                                  std::shared_ptr<const IEncryption> encryption = nullptr);
    static DataSaver* GetSaver(const std::string& id);
    // Frees the id for the next run. What is stored stays.
    static void RemoveSaver(const std::string& id);
    // Puts the changes of all savers on disk together: a crash leaves all of them or none.
    static bool Save();

    static std::string GetData(const std::string& id);                     // empty when nothing is stored
    static bool SetData(const std::string& id, const std::string& text);   // true once it is on disk
    static void SetAside(const std::string& id, const std::string& text);  // keeps what does not read
    static void StoreSaverKey(const std::string& id);
    static std::vector<std::string> GetSaverKeys();

    static std::string GetAllData();
    static std::vector<KeyValue> GetAllDataKeyValues(const std::string& id);
    static std::map<std::string, std::vector<KeyValue>> GetAllDataKeyValues();
    static void LogData();
    static void DeleteAll();

    static bool BackupData(const std::filesystem::path& file);
    static bool RestoreData(const std::filesystem::path& file);
    // Takes the savers of a backup text. Only ids that this game uses and texts that read as a saver's are
    // taken: the text may come from anywhere. False if it holds none.
    static bool ImportData(const std::string& text);

private:
    static bool Put(const std::string& id, const std::string& text);
    static std::map<std::string, std::unique_ptr<DataSaver>>& Savers();
};

}  // namespace Utilities::Pattern::Data
