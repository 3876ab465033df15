#pragma once
#include <string>

namespace engine {

// What the game runs on, and what it is itself, for reports and for opening other programs.
class Device {
public:
    static std::string Platform();  // the name by which servers know it
    static std::string Model();
    static std::string System();
    static std::string VersionName();
    static int VersionCode();  // grows with every release
    // In the program that the device has for such addresses (browser, mail). False if there is none, and for
    // all that is neither https nor mailto.
    static bool OpenUrl(const std::string& address);
    // The notices of the fonts and libraries, where the game brings its own instead of using the device's.
    static bool HasLicences();
    static void ShowLicences();
    static std::string Clipboard();  // its text; empty when it holds none
    // With a strength from 0 to 1. Nothing on a device without a motor.
    static void Vibrate(float strength, int milliseconds);
    // Whether the screen stays lit while nobody touches it.
    static void KeepAwake(bool awake);
};

}  // namespace engine
