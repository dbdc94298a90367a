// Registers something before the program begins, without a name that a neighbouring source could have too:
//
//   AT_START(World::OnReset([] { g_cache.clear(); }));
#pragma once

#define AT_START(...) [[maybe_unused]] static const bool ENGINE_UNIQUE(registered) = (__VA_ARGS__)

#define ENGINE_UNIQUE(name) ENGINE_JOIN(name, __COUNTER__)
#define ENGINE_JOIN(a, b) ENGINE_JOIN2(a, b)
#define ENGINE_JOIN2(a, b) a##b
