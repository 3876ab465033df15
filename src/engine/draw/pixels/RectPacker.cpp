// The library is a header; its code is compiled here.
#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>
