/*
 * Reads the text of a score and works it out to notes in seconds. The constructor of ScoreReader
 * takes in the whole file first: settings and players, then the bars of each section as plain
 * text. Play turns that text into notes, bar by bar along the form, so a mistake inside a bar
 * shows up there, and only if the form names its section. Play goes on from mBeat and adds to
 * mScore, so it is meant to run once on a reader.
 */
#include "Score.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <map>
#include <set>
#include <sstream>
#include <stdexcept>

namespace {

constexpr double beatsPerBar = 4;
constexpr int stringCount = 4;

using Bars = std::vector<std::string>;
using Section = std::map<std::string, Bars>;

// Where the fingers stand on the strings g, c, e and a of a ukulele.
const std::map<std::string, std::string> chordFrets{
    {"F", "2010"},   {"F7", "2310"}, {"Fm", "1013"},   {"C", "0003"},    {"C7", "0001"},   {"G7", "0212"},
    {"G", "0232"},   {"Gm", "0231"}, {"Gm7", "0211"},  {"D7", "2223"},   {"D", "2220"},    {"Dm", "2210"},
    {"Dm7", "2213"}, {"A7", "0100"}, {"A", "2100"},    {"Am", "2000"},   {"Bb", "3211"},   {"Bbm", "3111"},
    {"Eb", "0331"},  {"E7", "1202"}, {"Edim", "0101"}, {"Bdim", "1212"}, {"C#dim", "0101"}};
// In semitones, with 69 for 440 Hz, and in the order of the digits in chordFrets. F is 2010 and
// gives 69, 60, 65 and 69.
const int stringPitches[stringCount]{67, 60, 64, 69};

double Hz(int pitch) { return 440 * std::pow(2, (pitch - 69) / 12.0); }

int PitchOf(const std::string& name) {
    // The place of a letter is its distance from c in semitones, and the dots hold the places of
    // the black keys. So a4 is 12 * 5 + 9 = 69. A flat is looked for from the second character on,
    // or the note b would flatten itself: bb4 is 70.
    const std::string letters = "c.d.ef.g.a.b";
    const size_t step = letters.find(name.at(0));
    const bool sharp = name.find('#') != std::string::npos, flat = name.find('b', 1) != std::string::npos;
    if (step == std::string::npos || name.at(0) == '.' || !std::isdigit(name.back())) {
        throw std::runtime_error("\"" + name + "\" is no note");
    }
    return 12 * (name.back() - '0' + 1) + static_cast<int>(step) + sharp - flat;
}

double BeatsOf(const std::string& length) {
    // std::stod reads "4." as 4, so the dot only matters in the next line: 8 gives half a beat, 4.
    // gives one and a half.
    const double beats = 4 / std::stod(length);
    return length.back() == '.' ? 1.5 * beats : beats;
}

class ScoreReader {
public:
    explicit ScoreReader(const std::string& path) {
        std::ifstream file(path);
        if (!file) {
            throw std::runtime_error("cannot read " + path);
        }
        std::string line;
        for (int number = 1; std::getline(file, line); ++number) {
            try {
                ReadLine(line);
            } catch (const std::exception& error) {
                // Even a bare error from at() or std::stod reaches the user with the file and the
                // line.
                throw std::runtime_error(path + ":" + std::to_string(number) + ": " + error.what());
            }
        }
    }

    Score Play() {
        for (const std::string& name : mForm) {
            const Section& section = mSections.at(name);
            size_t barCount = 0;
            // The longest entry, chords included, sets the number of bars; PlayBar repeats the
            // shorter ones.
            for (const auto& [player, bars] : section) {
                barCount = std::max(barCount, bars.size());
            }
            for (size_t bar = 0; bar < barCount; ++bar) {
                PlayBar(name, section, bar);
                mBeat += beatsPerBar;
            }
        }
        // The end of the last bar, not of the last sound, so that a loop keeps the beat.
        mScore.seconds = SecondsAt(mBeat);
        return mScore;
    }

private:
    enum class Reading { Notes, Chords, Strokes };

    // What a player keeps from note to note until the score says otherwise.
    struct Manner {
        // Kept for each part across bars and sections: after g5/8 a plain a5 lasts half a beat
        // too.
        double beats = 1;
        double loudness = 0.65;
    };

