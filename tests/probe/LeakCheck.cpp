// What the leak sanitizer needs in order to judge a run that has loaded the graphics driver.

// SDL unloads the driver when a run ends. What the driver's statics still point to would then look lost, with
// no name left by which to tell it from leaks of ours. So in the tests and the programs beside them, this
// takes the place of the system's function, and nothing is ever unloaded.
extern "C" int dlclose(void*) noexcept { return 0; }

// The driver's thread-local variables lie in a block on the heap. When that happens to begin 16 bytes into a
// page, GCC 12's sanitizer reads the bytes before it as a header of an older C library, and its leak check
// follows them into a crash. It need not watch these blocks: it counts whatever the loader has allocated as
// reachable.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
