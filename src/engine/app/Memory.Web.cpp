#include "engine/app/Memory.h"

// The browser gives a page one block, which grows and is never given back.
namespace engine {
void Memory::SetUp() {}
void Memory::ReturnUnused() {}
}  // namespace engine