    void ReadLine(const std::string& line) {
        std::istringstream words(line);
        std::string first;
        if (!(words >> first) || first.front() == '#') {
            return;
        }
        // Once a section is open, every line that is no comment, blank or heading is taken as bars
        // of a player. Tempo, swing, form and players therefore have to stand above the first
        // section.
        if (first.front() == '[') {
            OpenSection(line);
        } else if (mSection) {
            // The first line of a player in a section replaces the bars copied from the model;
            // further lines add to it.
            if (mWritten.insert(first).second) {
                (*mSection)[first].clear();
            }
            std::string bar;
            while (std::getline(words, bar, '|')) {
                (*mSection)[first].push_back(bar);
            }
        } else if (first == "tempo") {
            words >> mTempo;
        } else if (first == "swing") {
            words >> mSwing;
        } else if (first == "form") {
            for (std::string name; words >> name;) {
                mForm.push_back(name);
            }
        } else {
            AddPlayer(first, words);
        }
    }

    void OpenSection(const std::string& line) {
        std::istringstream words(line.substr(1, line.find(']') - 1));
        std::string name, like, model;
        words >> name >> like >> model;
        // A std::map does not move its entries, so this pointer stays valid while later sections
        // are added.
        mSection = &mSections[name];
        mWritten.clear();
        if (!model.empty()) {
            *mSection = mSections.at(model);
        }
    }

    void AddPlayer(const std::string& reading, std::istringstream& words) {
        const std::map<std::string, Reading> readings{
            {"line", Reading::Notes}, {"strum", Reading::Chords}, {"drum", Reading::Strokes}};
        Part part;
        std::string level, pan, room;
        if (!(words >> part.player >> level >> part.level >> pan >> part.pan >> room >> part.room)) {
            throw std::runtime_error("a player needs a name, level, pan and room");
        }
        // Each string of a strummed instrument is a voice of its own, since it is struck and
        // stopped at its own time.
        part.voices.resize(reading == "strum" ? stringCount : 1);
        // mReadings, mManners and the parts grow together: one index stands for the same player in
        // all three.
        mReadings.push_back(readings.at(reading));
        mManners.push_back({});
        mScore.parts.push_back(part);
    }

    double SecondsAt(double beat) const {
        // Bends time within each beat so that its middle falls at mSwing; the two halves meet
        // there and whole beats stay in place. With swing 0.62, beat 2.25 becomes 2.31 and beat
        // 2.5 becomes 2.62; 0.5 changes nothing.
        const double whole = std::floor(beat), rest = beat - whole;
        const double swung = rest < 0.5 ? rest * 2 * mSwing : 1 - (1 - rest) * 2 * (1 - mSwing);
        return (whole + swung) * 60 / mTempo;
    }

    void PlayBar(const std::string& name, const Section& section, size_t bar) {
        const auto barOf = [&](const std::string& player) {
            const auto bars = section.find(player);
            // A player without an entry in the section gets an empty bar and is silent. Two
            // written bars in a section of five are played as 1, 2, 1, 2, 1.
            return bars == section.end() ? std::string() : bars->second[bar % bars->second.size()];
        };
        for (size_t p = 0; p < mScore.parts.size(); ++p) {
            const std::string text = barOf(mScore.parts[p].player);
            try {
                if (mReadings[p] == Reading::Notes) {
                    PlayNotes(mScore.parts[p].voices[0], mManners[p], text);
                } else if (mReadings[p] == Reading::Strokes) {
                    PlayStrokes(mScore.parts[p].voices[0], text);
                } else {
                    PlayStrums(mScore.parts[p].voices, text, barOf("chords"));
                }
            } catch (const std::exception& error) {
                throw std::runtime_error(mScore.parts[p].player + " in bar " + std::to_string(bar + 1) +
                                         " of " + name + ": " + error.what());
            }
        }
    }

    void PlayNotes(std::vector<Note>& voice, Manner& manner, const std::string& text) {
        const std::map<std::string, double> dynamics{
            {"p", 0.4}, {"mp", 0.52}, {"mf", 0.65}, {"f", 0.8}, {"ff", 1}};
        std::istringstream words(text);
        double beat = mBeat;
        bool silent = true;
        for (std::string word; words >> word;) {
            // Looked up before notes: a lone f is a loudness, while the note f carries its octave,
            // as in f5.
            if (const auto found = dynamics.find(word); found != dynamics.end()) {
                manner.loudness = found->second;
                continue;
            }
            silent = false;
            // For a5/8' the slash is at 2 and the marks begin at 4, which leaves "8" as the length
            // and "a5" as the pitch. Without marks, the end of the word takes their place.
            const size_t marks = std::min(word.find_first_of("!'~"), word.size()), slash = word.find('/');
            if (slash != std::string::npos) {
                manner.beats = BeatsOf(word.substr(slash + 1, marks - slash - 1));
            }
            const std::string pitch = word.substr(0, std::min(slash, marks));
            const auto marked = [&](char mark) { return word.find(mark, marks) != std::string::npos; };
            // Both ends go through SecondsAt, so two swung eighths get their unequal lengths.
            const double start = SecondsAt(beat), end = SecondsAt(beat + manner.beats);
            if (pitch == "-") {
                voice.back().seconds = end - voice.back().start;
            } else if (pitch != "r") {
                // A note is slurred when the one before lasts up to its start, within a
                // millisecond for rounding. A rest, a short note before it or a stress breaks the
                // line.
                const bool touches = !voice.empty() &&
                                     voice.back().start + voice.back().seconds > start - 0.001 &&
                                     !marked('!');
                voice.push_back({start, (end - start) * (marked('\'') ? 0.45 : 1), Hz(PitchOf(pitch)),
                                 manner.loudness * StressAt(beat) * (marked('!') ? 1.25 : 1), touches,
                                 marked('~')});
            }
            beat += manner.beats;
        }
        // The tolerance lets lengths such as /12, a third of a beat, add up to a full bar. A bar
        // with nothing but loudness marks may stay empty.
        if (!silent && std::abs(beat - mBeat - beatsPerBar) > 0.01) {
            throw std::runtime_error("the bar has " + std::to_string(beat - mBeat) + " beats");
        }
    }

