#pragma once

// How often the calling thread has asked for memory with `new`, in any program of the tests.
long CountAllocations();
