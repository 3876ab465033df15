// SDL unloads the graphics driver when a run ends. What the driver's statics still point to would then look
// lost to the leak sanitizer, with no name left by which to tell it from leaks of ours. So in the tests and
// the programs beside them, this takes the place of the system's function, and nothing is ever unloaded.
extern "C" int dlclose(void*) noexcept { return 0; }
