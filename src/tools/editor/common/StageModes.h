#pragma once
#include <optional>

#include "tools/editor/form/Choice.h"

// The modes of a stage as the editors show them.
struct StageModes {
    static Options All();
    static std::string NameOf(int mode);
    static std::string MeaningOf(int mode);                 // in a sentence
    static engine::Color ColorOf(std::optional<int> mode);  // grey for none and for an unknown one
    // Of the editor's file of that stage; none when it is missing or broken.
    static std::optional<int> OfStage(int idStage);
};