    // Whoever plays with others leans on the first and third beat and lightly passes over what lies between.
    static double StressAt(double beat) {
        return std::fmod(beat, 2) < 0.01 ? 1.07 : std::fmod(beat, 1) < 0.01 ? 1 : 0.9;
    }

    // Calls `play` with each sign of a bar that divides it evenly, and with its beat.
    template <class Action>
    void ForEachSign(const std::string& text, Action play) const {
        std::string signs;
        std::remove_copy(text.begin(), text.end(), std::back_inserter(signs), ' ');
        for (size_t i = 0; i < signs.size(); ++i) {
            if (signs[i] != '.') {
                // In x...x... the second x is sign 4 of 8 and falls on 4 * 4 / 8 = 2 beats into
                // the bar.
                play(signs[i], mBeat + beatsPerBar * i / signs.size());
            }
        }
    }

    void PlayStrokes(std::vector<Note>& voice, const std::string& text) const {
        ForEachSign(text, [&](char sign, double beat) {
            const double level = sign == 'X' ? 1 : sign == 'x' ? 0.7 : 0.4;
            voice.push_back({SecondsAt(beat), 0, 0, level});
        });
    }

    void PlayStrums(std::vector<std::vector<Note>>& strings, const std::string& text,
                    const std::string& chordText) const {
        std::istringstream words(chordText);
        std::vector<std::string> chords;
        for (std::string chord; words >> chord;) {
            chords.push_back(chordFrets.at(chord));
        }
        ForEachSign(text, [&](char sign, double beat) {
            // The chords share the bar evenly: with two of them, a stroke 1.5 beats in gives 0.75
            // and so the first, one at 2 beats gives the second.
            const auto chordIndex = static_cast<size_t>((beat - mBeat) / beatsPerBar * chords.size());
            // The fingers leave the strings to find the next chord.
            const double chordEnd = SecondsAt(mBeat + beatsPerBar * (chordIndex + 1) / chords.size());
            const bool up = sign == 'U' || sign == 'u', soft = std::islower(sign);
            for (int s = 0; s < stringCount; ++s) {
                std::vector<Note>& string = strings[s];
                // The strings are struck 11 ms apart, downwards from the first to the last and
                // upwards the other way round, so the last one sounds 33 ms late.
                const double start = SecondsAt(beat) + 0.011 * (up ? stringCount - 1 - s : s);
                // A new stroke ends what still rings on this string, and std::min leaves alone
                // what has already ended. For '-' this is all that happens.
                if (!string.empty()) {
                    string.back().seconds = std::min(string.back().seconds, start - string.back().start);
                }
                if (sign != '-') {
                    const int fret = chords[chordIndex][s] - '0';
                    const double length = sign == 'x' ? 0.03 : chordEnd - start;
                    const double level = (soft ? 0.55 : 0.85) * (up ? 0.85 : 1);
                    string.push_back({start, length, Hz(stringPitches[s] + fret), level});
                }
            }
        });
    }

    double mTempo = 120, mSwing = 0.5, mBeat = 0;
    std::vector<std::string> mForm;
    std::map<std::string, Section> mSections;
    // Null until the first heading, which is how ReadLine tells settings from bars.
    Section* mSection = nullptr;
    std::set<std::string> mWritten;  // players with lines of their own in the section that is being read
    std::vector<Reading> mReadings;
    std::vector<Manner> mManners;
    Score mScore;
};

}  // namespace

Score ReadScore(const std::string& path) { return ScoreReader(path).Play(); }
