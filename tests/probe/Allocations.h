#pragma once

// How often the calling thread has asked for memory with `new`, in any program of the tests. Objects and
// components count too, though their memory is the engine's own.
long CountAllocations();
